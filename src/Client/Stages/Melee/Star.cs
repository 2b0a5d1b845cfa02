using Engine;

/// <summary>A star that has fallen from the sky. It gives a point in the free-for-all.</summary>
public class Star : DropItem
{
    public override void OnPicked()
    {
        base.OnPicked();
        (BaseRoom.current as MeleeRoom)?.OnStarPicked(GetPickingTarget());
    }

    public override void PickedDisappeared() => World.Pools.Find(PoolKey.REWARD)?.Despawn(SceneObject);
}
