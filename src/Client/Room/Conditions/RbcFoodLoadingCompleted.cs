using Engine;

/// <summary>Holds from when there has been a food for each command below an object.</summary>
public class RbcFoodLoadingCompleted : RoomBehaviorCondition
{
    private int commands;
    private bool hasAllSpawned;

    /// <summary>Its commands bring one food each.</summary>
    public Transform? foodSwawnerRoot;

    public override bool Evaluate() => hasAllSpawned |= RoomStatic.GetFoods(EFoodType.Food).Count >= commands;

    protected override void OnCreated() =>
        commands =
            foodSwawnerRoot
                .OrNone()
                ?.SceneObject.GetComponentsInChildren<RoomCommandHandler>(includeInactive: true)
                .Length
            ?? 0;
}
