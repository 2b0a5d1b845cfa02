public static partial class ScriptTypes
{
    /// <summary>
    /// Contains doesn't look at base types: an entry for Reward doesn't cover a class derived from
    /// it, which would need its own entry.
    /// </summary>
    private static Type[] Pickups =>
        [
            typeof(FoodDataManager),
            typeof(FoodData),
            typeof(EFoodType),
            typeof(Food),
            typeof(FoodSpawnInfo),
            typeof(RewardManager),
            typeof(RewardData),
            typeof(Reward),
            typeof(DropItem),
            typeof(RoomRewardData),
            typeof(RewardItemInfo),
            typeof(TreasureBoxData),
            typeof(StageRandomEventObject),
        ];
}
