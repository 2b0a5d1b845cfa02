using Lua;

/// <summary>What the server says will appear in a stage.</summary>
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
