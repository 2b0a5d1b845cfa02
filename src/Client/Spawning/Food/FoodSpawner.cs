using Engine;
using KvPackSystem;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>Lays out the food of one command, and knows when all of it is eaten.</summary>
public class FoodSpawner : Component, IRoomCommandImplementer
{
    private readonly List<FoodSpawnInfo> foodInfos = [];
    private readonly SpawnPoints points = new("food spawner point", "food spawner root point");
    private Transform? spawnRoot;
    private int spawnedCount;
    private int triggedCount;

    /// <summary>Changes with each command; a template that comes late belongs to nobody.</summary>
    private int command;

    public LFloat defaultSpawnHeightOffset = 0.1f;

    public List<Food> aliveFoods { get; } = [];

    /// <summary>Food whose template still loads may come later.</summary>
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

    /// <summary>Each place serves once until all have served, in their order.</summary>
    public virtual KvTransform? GetAvaiableSpawnPoint() => points.Take(spawnRoot.OrNone() ?? Transform);

    /// <summary>Food tells its spawner itself, also when nobody ate it.</summary>
    public void OnEatFood(Food food)
    {
        if (aliveFoods.Remove(food))
            triggedCount++;
    }

    /// <summary>Takes away what is left, and forgets the command.</summary>
    public void Release()
    {
        command++;
        Food[] left = [.. aliveFoods];
        aliveFoods.Clear();
        foodInfos.Clear();
        points.Reset();
        spawnedCount = triggedCount = 0;
        foreach (Food food in left)
            food.Release();
    }

    protected override void OnDestroyed() => Release();

    /// <summary>Food that no client knows doesn't count, or the command could never end.</summary>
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
        int asked = command;
        SimulationLoading.Load(
            prefab,
            ResourceType.Reward,
            template =>
            {
                if (IsDestroyed || asked != command)
                    return;
                // It may be missing on this client alone, so the command stays open.
                if (template == null)
                    Log.Error($"Failed to load [{prefab}] for food [{info.foodID}]");
                else if (!SpawnTemplate(template, info))
                    foodInfos.Remove(info);
            }
        );
    }

    /// <summary>False where no client can place it.</summary>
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
