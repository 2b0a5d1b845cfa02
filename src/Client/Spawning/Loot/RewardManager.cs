using Engine;
using KvPackSystem;
using Lua;

/// <summary>The tables of rewards and treasure boxes. Asks the scripts for the contents of pots and boxes.</summary>
public static class RewardManager
{
    /// <summary>The kind and position of the object for which a reward was requested.</summary>
    public readonly record struct RequestContext(bool isTreasureBox, Vector3 pos);

    private const int CopiesOfEach = 8;

    private static readonly DataTable<int, RewardData> rewards = new(
        data => data.rewardID,
        data => $"Duplicated data for reward [{data.rewardID}]"
    );

    private static readonly DataTable<int, TreasureBoxData> treasureBoxes = new(
        data => data.treasureBoxID,
        data => $"Duplicated data for treasure box [{data.treasureBoxID}]"
    );

    // By the object's id. Entries are never removed, since each pot and box gives its reward only once.
    private static readonly Dictionary<int, RequestContext> requestContexts = [];

    /// <summary>Gets the reward's id and guid once the player on this machine has picked it.</summary>
    public static FunctionHandle? LuaRequestPickingReward;

    // Called in the same step on every client, for any player. The scripts have to answer alike on all of them.

    /// <summary>Gets the number of the request, the pot's id and the id of the player who has found it.</summary>
    public static FunctionHandle? LuaRequestPotReward;

    /// <summary>Gets the number of the request, the box's id and guid, and the id of the player who has opened it.</summary>
    public static FunctionHandle? LuaRequestTreasureBoxReward;

    static RewardManager() => World.Changed += requestContexts.Clear;

    public static void InitRewardItemData(TableHandle lt) =>
        rewards.Load(lt, static data => ItemDataManager.Expect(data.itemID));

    public static void InitTreasureBoxData(TableHandle lt) =>
        treasureBoxes.Load(lt, static data => ItemDataManager.Expect(data.keyItemID));

    /// <inheritdoc cref="DataTable{TKey, TRecord}.Place"/>
    internal static string RewardsPlace => rewards.Place;

    public static RewardData? GetRewardData(int rewardID) => rewards.Find(rewardID);

    public static TreasureBoxData? GetTreasureBoxData(int treasureBoxID) => treasureBoxes.Find(treasureBoxID);

    public static bool HasKeyForTreasureBox(int treasureBoxID) =>
        GetTreasureBoxData(treasureBoxID) is { } box
        && (
            box.keyItemID == 0
            || Guard.Ask(
                LuaFunctionHelper.ContainInventoryItem,
                false,
                (ask, _) => Convert.ToBoolean(ask(box.keyItemID))
            )
        );

    public static void PickReward(RewardData rewardData) =>
        ScriptHelp.Tell(LuaRequestPickingReward, rewardData.rewardID, rewardData.guid);

    public static void RequestPotReward(Pot pot, Player? finder) =>
        Request(pot, "pot", nameof(LuaRequestPotReward), LuaRequestPotReward, pot.potID, finder?.playerID ?? 0);

    public static void RequestTreasureBoxReward(TreasureBox box) =>
        Request(
            box,
            "treasureBox",
            nameof(LuaRequestTreasureBoxReward),
            LuaRequestTreasureBoxReward,
            box.treBoxInfo.treasureBoxID,
            box.treBoxInfo.treasureBoxGuid,
            box.user.OrNone()?.playerID ?? 0
        );

    /// <summary>Makes copies of all rewards before a battle needs them.</summary>
    public static void PreloadRewardPrefabs()
    {
        if (World.Current.Pools.Find(PoolKey.REWARD) is not { } pool)
            return;
        foreach (string prefab in rewards.Records.Cast<RewardData>().Select(data => data.prefab).Distinct())
            PreloadRewardPrefab(pool, prefab);
    }

    public static void PreloadRewardPrefab(SpawnPool pool, string prefab) =>
        ResourceManager.Instance.LoadResourceGameObject(
            prefab,
            ResourceType.Reward,
            template =>
            {
                if (template != null && pool.IsAlive())
                    pool.Warm(template, CopiesOfEach);
            }
        );

    private static void Request(
        Component giver,
        string kind,
        string functionName,
        FunctionHandle? function,
        params object?[] what
    )
    {
        int id = giver.InstanceId;
        if (!requestContexts.TryAdd(id, new(giver is TreasureBox, giver.Transform.Position)))
            Log.Warning($"Duplicated reward request for {kind} [{giver.SceneObject.Name}] - id [{id}]");
        else if (function == null)
            Log.Warning($"{functionName} is not set yet.");
        else
            ScriptHelp.Tell(function, [id, .. what]);
    }
}
