using Engine;
using KvPackSystem;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>Spawns the food of one command, and knows when all of it is gone.</summary>
public class FoodSpawner : Component, IRoomCommandImplementer
{
    private readonly List<FoodSpawnInfo> foodInfos = [];
    private readonly SpawnPoints points = new("food spawner point", "food spawner root point");
    private Transform? spawnRoot;
    private int spawnedCount;
    private int triggedCount;

    public LFloat defaultSpawnHeightOffset = 0.1f;

    public List<Food> aliveFoods { get; } = [];

    /// <summary>Called when all food is there.</summary>
    [NotData]
    public Action? onAllSpawned { get; set; }

    public virtual void Execute(RoomCommandData cmdData, RoomCommandHandler handler)
    {
        if (cmdData.commandType != RoomCommandType.SpawnFood)
            return;
        Release();
        spawnRoot = handler.Transform;
        foodInfos.AddRange(cmdData.foodData.foodInfos.Where(info => IsKnown(info, handler)));
        SpawnAll();
    }

    public virtual void Stop() { }

    public virtual bool IsFinished() => IsSpawnCompleted() && triggedCount >= spawnedCount && aliveFoods.Count == 0;

    void IRoomCommandImplementer.Destroy() => Release();

    public bool IsSpawnCompleted() => spawnedCount == foodInfos.Count;

    /// <summary>Lays out the food of the last command once more.</summary>
    public void Spawn()
    {
        spawnedCount = triggedCount = 0;
        SpawnAll();
    }

    public virtual void SpawnAll()
    {
        foreach (FoodSpawnInfo info in foodInfos.ToArray())
            Spawn(info);
        Guard.Tell(onAllSpawned);
    }

    /// <summary>Uses each spawn point once, in order, before any is used again.</summary>
    public virtual KvTransform? GetAvaiableSpawnPoint() => points.Take(spawnRoot.OrNone() ?? Transform);

    /// <summary>Called by the food itself when it is gone, eaten or not.</summary>
    public void OnEatFood(Food food)
    {
        if (aliveFoods.Remove(food))
            triggedCount++;
    }

    /// <summary>Removes the remaining food, and forgets the command.</summary>
    public void Release()
    {
        Food[] left = [.. aliveFoods];
        aliveFoods.Clear();
        foodInfos.Clear();
        points.Reset();
        spawnedCount = triggedCount = 0;
        foreach (Food food in left)
            food.Release();
    }

    protected override void OnDestroyed() => Release();

    /// <summary>Unknown food is left out: otherwise the command would never be finished.</summary>
    private static bool IsKnown(FoodSpawnInfo info, RoomCommandHandler handler)
    {
        if (info.IsValid && FoodDataManager.GetFoodData(info.foodID) != null)
            return true;
        Log.Error(
            $"Cannot find the config for food [{info.foodID}]] - network id [{info.networkID}], asked for by [{handler.handlerID}]"
        );
        return false;
    }

    private void Spawn(FoodSpawnInfo info)
    {
        string prefab = FoodDataManager.GetFoodData(info.foodID)?.prefab ?? "";
        // It may be missing on this client only, so it still counts as part of the command.
        if (SimulationLoading.Load(prefab, ResourceType.Reward) is not { } template)
            Log.Error($"Failed to load [{prefab}] for food [{info.foodID}]");
        else if (!SpawnTemplate(template, info))
            foodInfos.Remove(info);
    }

    /// <summary>False if it can't be placed on any client.</summary>
    private bool SpawnTemplate(SceneObject template, FoodSpawnInfo info)
    {
        if (GetAvaiableSpawnPoint() is not { } point)
            return false;
        LVector3 position = point.position + LVector3.up * defaultSpawnHeightOffset;
        if (Food.Spawn(template, position, point.rotation) is not { } food)
            return false;
        aliveFoods.Add(food);
        spawnedCount++;
        food.Init(this, info.foodID, info.networkID);
        return true;
    }
}
