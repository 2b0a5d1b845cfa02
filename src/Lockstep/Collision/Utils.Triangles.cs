using Lockstep.Math;

namespace Lockstep.Collision;

public static partial class Utils
{
    /// <summary>Whether a point lies on the outer side of the plane through a, b and c, or in it.</summary>
    public static bool PointOutsideOfPlane(LVector3 p, LVector3 a, LVector3 b, LVector3 c) =>
        LMath.Dot(p - a, LMath.Cross(b - a, c - a)) >= LFloat.zero;

    /// <summary>Twice the signed area, seen along z.</summary>
    public static LFloat Signed2DTriArea(LVector3 a, LVector3 b, LVector3 c) =>
        (a.x - c.x) * (b.y - c.y) - (a.y - c.y) * (b.x - c.x);

    /// <summary>Twice the signed area.</summary>
    public static LFloat TriArea2D(LFloat x1, LFloat y1, LFloat x2, LFloat y2, LFloat x3, LFloat y3) =>
        (x1 - x2) * (y2 - y3) - (x2 - x3) * (y1 - y2);

    /// <summary>The barycentric coordinates of a point.</summary>
    public static void Barycentric(
        LVector3 a,
        LVector3 b,
        LVector3 c,
        LVector3 p,
        out LFloat u,
        out LFloat v,
        out LFloat w
    )
    {
        LVector3 e0 = b - a;
        LVector3 e1 = c - a;
        LVector3 e2 = p - a;
        LFloat d00 = LMath.Dot(e0, e0);
        LFloat d01 = LMath.Dot(e0, e1);
        LFloat d11 = LMath.Dot(e1, e1);
        LFloat d20 = LMath.Dot(e2, e0);
        LFloat d21 = LMath.Dot(e2, e1);
        LFloat denom = d00 * d11 - d01 * d01;
        v = (d11 * d20 - d01 * d21) / denom;
        w = (d00 * d21 - d01 * d20) / denom;
        u = LFloat.one - v - w;
    }

    public static bool IsConvexQuad(LVector3 a, LVector3 b, LVector3 c, LVector3 d)
    {
        LVector3 bda = LMath.Cross(d - b, a - b);
        LVector3 bdc = LMath.Cross(d - b, c - b);
        if (LMath.Dot(bda, bdc) >= LFloat.zero)
            return false;
        LVector3 acd = LMath.Cross(c - a, d - a);
        LVector3 acb = LMath.Cross(c - a, b - a);
        return LMath.Dot(acd, acb) < LFloat.zero;
    }

    /// <summary>
    /// The place of the point farthest to the left of an edge, the one farther along it among equals; the first point is
    /// left out. -1 when there is no other.
    /// </summary>
    public static int PointFarthestFromEdge(LVector2 a, LVector2 b, LVector2[] p, int n)
    {
        LVector2 e = b - a;
        var eperp = new LVector2(-e.y, e.x);
        int best = -1;
        (LFloat Far, LFloat Along) most = (LFloat.FLT_MIN, LFloat.FLT_MIN);
        for (int i = 1; i < n; i++)
        {
            (LFloat Far, LFloat Along) place = (LMath.Dot2D(p[i] - a, eperp), LMath.Dot2D(p[i] - a, e));
            if (place.CompareTo(most) > 0)
                (best, most) = (i, place);
        }
        return best;
    }

    /// <summary>The volume between three edges.</summary>
    public static LFloat ScalarTriple(LVector3 a, LVector3 b, LVector3 c) => LMath.Dot(b, LMath.Cross(c, a));

    public static AABB Union(AABB b, LVector3 p) => new(Min(b.min, p), Max(b.max, p));

    public static AABB Union(AABB b, AABB b2) => new(Min(b.min, b2.min), Max(b.max, b2.max));

    private static LVector3 Min(LVector3 a, LVector3 b) =>
        new(LMath.Min(a.x, b.x), LMath.Min(a.y, b.y), LMath.Min(a.z, b.z));

    private static LVector3 Max(LVector3 a, LVector3 b) =>
        new(LMath.Max(a.x, b.x), LMath.Max(a.y, b.y), LMath.Max(a.z, b.z));

    /// <summary>Whether a point in the plane of a triangle lies inside it or on its edge.</summary>
    public static bool PointInTriangle(LVector3 p, LVector3 a, LVector3 b, LVector3 c)
    {
        a -= p;
        b -= p;
        c -= p;
        LFloat ab = LMath.Dot(a, b);
        LFloat ac = LMath.Dot(a, c);
        LFloat bc = LMath.Dot(b, c);
        if (bc * ac - LMath.Dot(c, c) * ab < LFloat.zero)
            return false;
        return ab * bc - ac * LMath.Dot(b, b) >= LFloat.zero;
    }

    /// <summary>A point on an edge is outside; the corners may go round either way.</summary>
    public static bool TestPointTriangle2D(LVector2 p, LVector2 a, LVector2 b, LVector2 c)
    {
        LFloat pab = LMath.Cross2D(p - a, b - a);
        return LMath.SameSign(pab, LMath.Cross2D(p - b, c - b)) && LMath.SameSign(pab, LMath.Cross2D(p - c, a - c));
    }

    /// <summary>Where two segments cross, seen along z. Those that only touch don't; <paramref name="t"/> and <paramref name="p"/> then stay.</summary>
    public static bool Test2DSegmentSegment(
        LVector3 a,
        LVector3 b,
        LVector3 c,
        LVector3 d,
        ref LFloat t,
        ref LVector3 p
    )
    {
        LFloat a1 = Signed2DTriArea(a, b, d);
        LFloat a2 = Signed2DTriArea(a, b, c);
        if (a1 * a2 >= LFloat.zero)
            return false;
        LFloat a3 = Signed2DTriArea(c, d, a);
        LFloat a4 = a2 + a3 - a1;
        if (a3 * a4 >= LFloat.zero)
            return false;
        t = a3 / (a3 - a4);
        p = a + (b - a) * t;
        return true;
    }
}
