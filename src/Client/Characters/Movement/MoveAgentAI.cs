using Engine;

/// <summary>Lets a <see cref="PathAgentEx"/> on the same object find the way. Scripts update that one.</summary>
public class MoveAgentAI : CharacterMoveAgent
{
    private const string TargetGroup = "PathAgentTargetGroup";

    /// <summary>Marks where the agent is to go.</summary>
    private Transform? pathAgentTarget;

    public PathAgentEx? pathAgent { get; private set; }

    /// <param name="moveSpeed">Without effect, like the other: the path agent has its own.</param>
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

    /// <summary>Null where there is nothing to put it under.</summary>
    private Transform? MakeTarget()
    {
        if ((RoomStatic.FindSceneObject(TargetGroup)?.Transform ?? Transform.Parent) is not { } parent)
            return null;
        var target = new SceneObject(SceneObject.Name + " target");
        target.Transform.SetParent(parent);
        return target.Transform;
    }

    /// <summary>Ends the way and tells so. Who hears of it may begin the next one.</summary>
    private void Finish(bool reached)
    {
        MoveToCompletedCallback? callback = onMoveToCompleted;
        onMoveToCompleted = null;
        Guard.Tell(callback, reached, static (tell, reached) => tell(reached));
    }
}
