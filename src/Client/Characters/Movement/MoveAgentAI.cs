using Engine;

/// <summary>Walks by means of a <see cref="PathAgentEx"/> on the same object, which scripts update.</summary>
public class MoveAgentAI : CharacterMoveAgent
{
    private const string TargetGroup = "PathAgentTargetGroup";

    /// <summary>An object at the goal, for the path agent to follow.</summary>
    private Transform? pathAgentTarget;

    public PathAgentEx? pathAgent { get; private set; }

    /// <param name="moveSpeed">
    /// Without effect, like <paramref name="rotationSpeed"/>: the path agent has its own speeds.
    /// </param>
    public override void MoveTo(
        Vector3 target,
        float moveSpeed,
        float rotationSpeed,
        MoveToCompletedCallback? callback = null
    )
    {
        if (!pathAgentTarget.IsAlive())
            return;
        pathAgentTarget.Position = target;
        onMoveToCompleted = callback;
        if (!pathAgent.IsAlive())
            return;
        pathAgent.target = pathAgentTarget;
        pathAgent.paused = false;
    }

    public override void Stop()
    {
        base.Stop();
        if (pathAgent.IsAlive() && pathAgent.target == pathAgentTarget)
            pathAgent.paused = true;
        Finish(reached: false);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        pathAgent = GetComponent<PathAgentEx>();
        pathAgent?.Arrived += () => Finish(reached: true);
        pathAgentTarget = MakeTarget();
    }

    protected override void OnDestroyed()
    {
        pathAgentTarget.OrNone()?.SceneObject.Destroy();
        base.OnDestroyed();
    }

    /// <summary>Null if there is no parent for it.</summary>
    private Transform? MakeTarget()
    {
        if ((RoomStatic.FindSceneObject(TargetGroup)?.Transform ?? Transform.Parent) is not { } parent)
            return null;
        var target = new SceneObject(SceneObject.Name + " target");
        target.Transform.SetParent(parent);
        return target.Transform;
    }

    /// <summary>Calls the walk's callback, once. It is cleared first, since it may start the next walk.</summary>
    private void Finish(bool reached)
    {
        MoveToCompletedCallback? callback = onMoveToCompleted;
        onMoveToCompleted = null;
        Guard.Tell(callback, reached, static (tell, reached) => tell(reached));
    }
}
