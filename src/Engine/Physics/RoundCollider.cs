/*
 * Treats spheres and capsules alike, as one world-space capsule that Place builds through Stretch
 * and that overlap, penetration and ray tests read. Setting a dimension only marks the shape as
 * outdated; the next Refresh rebuilds it, so it must run before those tests.
 */
namespace Engine;

/// <summary>The base of spheres and capsules.</summary>
public abstract class RoundCollider : Collider
{
    private protected Capsule Shape;

    public float Radius
    {
        get;
        set
        {
            field = value;
            Reshape();
        }
    } = 0.5f;

    /// <summary>
    /// The other collider picks the test that suits its own shape; any penetration counts as an
    /// overlap.
    /// </summary>
    internal override bool Overlaps(Collider other) => other.Stop(Shape) != null;

    internal override bool Overlaps(in OrientedBox other) => other.Stop(Shape) != null;

    internal override Penetration? Stop(in Capsule capsule) => Shape.Stop(capsule);

    internal override (float Distance, Vector3 Normal)? Enter(Ray ray) =>
        Shape.Enter(ray) is { } distance ? (distance, Shape.NormalAt(ray.PointAt(distance))) : null;

    /// <summary>A world-space capsule along a direction; a sphere if the height is too small.</summary>
    private protected Capsule Stretch(Vector3 along, float height, float radius)
    {
        Vector3 center = Transform.TransformPoint(Center);
        // Height includes the caps, so height 2 and radius 0.5 put the ends 0.5 from the centre.
        // At height 0.8 the result is clamped to zero, and both ends coincide.
        Vector3 toEnd = along * MathF.Max(0f, height / 2f - radius);
        return new(center - toEnd, center + toEnd, radius);
    }
}

public sealed class SphereCollider : RoundCollider
{
    private protected override Bounds Place()
    {
        Vector3 scale = Transform.LossyScale;
        // A sphere can't become an ellipsoid, so the largest scale counts: radius 0.5 at scale (1,
        // -3, 2) becomes 1.5.
        float largest = MathF.Max(MathF.Abs(scale.x), MathF.Max(MathF.Abs(scale.y), MathF.Abs(scale.z)));
        Shape = Stretch(Vector3.Up, 0f, Radius * largest);
        return Shape.Bounds;
    }
}

public enum CapsuleAxis
{
    X,
    Y,
    Z,
}

public sealed class CapsuleCollider : RoundCollider
{
    /// <summary>The height from end to end, with both round caps.</summary>
    public float Height
    {
        get;
        set
        {
            field = value;
            Reshape();
        }
    } = 2f;

    public CapsuleAxis Axis
    {
        get;
        set
        {
            field = value;
            Reshape();
        }
    } = CapsuleAxis.Y;

    private protected override Bounds Place()
    {
        Vector3 scale = Transform.LossyScale;
        var (x, y, z) = (MathF.Abs(scale.x), MathF.Abs(scale.y), MathF.Abs(scale.z));
        (Vector3 along, float stretch, float widen) = Axis switch
        {
            CapsuleAxis.X => (Vector3.Right, x, MathF.Max(y, z)),
            CapsuleAxis.Y => (Vector3.Up, y, MathF.Max(x, z)),
            _ => (Vector3.Forward, z, MathF.Max(x, y)),
        };
        // The scale along the axis changes the height, the larger of the other two the radius. At
        // scale (2, 3, 1), height 2 and radius 0.5 along Y become 6 and 1.
        Shape = Stretch(Transform.Rotation * along, Height * stretch, Radius * widen);
        return Shape.Bounds;
    }
}
