using Lockstep.Math;

namespace Lockstep.PathFinding;

/// <summary>A point of a path where it leaves one triangle for another.</summary>
public class EdgePoint
{
    public LVector3 point { get; private set; }
    public Triangle? fromNode { get; internal set; }
    public Triangle? toNode { get; internal set; }

    /// <summary>The edges crossed at this point: several if the path goes through a vertex.</summary>
    public readonly List<TriangleEdge> connectingEdges = [];

    public EdgePoint(LVector3 point, Triangle? toNode) => Set(point, toNode);

    internal EdgePoint Set(LVector3 point, Triangle? toNode)
    {
        this.point = point;
        this.toNode = toNode;
        fromNode = null;
        connectingEdges.Clear();
        return this;
    }

    internal void Connect(TriangleEdge edge)
    {
        if (!connectingEdges.Contains(edge))
            connectingEdges.Add(edge);
    }
}
