using Lockstep.Collision;
using Lockstep.Math;

namespace Lockstep.Collision2D;

// Places on a ray are counted in lengths of its direction.
public static partial class Utils
{
    /// <param name="tmin">Where the ray enters, 0 from inside. Without a hit it stays where the search ended.</param>
    public static bool TestRayAABB(LVector2 o, LVector2 d, LVector2 min, LVector2 max, out LFloat tmin)
    {
        tmin = LFloat.zero;
        LFloat tmax = LFloat.FLT_MAX;
        return Slab.Cut(o.x, d.x, LFloat.one / d.x, min.x, max.x, ref tmin, ref tmax)
            && Slab.Cut(o.y, d.y, LFloat.one / d.y, min.y, max.y, ref tmin, ref tmax);
    }

    /// <param name="deg">Turns directions of the world into those of the box.</param>
    public static bool TestRayOBB(LVector2 o, LVector2 d, LVector2 c, LVector2 size, LFloat deg, out LFloat tmin) =>
        TestRayAABB((o - c).Rotate(deg), d.Rotate(deg), -size, size, out tmin);

    /// <param name="t">Where the ray first meets the circle's line, even from inside; stays without a hit.</param>
    public static bool TestRayCircle(LVector2 cPos, LFloat cR, LVector2 rB, LVector2 rDir, ref LFloat t)
    {
        LFloat a = LVector2.Dot(rDir, rDir);
        LVector2 m = rB - cPos;
        LFloat b = LVector2.Dot(m, rDir) * 2;
        LFloat c = LVector2.Dot(m, m) - LMath.Sqr(cR);
        LFloat disc = LMath.Sqr(b) - a * 4 * c;
        if (a == LFloat.zero || disc < LFloat.zero)
            return false;
        LFloat s = LMath.Sqrt(disc);
        LFloat near = (-b - s) / (a * 2);
        LFloat far = (-b + s) / (a * 2);
        if (far < LFloat.zero)
            return false;
        t = near >= LFloat.zero ? near : far;
        return true;
    }

    /// <summary>Where a ray crosses a segment; -1 where it doesn't, or runs along it.</summary>
    public static LFloat TestRaySegment(LVector2 o, LVector2 d1, LVector2 p2, LVector2 p3)
    {
        LVector2 d2 = p3 - p2;
        LVector2 v = p2 - o;
        LFloat den = LVector2.Cross(d1, d2);
        if (den == LFloat.zero)
            return LFloat.negOne;
        LFloat t = LVector2.Cross(v, d2) / den;
        LFloat u = LVector2.Cross(v, d1) / den;
        return t >= LFloat.zero && u >= LFloat.zero && u <= LFloat.one ? t : LFloat.negOne;
    }

    /// <summary>The share of the first segment at which the second one crosses it, or -1.</summary>
    public static LFloat TestSegmentSegment(LVector2 p0, LVector2 p1, LVector2 p2, LVector2 p3)
    {
        LFloat t = TestRaySegment(p0, p1 - p0, p2, p3);
        return t <= LFloat.one ? t : LFloat.negOne;
    }

    /// <summary>Where two segments cross, to a thousandth of the first. Which ends count depends on how they cross.</summary>
    public static bool IntersectSegment(
        LVector2 seg1Src,
        LVector2 seg1Vec,
        LVector2 seg2Src,
        LVector2 seg2Vec,
        out LVector2 interPoint
    )
    {
        interPoint = LVector2.zero;
        long det = RawCross(seg1Vec, seg2Vec);
        LVector2 e = seg1Src - seg2Src;
        long s = RawCross(seg1Vec, e);
        long t = RawCross(seg2Vec, e);
        bool crosses = det > 0 ? s >= 0 && s <= det && t >= 0 && t <= det : s > det && s < 0 && t > det && t < 0;
        if (!crosses)
            return false;
        long part = t * 1000 / det;
        interPoint = new(
            true,
            (int)(seg1Src._x + part * seg1Vec._x / 1000),
            (int)(seg1Src._y + part * seg1Vec._y / 1000)
        );
        return true;
    }

    private static long RawCross(LVector2 a, LVector2 b) => a._x * b._y - a._y * b._x;
}
