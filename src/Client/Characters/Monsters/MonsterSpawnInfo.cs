using Lua;

/// <summary>The record of one monster to spawn, from the server or a script.</summary>
public class MonsterSpawnInfo : IDataRow
{
    public int monsterID;
    public int networkID;
    public int groupID;
    public int groupIndex;
    public int level;
    public int strategyLevel;
    public int faction;

    /// <summary>Whether the monster is a boss; only 1 makes it one.</summary>
    public int isBoss;

    /// <summary>Spawns the monster at a random free point instead of the first.</summary>
    public bool randomPos;
    public bool showHeadInfo;
    public MonsterBonusInfo bonusInfo = new();

    /// <summary>What the monster leaves behind when it dies.</summary>
    public RoomRewardData rewardData = new();

    /// <summary>Buffs that it begins with.</summary>
    public List<string> effects = [];

    /// <summary>Food that it leaves behind.</summary>
    public List<FoodSpawnInfo> foodSpawnInfos = [];

    /// <summary>The monster that this one was split from. Its current HP become this one's maximum.</summary>
    public IMonster? original;

    public bool IsValid => monsterID >= 1 && level > 0;

    /// <summary>The record for a clone of a monster. A clone drops nothing.</summary>
    public MonsterSpawnInfo SplitOff(IMonster monster) =>
        new()
        {
            networkID = RoomStatic.MakeNetworkID(),
            monsterID = monsterID,
            groupID = groupID,
            groupIndex = groupIndex,
            level = level,
            strategyLevel = strategyLevel,
            faction = faction,
            showHeadInfo = showHeadInfo,
            bonusInfo = new() { attBonus = bonusInfo.attBonus, defBonus = bonusInfo.defBonus },
            original = monster,
        };

    /// <summary>Rewards, effects and food that the table doesn't name stay as they are.</summary>
    public void From(TableHandle lt)
    {
        monsterID = lt.GetInt("monsterID");
        networkID = lt.GetInt("networkID");
        groupID = lt.GetInt("groupID");
        groupIndex = lt.GetInt("groupIndex");
        level = lt.GetInt("level");
        faction = lt.GetInt("faction");
        strategyLevel = lt.GetInt("strategyLevel");
        isBoss = lt.GetInt("isBoss");
        randomPos = lt.GetBooleanLoosely("randomPos");
        showHeadInfo = lt.GetBooleanLoosely("showHeadInfo");

        var difficulty = new DifficultyBonusInfo();
        difficulty.From(lt);
        bonusInfo.From(difficulty);

        if (lt.TryGetValue("rewardData", out TableHandle? rewards) && rewards != null)
            rewardData.From(rewards);
        if (lt.TryGetValue("effects", out TableHandle? names) && names != null)
            Lists.Refill(effects, [.. names.GetArrayEnumerator<string>()]);
        if (lt.ContainsKey("foodInfos"))
            Lists.Refill(foodSpawnInfos, lt.GetRecords<FoodSpawnInfo>("foodInfos"));
    }
}
