using Engine;

/// <summary>A way that scripts begin, pause and update themselves.</summary>
public class PathAgentEx : PathAgent
{
    public delegate void TargetReachedCallback();

    /// <summary>Who is blocked for long counts as arrived.</summary>
    public bool finishWhenBlocked = true;

    /// <summary>Belongs to the scripts.</summary>
    public TargetReachedCallback? onTargetReached;

    [NotData]
    public bool paused { get; set; } = true;

    public void SetDestination(Vector3 des) { }

    public void SetSpeed(float speed) { }
}
