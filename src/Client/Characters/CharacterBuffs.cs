using Engine;
using Lockstep.Math;
using StatusEffectNameSpace;

/// <summary>
/// The way by which everything gives status effects to a character. They run in its <see cref="StatusController"/>.
/// </summary>
public sealed class CharacterBuffs(Character character)
{
    /// <summary>The character's own instances of all effects that it may receive.</summary>
    public StatusEffectRepository? Repository { get; private set; }

    public StatusEffect? Find(string effectName) => character.statusController?.GetStatusEffect(effectName);

    /// <param name="effectTime">0 for the effect's own time.</param>
    /// <param name="data">Null for the template's own values.</param>
    public bool Add(
        string effectName,
        LFloat effectTime,
        StatusEffectData? data,
        SceneObject? maker,
        string? triggerBuffName
    ) => false;

    /// <param name="loosely">An effect that no table names runs on its template's own values.</param>
    public bool AddBuff(
        string name,
        int level,
        LFloat time,
        BuffType type,
        SceneObject? maker,
        string? triggerBuffName,
        bool loosely
    ) => false;

    /// <summary>Ends those that came from one source.</summary>
    public void Remove(BuffType type) { }

    /// <summary>Whether adding an effect is worth a floating text.</summary>
    public bool IsWorthText(string buffName) => false;
}
