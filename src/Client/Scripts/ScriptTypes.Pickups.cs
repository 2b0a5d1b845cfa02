public static partial class ScriptTypes
{
    private static Type[] Pickups =>
        [
            typeof(FoodDataManager),
            typeof(FoodData),
            typeof(EFoodType),
            typeof(Food),
            typeof(FoodSpawnInfo),
            typeof(RewardData),
            typeof(RoomRewardData),
            typeof(TreasureBoxData),
            typeof(StageRandomEventObject),
        ];
}
