using Lockstep.Math;

namespace Lockstep.PathFinding;

// The way and its corridor by number, for other rooms and tools; the game itself goes by the points.
public partial class TrianglePointPath
{
    /// <summary>The edges of the corridor, with one without length at the end.</summary>
    public int numEdges() => nodes.Count + 1;

    public TriangleEdge getEdge(int index) => index == LastEdge ? lastEdge : (TriangleEdge)nodes[index];

    public LVector3 getVector(int index) => vectors[index];

    /// <summary>The points themselves, not a copy.</summary>
    public List<LVector3> getVectors() => vectors;

    // Of the points where the way crosses an edge: see pathPoints.

    /// <summary>The triangle that the way enters at a crossing.</summary>
    public Triangle? getToTriangle(int index) => pathPoints[index].toNode;

    /// <summary>The triangle that the way leaves at a crossing.</summary>
    public Triangle? getFromTriangle(int index) => pathPoints[index].fromNode;

    /// <summary>What it crosses there: several edges where it goes through a corner.</summary>
    public List<TriangleEdge> getCrossedEdges(int index) => pathPoints[index].connectingEdges;
}
