using Engine;

/// <summary>Walks to something in the scene.</summary>
public class MoveToState : CharacterBaseState
{
    private Transform? targetTr;
    private Vector3 offsetToTarget;
    private bool relativeOffset;
    private BaseState? callbackState;

    /// <summary>So near it counts as there.</summary>
    public float adjustedDistanceThresholdToTarget { get; private set; }

    /// <param name="relativeOffset">The offset turns with the target.</param>
    /// <param name="callbackState">Entered at the end, if there is one.</param>
    public void Setup(
        Transform target,
        Vector3 offset,
        bool relativeOffset,
        float distanceThreshold,
        BaseState? callbackState
    )
    {
        targetTr = target;
        offsetToTarget = offset;
        this.relativeOffset = relativeOffset;
        adjustedDistanceThresholdToTarget = distanceThreshold;
        this.callbackState = callbackState;
    }

    protected virtual void OnMoveToCompleted(bool reached) { }
}
