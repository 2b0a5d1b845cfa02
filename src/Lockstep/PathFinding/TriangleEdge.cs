using Lockstep.Math;

namespace Lockstep.PathFinding;

/// <summary>A side of a triangle, and the step across it. Each costs the same, whatever its length.</summary>
public class TriangleEdge : Connection<Triangle>
{
    public LVector3 rightVertex { get; private set; }
    public LVector3 leftVertex { get; private set; }
    public Triangle fromNode { get; private set; } = null!;

    /// <summary>The triangle on the other side; null at the border of the navmesh.</summary>
    public Triangle? toNode { get; private set; }

    /// <summary>An edge to be set later.</summary>
    public TriangleEdge() { }

    public TriangleEdge(Triangle fromNode, Triangle? toNode, LVector3 rightVertex, LVector3 leftVertex) =>
        Set(fromNode, toNode, rightVertex, leftVertex);

    public void Set(Triangle fromNode, Triangle? toNode, LVector3 rightVertex, LVector3 leftVertex)
    {
        this.fromNode = fromNode;
        this.toNode = toNode;
        this.rightVertex = rightVertex;
        this.leftVertex = leftVertex;
    }

    public LFloat GetCost() => LFloat.one;

    public Triangle GetFromNode() => fromNode;

    public Triangle GetToNode() => toNode!;

    public override string ToString() =>
        $"Edge{{fromNode={fromNode.index}, rightVertex={rightVertex}, leftVertex={leftVertex}}}";
}
