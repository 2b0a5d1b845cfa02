using Lockstep.Math;

namespace Lockstep.PathFinding;

/// <summary>A triangle of the navmesh.</summary>
public class Triangle(int index, LVector3 a, LVector3 b, LVector3 c)
{
    private static readonly LFloat third = LFloat.one / 3;

    public readonly int index = index;
    public readonly LVector3 a = a;
    public readonly LVector3 b = b;
    public readonly LVector3 c = c;

    /// <summary>The mean height of the triangle's corners.</summary>
    public LFloat y => (a.y + b.y + c.y) / 3;

    /// <summary>The centre, rounded slightly towards the origin, as on all clients.</summary>
    public LVector3 center => (a + b + c) * third;

    /// <summary>The connections to neighbours, ordered by their numbers.</summary>
    public readonly List<Connection<Triangle>> connections = [];

    // The midpoints of the sides as seen from above, cached for the cost estimate.
    internal readonly LVector2 abMiddle = ((a + b) * LFloat.half).ToLVector2XZ();
    internal readonly LVector2 bcMiddle = ((b + c) * LFloat.half).ToLVector2XZ();
    internal readonly LVector2 caMiddle = ((c + a) * LFloat.half).ToLVector2XZ();

    public int getIndex() => index;

    public List<Connection<Triangle>> getConnections() => connections;

    /// <summary>Whether a point is inside, as seen from above. A triangle without area contains no points.</summary>
    public bool IsInnerPoint(LVector3 point)
    {
        bool left = pointInLineLeft(a, b, point);
        return left == pointInLineLeft(b, c, point) && left == pointInLineLeft(c, a, point) && cross2D(a, b, c) != 0;
    }

    public static LFloat cross2D(LVector3 fromPoint, LVector3 toPoint, LVector3 p) =>
        (toPoint.x - fromPoint.x) * (p.z - fromPoint.z) - (toPoint.z - fromPoint.z) * (p.x - fromPoint.x);

    public static bool pointInLineLeft(LVector3 fromPoint, LVector3 toPoint, LVector3 p) =>
        cross2D(fromPoint, toPoint, p) > 0;

    public override bool Equals(object? obj) => obj is Triangle other && other.index == index;

    public override int GetHashCode() => index + 31;

    public override string ToString() => $"Triangle [index={index}, a={a}, b={b}, c={c}, center={center}]";
}
