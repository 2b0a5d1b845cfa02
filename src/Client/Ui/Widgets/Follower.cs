/*
 * Keeps its object at the target's world position plus an offset, placing it at creation, on each
 * ResetTarget and again in each late frame. With no living target it stays where it is.
 */
using Engine;

/// <summary>Follows the position of another object.</summary>
[FrameOrder(FrameOrder.CameraFollowers)]
public class Follower : Component
{
    public Transform? target;

    /// <summary>Along the follower's own axes.</summary>
    public Vector3 offset;

    /// <summary>Hides the follower together with its target.</summary>
    [NotData]
    public bool disableWithTarget { get; set; }

    public Transform tr => Transform;

    public void ResetTarget(Transform target) => ResetTarget(target, offset);

    public void ResetTarget(Transform target, Vector3 offset)
    {
        this.target = target;
        this.offset = offset;
        Follow();
    }

    protected override void OnCreated() => Follow();

    protected override void OnLateFrame() => Follow();

    private void Follow()
    {
        if (!target.IsAlive())
            return;
        // A hidden parent of the target counts as well. Nothing here shows the follower again, so
        // a caller has to activate it, as EnableUI does.
        if (disableWithTarget && !target.SceneObject.ActiveInHierarchy)
            SceneObject.SetActive(false);
        else
            Transform.Position = target.Position + Transform.Rotation * offset;
    }
}
