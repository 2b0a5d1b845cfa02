using Lockstep.Math;

namespace Lockstep.Util;

// Points on lines and segments. A factor is 0 at the first end and 1 at the second.
public static partial class Utils
{
    /// <summary>Where a line leaves a sphere, even beyond its ends; if it misses, the nearest point.</summary>
    public static LFloat LineCircleIntersectionFactor(
        LVector3 circleCenter,
        LVector3 linePoint1,
        LVector3 linePoint2,
        LFloat radius
    )
    {
        LVector3 way = linePoint2 - linePoint1;
        LFloat segmentLength = way.magnitude;
        if (segmentLength <= LFloat.EPSILON)
            return LFloat.one;
        LVector3 dirToStart = linePoint1 - circleCenter;
        LFloat dot = LVector3.Dot(dirToStart, way.normalized);
        LFloat discriminant = dot * dot - (dirToStart.sqrMagnitude - radius * radius);
        return (LMath.Sqrt(discriminant) - dot) / segmentLength;
    }

    /// <summary>The point of the line nearest to a point, possibly beyond the ends.</summary>
    public static LFloat ClosestPointOnLineFactor(LVector3 lineStart, LVector3 lineEnd, LVector3 point)
    {
        LVector3 dir = lineEnd - lineStart;
        LFloat length2 = dir.sqrMagnitude;
        return length2 <= LFloat.EPSILON ? LFloat.zero : LVector3.Dot(point - lineStart, dir) / length2;
    }

    public static LVector3 ClosestPointOnSegment(LVector3 lineStart, LVector3 lineEnd, LVector3 point) =>
        lineStart + (lineEnd - lineStart) * LMath.Clamp01(ClosestPointOnLineFactor(lineStart, lineEnd, point));
}
