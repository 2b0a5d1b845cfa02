using Engine;
using Lockstep.Math;

/// <summary>Walks to an object in the scene, and follows it while it moves.</summary>
public class MoveToState : WalkingState
{
    private Remembered<Transform> goal;
    private Vector3 offsetToTarget;
    private bool relativeOffset;
    private BaseState? callbackState;

    private Transform? targetTr => goal.OrNone();

    /// <summary>The distance at which the target counts as reached, the bodies' sizes included.</summary>
    public float adjustedDistanceThresholdToTarget { get; private set; }

    /// <param name="relativeOffset">The offset turns with the target.</param>
    /// <param name="callbackState">Entered at the end, if there is one.</param>
    public void Setup(
        Transform? target,
        Vector3 offset,
        bool relativeOffset,
        float distanceThreshold,
        BaseState? callbackState
    )
    {
        goal = target;
        offsetToTarget = offset;
        this.relativeOffset = relativeOffset;
        adjustedDistanceThresholdToTarget = distanceThreshold;
        this.callbackState = callbackState;
    }

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        if (targetTr == null)
            return;
        if (targetTr.GetComponent<Character>() is { } somebody)
            initParam.intParam = somebody.networkID;
        else
            initParam.strParam = targetTr.SceneObject.Name;
        initParam.boolParam = relativeOffset;
        initParam.vec3Param = offsetToTarget;
    }

    public override bool PreAction(Vantrels machine) =>
        base.PreAction(machine) && targetTr is { SceneObject.ActiveInHierarchy: true };

    public override void DoAction(Vantrels machine)
    {
        base.DoAction(machine);
        if (targetTr is not { } target)
            return;
        (Vector3 position, Quaternion rotation) = SimulatedPlace.Of(target);
        Vector3 offset = relativeOffset ? rotation * offsetToTarget : offsetToTarget;
        WalkTo((position + offset).ToLVector3());
        Vector3 own = character!.transform3D.position.ToVector3();
        if (!isWayOver && Vector3.Distance(position, own) <= adjustedDistanceThresholdToTarget)
            OnMoveToCompleted(true);
    }

    public override void OnStateFinished(Vantrels machine)
    {
        base.OnStateFinished(machine);
        if (callbackState.IsAlive())
            machine.ChangeActiveState(callbackState, null);
    }

    /// <summary>Clears the target, which doesn't apply to the next life.</summary>
    public override void OnDespawned(SpawnPool? pool)
    {
        base.OnDespawned(pool);
        Setup(null, Vector3.Zero, relativeOffset: false, distanceThreshold: 0f, callbackState: null);
    }
}
