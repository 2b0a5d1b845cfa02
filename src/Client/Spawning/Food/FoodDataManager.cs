using Lua;

/// <summary>The table of food.</summary>
public static class FoodDataManager
{
    private static readonly DataTable<int, FoodData> foods = new(
        data => data.foodID,
        data => $"Duplicated Food data for item [{data.foodID}]"
    );

    private static readonly List<FoodData> datas = [];

    /// <inheritdoc cref="DataTable{TKey, TRecord}.Place"/>
    internal static string Place => foods.Place;

    public static void InitFoodDataMap(TableHandle rows) => foods.Load(rows);

    public static FoodData? GetFoodData(int foodID) => foods.Find(foodID);

    /// <summary>Every call refills and returns the same list.</summary>
    /// <param name="foodType">An <see cref="EFoodType"/>.</param>
    public static List<FoodData> GetAllFoodByType(int foodType)
    {
        datas.Clear();
        foreach (FoodData data in foods.Records.Cast<FoodData>())
        {
            if ((int)data.foodType == foodType)
                datas.Add(data);
        }
        return datas;
    }
}
