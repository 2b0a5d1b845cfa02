/*
 * Gives callers one set of methods for a character's status effects and passes the work on to two
 * helpers. Adding and finding effects goes through buffs, whereas removing single effects,
 * clearing them and most queries go to statusController, which may be null; queries then answer
 * false and removals do nothing. The overloads for adding differ only in which arguments they fill
 * in. OnBuffAdding and OnBuffAdded are empty hooks for subclasses.
 */
using Engine;
using Lockstep.Math;
using StatusEffectNameSpace;

public partial class Character
{
    private readonly CharacterBuffs buffs;

    /// <summary>See <see cref="StatusEffectRepositoryFlag"/>.</summary>
    public virtual int effectRepositoryFlag =>
        (int)(StatusEffectRepositoryFlag.Common | StatusEffectRepositoryFlag.StageRandom);

    public StatusEffectRepository? effectRepository => buffs.Repository;

    public StatusEffect? GetStatusEffect(string effectName) => buffs.Find(effectName);

    public bool ContainsStatusEffect(string effectName) => buffs.Find(effectName) != null;

    /// <summary>
    /// Passes a time of zero and no data, so the caller leaves both open and CharacterBuffs.Add has
    /// to settle them.
    /// </summary>
    public bool AddStatusEffect(string effectName, SceneObject? maker, string? triggerBuffName = null) =>
        buffs.Add(effectName, LFloat.zero, null, maker, triggerBuffName);

    public bool AddStatusEffect(
        string effectName,
        LFloat effectTime,
        SceneObject? maker,
        string? triggerBuffName = null
    ) => buffs.Add(effectName, effectTime, null, maker, triggerBuffName);

    /// <summary>
    /// Name and time are read from the data, which is also handed on, so it must not be null.
    /// </summary>
    public bool AddStatusEffect(StatusEffectData data, SceneObject? maker, string? triggerBuffName = null) =>
        buffs.Add(data.name, data.time, data, maker, triggerBuffName);

    /// <param name="isSyncing">Without effect.</param>
    public bool AddStatusEffect(
        string effectName,
        LFloat effectTime,
        StatusEffectData? data,
        SceneObject? maker,
        string? triggerBuffName,
        bool isSyncing
    ) => buffs.Add(effectName, effectTime, data, maker, triggerBuffName);

    /// <summary>
    /// Both conditions are needed: a character without a controller fails even in a battle room.
    /// </summary>
    public bool IsStatusEffectValidInScene() => statusController != null && RoomStatic.IsInBattleRoom();

    /// <summary>
    /// Whether adding an effect shows a floating text: not if it already runs and can't accumulate further.
    /// </summary>
    public bool IsStatusTextAvailabled(string buffName) => buffs.IsWorthText(buffName);

    /// <inheritdoc cref="CharacterBuffs.AddBuff"/>
    public bool AddBuff(
        string name,
        int level,
        LFloat time,
        BuffType type,
        SceneObject? goMaker,
        string? triggerBuffName,
        bool loosely
    ) => buffs.AddBuff(name, level, time, type, goMaker, triggerBuffName, loosely);

    /// <inheritdoc cref="CharacterBuffs.AddBuff"/>
    public bool AddBuff(
        string name,
        int level,
        BuffType type,
        SceneObject? goMaker,
        string? triggerBuffName,
        bool loosely
    ) => buffs.AddBuff(name, level, LFloat.zero, type, goMaker, triggerBuffName, loosely);

    public void RemoveBuffs(BuffType type) => buffs.Remove(type);

    public void RemoveStatusEffect(string effectName, bool removeRemotely = false, bool isSyncing = false)
    {
        // Removal is tied to interactive, which for a FightableCharacter means being in a battle
        // room; elsewhere the call is silently dropped. The adding methods above have no such test
        // here and leave the decision to buffs. The isSyncing argument has no effect in this
        // method or in the two that follow.
        if (interactive)
            statusController?.RemoveStatus(effectName, removeRemotely);
    }

    public void RemoveAllStatusEffects(bool isSyncing = false)
    {
        if (interactive)
            statusController?.RemoveAllStatuses();
    }

    public void RemoveAllDebuffs(bool isSyncing = false)
    {
        if (interactive)
            statusController?.RemoveAllDebuffs();
    }

    /// <summary>
    /// Comparing with true turns the null of a missing controller into false, so callers need no
    /// check of their own.
    /// </summary>
    public bool ContainsDebuff() => statusController?.ContainsDebuff() == true;

    public bool IsBuffAvailable(string buffName) => statusController?.IsStatusAvailable(buffName) == true;

    /// <summary>Adds the names of all running effects, in the order in which they started.</summary>
    public void GetAllStatusEffectNames(List<string> names) =>
        names.AddRange(statusController?.GetAllStatuses().Select(static effect => effect.name) ?? []);

    /// <summary>Called before an effect starts, or joins a running one.</summary>
    public virtual void OnBuffAdding(
        SceneObject? maker,
        string buffName,
        StatusEffectType type,
        string? triggerBuffName
    ) { }

    /// <summary>
    /// The counterpart of OnBuffAdding, with one more argument, availableFloatingText. The body is
    /// empty, so a plain character does not react; an override need not call it for any effect of
    /// its own.
    /// </summary>
    public virtual void OnBuffAdded(
        SceneObject? maker,
        string buffName,
        StatusEffectType type,
        string? triggerBuffName,
        bool availableFloatingText
    ) { }
}
