/*
 * Loads the rows of NPCs into a static table by npcID and finds them again; an unknown ID gives
 * null and a warning that names the table's place.
 */
using Engine;
using Lua;

/// <summary>The table of NPCs.</summary>
public static class NpcDataManager
{
    private static readonly DataTable<int, NpcData> npcs = new(
        data => data.npcID,
        data => $"Duplicated npc data for npcID: [{data.npcID}]"
    );

    public static void InitNpcData(TableHandle lt) => npcs.Load(lt);

    public static NpcData? GetNpcData(int npcID)
    {
        NpcData? data = npcs.Find(npcID);
        if (data == null)
            Log.Warning($"No npc data match with npcID: [{npcID}]{npcs.Place}");
        return data;
    }
}
