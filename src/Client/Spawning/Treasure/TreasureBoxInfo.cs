/*
 * Keeps the ids of one treasure box as plain numbers, which CopyFrom copies one by one, so that
 * spawner and box hold separate records; a treasureBoxID of 0 means none.
 */
using Engine;
using Lua;

/// <summary>The kind and id of a treasure box.</summary>
[Data]
public class TreasureBoxInfo
{
    public int treasureBoxID;
    public int treasureBoxGuid;

    public bool IsValid => treasureBoxID > 0;

    public void CopyFrom(TreasureBoxInfo other)
    {
        treasureBoxID = other.treasureBoxID;
        treasureBoxGuid = other.treasureBoxGuid;
    }

    public void From(TableHandle lt)
    {
        treasureBoxID = lt.GetIntLoosely("treasureBoxID");
        treasureBoxGuid = lt.GetIntLoosely("treasureBoxGuid");
    }

    public void Reset() => treasureBoxID = treasureBoxGuid = 0;
}
