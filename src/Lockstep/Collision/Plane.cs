/*
 * Holds a plane as a normal and an offset, and leaves the geometry of its tests to Utils, which
 * takes the other shape first and the plane second.
 */
using Lockstep.Math;

namespace Lockstep.Collision;

/// <summary>All points whose dot product with the normal is <see cref="d"/>.</summary>
public class Plane : BaseShape
{
    public LVector3 n;
    public LFloat d;

    public Plane() { }

    public Plane(LVector3 n, LFloat d)
    {
        this.n = n;
        this.d = d;
    }

    /// <summary>Through three points; the normal has length one.</summary>
    public Plane(LVector3 a, LVector3 b, LVector3 c)
    {
        // The order of the points picks the side: (0,2,0), (1,2,0), (0,2,1) give the normal
        // (0,-1,0) and d = -2, and swapping the last two flips both signs. Points on one line have
        // no normal.
        n = LMath.Cross(b - a, c - a).normalized;
        d = LMath.Dot(n, a);
    }

    public override EColType ColType => EColType.Plane;

    public override bool TestWithShape(BaseShape shape) => shape.TestWith(this);

    public override bool TestWith(Sphere sphere) => Utils.TestSpherePlane(sphere, this);

    public override bool TestWith(AABB aabb) => Utils.TestAABBPlane(aabb, this);

    public override bool TestWith(Capsule capsule) => Utils.TestCapsulePlane(capsule, this);

    public override bool TestWith(OBB obb) => Utils.TestOBBPlane(obb, this);

    public override bool TestWith(Ray ray, out LFloat tmin) =>
        Utils.IntersectRayPlane(ray.o, ray.d, this, out tmin, out _);
}
