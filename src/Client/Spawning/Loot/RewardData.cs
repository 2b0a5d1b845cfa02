using Lua;

/// <summary>One kind of reward, or one that has fallen.</summary>
public class RewardData : IDataRow
{
    public int rewardID;
    public string prefab = "";
    public int itemID;

    /// <summary>The id of the dropped reward.</summary>
    public int guid;

    public void From(TableHandle lt)
    {
        rewardID = lt.GetIntLoosely("rewardID");
        prefab = lt.GetStringLoosely("prefab");
        itemID = lt.GetIntLoosely("itemID");
        guid = lt.GetIntLoosely("guid");
    }
}
