/*
 * Looks up the prefab of each food, loads it and warms the food pool with a limited number of
 * copies.
 */
using Engine;
using KvPackSystem;

/// <summary>Fills the pools of food before a battle.</summary>
public sealed class FoodPreloader(List<PreloadFoodInfo> prealoadFoodInfos)
    : Preloader<PreloadFoodInfo>(prealoadFoodInfos, PoolKey.FOOD)
{
    protected override void Preload(PreloadFoodInfo element, Action cb) => Preload(element.foodID, element.count, cb);

    /// <param name="maxCount">The only limit for food that monsters drop.</param>
    public void Preload(int foodID, int maxCount, Action cb)
    {
        // Food without data or a prefab is skipped, but cb still has to be called once for each
        // element.
        if (FoodDataManager.GetFoodData(foodID) is not { prefab: not "" } food)
        {
            cb();
            return;
        }
        // With a maxCount of 12 and a limit of 5 per type, KillFood gets 12 copies and other food
        // 5.
        int limit = food.foodType == EFoodType.KillFood ? maxCount : Limits.maxAmountToPreloadPerFoodType;
        Load(
            food.prefab,
            ResourceType.Reward,
            template =>
            {
                if (template != null)
                    Warm(template, Math.Min(maxCount, limit));
                else
                    Log.Warning(
                        $"Failed to preload with foodID [{foodID}] as its prefab [{food.prefab}] is not existent"
                    );
            },
            cb
        );
    }
}
