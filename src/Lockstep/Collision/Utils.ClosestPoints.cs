using Lockstep.Math;

namespace Lockstep.Collision;

/// <summary>Tests and distances between shapes, points, segments and triangles. Touching counts as meeting.</summary>
/// <remarks>
/// Every client must compute the same bits, and each product and quotient is truncated. So the order of operations is
/// part of the result: don't replace a multiplication by a reciprocal with a division, or merge two sums.
/// </remarks>
public static partial class Utils
{
    public static LVector3 ClosestPtPointPlane(LVector3 q, Plane p) => q - p.n * DistPointPlane(q, p);

    /// <summary>The signed distance, for a normal of length one.</summary>
    public static LFloat DistPointPlane(LVector3 q, Plane p) => (LMath.Dot(p.n, q) - p.d) / LMath.Dot(p.n, p.n);

    /// <param name="t">Where on the segment the point lies, from 0 to 1.</param>
    public static void ClosestPtPointSegment(LVector3 c, LVector3 a, LVector3 b, out LFloat t, out LVector3 d)
    {
        LVector3 ab = b - a;
        t = LMath.Clamp01(LMath.Dot(c - a, ab) / LMath.Dot(ab, ab));
        d = a + ab * t;
    }

    /// <summary>From <paramref name="c"/> to the segment from <paramref name="a"/> to <paramref name="b"/>.</summary>
    public static LFloat SqDistPointSegment(LVector3 a, LVector3 b, LVector3 c)
    {
        LVector3 ab = b - a;
        LVector3 ac = c - a;
        LVector3 bc = c - b;
        LFloat e = LMath.Dot(ac, ab);
        if (e <= LFloat.zero)
            return LMath.Dot(ac, ac);
        LFloat f = LMath.Dot(ab, ab);
        return e >= f ? LMath.Dot(bc, bc) : LMath.Dot(ac, ac) - e * e / f;
    }

    /// <summary>The squared distance of two segments, with their closest points and where on the segments these lie.</summary>
    public static LFloat ClosestPtSegmentSegment(
        LVector3 p1,
        LVector3 q1,
        LVector3 p2,
        LVector3 q2,
        out LFloat s,
        out LFloat t,
        out LVector3 c1,
        out LVector3 c2
    )
    {
        LVector3 d1 = q1 - p1;
        LVector3 d2 = q2 - p2;
        (s, t) = ClosestShares(d1, d2, p1 - p2);
        c1 = p1 + d1 * s;
        c2 = p2 + d2 * t;
        LVector3 gap = c1 - c2;
        return LMath.Dot(gap, gap);
    }

    private static (LFloat S, LFloat T) ClosestShares(LVector3 d1, LVector3 d2, LVector3 r)
    {
        LFloat a = LMath.Dot(d1, d1);
        LFloat e = LMath.Dot(d2, d2);
        LFloat f = LMath.Dot(d2, r);
        if (a <= LFloat.EPSILON)
            return (LFloat.zero, e <= LFloat.EPSILON ? LFloat.zero : LMath.Clamp01(f / e));

        LFloat c = LMath.Dot(d1, r);
        if (e <= LFloat.EPSILON)
            return (LMath.Clamp01(-c / a), LFloat.zero);

        LFloat b = LMath.Dot(d1, d2);
        LFloat denom = a * e - b * b;
        LFloat s = denom == LFloat.zero ? LFloat.zero : LMath.Clamp01((b * f - c * e) / denom);
        LFloat t = (b * s + f) / e;
        if (t < LFloat.zero)
            return (LMath.Clamp01(-c / a), LFloat.zero);
        if (t > LFloat.one)
            return (LMath.Clamp01((b - c) / a), LFloat.one);
        return (s, t);
    }

    public static void ClosestPtPointAABB(LVector3 p, AABB b, out LVector3 q) => SqDistPointAABB(p, b, out q);

    /// <param name="q">The box's closest point.</param>
    public static LFloat SqDistPointAABB(LVector3 p, AABB b, out LVector3 q)
    {
        q = p;
        LFloat sum = LFloat.zero;
        for (int i = 0; i < 3; i++)
        {
            LFloat inside = LMath.Max(p[i], b.min[i]);
            sum += LMath.Sqr(inside - p[i]);
            q[i] = LMath.Min(inside, b.max[i]);
            sum += LMath.Sqr(inside - q[i]);
        }
        return sum;
    }

