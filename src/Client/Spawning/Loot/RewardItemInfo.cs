/*
 * Reads from a script table which reward drops, and the guid of that drop.
 */
using Lua;

/// <summary>A reward that is dropped.</summary>
public class RewardItemInfo : IDataRow
{
    public int rewardID;
    public int rewardGuid;

    public void From(TableHandle lt)
    {
        rewardID = lt.GetIntLoosely("rewardID");
        rewardGuid = lt.GetIntLoosely("rewardGuid");
    }
}
