using Lua;

/// <summary>What a defeated monster leaves behind.</summary>
public class RoomRewardData
{
    public List<RewardItemInfo> rewardItemInfos = [];

    public void From(TableHandle lt) => rewardItemInfos.AddRange(lt.GetRecords<RewardItemInfo>("rewardItemInfos"));
}