    public static void ClosestPtPointOBB(LVector3 p, OBB b, out LVector3 q)
    {
        LVector3 d = p - b.c;
        q = b.c;
        for (int i = 0; i < 3; i++)
            q += b.u[i] * Within(LMath.Dot(d, b.u[i]), b.e[i]);
    }

    public static LFloat SqDistPointOBB(LVector3 p, OBB b) => SqDistPointOBBEx(p, b, out _);

    /// <param name="q">The box's closest point.</param>
    public static LFloat SqDistPointOBBEx(LVector3 p, OBB b, out LVector3 q)
    {
        LVector3 v = p - b.c;
        q = b.c;
        LFloat sum = LFloat.zero;
        for (int i = 0; i < 3; i++)
        {
            LFloat d = LMath.Dot(v, b.u[i]);
            LFloat inside = LMath.Clamp(d, -b.e[i], b.e[i]);
            sum += LMath.Sqr(d - inside);
            q += b.u[i] * inside;
        }
        return sum;
    }

    public static void ClosestPtPointRect(LVector3 p, Rect r, out LVector3 q)
    {
        LVector3 d = p - r.c;
        q = r.c;
        for (int i = 0; i < 2; i++)
            q += r.u[i] * Within(LMath.Dot(d, r.u[i]), r.e[i]);
    }

    /// <summary>Applies the upper bound first. This matters for mirrored boxes, whose half size is negative.</summary>
    private static LFloat Within(LFloat distance, LFloat half) => LMath.Max(LMath.Min(distance, half), -half);

    /// <summary>The triangle must have an area.</summary>
    public static LVector3 ClosestPtPointTriangle(LVector3 p, LVector3 a, LVector3 b, LVector3 c)
    {
        LVector3 ab = b - a;
        LVector3 ac = c - a;
        LVector3 ap = p - a;
        LFloat d1 = LMath.Dot(ab, ap);
        LFloat d2 = LMath.Dot(ac, ap);
        if (d1 <= LFloat.zero && d2 <= LFloat.zero)
            return a;

        LVector3 bp = p - b;
        LFloat d3 = LMath.Dot(ab, bp);
        LFloat d4 = LMath.Dot(ac, bp);
        if (d3 >= LFloat.zero && d4 <= d3)
            return b;

        LFloat vc = d1 * d4 - d3 * d2;
        if (vc <= LFloat.zero && d1 >= LFloat.zero && d3 <= LFloat.zero)
            return a + ab * (d1 / (d1 - d3));

        LVector3 cp = p - c;
        LFloat d5 = LMath.Dot(ab, cp);
        LFloat d6 = LMath.Dot(ac, cp);
        if (d6 >= LFloat.zero && d5 <= d6)
            return c;

        LFloat vb = d5 * d2 - d1 * d6;
        if (vb <= LFloat.zero && d2 >= LFloat.zero && d6 <= LFloat.zero)
            return a + ac * (d2 / (d2 - d6));

        LFloat va = d3 * d6 - d5 * d4;
        if (va <= LFloat.zero && d4 - d3 >= LFloat.zero && d5 - d6 >= LFloat.zero)
            return b + (c - b) * ((d4 - d3) / (d4 - d3 + (d5 - d6)));

        LFloat denom = LFloat.one / (va + vb + vc);
        return a + ab * (vb * denom) + ac * (vc * denom);
    }

    /// <summary>A point inside is its own closest point.</summary>
    public static LVector3 ClosestPtPointTetrahedron(LVector3 p, LVector3 a, LVector3 b, LVector3 c, LVector3 d)
    {
        LVector3 best = p;
        LFloat bestSq = LFloat.FLT_MAX;
        TryFace(a, b, c);
        TryFace(a, c, d);
        TryFace(a, d, b);
        TryFace(b, d, c);
        return best;

        void TryFace(LVector3 a, LVector3 b, LVector3 c)
        {
            if (!PointOutsideOfPlane(p, a, b, c))
                return;
            LVector3 q = ClosestPtPointTriangle(p, a, b, c);
            LFloat sq = LMath.Dot(q - p, q - p);
            if (sq < bestSq)
                (best, bestSq) = (q, sq);
        }
    }
}
