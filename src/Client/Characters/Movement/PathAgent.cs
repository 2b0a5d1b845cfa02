using Engine;

/// <summary>Follows a way through the scene, outside the simulation.</summary>
public class PathAgent : Component
{
    public virtual void DoUpdate() { }

    public virtual void OnTargetReached() { }
}
