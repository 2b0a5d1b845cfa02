using Engine;

/// <summary>Holds once there was as much food as there are commands below an object.</summary>
public class RbcFoodLoadingCompleted : RoomBehaviorCondition
{
    private int commands;
    private bool hasAllSpawned;

    /// <summary>The parent of the commands, each of which spawns one food.</summary>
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
