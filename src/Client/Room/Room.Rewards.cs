/*
 * Places rewards in the scene: each item's ID is looked up, its prefab is loaded, and a callback
 * places the object and sets up its Reward component. An unknown ID only costs a warning, and the
 * remaining items still drop.
 */
using Engine;
using KvPackSystem;

// Rewards that fall from monsters.
public partial class Room
{
    public void DropRoomRewards(RoomRewardData data, Vector3 position) =>
        GenerateRewards(data.rewardItemInfos, position);

    public void GenerateRewards(List<RewardItemInfo> items, Vector3 position)
    {
        foreach (RewardItemInfo item in items)
        {
            if (RewardManager.GetRewardData(item.rewardID) is { } data)
                SpawnReward(data, item.rewardGuid, position);
            else
                Log.Warning($"No reward config match with rewardID: [{item.rewardID}]{RewardManager.RewardsPlace}");
        }
    }

    public void SpawnReward(RewardData data, int guid, Vector3 position) =>
        ResourceManager.Instance.LoadReward(
            data.prefab,
            (SceneObject? template) =>
            {
                // The room may have been destroyed while the prefab was loading; nothing must be
                // placed then.
                if (IsDestroyed)
                    return;
                if (template == null)
                    Log.Error($"Failed to load reawrd prefab: [{data.prefab}]");
                else
                    PlaceReward(template, position)?.GetComponent<Reward>()?.Setup(data, guid);
            }
        );

    private SceneObject? PlaceReward(SceneObject template, Vector3 position)
    {
        // Prefers the reward pool. Without one, a plain copy is made, which has to be attached to
        // the scene here.
        if (World.Pools.Find(PoolKey.REWARD) is { } pool)
            return pool.Spawn(template, position, Quaternion.Identity);
        SceneObject item = template.Copy(position, Quaternion.Identity);
        AttachToScene(item, null);
        return item;
    }
}
