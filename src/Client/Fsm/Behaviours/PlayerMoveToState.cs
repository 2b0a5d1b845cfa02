using Engine;

/// <summary>Takes a player to somebody, for the scripts.</summary>
public class PlayerMoveToState : MoveToState
{
    /// <summary>How much room stays between the two.</summary>
    public float distanceThreshold = 1.5f;

    private Action? finishCallback;

    public void Setup(Transform own, Transform target, Action? finishCallback)
    {
        float bodies = Bodies.GetColliderRadius(own.SceneObject) + Bodies.GetColliderRadius(target.SceneObject);
        Setup(target, Vector3.Zero, relativeOffset: false, distanceThreshold + bodies, callbackState: null);
        this.finishCallback = finishCallback;
    }

    public override void OnDespawned(SpawnPool pool)
    {
        base.OnDespawned(pool);
        finishCallback = null;
    }

    /// <summary>The way may end and the player be near enough in the same step: that is one arrival.</summary>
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
