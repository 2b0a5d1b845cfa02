/*
 * Holds one row of the table of monsters' skill effects, which MonsterDataManager files under
 * monster ID and state name. From fills the record in one pass: plain cells directly, lists
 * through the readers in Cells, and compound items through ListItem.Read, which lets each item
 * parse itself. Items are added to lists that the record creates once, so From is meant for a new
 * record.
 */
using Engine;
using Lockstep.Math;
using Lua;

/// <summary>What one kind of monster does in one of its skill states.</summary>
public class MonsterSkillData : IDataRow
{
    public readonly record struct Key(int monsterID, string stateName)
    {
        /// <summary>
        /// Keeps the key short where it is printed, as "12, Attack"; a record struct would
        /// otherwise print its type and member names as well.
        /// </summary>
        public override string ToString() => $"{monsterID}, {stateName}";
    }

    public int monsterID;
    public string stateName = "";

    [Unread]
    public float hitBlood;

    [Unread]
    public float hitBloodHPRatio;

    [Unread]
    public AttackType attackType;

    [Unread]
    public AttackSkillType attackSkillType;

    [Unread]
    public readonly List<float> tpDamages = [];

    [Unread]
    public readonly List<LFloat> efficiencies = [];

    [Unread]
    public readonly List<int> effectIDs = [];

    [Unread]
    public readonly List<float> projectileTPDamages = [];

    [Unread]
    public readonly List<float> buffDamages = [];

    [Unread]
    public readonly List<float> projectileBuffDamages = [];

    [Unread]
    public readonly List<float> projectileEfficiencies = [];

    [Unread]
    public readonly List<int> projectileEffectIDs = [];
    /// <summary>
    /// An item whose Parse returns false is dropped, so positions here can differ from those in the
    /// cell: if the second of three items is rejected, the third ends up at index 1.
    /// </summary>
    public readonly List<StatusEffectInfo> statusEffects = [];

    [Unread]
    public readonly List<StatusEffectBonusEffect> statusEffectBonusEffects = [];

    [Unread]
    public readonly List<StatusEffectBonusEffect> statusEffectAgainstBonusEffects = [];

    [Unread]
    public readonly AttackBoxBuffInfo attackBoxBuffInfo = new();

    public void From(TableHandle lt)
    {
        monsterID = lt.GetInt("monsterID");
        stateName = lt.GetString("stateName");
        hitBlood = lt.GetFloat("hitBlood");
        hitBloodHPRatio = lt.GetFloat("hitBloodHPRatio");
        attackType = AttackTypeConverter.From(lt.GetInt("attackType"));
        attackSkillType = SkillTypeConverter.From(lt.GetInt("attackSkillType"));
        // This list comes from a nested table and holds fixed-point numbers, while the other lists
        // are text in a single cell.
        Cells.GetListLFloat(lt.GetTable("efficiencies"), efficiencies);
        Cells.GetList(lt.GetString("effectIDs"), effectIDs, Cells.ToInt, 0);
        Cells.GetList(lt.GetString("tpDamages"), tpDamages, Cells.ToFloat, 0f);
        Cells.GetList(lt.GetString("projectileTPDamages"), projectileTPDamages, Cells.ToFloat, 0f);
        Cells.GetList(lt.GetString("buffDamages"), buffDamages, Cells.ToFloat, 0f);
        // Needs at least two parts: "1~Burn" sets both fields, and further parts are ignored. An
        // empty cell splits into one empty part, so it doesn't match and the info keeps its
        // initial values.
        if (lt.GetString("attackBoxBuffInfo").Split('~') is [var target, var effect, ..])
        {
            attackBoxBuffInfo.targetType = (AttackBoxBuffInfo.TargetType)Cells.ToInt(target);
            attackBoxBuffInfo.effectName = effect;
        }
        Cells.GetList(lt.GetString("projectileBuffDamages"), projectileBuffDamages, Cells.ToFloat, 0f);
        Cells.GetList(lt.GetString("projectileEfficiencies"), projectileEfficiencies, Cells.ToFloat, 0f);
        Cells.GetList(lt.GetString("projectileEffectIDs"), projectileEffectIDs, Cells.ToInt, 0);
        // Unlike Cells.GetList, this reads empty items too, so that they are reported.
        if (lt.GetString("statusEffects") is not "" and var effects)
            statusEffects.AddRange(
                effects.Split(';').Select(ListItem.Read<StatusEffectInfo>).OfType<StatusEffectInfo>()
            );
        Cells.GetList(
            lt.GetString("statusEffectBonusEffects"),
            statusEffectBonusEffects,
            ListItem.Read<StatusEffectBonusEffect>
        );
        Cells.GetList(
            lt.GetString("statusEffectAgainstBonusEffects"),
            statusEffectAgainstBonusEffects,
            ListItem.Read<StatusEffectBonusEffect>
        );
    }
}
