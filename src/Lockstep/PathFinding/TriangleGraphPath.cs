using Lockstep.Math;

namespace Lockstep.PathFinding;

/// <summary>The triangles that a path passes through, from one point to another.</summary>
public class TriangleGraphPath
{
    /// <summary>The edges to cross, in order; none if the path stays in one triangle.</summary>
    public readonly List<Connection<Triangle>> nodes = [];

    // On the navmesh, at height 0.
    public LVector3 start;
    public LVector3 end;
    public Triangle? startTri;

    public Triangle? GetEndTriangle() => nodes.Count > 0 ? nodes[^1].GetToNode() : startTri;
}
