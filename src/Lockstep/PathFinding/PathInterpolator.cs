using Lockstep.Math;

namespace Lockstep.Util;

/// <summary>A position that can be moved along a path of straight segments.</summary>
public class PathInterpolator
{
    private static readonly List<LVector3> noPath = [];

    private List<LVector3> path = noPath;
    private LFloat distanceToSegmentStart;
    private LFloat currentDistance;
    private LFloat currentSegmentLength = LFloat.FLT_MAX;
    private LFloat totalDistance = LFloat.FLT_MAX;

    /// <summary>True if there is a path. The other members are only meaningful then.</summary>
    public bool valid => path.Count > 0;

    /// <summary>The index of the current segment, which leads from the point of that index to the next.</summary>
    /// <remarks>To move, use <see cref="MoveToSegment"/>: setting the index changes nothing else.</remarks>
    public int segmentIndex { get; set; }

    private int LastSegment => path.Count - 2;

    public virtual LVector3 position
    {
        get
        {
            LFloat t =
                currentSegmentLength <= LFloat.EPSILON
                    ? LFloat.zero
                    : (currentDistance - distanceToSegmentStart) / currentSegmentLength;
            return PointOn(segmentIndex, t);
        }
    }

    /// <summary>The vector from the start to the end of the current segment.</summary>
    public LVector3 tangent => path[segmentIndex + 1] - path[segmentIndex];

    public LVector3 endPoint => path[^1];

    /// <summary>The distance from the start; beyond the ends the position continues in line.</summary>
    public LFloat distance
    {
        get => currentDistance;
        set
        {
            currentDistance = value;
            while (currentDistance < distanceToSegmentStart && segmentIndex > 0)
                PrevSegment();
            while (currentDistance > distanceToSegmentStart + currentSegmentLength && segmentIndex < LastSegment)
                NextSegment();
        }
    }

    /// <summary>How far it is to the end of the path.</summary>
    public LFloat remainingDistance
    {
        get => totalDistance - currentDistance;
        set => distance = totalDistance - value;
    }

    /// <summary>Starts at the beginning of a path, or of none. The list isn't copied.</summary>
    public void SetPath(List<LVector3>? path)
    {
        this.path = noPath;
        currentDistance = distanceToSegmentStart = LFloat.zero;
        segmentIndex = 0;
        totalDistance = currentSegmentLength = LFloat.FLT_MAX;
        if (path == null)
            return;
        if (path.Count < 2)
            throw new ArgumentException("Path must have a length of at least 2", nameof(path));
        this.path = path;
        currentSegmentLength = LengthOf(0);
        totalDistance = LFloat.zero;
        for (int i = 0; i <= LastSegment; i++)
            totalDistance += LengthOf(i);
    }

    public void MoveToSegment(int index, LFloat fractionAlongSegment)
    {
        if (!valid)
            return;
        ArgumentOutOfRangeException.ThrowIfNegative(index);
        ArgumentOutOfRangeException.ThrowIfGreaterThan(index, LastSegment);
        while (index < segmentIndex)
            PrevSegment();
        while (segmentIndex < index)
            NextSegment();
        distance = distanceToSegmentStart + LMath.Clamp01(fractionAlongSegment) * currentSegmentLength;
    }

    /// <summary>Moves to the point of the whole path that is closest.</summary>
    public void MoveToClosestPoint(LVector3 point)
    {
        int best = 0;
        LFloat bestFactor = LFloat.zero;
        LFloat bestDistance = LFloat.FLT_MAX;
        for (int i = 0; i <= LastSegment; i++)
        {
            LFloat distance = DistanceTo(point, i, out LFloat factor);
            if (distance < bestDistance)
                (best, bestFactor, bestDistance) = (i, factor, distance);
        }
        MoveToSegment(best, bestFactor);
    }

    /// <summary>Moves only while that gets nearer to a point, so it doesn't jump to a far part of the path.</summary>
    public void MoveToLocallyClosestPoint(LVector3 point, bool allowForwards = true, bool allowBackwards = true)
    {
        if (!valid)
            return;
        while (allowForwards && segmentIndex < LastSegment && IsAsNear(segmentIndex + 1))
            NextSegment();
        while (allowBackwards && segmentIndex > 0 && IsAsNear(segmentIndex - 1))
            PrevSegment();

        // The nearest corner is found; the nearest point is on one of its two segments.
        LFloat factorBefore = LFloat.zero;
        LFloat before = segmentIndex > 0 ? DistanceTo(point, segmentIndex - 1, out factorBefore) : LFloat.FLT_MAX;
        if (before < DistanceTo(point, segmentIndex, out LFloat factor))
            MoveToSegment(segmentIndex - 1, factorBefore);
        else
            MoveToSegment(segmentIndex, factor);

        bool IsAsNear(int corner) => (path[corner] - point).sqrMagnitude <= (path[segmentIndex] - point).sqrMagnitude;
    }

    /// <summary>Moves forward to where the path leaves a sphere, not a circle as the name says.</summary>
    public void MoveToCircleIntersection2D(LVector3 circleCenter3D, LFloat radius)
    {
        if (!valid)
            return;
        while (
            segmentIndex < LastSegment
            && Utils.ClosestPointOnLineFactor(path[segmentIndex], path[segmentIndex + 1], circleCenter3D) > 1
        )
            NextSegment();
        while (segmentIndex < LastSegment && (path[segmentIndex + 1] - circleCenter3D).sqrMagnitude <= radius * radius)
            NextSegment();
        MoveToSegment(
            segmentIndex,
            Utils.LineCircleIntersectionFactor(circleCenter3D, path[segmentIndex], path[segmentIndex + 1], radius)
        );
    }

    /// <summary>Makes the previous segment the current one. There must be one, and the distance stays.</summary>
    public virtual void PrevSegment()
    {
        segmentIndex--;
        currentSegmentLength = LengthOf(segmentIndex);
        distanceToSegmentStart -= currentSegmentLength;
    }

    /// <summary>Makes the next segment the current one. There must be one, and the distance stays.</summary>
    public virtual void NextSegment()
    {
        distanceToSegmentStart += currentSegmentLength;
        segmentIndex++;
        currentSegmentLength = LengthOf(segmentIndex);
    }

    private LFloat LengthOf(int segment) => (path[segment + 1] - path[segment]).magnitude;

    private LVector3 PointOn(int segment, LFloat factor) => LVector3.Lerp(path[segment], path[segment + 1], factor);

    /// <summary>The squared distance of a point from the line through a segment.</summary>
    private LFloat DistanceTo(LVector3 point, int segment, out LFloat factor)
    {
        factor = Utils.ClosestPointOnLineFactor(path[segment], path[segment + 1], point);
        return (PointOn(segment, factor) - point).sqrMagnitude;
    }
}
