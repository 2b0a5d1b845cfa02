using Engine;
using Lockstep.Math;
using StatusEffectNameSpace;

/// <summary>
/// Adds and removes the status effects of a character. They run in its <see cref="StatusController"/>.
/// </summary>
public sealed class CharacterBuffs(Character character)
{
    /// <summary>The character's own instances of all effects that it may receive.</summary>
    public StatusEffectRepository? Repository { get; private set; }

    public void BuildRepository() =>
        Repository = StatusEffects.Instance.BuildRepository(character.SceneObject, character.effectRepositoryFlag);

    public StatusEffect? Find(string effectName) => character.statusController?.GetStatusEffect(effectName);

    /// <param name="effectTime">0 for the effect's own time.</param>
    /// <param name="data">Null for the template's own values.</param>
    /// <param name="type">The source of the effect.</param>
    public bool Add(
        string effectName,
        LFloat effectTime,
        StatusEffectData? data,
        SceneObject? maker,
        string? triggerBuffName,
        BuffType type = BuffType.None
    )
    {
        if (!character.interactive || FindOwn(effectName) is not { } effect)
            return false;
        character.OnBuffAdding(maker, effectName, effect.effectType, triggerBuffName);

        // Duration and data stay for later applications, even if this one is refused.
        if (effectTime > 0)
            effect.duration = effectTime;
        effect.effectData = data;

        effect.buffType = type;
        bool isWorthText = character.IsStatusTextAvailabled(effectName);
        if (!character.statusController!.AddStatus(effect, maker, triggerBuffName: null))
            return false;
        character.OnBuffAdded(maker, effectName, effect.effectType, triggerBuffName, isWorthText);
        return true;
    }

    /// <param name="loosely">An effect that no table names runs on its template's own values.</param>
    public bool AddBuff(
        string name,
        int level,
        LFloat time,
        BuffType type,
        SceneObject? maker,
        string? triggerBuffName,
        bool loosely
    )
    {
        if (!character.interactive)
            return false;
        if (StatusEffectDataManager.GetStatusEffectData(name, level) is { } data)
        {
            data.assistData.buffType = type;
            return Add(data.name, data.time, data, maker, triggerBuffName, type);
        }
        if (loosely)
            return Add(name, time, null, maker, triggerBuffName);
        StatusEffectDataManager.ReportMissing(name, level);
        return false;
    }

    /// <summary>Removes all effects that came from one source.</summary>
    public void Remove(BuffType type)
    {
        if (character.interactive)
            character.statusController?.RemoveAllStatuses(effect =>
                effect.effectData != null && effect.buffType == type
            );
    }

    /// <summary>
    /// Whether adding an effect shows a floating text: not if it already runs and can't accumulate further.
    /// </summary>
    public bool IsWorthText(string buffName) =>
        Find(buffName) is not { } running
        || running.duplicateDealType == StatusEffect.DuplicateDealType.Accumulate
            && running.accumulatedTimes < running.maxAccumulateTimes;

    /// <summary>The character's instance of an effect. What is missing for it is logged.</summary>
    private StatusEffect? FindOwn(string effectName)
    {
        string owner = character.SceneObject.Name;
        if (character.statusController == null)
        {
            Log.Warning($"[{typeof(StatusController)}] is needed for character [{owner}] for adding status effect");
            return null;
        }
        StatusEffect? effect = Repository?.GetStatusEffect(effectName);
        if (effect == null)
            Log.Warning($"Connot find status effect [{effectName}] for character [{owner}]");
        return effect;
    }
}
