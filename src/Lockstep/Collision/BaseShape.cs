using Lockstep.Math;

namespace Lockstep.Collision;

public enum EColType
{
    Sphere,
    AABB,
    Capsule,
    Cylinder,
    OBB,
    ColMesh,
    Triangle,
    Plane,
    Ray,
    Rect,
    Segment,
    Polygon,
    EnumCount,
}

/// <summary>A sphere around a shape, for a cheap first test.</summary>
public struct BoundSphere(LVector3 c, LFloat r)
{
    public static readonly BoundSphere defaultValue = default;

    public LVector3 c = c;
    public LFloat r = r;
}

/// <summary>The base of collision shapes, in world space.</summary>
/// <remarks>
/// Double dispatch: <see cref="TestWithShape"/> of the first shape calls the <c>TestWith</c> of the other one for its
/// own type. Pairs without a test throw.
/// </remarks>
public abstract class BaseShape
{
    public virtual EColType ColType => EColType.EnumCount;

    /// <summary>The bounding box; null for shapes that don't keep one.</summary>
    public virtual AABB? GetBound() => null;

    public virtual BoundSphere GetBoundSphere() => BoundSphere.defaultValue;

    /// <summary>Moves the shape's centre to a position.</summary>
    public virtual void UpdatePosition(LVector3 targetPos) { }

    /// <summary>Rotates the shape with its owner, if its type can be rotated.</summary>
    public virtual void UpdateRotation(LVector3 forward, LVector3 up) { }

    /// <summary>Whether two shapes touch; a missing one touches nothing.</summary>
    public static bool TestShapeWithShape(BaseShape? a, BaseShape? b) => a != null && b != null && a.TestWithShape(b);

    public virtual bool TestWithShape(BaseShape shape) => throw NoTestWith("Shape");

    public virtual bool TestWith(Sphere sphere) => throw NoTestWith("Sphere");

    public virtual bool TestWith(AABB aabb) => throw NoTestWith("AABB");

    public virtual bool TestWith(Capsule capsule) => throw NoTestWith("Capsule");

    public virtual bool TestWith(OBB obb) => throw NoTestWith("OBB");

    public virtual bool TestWith(Plane plane) => throw NoTestWith("Plane");

    public bool TestWith(Ray ray) => TestWith(ray, out _);

    /// <param name="tmin">How far along the ray it hits, in lengths of its direction.</param>
    public virtual bool TestWith(Ray ray, out LFloat tmin) => throw NoTestWith("Ray");

    public virtual bool TestWith(Cylinder cylinder) => throw NoTestWith("Cylinder");

    public virtual bool TestWith(ColMesh mesh) => throw NoTestWith("Mesh");

    private NotImplementedException NoTestWith(string other) =>
        new($"{GetType().FullName} not implement this TestWith{other}");
}
