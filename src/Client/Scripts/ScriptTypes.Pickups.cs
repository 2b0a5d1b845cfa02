public static partial class ScriptTypes
{
    private static Type[] Pickups =>
        [
            typeof(FoodDataManager),
            typeof(FoodData),
            typeof(EFoodType),
            typeof(Food),
            typeof(RewardData),
            typeof(TreasureBoxData),
            typeof(StageRandomEventObject),
        ];
}
