/*
 * Holds the values of one skill at one level, both as a row of the shared table and as the record
 * that a caller passes to a lookup. For a row, From reads the script table and CompleteFrom then
 * adds the values that don't depend on the level. For a caller, SkillDataManager finds the row and
 * copies it with CopyFrom, so that modes can change the copy while the row stays as loaded.
 */
using Engine;
using Lockstep.Math;
using Lua;

/// <summary>What casting a skill does at one level. Callers keep one instance and refill it for each lookup.</summary>
public class SkillInitiativeData : IDataRow
{
    /// <summary>
    /// The blank source for each Reset. It must stay unchanged, or every record reset afterwards
    /// would take over the change.
    /// </summary>
    public static readonly SkillInitiativeData defaultData = new();

    public int skillID;
    /// <summary>
    /// Counts from 1; lookups reject 0 and below.
    /// </summary>
    public int level;

    [Unread]
    public int toSkillID;
    public int spRequirement;

    /// <summary>How many casts can be saved up.</summary>
    [Unread]
    public int maxStoreTimes;
    public LFloat cdTime;

    [Unread]
    public float critRatio;
    public LFloat attackDistance;
    public LFloat lockTargetDistance;

    [Unread]
    public LFloat alertDistance;

    [Unread]
    public readonly List<float> tpDamages = [];

    [Unread]
    public readonly List<float> buffDamages = [];

    /// <summary>A factor on the damage for each hit of the skill.</summary>
    public readonly List<LFloat> efficiencies = [];

    /// <summary>The attack effect of each hit.</summary>
    public readonly List<int> effectIDs = [];

    [Unread]
    public readonly List<float> projectileBuffDamages = [];

    [Unread]
    public readonly List<float> projectileTPDamages = [];
    public readonly List<float> projectileEfficiencies = [];
    public readonly List<int> projectileEffectIDs = [];

    [Unread]
    public readonly List<int> forbiddenStages = [];
    public readonly List<StatusEffectInfo> statusEffects = [];

    [Unread]
    public readonly List<StatusEffectBonusEffect> statusEffectBonusEffects = [];

    [Unread]
    public readonly List<StatusEffectBonusEffect> statusEffectAgainstBonusEffects = [];

    [Unread]
    public readonly AttackBoxBuffInfo attackBoxBuffInfo = new();

    [Unread]
    public bool addFuryImmediately;
    public bool autoLockTarget;

    // Copied from the skill's SkillBasicData.
    public string stateName = "";
    public int skillMask;
    public bool forceCast;
    public bool cdAdjustable;

    /// <summary>
    /// Fields that aren't read here, such as critRatio and the projectile lists, keep the values
    /// they had.
    /// </summary>
    public void From(TableHandle lt)
    {
        skillID = lt.GetInt("skillID");
        level = lt.GetInt("level");
        toSkillID = lt.GetInt("toSkillID");
        spRequirement = lt.GetInt("spRequirement");
        maxStoreTimes = lt.GetInt("maxStoreTimes");
        cdTime = lt.GetLFloat("cdTime");
        attackDistance = lt.GetLFloat("attackDistance");
        lockTargetDistance = lt.GetLFloat("lockTargetDistance");
        // Zero stands for "same as the attack": an attackDistance of 3 with a lockTargetDistance
        // of 0 locks at 3. Both must have been read before this test.
        if (lockTargetDistance == LFloat.zero)
            lockTargetDistance = attackDistance;
        alertDistance = lt.GetLFloat("alertDistance");
        // The table holds a number as the flag; anything but 0 means true.
        autoLockTarget = lt.GetInt("autoLockTarget") != 0;
        Cells.GetList(lt.GetString("effectIDs"), effectIDs, Cells.ToInt, 0);
        Cells.GetList(lt.GetString("statusEffects"), statusEffects, ListItem.Read<StatusEffectInfo>);
        Cells.GetListLFloat(lt.GetTable("efficiencies"), efficiencies);
    }

    /// <summary>
    /// InitInitiativeData calls this after From, and only if the basic data are already loaded.
    /// Otherwise stateName stays empty and the other three keep 0 or false. The values are copies,
    /// so loading basic data later doesn't update them.
    /// </summary>
    public void CompleteFrom(SkillBasicData basic)
    {
        stateName = basic.stateName;
        skillMask = basic.skillMask;
        forceCast = basic.forceCast;
        cdAdjustable = basic.cdAdjustable;
    }

    /// <summary>Copies all values, and the lists' elements by reference.</summary>
    public void CopyFrom(SkillInitiativeData other)
    {
        // A new field must be added to this method too. Records are reused, so a forgotten one
        // would keep the value of the previously looked-up skill.
        skillID = other.skillID;
        level = other.level;
        toSkillID = other.toSkillID;
        spRequirement = other.spRequirement;
        maxStoreTimes = other.maxStoreTimes;
        cdTime = other.cdTime;
        critRatio = other.critRatio;
        attackDistance = other.attackDistance;
        lockTargetDistance = other.lockTargetDistance;
        alertDistance = other.alertDistance;
        // Each record owns its lists and only their contents are replaced. Scaling the
        // efficiencies of a copy therefore doesn't reach the table, but a list taken from a record
        // changes with its next refill.
        Lists.Refill(tpDamages, other.tpDamages);
        Lists.Refill(buffDamages, other.buffDamages);
        Lists.Refill(efficiencies, other.efficiencies);
        Lists.Refill(effectIDs, other.effectIDs);
        Lists.Refill(projectileBuffDamages, other.projectileBuffDamages);
        Lists.Refill(projectileTPDamages, other.projectileTPDamages);
        Lists.Refill(projectileEfficiencies, other.projectileEfficiencies);
        Lists.Refill(projectileEffectIDs, other.projectileEffectIDs);
        Lists.Refill(forbiddenStages, other.forbiddenStages);
        Lists.Refill(statusEffects, other.statusEffects);
        Lists.Refill(statusEffectBonusEffects, other.statusEffectBonusEffects);
        Lists.Refill(statusEffectAgainstBonusEffects, other.statusEffectAgainstBonusEffects);
        attackBoxBuffInfo.CopyFrom(other.attackBoxBuffInfo);
        addFuryImmediately = other.addFuryImmediately;
        autoLockTarget = other.autoLockTarget;
        stateName = other.stateName;
        skillMask = other.skillMask;
        forceCast = other.forceCast;
        cdAdjustable = other.cdAdjustable;
    }

    /// <summary>
    /// Makes a reused record blank again, with a skillID of 0, so that IsValid returns false.
    /// </summary>
    public void Reset() => CopyFrom(defaultData);

    /// <summary>
    /// A failed lookup leaves the record as it was, so this can still be true for the skill found
    /// before. Call Reset first, or use the lookup's own result.
    /// </summary>
    public bool IsValid() => skillID != 0;
}
