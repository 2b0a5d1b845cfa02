using Engine;

/// <summary>
/// A path agent that scripts start, pause and update. A walk ends on arrival, or when the agent has been blocked for
/// long.
/// </summary>
public class PathAgentEx : PathAgent
{
    public delegate void TargetReachedCallback();

    /// <summary>The number of updates without movement after which the agent counts as blocked.</summary>
    private const int MaxBlockedFrames = 20;

    /// <summary>Less than this is no movement.</summary>
    private const float MinMove = 0.002f;

    /// <summary>Slower walks are never blocked.</summary>
    private const float MinSpeed = 0.1f;

    private int blockedFrame;
    private Vector3 lastPosition;

    /// <summary>A blocked agent counts as arrived.</summary>
    public bool finishWhenBlocked = true;

    /// <summary>Called when the agent has arrived.</summary>
    public TargetReachedCallback? onTargetReached;

    [NotData]
    public bool paused
    {
        get;
        set
        {
            if (field && !value)
            {
                ClearPath();
                blockedFrame = 0;
                lastPosition = Vector3.Zero;
            }
            field = value;
        }
    } = true;

    public override void DoUpdate()
    {
        if (paused)
            return;
        base.DoUpdate();
        if (!paused && finishWhenBlocked && CheckBlock())
            OnTargetReached();
    }

    /// <summary>Ends the walk before it calls the callbacks, which may start the next one.</summary>
    public override void OnTargetReached()
    {
        paused = true;
        base.OnTargetReached();
        Guard.Tell(onTargetReached, 0, static (tell, _) => tell());
    }

    /// <summary>Sends the agent to a point. It goes there once it isn't paused.</summary>
    public void SetDestination(Vector3 des)
    {
        groundMask = LayerMask.Of(GameLayer.Name.Ground);
        target = null;
        destination = des;
    }

    public void SetSpeed(float speed) => acceleration = maxSpeed = speed;

    private bool CheckBlock()
    {
        if (MathF.Abs(maxSpeed) < MinSpeed)
            return false;
        Vector3 position = Transform.Position;
        blockedFrame = Vector3.Distance(position, lastPosition) <= MinMove ? blockedFrame + 1 : 0;
        lastPosition = position;
        return blockedFrame >= MaxBlockedFrames;
    }
}
