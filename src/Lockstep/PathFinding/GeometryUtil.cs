using Lockstep.Math;
using Lockstep.Util;

namespace Lockstep.PathFinding;

/// <summary>Tests in space for the navmesh, whose distances are those seen from above.</summary>
/// <remarks>Keep the order of operations: products and quotients are truncated, and all clients must agree.</remarks>
public static class GeometryUtil
{
    public static readonly LFloat FLOAT_ROUNDING_ERROR = LFloat.EPSILON;

    // Reused to avoid allocations.
    private static readonly Plane dp = new();

    /// <summary>The squared distance to the point of a segment that is nearest in space.</summary>
    public static LFloat nearestSegmentPointSquareDistance(
        out LVector3 nearest,
        LVector3 start,
        LVector3 end,
        LVector3 point
    )
    {
        LVector3 ab = end - start;
        LFloat share = LMath.Clamp01(Dot(point - start, ab) / Dot(ab, ab));
        nearest = start.mulAdd(ab, share);
        return nearest.dst2(point);

        static LFloat Dot(LVector3 u, LVector3 v) => u.x * v.x + u.y * v.y + u.z * v.z;
    }

    /// <summary>The squared distance to the point of a triangle that is nearest in space.</summary>
    public static LFloat getClosestPointOnTriangle(LVector3 a, LVector3 b, LVector3 c, LVector3 p, out LVector3 nearest)
    {
        LVector3 ab = b - a;
        LVector3 ac = c - a;
        nearest = TriangleRegions.Find(ab, ac, p - a, p - b, p - c, out LFloat v, out LFloat w) switch
        {
            TriangleRegion.A => a,
            TriangleRegion.B => b,
            TriangleRegion.C => c,
            TriangleRegion.AB => a.mulAdd(ab, v),
            TriangleRegion.AC => a.mulAdd(ac, w),
            TriangleRegion.BC => b.mulAdd(c - b, w),
            _ => a.mulAdd(ab, v).mulAdd(ac, w),
        };
        return nearest.dst2(p);
    }

    /// <summary>Where a ray meets a triangle, from either side; zero if it doesn't.</summary>
    public static bool IntersectRayTriangle(Ray ray, LVector3 t1, LVector3 t2, LVector3 t3, out LVector3 intersection)
    {
        intersection = LVector3.zero;
        LVector3 edge1 = t2 - t1;
        LVector3 edge2 = t3 - t1;
        LVector3 pvec = ray.direction.cross(edge2);
        LFloat det = LVector3.Dot(edge1, pvec);
        if (IsZero(det))
        {
            dp.set(t1, t2, t3);
            if (dp.testPoint(ray.origin) != PlaneSide.OnPlane || !IsPointInTriangle(ray.origin, t1, t2, t3))
                return false;
            intersection = ray.origin;
            return true;
        }
        LFloat invDet = LFloat.one / det;
        LVector3 tvec = ray.origin - t1;
        LFloat u = LVector3.Dot(tvec, pvec) * invDet;
        if (u < 0 || u > 1)
            return false;
        LVector3 qvec = tvec.cross(edge1);
        LFloat v = LVector3.Dot(ray.direction, qvec) * invDet;
        if (v < 0 || u + v > 1)
            return false;
        LFloat t = LVector3.Dot(edge2, qvec) * invDet;
        if (t < 0)
            return false;
        intersection = t > FLOAT_ROUNDING_ERROR ? ray.getEndPoint(t) : ray.origin;
        return true;
    }

    /// <summary>Whether a point in the plane of a triangle is inside. The border belongs to it.</summary>
    public static bool IsPointInTriangle(LVector3 point, LVector3 t1, LVector3 t2, LVector3 t3) =>
        Collision.Utils.PointInTriangle(point, t1, t2, t3);

    public static bool IsZero(LFloat value) => LMath.Abs(value) <= FLOAT_ROUNDING_ERROR;
}
