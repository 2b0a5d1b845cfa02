using Engine;
using Lockstep.Math;

/// <summary>Lays out the food of one command, and knows when all of it is eaten.</summary>
public class FoodSpawner : Component, IRoomCommandImplementer
{
    public LFloat defaultSpawnHeightOffset = 0.1f;

    public List<Food> aliveFoods { get; } = [];

    [NotData]
    public Action? onAllSpawned { get; set; }

    public virtual void Execute(RoomCommandData cmdData, RoomCommandHandler handler) { }

    public virtual void Stop() { }

    public virtual bool IsFinished() => false;

    void IRoomCommandImplementer.Destroy() => Release();

    public bool IsSpawnCompleted() => false;

    public void OnEatFood(Food food) { }

    public void Release() { }
}
