using Lockstep.Math;
using Lua;

/// <summary>What one kind of monster does in one of its skill states.</summary>
public class MonsterSkillData : IDataRow
{
    public readonly record struct Key(int monsterID, string stateName);

    public int monsterID;
    public string stateName = "";
    public float hitBlood;
    public float hitBloodHPRatio;
    public AttackType attackType;
    public AttackSkillType attackSkillType;
    public readonly List<float> tpDamages = [];
    public readonly List<LFloat> efficiencies = [];
    public readonly List<int> effectIDs = [];
    public readonly List<float> projectileTPDamages = [];
    public readonly List<float> buffDamages = [];
    public readonly List<float> projectileBuffDamages = [];
    public readonly List<float> projectileEfficiencies = [];
    public readonly List<int> projectileEffectIDs = [];
    public readonly List<StatusEffectInfo> statusEffects = [];
    public readonly List<StatusEffectBonusEffect> statusEffectBonusEffects = [];
    public readonly List<StatusEffectBonusEffect> statusEffectAgainstBonusEffects = [];
    public readonly AttackBoxBuffInfo attackBoxBuffInfo = new();

    public void From(TableHandle lt)
    {
        monsterID = lt.GetInt("monsterID");
        stateName = lt.GetString("stateName");
        hitBlood = lt.GetFloat("hitBlood");
        hitBloodHPRatio = lt.GetFloat("hitBloodHPRatio");
        attackType = AttackTypeConverter.From(lt.GetInt("attackType"));
        attackSkillType = SkillTypeConverter.From(lt.GetInt("attackSkillType"));
        UtilEx.GetListLFloat(lt.GetTable("efficiencies"), efficiencies);
        UtilEx.GetList(lt.GetString("effectIDs"), effectIDs, UtilEx.ToInt, 0);
        UtilEx.GetList(lt.GetString("tpDamages"), tpDamages, UtilEx.ToFloat, 0f);
        UtilEx.GetList(lt.GetString("projectileTPDamages"), projectileTPDamages, UtilEx.ToFloat, 0f);
        UtilEx.GetList(lt.GetString("buffDamages"), buffDamages, UtilEx.ToFloat, 0f);
        if (lt.GetString("attackBoxBuffInfo").Split('~') is [var target, var effect, ..])
        {
            attackBoxBuffInfo.targetType = (AttackBoxBuffInfo.TargetType)UtilEx.ToInt(target);
            attackBoxBuffInfo.effectName = effect;
        }
        UtilEx.GetList(lt.GetString("projectileBuffDamages"), projectileBuffDamages, UtilEx.ToFloat, 0f);
        UtilEx.GetList(lt.GetString("projectileEfficiencies"), projectileEfficiencies, UtilEx.ToFloat, 0f);
        UtilEx.GetList(lt.GetString("projectileEffectIDs"), projectileEffectIDs, UtilEx.ToInt, 0);
        // Here an empty item is reported too.
        if (lt.GetString("statusEffects") is not "" and var effects)
            statusEffects.AddRange(
                effects.Split(';').Select(ListItem.Read<StatusEffectInfo>).OfType<StatusEffectInfo>()
            );
        UtilEx.GetList(
            lt.GetString("statusEffectBonusEffects"),
            statusEffectBonusEffects,
            ListItem.Read<StatusEffectBonusEffect>
        );
        UtilEx.GetList(
            lt.GetString("statusEffectAgainstBonusEffects"),
            statusEffectAgainstBonusEffects,
            ListItem.Read<StatusEffectBonusEffect>
        );
    }
}
