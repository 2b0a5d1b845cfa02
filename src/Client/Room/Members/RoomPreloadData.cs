using Lua;

/// <summary>The server's list of monsters and food that will appear in a stage.</summary>
public class RoomPreloadData
{
    public List<PreloadMonsterInfo> preloadMonsterInfos = [];
    public List<PreloadFoodInfo> preloadFoodInfos = [];

    public void From(TableHandle lt)
    {
        preloadMonsterInfos.AddRange(lt.GetRecords<PreloadMonsterInfo>("preloadMonsterInfos"));
        preloadFoodInfos.AddRange(lt.GetRecords<PreloadFoodInfo>("preloadFoodInfos"));
    }
}
