using Lockstep.Math;

namespace Lockstep.PathFinding;

// Access to the path and its edges by index, for other rooms and tools; the game itself uses the points.
public partial class TrianglePointPath
{
    /// <summary>The number of edges, including the one without length at the end.</summary>
    public int numEdges() => nodes.Count + 1;

    public TriangleEdge getEdge(int index) => index == LastEdge ? lastEdge : (TriangleEdge)nodes[index];

    public LVector3 getVector(int index) => vectors[index];

    /// <summary>The points themselves, not a copy.</summary>
    public List<LVector3> getVectors() => vectors;

    // These refer to the edge crossings in pathPoints.

    /// <summary>The triangle that the path enters at a crossing.</summary>
    public Triangle? getToTriangle(int index) => pathPoints[index].toNode;

    /// <summary>The triangle that the path leaves at a crossing.</summary>
    public Triangle? getFromTriangle(int index) => pathPoints[index].fromNode;

    /// <summary>The edges crossed at that point: several if the path goes through a vertex.</summary>
    public List<TriangleEdge> getCrossedEdges(int index) => pathPoints[index].connectingEdges;
}
