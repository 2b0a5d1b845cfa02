using Engine;

/// <summary>Walks a player to another object on behalf of a script.</summary>
public class PlayerMoveToState : MoveToState
{
    /// <summary>The distance that stays between the two bodies.</summary>
    public float distanceThreshold = 1.5f;

    private Action? finishCallback;

    public void Setup(Transform own, Transform target, Action? finishCallback)
    {
        float bodies = Bodies.GetColliderRadius(own.SceneObject) + Bodies.GetColliderRadius(target.SceneObject);
        Setup(target, Vector3.Zero, relativeOffset: false, distanceThreshold + bodies, callbackState: null);
        this.finishCallback = finishCallback;
    }

    public override void OnDespawned(SpawnPool? pool)
    {
        base.OnDespawned(pool);
        finishCallback = null;
    }

    /// <summary>
    /// May be called twice in a step: at the end of the path and when the target is near enough. The callback runs
    /// once.
    /// </summary>
    protected override void OnMoveToCompleted(bool reached)
    {
        base.OnMoveToCompleted(reached);
        if (!reached)
            return;
        Action? callback = finishCallback;
        finishCallback = null;
        Guard.Tell(callback);
    }
}
