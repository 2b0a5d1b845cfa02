/*
 * Holds a turned box and leaves the geometry of its tests to Utils. TestWithShape turns the call
 * round, so the other shape's overload for an OBB runs and neither side checks types.
 */
using Korvane;
using Lockstep.Math;

namespace Lockstep.Collision;

/// <summary>A box along axes of its own.</summary>
public class OBB : BaseShape, IPooledObject
{
    public LVector3 c;
    public LAxis3D u;

    /// <summary>Half the size along each axis.</summary>
    public LVector3 e;

    public override EColType ColType => EColType.OBB;

    public void OnEnterPool() { }

    public override BoundSphere GetBoundSphere() => new(c, e.magnitude);

    public override void UpdatePosition(LVector3 targetPos) => c = targetPos;

    /// <summary>
    /// Both vectors are used as given: unless they are perpendicular and of length one, the axes
    /// skew or stretch the box.
    /// </summary>
    public override void UpdateRotation(LVector3 forward, LVector3 up) =>
        u = new(LMath.Cross(forward, up), up, forward);

    /// <summary>Sets a box of this one's centre and size. The rotation is ignored.</summary>
    public AABB ToAABB(AABB aabb)
    {
        // Mirrored boxes have negative half sizes, which would swap min and max.
        LVector3 half = e.abs;
        aabb.min = c - half;
        aabb.max = c + half;
        return aabb;
    }

    public override bool TestWithShape(BaseShape shape) => shape.TestWith(this);

    public override bool TestWith(Sphere sphere) => Utils.TestSphereOBB(sphere, this, out _);

    public override bool TestWith(AABB aabb)
    {
        // A pooled box stands in for the other shape during this call. Release it only after the
        // test, since a later claim may refill it.
        OBB turnable = aabb.ToOBB(ObjectPool<OBB>.Claim());
        bool touches = Utils.TestOBBOBB(this, turnable);
        ObjectPool<OBB>.Release(turnable);
        return touches;
    }

    public override bool TestWith(Capsule capsule) => Utils.TestOBBCapsule(this, capsule);

    public override bool TestWith(OBB obb) => Utils.TestOBBOBB(obb, this);

    public override bool TestWith(Plane plane) => Utils.TestOBBPlane(this, plane);

    public override bool TestWith(Ray ray, out LFloat tmin) =>
        Utils.IntersectRayOBB(ray.o, ray.d, this, out tmin, out _);
}
