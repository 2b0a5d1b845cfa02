/*
 * Holds a ball as centre and radius and leaves the geometry of its tests to Utils. TestWithShape
 * hands the ball to the other shape, whose overload for spheres then runs.
 */
using Lockstep.Math;

namespace Lockstep.Collision;

public class Sphere : BaseShape
{
    public LVector3 c;
    public LFloat r;

    public Sphere() { }

    public Sphere(LVector3 c, LFloat r)
    {
        this.c = c;
        this.r = r;
    }

    public override EColType ColType => EColType.Sphere;

    /// <summary>
    /// The bounding sphere is the ball itself, so it adds no slack.
    /// </summary>
    public override BoundSphere GetBoundSphere() => new(c, r);

    /// <summary>
    /// Moves the centre alone; the radius keeps its value.
    /// </summary>
    public override void UpdatePosition(LVector3 targetPos) => c = targetPos;

    public override bool TestWithShape(BaseShape shape) => shape.TestWith(this);

    public override bool TestWith(Sphere sphere) => Utils.TestSphereSphere(sphere, this);

    public override bool TestWith(AABB aabb) => Utils.TestSphereAABB(this, aabb);

    public override bool TestWith(Capsule capsule) => Utils.TestSphereCapsule(this, capsule);

    public override bool TestWith(OBB obb) => Utils.TestSphereOBB(this, obb, out _);

    public override bool TestWith(Plane plane) => Utils.TestSpherePlane(this, plane);

    /// <summary>
    /// Yields the first of the two distances that the ray test returns and drops the second.
    /// </summary>
    public override bool TestWith(Ray ray, out LFloat tmin) =>
        Utils.IntersectRaySphere(ray.o, ray.d, this, out tmin, out _);
}
