using Korvane;
using Lockstep.Math;

namespace Lockstep.Collision;

// A capsule touches a box with one of its ends, or else with its side: then a ray along its surface, on the side of the
// box's middle, hits the box. At an end the normal leads from the end to the box; at the side it is the hit itself
// without its part along the capsule, in the box's own axes. Odd as that is, all clients push characters along it.
public static partial class Utils
{
    /// <param name="dist">At an end the squared distance, at the side the hit's place between the ends.</param>
    public static bool TestAABBCapsule(AABB aabb, Capsule capsule, out LVector3 point, out LFloat dist) =>
        FindContact(aabb, capsule, out point, out dist, out _, out _);

    /// <param name="dist">At an end the distance, at the side the hit's place between the ends.</param>
    /// <param name="normal">Zero when the shapes are apart, unless the side would hit beyond the ends.</param>
    public static bool TestAABBCapsuleEx(
        AABB aabb,
        Capsule capsule,
        out LVector3 point,
        out LFloat dist,
        out LVector3 normal
    )
    {
        bool touches = FindContact(aabb, capsule, out point, out dist, out normal, out bool isAtEnd);
        if (isAtEnd)
            dist = LMath.Sqrt(dist);
        return touches;
    }

    public static bool TestOBBCapsule(OBB obb, Capsule capsule) => TestOBBCapsuleEx(obb, capsule, out _, out _, out _);

    /// <param name="point">Where the shapes are apart, the box's closest point to an end.</param>
    /// <param name="dist">At an end the distance, at the side the hit's place between the ends.</param>
    /// <param name="normal">Zero when the shapes are apart, unless the side would hit beyond the ends.</param>
    public static bool TestOBBCapsuleEx(
        OBB obb,
        Capsule capsule,
        out LVector3 point,
        out LFloat dist,
        out LVector3 normal
    )
    {
        point = normal = LVector3.zero;
        dist = LFloat.zero;
        if (!MayTouch(obb.c, obb.e, capsule))
            return false;
        if (
            TouchesAt(capsule.a, out point, out dist, out normal)
            || TouchesAt(capsule.b, out point, out dist, out normal)
        )
            return true;

        AABB box = obb.ToAABB(ObjectPool<AABB>.Claim());
        LVector3 a = obb.c + obb.u.WorldToLocal(capsule.a - obb.c);
        LVector3 d = obb.u.WorldToLocal(capsule.b - capsule.a);
        bool touches = TouchesSide(a, d, capsule.r, obb.c, box, ref point, ref dist, ref normal);
        ObjectPool<AABB>.Release(box);
        return touches;

        bool TouchesAt(LVector3 end, out LVector3 point, out LFloat dist, out LVector3 normal)
        {
            LFloat sq = SqDistPointOBBEx(end, obb, out point);
            bool touches = sq <= LMath.Sqr(capsule.r);
            dist = touches ? LMath.Sqrt(sq) : LFloat.zero;
            normal = touches ? point - end : LVector3.zero;
            return touches;
        }
    }

    private static bool FindContact(
        AABB aabb,
        Capsule capsule,
        out LVector3 point,
        out LFloat dist,
        out LVector3 normal,
        out bool isAtEnd
    )
    {
        point = normal = LVector3.zero;
        dist = LFloat.zero;
        isAtEnd = false;
        if (!MayTouch(aabb.c, aabb.r, capsule))
            return false;

        LFloat r2 = LMath.Sqr(capsule.r);
        LVector3 end = capsule.a;
        LFloat sq = SqDistPointAABB(end, aabb, out LVector3 q);
        if (sq > r2)
        {
            end = capsule.b;
            sq = SqDistPointAABB(end, aabb, out q);
        }
        if (sq <= r2)
        {
            isAtEnd = true;
            point = q;
            dist = sq;
            normal = q - end;
            return true;
        }
        LVector3 d = capsule.b - capsule.a;
        return TouchesSide(capsule.a, d, capsule.r, aabb.c, aabb, ref point, ref dist, ref normal);
    }

    private static bool MayTouch(LVector3 middle, LVector3 half, Capsule capsule)
    {
        LFloat reach = capsule.GetBoundsSphereRadius() + half.magnitude;
        return (middle - capsule.c).sqrMagnitude <= reach * reach;
    }

    private static bool TouchesSide(
        LVector3 a,
        LVector3 d,
        LFloat r,
        LVector3 middle,
        AABB box,
        ref LVector3 point,
        ref LFloat dist,
        ref LVector3 normal
    )
    {
        LVector3 n = d.normalized;
        LVector3 toMiddle = middle - a;
        LVector3 side = toMiddle - n * LMath.Dot(n, toMiddle);
        LVector3 o = a + side.normalized * r;
        if (!IntersectRayAABB(o, d, box, out LFloat t, out LVector3 q))
            return false;
        point = q;
        dist = t;
        normal = q - n * LMath.Dot(q, n);
        return t <= LFloat.one;
    }
}
