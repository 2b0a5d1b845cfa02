/*
 * Keeps keyed records and turns them into the totals that the character reads. Plain enhancements
 * are summed into Total at each change of their set, so reading Total costs nothing. Battle logics
 * are asked anew for each hit by CalcBattle, which fills a record that the caller owns. Time
 * bonuses are added up only when GetTimeBonus is called. Attacking is only held and reset here;
 * callers merge into it directly.
 */
using Lockstep.Math;
using StatusEffectNameSpace;

/// <summary>The bonuses that effects and scripts give a character, each under its own key.</summary>
public sealed class Enhancements
{
    private readonly Dictionary<string, CharacterEnhancement> registered = [];
    private readonly Dictionary<string, BattleEnhancementLogic> battleLogics = [];

    // A copy, since a hit that iterates over it may add or remove logics.
    private KeyValuePair<string, BattleEnhancementLogic>[] askedLogics = [];
    private readonly Dictionary<string, TimeBonusBuffData[]> timeBonuses = [];

    public CharacterEnhancement Total { get; } = new();
    public CharacterEnhancement Attacking { get; } = new();

    /// <summary>
    /// Replaces an earlier record under the same key, so a key never counts twice.
    /// </summary>
    public void Register(string key, CharacterEnhancement enhancement)
    {
        registered[key] = enhancement;
        Sum();
    }

    public void Unregister(string key)
    {
        if (registered.Remove(key))
            Sum();
    }

    public void RegisterBattle(string key, BattleEnhancementLogic logic)
    {
        battleLogics[key] = logic;
        // Builds a new array instead of changing the old one, so a loop already running in
        // CalcBattle finishes with the logics it started with.
        askedLogics = [.. battleLogics];
    }

    public void UnregisterBattle(string key)
    {
        if (battleLogics.Remove(key))
            askedLogics = [.. battleLogics];
    }

    /// <inheritdoc cref="FightableCharacter.CalcBattleEnhancement"/>
    public void CalcBattle(
        bool isAttacking,
        AttackInfo context,
        FightableCharacter other,
        AttackDetailFlag attackDetailFlag,
        CharacterEnhancement enh,
        out StatusEffectShowData? data,
        out StatusEffectShowData? tagData
    )
    {
        data = tagData = null;
        // The caller may reuse its record, so values of an earlier hit must go first.
        enh.Reset();
        foreach ((string effectName, BattleEnhancementLogic logic) in askedLogics)
        {
            if (
                !logic.EvaluateConditions(
                    isAttacking,
                    other,
                    context.attackType,
                    context.attackSkillType,
                    attackDetailFlag,
                    ignoreAttackDetailType: AttackDetailFlag.None
                )
            )
                continue;
            logic.OnAssistChainTriggered();
            enh.Merge(logic.accumulatedEnhancement);
            StatusEffectShowData? show = StatusEffectDataManager.GetStatusEffectShowData(effectName);
            // The first matching effect that is visible there wins; later ones still add their
            // strength.
            if (show is { visOnHud: true })
                data ??= show;
            if (show is { visOnBuffTag: true })
                tagData ??= show;
        }
    }

    public void RegisterTimeBonus(string key, TimeBonusBuffData[]? infos)
    {
        // Null or an empty array registers nothing, and leaves an earlier array under that key in
        // place.
        if (infos is { Length: > 0 })
            timeBonuses[key] = infos;
    }

    public void UnregisterTimeBonus(string key) => timeBonuses.Remove(key);

    /// <summary>
    /// Adds up matching entries across all keys: bonuses of 1 and 2 for one buff give 3, and no
    /// match gives zero.
    /// </summary>
    public LFloat GetTimeBonus(string effectName)
    {
        LFloat sum = LFloat.zero;
        foreach (TimeBonusBuffData[] infos in timeBonuses.Values)
        {
            foreach (TimeBonusBuffData info in infos)
            {
                if (info.buffName == effectName)
                    sum += info.bonus;
            }
        }
        return sum;
    }

    /// <summary>Removes all bonuses for the next life.</summary>
    public void Reset()
    {
        registered.Clear();
        battleLogics.Clear();
        askedLogics = [];
        timeBonuses.Clear();
        Total.Reset();
        Attacking.Reset();
    }

    /// <summary>
    /// Starts from zero rather than subtracting, and reads all registered records again, including
    /// any changed since they were registered.
    /// </summary>
    private void Sum()
    {
        Total.Reset();
        foreach (CharacterEnhancement enhancement in registered.Values)
            Total.Merge(enhancement);
    }
}
