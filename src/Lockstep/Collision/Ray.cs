/*
 * Tests a ray against other shapes through Utils and reports only whether it hits. To learn how
 * far away the hit is, call the other shape's TestWith that takes a ray and returns tmin.
 */
using Lockstep.Math;

namespace Lockstep.Collision;

public class Ray : BaseShape
{
    public LVector3 o;
    public LVector3 d;

    public Ray() { }

    /// <summary>
    /// The direction is stored without normalizing, so distances along the ray count in lengths of
    /// d.
    /// </summary>
    public Ray(LVector3 o, LVector3 d)
    {
        this.o = o;
        this.d = d;
    }

    public override EColType ColType => EColType.Ray;

    public override bool TestWithShape(BaseShape shape) => shape.TestWith(this);

    public override bool TestWith(Sphere sphere) => Utils.IntersectRaySphere(o, d, sphere, out _, out _);

    public override bool TestWith(AABB aabb) => Utils.IntersectRayAABB(o, d, aabb, out _, out _);

    public override bool TestWith(Capsule capsule) =>
        Utils.IntersectRayCapsule(o, d, capsule.a, capsule.b, capsule.r, out _);

    public override bool TestWith(OBB obb) => Utils.IntersectRayOBB(o, d, obb, out _, out _);

    public override bool TestWith(Plane plane) => Utils.IntersectRayPlane(o, d, plane, out _, out _);
}
