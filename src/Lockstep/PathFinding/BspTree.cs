using Lockstep.Math;

namespace Lockstep.PathFinding;

/// <summary>Finds the triangle under a point, or the nearest one around there, seen from above.</summary>
public class BspTree
{
    /// <summary>Triangles at this height or above belong to another floor and are left out.</summary>
    private static readonly LFloat ceiling = 1;

    public readonly BspNode root;

    public BspTree(List<Triangle> rawTriangles) =>
        root = new([.. rawTriangles.Where(tri => tri.y < ceiling).Select(tri => new TriRef(tri))]);

    /// <summary>The number of the triangle; -1 if there is none.</summary>
    public int GetTriangle(LVector3 pos) => root.GetTriangle(pos.ToLVector2XZ());

    /// <inheritdoc cref="BspNode.GetClosetNode"/>
    public int GetClosetNode(LVector3 position, ref LVector3 clampedPosition, ref LFloat dis) =>
        root.GetClosetNode(position.ToLVector2XZ(), ref clampedPosition, ref dis);
}
