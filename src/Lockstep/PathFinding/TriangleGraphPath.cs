using Lockstep.Math;

namespace Lockstep.PathFinding;

/// <summary>
/// The edges between triangles that a path crosses, from one point to another; none if it stays in one triangle.
/// </summary>
public class TriangleGraphPath : DefaultGraphPath<Connection<Triangle>>
{
    // On the navmesh, at height 0.
    public LVector3 start;
    public LVector3 end;
    public Triangle? startTri;

    public Triangle? GetEndTriangle() => nodes.Count > 0 ? nodes[^1].GetToNode() : startTri;
}
