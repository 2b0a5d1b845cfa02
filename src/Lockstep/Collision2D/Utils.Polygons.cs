using Lockstep.Math;

namespace Lockstep.Collision2D;

// The corners of a polygon go round counter-clockwise; the last is joined to the first.
public static partial class Utils
{
    public static bool TestRayPolygon(LVector2 o, LVector2 dir, ReadOnlySpan<LVector2> points)
    {
        LVector2 point = default;
        return TestRayPolygon(o, dir, points, ref point);
    }

    /// <param name="point">The nearest crossing; stays without one.</param>
    public static bool TestRayPolygon(LVector2 o, LVector2 dir, ReadOnlySpan<LVector2> points, ref LVector2 point)
    {
        LFloat best = LFloat.FLT_MAX;
        for (int i = 0; i < points.Length; i++)
        {
            LFloat t = TestRaySegment(o, dir, points[i], points[(i + 1) % points.Length]);
            if (t >= LFloat.zero && t < best)
                best = t;
        }
        if (best == LFloat.FLT_MAX)
            return false;
        point = o + dir * best;
        return true;
    }

    /// <summary>Looks at the corner nearest to the circle and at the two edges that meet there.</summary>
    public static bool TestCirclePolygon(LVector2 c, LFloat r, ReadOnlySpan<LVector2> points)
    {
        LFloat r2 = LMath.Sqr(r);
        int nearest = -1;
        LFloat least = LFloat.MaxValue;
        for (int i = 0; i < points.Length; i++)
        {
            LFloat distance = (c - points[i]).sqrMagnitude - r2;
            if (distance <= LFloat.zero)
                return true;
            if (distance < least)
                (nearest, least) = (i, distance);
        }
        if (nearest < 0)
            return false;
        LVector2 corner = points[nearest];
        return TestCircleEdge(c, r2, points[(nearest + points.Length - 1) % points.Length], corner)
            ?? TestCircleEdge(c, r2, corner, points[(nearest + 1) % points.Length])
            ?? IsPointInPolygon(c, points);
    }

    /// <summary>Polygons don't meet each other, on any client.</summary>
    public static bool TestPolygonPolygon(ReadOnlySpan<LVector2> points, ReadOnlySpan<LVector2> points2) => false;

    /// <summary>The lower and the left edges count as inside.</summary>
    public static bool IsPointInPolygon(LVector2 p, ReadOnlySpan<LVector2> polygon)
    {
        bool isInside = false;
        for (int i = 0; i < polygon.Length; i++)
        {
            LVector2 a = polygon[i];
            LVector2 b = polygon[(i + polygon.Length - 1) % polygon.Length];
            if ((p._y < a._y) != (p._y < b._y) && p._x < (b._x - a._x) * (p._y - a._y) / (b._y - a._y) + a._x)
                isInside = !isInside;
        }
        return isInside;
    }

    /// <summary>Null if this edge alone doesn't decide the test.</summary>
    private static bool? TestCircleEdge(LVector2 c, LFloat r2, LVector2 start, LVector2 end)
    {
        LVector2 edge = end - start;
        LFloat length2 = edge.sqrMagnitude;
        LFloat along = LVector2.Dot(edge, c - start);
        if (length2 == LFloat.zero || along < LFloat.zero || along > length2)
            return null;
        LVector2 gap = start + edge * (along / length2) - c;
        if (gap.sqrMagnitude <= r2)
            return true;
        bool isOutside =
            edge._x > 0 ? gap._y > 0
            : edge._x < 0 ? gap._y < 0
            : edge._y > 0 ? gap._x < 0
            : gap._x > 0;
        return isOutside ? false : null;
    }
}
