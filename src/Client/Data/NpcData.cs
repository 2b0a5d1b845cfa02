using Engine;
using Lua;

/// <summary>A row of the table of NPCs.</summary>
public class NpcData : IDataRow
{
    public int npcID;

    public string name = "";

    [Unread]
    public string prefab = "";

    public void From(TableHandle lt)
    {
        npcID = lt.GetInt("npcID");
        name = lt.GetString("name");
        prefab = lt.GetString("prefab");
    }
}
