using Engine;
using Lua;

// What each player has learned: which skill, at which level, is cast in a state, by an attack or from a slot.
public static partial class SkillDataManager
{
    /// <summary>A player's skill and its level. All lookups share this object, and so a new level.</summary>
    public class SkillKey
    {
        public int skillID;
        public int level;

        internal static SkillKey From(TableHandle lt) =>
            new() { skillID = lt.GetInt("skillID"), level = lt.GetInt("level") };
    }

    /// <summary>The skills of one player. Null marks a failed lookup, so that it is reported only once.</summary>
    private sealed class SkillCache
    {
        public readonly Dictionary<int, SkillKey> skillIDToSkillKey = [];
        public readonly Dictionary<string, SkillKey?> skillNameToSkillKey = [];

        /// <summary>Attacks count from 1, slots from 0.</summary>
        public readonly Dictionary<int, SkillKey?> attackIndexToInfo = [];
        public readonly Dictionary<int, SkillKey?> runAttackIndexToInfo = [];
        public readonly Dictionary<int, SkillKey?> skillSlotIndexToInfo = [];
        public readonly Dictionary<DodgeType, SkillKey?> dodgeTypeToSkillInfo = [];
        public readonly Dictionary<int, SkillModeData?> skillIDToModeData = [];
        public readonly List<SkillKey> passiveSkillInfos = [];
    }

    private static readonly Dictionary<int, SkillCache> playerSkillCache = [];

    static SkillDataManager() => World.Changed += ClearPlayerSkillCache;

    /// <summary>Adds the skills of the lists skillIDs, attackIDs and runAttackIDs; what they don't name stays.</summary>
    public static void InitPlayerSkillCache(int playerID, TableHandle lt) =>
        AddSkills(GetSkillCacheByPlayerID(playerID), lt);

    public static void RefreshPlayerSkillCache(int playerID, TableHandle lt) => InitPlayerSkillCache(playerID, lt);

    /// <summary>Replaces all skills. If the new ones can't be read, the player keeps the former ones.</summary>
    public static void ResetPlayerSkillCache(int playerID, TableHandle lt)
    {
        var cache = new SkillCache();
        AddSkills(cache, lt);
        playerSkillCache[playerID] = cache;
    }

    public static void ClearPlayerSkillCache() => playerSkillCache.Clear();

    /// <summary>The skill that the player casts in a state; 0 for none.</summary>
    public static int GetSkillID(string skillStateName, Player player) =>
        GetSkillKey(skillStateName, player)?.skillID ?? 0;

    public static bool GetSkillInitiativeData(string skillStateName, Player player, SkillInitiativeData data) =>
        Get(GetSkillKey(skillStateName, player), data);

    /// <summary>A skill that the player hasn't learned counts as level 1.</summary>
    public static bool GetSkillInitiativeData(int skillID, Player player, SkillInitiativeData data)
    {
        SkillKey? key = GetSkillCacheSafe(player).skillIDToSkillKey.GetValueOrDefault(skillID);
        if (key is { level: > 0 })
            return Get(key, data);
        return GetSkillBasicData(skillID) != null && GetSkillInitiativeData(skillID, 1, data);
    }

    public static bool GetAttackSkillData(int attackIndex, Player player, SkillInitiativeData data, bool berror = false)
    {
        if (IsFirstMiss(GetSkillCacheSafe(player).attackIndexToInfo, attackIndex, out SkillKey? key) && berror)
            Log.Warning($"GetAttackSkillData attackIndex:{attackIndex} no attackinfo, call programer");
        return Get(key, data);
    }

    public static bool GetRunAttackSkillData(int index, Player player, SkillInitiativeData data, bool berror = false) =>
        Get(GetSkillCacheSafe(player).runAttackIndexToInfo.GetValueOrDefault(index), data);

    public static bool GetEquippedSkillData(int slotIndex, Player player, SkillInitiativeData data, bool berror = false)
    {
        if (IsFirstMiss(GetSkillCacheSafe(player).skillSlotIndexToInfo, slotIndex, out SkillKey? key) && berror)
            Log.Warning($"GetEquippedSkillData slotIndex:{slotIndex} no attackinfo, call programer");
        return Get(key, data);
    }

    /// <summary>The number of slots up to the last one with a skill; some of them may be empty.</summary>
    internal static int GetSkillSlotCount(Player player)
    {
        int count = 0;
        foreach ((int slot, SkillKey? key) in GetSkillCacheSafe(player).skillSlotIndexToInfo)
        {
            if (key != null)
                count = Math.Max(count, slot + 1);
        }
        return count;
    }

    private static void AddSkills(SkillCache cache, TableHandle lt)
    {
        foreach (string list in (string[])["skillIDs", "attackIDs", "runAttackIDs"])
        {
            if (lt.TryGetValue(list, out TableHandle? rows) && rows != null)
                AddList(cache, rows);
        }
    }

    private static void AddList(SkillCache cache, TableHandle rows)
    {
        int index = 0;
        foreach (TableHandle row in rows.GetArrayEnumerator<TableHandle>())
        {
            SkillKey key = AddSkill(cache, SkillKey.From(row));
            // The whole list shares one counter, although attacks count from 1 and slots from 0.
            if (row.GetBoolean("isAttack"))
                cache.attackIndexToInfo[++index] = key;
            else if (row.GetBoolean("isRunAttack"))
                cache.runAttackIndexToInfo[++index] = key;
            else
                cache.skillSlotIndexToInfo[index++] = key;
        }
    }

    /// <summary>An unknown skill keeps its place among the others, but no state casts it.</summary>
    private static SkillKey AddSkill(SkillCache cache, SkillKey learned)
    {
        if (cache.skillIDToSkillKey.TryGetValue(learned.skillID, out SkillKey? key))
            key.level = learned.level;
        else
            cache.skillIDToSkillKey[learned.skillID] = key = learned;

        if (GetSkillBasicData(key.skillID) is { } basic)
            cache.skillNameToSkillKey[basic.stateName] = key;
        else
            Log.Warning($"no SkillBasicData skillID: {key.skillID}");
        return key;
    }

    private static SkillKey? GetSkillKey(string skillStateName, Player player)
    {
        if (IsFirstMiss(GetSkillCacheSafe(player).skillNameToSkillKey, skillStateName, out SkillKey? key))
            Log.Warning($"GetSkillID skillStateName:{skillStateName} no skillID. you can write in attackInfo(skillID)");
        return key;
    }

    private static bool IsFirstMiss<T>(Dictionary<T, SkillKey?> keys, T wanted, out SkillKey? key)
        where T : notnull => !keys.TryGetValue(wanted, out key) && keys.TryAdd(wanted, null);

    private static bool Get(SkillKey? key, SkillInitiativeData data) =>
        key != null && GetSkillInitiativeData(key.skillID, key.level, data);

    private static SkillCache GetSkillCacheSafe(Player player) => GetSkillCacheByPlayerID(player.playerID);

    private static SkillCache GetSkillCacheByPlayerID(int playerID)
    {
        if (!playerSkillCache.TryGetValue(playerID, out SkillCache? cache))
            playerSkillCache[playerID] = cache = new();
        return cache;
    }
}
