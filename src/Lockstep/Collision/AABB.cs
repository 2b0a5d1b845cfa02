using Korvane;
using Lockstep.Math;

namespace Lockstep.Collision;

/// <summary>A box along the axes of the world.</summary>
public class AABB : BaseShape, IPooledObject
{
    public LVector3 min;
    public LVector3 max;

    public AABB() { }

    public AABB(AABB other)
        : this(other.min, other.max) { }

    public AABB(LVector3 min, LVector3 max)
    {
        this.min = min;
        this.max = max;
    }

    public override EColType ColType => EColType.AABB;

    public LVector3 c => (min + max) * LFloat.half;

    /// <summary>The half of the box's size.</summary>
    public LVector3 r => (max - min) * LFloat.half;

    /// <summary>The lower corner for 0, the upper one for any other index.</summary>
    public LVector3 this[int index]
    {
        get => index == 0 ? min : max;
        set
        {
            if (index == 0)
                min = value;
            else
                max = value;
        }
    }

    public void OnEnterPool() { }

    public override BoundSphere GetBoundSphere() => new(c, (max - min).magnitude * LFloat.half);

    public override void UpdatePosition(LVector3 targetPos)
    {
        LVector3 half = r;
        min = targetPos - half;
        max = targetPos + half;
    }

    public LFloat SurfaceArea()
    {
        LVector3 size = max - min;
        return (size.x * size.y + size.x * size.z + size.y * size.z) * 2;
    }

    /// <summary>The longest axis; among equals the later one.</summary>
    public int MaximumExtent()
    {
        LVector3 size = max - min;
        if (size.x > size.y && size.x > size.z)
            return 0;
        return size.y > size.z ? 1 : 2;
    }

    public OBB ToOBB(OBB obb)
    {
        obb.c = c;
        obb.e = r;
        obb.u = LAxis3D.identity;
        return obb;
    }

    /// <summary>The box that <see cref="OBB.ToAABB"/> gives, out of the pool.</summary>
    public static AABB FromOBB(OBB obb) => obb.ToAABB(ObjectPool<AABB>.Claim());

    /// <summary>Moves the box, and grows it to fit its old self rotated by <paramref name="m"/>.</summary>
    public void UpdateAABB(LMatrix33 m, LVector3 t)
    {
        LVector3 middle = c + t;
        LVector3 half = r;
        LVector3 reach = default;
        for (int row = 0; row < 3; row++)
        {
            for (int column = 0; column < 3; column++)
                reach[row] += LMath.Abs(m[row, column] * half[column]);
        }
        min = middle - reach;
        max = middle + reach;
    }

    public override bool TestWithShape(BaseShape shape) => shape.TestWith(this);

    public override bool TestWith(Sphere sphere) => Utils.TestSphereAABB(sphere, this);

    public override bool TestWith(AABB aabb) => Utils.TestAABBAABB(aabb, this);

    public override bool TestWith(Capsule capsule) => Utils.TestAABBCapsule(this, capsule, out _, out _);

    public override bool TestWith(OBB obb) => obb.TestWith(this);

    public override bool TestWith(Plane plane) => Utils.TestAABBPlane(this, plane);

    public override bool TestWith(Ray ray, out LFloat tmin) =>
        Utils.IntersectRayAABB(ray.o, ray.d, this, out tmin, out _);
}
