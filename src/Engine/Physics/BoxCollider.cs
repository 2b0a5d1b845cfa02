/*
 * Answers overlap, capsule and ray queries with a turned box in world space, which Place derives
 * from the transform, Center and Size.
 */
namespace Engine;

public sealed class BoxCollider : Collider
{
    private OrientedBox box;

    public Vector3 Size
    {
        get;
        set
        {
            field = value;
            Reshape();
        }
    } = Vector3.One;

    private protected override Bounds Place()
    {
        Vector3 extents = Vector3.Scale(Size, Transform.LossyScale) / 2f;
        // A mirrored scale gives negative extents; the larger of both signs is their absolute
        // value.
        box = new(Transform.TransformPoint(Center), Transform.Rotation, Vector3.Max(extents, -extents));
        return box.Bounds;
    }

    /// <summary>
    /// Hands over its own box, so that the other collider's shape picks the test.
    /// </summary>
    internal override bool Overlaps(Collider other) => other.Overlaps(box);

    internal override bool Overlaps(in OrientedBox other) => box.Overlaps(other);

    internal override Penetration? Stop(in Capsule capsule) => box.Stop(capsule);

    internal override (float Distance, Vector3 Normal)? Enter(Ray ray) =>
        box.Enter(ray, out Vector3 normal) is { } distance ? (distance, normal) : null;
}
