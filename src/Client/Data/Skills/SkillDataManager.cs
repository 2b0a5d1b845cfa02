using Engine;
using Lua;

/// <summary>
/// The game's skills, and those that each player has learned. Scripts load the basic data before the data of each level,
/// which take the skill's state name from it, and the effects of attacks before the skills that name them.
/// </summary>
public static partial class SkillDataManager
{
    /// <summary>The keys that cast skills.</summary>
    public static readonly BattleKeyType[] SKILL_KEYS = [BattleKeyType.Skill];

    private static readonly DataTable<int, SkillBasicData> basics = new(
        data => data.skillID,
        data => $"Duplicated skill basic data. skillID = {data.skillID}"
    );

    private static readonly DataTable<(int, int), SkillInitiativeData> skillInitiativeDataMap = new(
        data => (data.skillID, data.level),
        data => $"Duplicated skill initiative data. skillID = {data.skillID}, level = {data.level}"
    );

    private static readonly DataTable<int, AttackEffectItem> attackEffects = new(
        item => item.id,
        item => $"Duplicated attack effect data. effectID = {item.id}"
    );

    private static readonly DataTable<(int, int), SkillPassiveData> skillPassiveDataMap = new(
        data => (data.skillID, data.level),
        data => $"Duplicated skill passive data. skillID = {data.skillID}, level = {data.level}"
    );

    private static readonly DataTable<int, SkillAIData> hints = new(
        data => data.skillID,
        data => $"Duplicated skill AI data. skillID = {data.skillID}"
    );

    public static void InitBasicData(TableHandle lt) => basics.Load(lt);

    public static void InitInitiativeData(TableHandle lt) =>
        skillInitiativeDataMap.Load(
            lt,
            data =>
            {
                if (GetSkillBasicData(data.skillID) is { } basic)
                    data.CompleteFrom(basic);
                foreach (int effectID in data.effectIDs.Where(static id => id > 0))
                    attackEffects.Expect(effectID);
            }
        );

    public static void InitAttackEffectItems(TableHandle lt) => attackEffects.Load(lt);

    public static void InitPassiveData(TableHandle lt) => skillPassiveDataMap.Load(lt);

    public static void InitAIData(TableHandle lt) => hints.Load(lt, static data => basics.Expect(data.skillID));

    /// <summary>Warns the author of a table that names an unknown skill, or one without any data of its first level.</summary>
    internal static void Expect(int skillID)
    {
        basics.Expect(skillID);
        skillInitiativeDataMap.Expect((skillID, 1));
    }

    // The records are shared, so callers mustn't change them.

    public static SkillBasicData? GetSkillBasicData(int skillID)
    {
        SkillBasicData? data = basics.Find(skillID);
        if (data == null)
            DataTable.Warn($"no skillBasicData skillID {skillID}{basics.Place}");
        return data;
    }

    public static SkillBasicData? GetSkillBasicData(string skillStateName, Player player) =>
        GetSkillID(skillStateName, player) is > 0 and var skillID ? GetSkillBasicData(skillID) : null;

    /// <summary>The skill that a player casts in a state.</summary>
    public static SkillBasicData? GetSkillBasicData(string skillStateName, FightableCharacter? character) =>
        character is Player player ? GetSkillBasicData(skillStateName, player) : null;

    public static SkillPassiveData? GetSkillPassiveData(int skillID, int level) =>
        skillPassiveDataMap.Find((skillID, level));

    public static SkillPassiveData? GetSkillPassiveData(SkillKey key) => GetSkillPassiveData(key.skillID, key.level);

    public static SkillAIData? GetSkillAIData(int skillID) => hints.Find(skillID);

    public static SkillAIData? GetSkillAIData(string skillStateName, Player player) =>
        GetSkillAIData(GetSkillID(skillStateName, player));

    /// <summary>
    /// Warns the author of an attack that leads into a state which nobody in the fight has. That some victims lack it is
    /// usual.
    /// </summary>
    internal static void ExpectState(AttackEffectItem effect, string stateName)
    {
        if (stateName == "" || !effect.missedStates.Add(stateName))
            return;
        foreach (FightableCharacter fighter in RoomStatic.GetFightableCharacters())
        {
            if (fighter.GetStateByName(stateName) != null)
                return;
        }
        Log.Warning($"Effect [{effect.id}]{attackEffects.Place}: nobody has the state [{stateName}]");
    }

    public static AttackEffectItem? GetAttackEffectItem(int effectID) => attackEffects.Find(effectID);

    // These copy the data of a level into the caller's record, and leave it unchanged if there are none.

    public static bool GetSkillInitiativeData(int skillID, int level, SkillInitiativeData data)
    {
        if (skillID <= 0 || level <= 0)
            return false;
        if (skillInitiativeDataMap.Find((skillID, level)) is { } found)
        {
            data.CopyFrom(found);
            return true;
        }
        Log.Warning($"Cannot find skill initialive data for [{skillID}-{level}]{skillInitiativeDataMap.Place}");
        return false;
    }

    /// <summary><paramref name="player"/> makes no difference.</summary>
    public static bool GetSkillInitiativeData(int skillID, int level, Player? player, SkillInitiativeData data) =>
        GetSkillInitiativeData(skillID, level, data);

    public static bool GetSkillInitiativeData(
        string skillStateName,
        FightableCharacter? character,
        SkillInitiativeData data
    ) =>
        character switch
        {
            Player player => GetSkillInitiativeData(skillStateName, player, data),
            Monster monster => GetMonsterSkillData(skillStateName, monster, data),
            _ => false,
        };

    public static bool GetSkillInitiativeData(int skillID, FightableCharacter? character, SkillInitiativeData data) =>
        character switch
        {
            Player player => GetSkillInitiativeData(skillID, player, data),
            Monster => GetMonsterSkillData(skillID, data),
            _ => false,
        };

    /// <summary>The first of the monster's skills that is cast in that state. Monsters have every skill at level 1.</summary>
    public static bool GetMonsterSkillData(string stateName, Monster monster, SkillInitiativeData data)
    {
        foreach (int skillID in monster.monsterData?.skillIDs ?? [])
        {
            SkillBasicData? basic = GetSkillBasicData(skillID);
            if (basic == null)
                Log.Warning($"GetMonsterSkillData no skillBasicData stateName:{stateName}, skillID:{skillID}");
            else if (basic.stateName == stateName)
                return GetMonsterSkillData(skillID, data);
        }
        IEnumerable<string> known = (monster.monsterData?.skillIDs ?? []).Select(id =>
            $"{id} {basics.Find(id)?.stateName}"
        );
        Log.Warning(
            $"GetMonsterSkillData no skillBasicData stateName:{stateName}{basics.Place}. "
                + $"The skills of [{monster.SceneObject.Name}]: {string.Join(", ", known)}"
        );
        return false;
    }

    public static bool GetMonsterSkillData(int skillID, SkillInitiativeData data)
    {
        if (GetSkillBasicData(skillID) != null)
            return GetSkillInitiativeData(skillID, 1, data);
        Log.Warning($"GetMonsterSkillData no skillBasicData skillID:{skillID}");
        return false;
    }
}
