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
    public int GetTriangle(LVector3 pos)
    {
        LVector2 place = pos.ToLVector2XZ();
        return root.LeafAt(place).GetTriangle(place);
    }

    /// <summary>
    /// The triangle under a point or else the nearest. It must be nearer than <paramref name="dis"/>, a squared distance.
    /// </summary>
    /// <param name="clampedPosition">Becomes the nearest point of the triangle, at height 0.</param>
    /// <returns>The number of the triangle; -1 if there is none, and then nothing else changes.</returns>
    public int GetClosetNode(LVector3 position, ref LVector3 clampedPosition, ref LFloat dis)
    {
        LVector2 place = position.ToLVector2XZ();
        int below = root.LeafAt(place).GetTriangle(place);
        if (below < 0)
            return root.FindClosest(place, ref clampedPosition, ref dis);
        clampedPosition = place.ToLVector3();
        dis = LFloat.zero;
        return below;
    }
}
