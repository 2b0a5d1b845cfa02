using Engine;

/// <summary>Stays with another object.</summary>
public class Follower : Component
{
    public Transform? target;
    public Vector3 offset;

    [NotData]
    public bool disableWithTarget { get; set; }

    public void ResetTarget(Transform target) => ResetTarget(target, offset);

    public void ResetTarget(Transform target, Vector3 offset)
    {
        this.target = target;
        this.offset = offset;
    }
}
