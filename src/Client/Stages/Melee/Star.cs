using Engine;

/// <summary>Fell from the sky. Whoever gets it stands higher in the free-for-all.</summary>
public class Star : DropItem
{
    public override void OnPicked()
    {
        base.OnPicked();
        (BaseRoom.current as MeleeRoom)?.OnStarPicked(GetPickingTarget());
    }

    public override void PickedDisappeared() => World.Pools.Find(PoolKey.REWARD)?.Despawn(SceneObject);
}
