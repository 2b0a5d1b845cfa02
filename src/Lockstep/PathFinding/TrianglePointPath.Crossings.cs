using Lockstep.Math;

namespace Lockstep.PathFinding;

// Calculates where the path crosses the edges between triangles.
public partial class TrianglePointPath
{
    private readonly Plane crossingPlane = new();
    private readonly Stack<EdgePoint> spare = new();

    /// <summary>Start, crossings, corners and end; only the start unless crossings were asked for.</summary>
    public readonly List<EdgePoint> pathPoints = [];

    private void ClearCrossings()
    {
        foreach (EdgePoint point in pathPoints)
            spare.Push(point);
        pathPoints.Clear();
    }

    private EdgePoint NewPoint(LVector3 point, Triangle? toNode) =>
        spare.TryPop(out EdgePoint? old) ? old.Set(point, toNode) : new(point, toNode);

    public void addPoint(LVector3 point, Triangle toNode) => addPoint(NewPoint(point, toNode));

    /// <summary>Adds a point, which the path reuses after it was cleared.</summary>
    public void addPoint(EdgePoint edgePoint)
    {
        vectors.Add(edgePoint.point);
        pathPoints.Add(edgePoint);
    }

    /// <summary>Adds the crossings of one straight part of the path, which starts at the last point added.</summary>
    public void CalculateEdgeCrossings(int startIndex, int endIndex, LVector3 startPoint, LVector3 endPoint)
    {
        if (startIndex > LastEdge || endIndex > LastEdge)
            return;
        crossingPlane.set(startPoint, startPoint + LVector3.up, endPoint);
        EdgePoint previous = pathPoints[^1];
        EdgePoint last = NewPoint(endPoint, getEdge(endIndex).toNode);
        for (int i = startIndex; i < endIndex; i++)
        {
            TriangleEdge edge = getEdge(i);
            if (edge.rightVertex == startPoint || edge.leftVertex == startPoint)
            {
                previous.toNode = edge.toNode;
                previous.Connect(edge);
            }
            else if (edge.leftVertex == endPoint || edge.rightVertex == endPoint)
            {
                last.Connect(edge);
            }
            else if (
                IntersectSegmentPlane(edge.leftVertex, edge.rightVertex, crossingPlane, out LVector3 crossing)
                && (i != startIndex || i == 0)
            )
            {
                pathPoints[^1].toNode = edge.fromNode;
                EdgePoint crossPoint = NewPoint(crossing, edge.toNode);
                crossPoint.Connect(edge);
                addPoint(crossPoint);
            }
        }
        if (endIndex < LastEdge)
            last.connectingEdges.Add(getEdge(endIndex));
        addPoint(last);
    }

    /// <summary>Sets the triangle from which each point is reached: the one that the previous point leads to.</summary>
    private void ConnectPoints()
    {
        pathPoints[0].fromNode = getEdge(0).fromNode;
        for (int i = 1; i < pathPoints.Count; i++)
            pathPoints[i].fromNode = pathPoints[i - 1].toNode;
    }

    /// <summary>The intersection of a segment and a plane; false if they are parallel.</summary>
    public static bool IntersectSegmentPlane(LVector3 start, LVector3 end, Plane plane, out LVector3 intersection)
    {
        LVector3 dir = end - start;
        LFloat denom = LVector3.Dot(dir, plane.normal);
        LFloat t = -plane.distance(start) / denom;
        intersection = start + dir * t;
        return denom != 0 && t >= 0 && t <= 1;
    }
}
