using Lua;

public static class FoodDataManager
{
    private static readonly DataTable<int, FoodData> foodDataMap = new(
        data => data.foodID,
        data => $"Duplicated Food data for item [{data.foodID}]"
    );

    private static readonly List<FoodData> datas = [];

    public static void InitFoodDataMap(TableHandle rows) => foodDataMap.Load(rows);

    public static FoodData? GetFoodData(int foodID) => foodDataMap.Find(foodID);

    /// <summary>Every call refills and returns the same list.</summary>
    /// <param name="foodType">An <see cref="EFoodType"/>.</param>
    public static List<FoodData> GetAllFoodByType(int foodType)
    {
        datas.Clear();
        foreach (FoodData data in foodDataMap.Records.Cast<FoodData>())
        {
            if ((int)data.foodType == foodType)
                datas.Add(data);
        }
        return datas;
    }
}
