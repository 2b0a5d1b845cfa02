using Lua;

/// <summary>The rewards that a defeated monster drops.</summary>
public class RoomRewardData
{
    public List<RewardItemInfo> rewardItemInfos = [];

    public void From(TableHandle lt) => rewardItemInfos.AddRange(lt.GetRecords<RewardItemInfo>("rewardItemInfos"));
}
