using Korvane;
using Lockstep.Math;

namespace Lockstep.PathFinding;

/// <summary>The shortest path through a sequence of triangles: straight lines from corner to corner.</summary>
public partial class TrianglePointPath : IPooledObject
{
    private static readonly LVector3 high = LVector3.up * 1000;

    /// <summary>The edges that the path crosses.</summary>
    private readonly List<Connection<Triangle>> nodes = [];
    private LVector3 start;

    /// <summary>An edge without length at the end point, which closes the last funnel.</summary>
    private readonly TriangleEdge lastEdge = new();
    private readonly Ray ray = new();
    private readonly Funnel funnel = new();

    /// <summary>The points of the path, from start to end.</summary>
    public readonly List<LVector3> vectors = [];

    public LVector3 end { get; private set; }

    private int LastEdge => nodes.Count;

    public static TrianglePointPath Claim() => ObjectPool<TrianglePointPath>.Claim();

    public static void Release(TrianglePointPath path) => ObjectPool<TrianglePointPath>.Release(path);

    /// <summary>Fills the pool with paths before they are needed.</summary>
    public static void Warmup(int count) => ObjectPool<TrianglePointPath>.Warmup(count);

    /// <summary>The points stay until they are cleared.</summary>
    void IPooledObject.OnEnterPool() { }

    /// <summary>The number of points.</summary>
    public int getSize() => vectors.Count;

    public void Clear()
    {
        vectors.Clear();
        ClearCrossings();
    }

    /// <param name="calculateCrossPoint">Also adds the points where the path crosses an edge.</param>
    public void CalculateForGraphPath(TriangleGraphPath trianglePath, bool calculateCrossPoint)
    {
        Clear();
        Triangle startTri = trianglePath.startTri!;
        // Copied, since the next search reuses the list.
        nodes.Clear();
        nodes.AddRange(trianglePath.nodes);
        start = MoveOnto(startTri, trianglePath.start);
        end = trianglePath.end;
        Triangle endTri = trianglePath.GetEndTriangle()!;
        lastEdge.Set(endTri, endTri, end, end);
        if (nodes.Count == 0)
        {
            addPoint(start, startTri);
            addPoint(end, startTri);
            return;
        }
        CalculateEdgePoints(calculateCrossPoint);
    }

    /// <summary>Moves a point outside the triangle, as seen from above, to the nearest point of its border.</summary>
    private LVector3 MoveOnto(Triangle triangle, LVector3 point)
    {
        (LVector3 a, LVector3 b, LVector3 c) = (triangle.a, triangle.b, triangle.c);
        ray.set(point + high, LVector3.down);
        if (GeometryUtil.IntersectRayTriangle(ray, a, b, c, out _))
            return point;
        LVector3 nearest = point;
        LFloat shortest = LFloat.MaxValue;
        foreach ((LVector3 from, LVector3 to) in (ReadOnlySpan<(LVector3, LVector3)>)[(a, b), (b, c), (c, a)])
        {
            LFloat distance = GeometryUtil.nearestSegmentPointSquareDistance(out LVector3 place, from, to, point);
            if (distance < shortest)
                (nearest, shortest) = (place, distance);
        }
        return nearest;
    }

    /// <summary>
    /// The funnel algorithm: looks from the last corner through as many edges as possible. When the next edge lies
    /// entirely to one side of the funnel, the path turns at the vertex on that side.
    /// </summary>
    public void CalculateEdgePoints(bool calculateCrossPoint)
    {
        addPoint(start, getEdge(0).fromNode);
        LVector3 pivot = start;
        int turn = 0;
        int leftIndex = 0;
        int rightIndex = 0;
        funnel.setPlanes(pivot, getEdge(0));
        for (int i = 1; i <= LastEdge; i++)
        {
            TriangleEdge edge = getEdge(i);
            bool widensLeft = funnel.IsLeftOf(edge.leftVertex);
            bool widensRight = funnel.IsRightOf(edge.rightVertex);
            bool isLeft = funnel.IsLeftOf(edge.rightVertex);
            bool isRight = funnel.IsRightOf(edge.leftVertex);
            if (!widensRight && !isLeft)
            {
                funnel.setRightPlane(pivot, edge.rightVertex);
                rightIndex = i;
            }
            LVector3 corner;
            if (!widensRight && isLeft)
            {
                (corner, i) = (funnel.leftPortal, leftIndex);
            }
            else if (!widensLeft && isRight)
            {
                (corner, i) = (funnel.rightPortal, rightIndex);
            }
            else
            {
                if (!widensLeft)
                {
                    funnel.setLeftPlane(pivot, edge.leftVertex);
                    leftIndex = i;
                }
                continue;
            }
            GoOn(turn, i, pivot, corner);
            pivot = corner;
            leftIndex = rightIndex = i;
            if (i == LastEdge)
                break;
            turn = i;
            funnel.setPlanes(pivot, getEdge(i + 1));
        }
        GoOn(turn, LastEdge, pivot, end);
        ConnectPoints();

        void GoOn(int startIndex, int endIndex, LVector3 from, LVector3 to)
        {
            if (calculateCrossPoint)
                CalculateEdgeCrossings(startIndex, endIndex, from, to);
            else
                vectors.Add(to);
        }
    }
}
