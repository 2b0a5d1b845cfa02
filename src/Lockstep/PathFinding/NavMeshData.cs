using Engine;
using Lockstep.Math;

namespace Lockstep.PathFinding;

/// <summary>The description of a navmesh, with the names that its JSON text uses.</summary>
[Data]
public partial class NavMeshData
{
    /// <summary>The radius of the agents that use it: the navmesh ends this far from walls.</summary>
    public LFloat agentRadius = LFloat.half;

    /// <summary>Indices into <see cref="pathVertices"/>, three a triangle, clockwise from above.</summary>
    public int[]? pathTriangles;
    public LVector3[]? pathVertices;

    // Two opposite corners of the map.
    public LFloat startX;
    public LFloat startZ;
    public LFloat endX;
    public LFloat endZ;
    public int mapID;

    // Worked out from the corners.
    public LFloat width;
    public LFloat height;

    /// <summary>Validates the data and prepares it for use.</summary>
    /// <param name="scale">Unless it is 1, the map's first corner becomes the origin and everything grows by it.</param>
    /// <exception cref="InvalidDataException">There are no triangles, or wrong ones.</exception>
    public void check(int scale)
    {
        if (pathTriangles == null || pathVertices == null)
            throw new InvalidDataException("A navmesh needs \"pathTriangles\" and \"pathVertices\"");
        if (pathTriangles.Length % 3 != 0)
            throw new InvalidDataException(
                $"\"pathTriangles\" has {pathTriangles.Length} entries, not three a triangle"
            );
        int wrong = Array.FindIndex(pathTriangles, vertex => vertex < 0 || vertex >= pathVertices.Length);
        if (wrong >= 0)
            throw new InvalidDataException(
                $"\"pathTriangles[{wrong}]\" names the vertex {pathTriangles[wrong]}, which doesn't exist"
            );
        amendmentSameVector(pathTriangles, pathVertices);
        if (scale != 1)
            scaleVector(pathVertices, scale);
        width = LMath.Abs(endX - startX);
        height = LMath.Abs(endZ - startZ);
    }

    /// <summary>Merges equal vertices, since triangles are neighbours only if they share indices.</summary>
    private static void amendmentSameVector(int[] indexs, LVector3[] vertices)
    {
        var first = new Dictionary<LVector3, int>(vertices.Length);
        for (int i = 0; i < vertices.Length; i++)
            first.TryAdd(vertices[i], i);
        for (int i = 0; i < indexs.Length; i++)
            indexs[i] = first[vertices[indexs[i]]];
    }

    private void scaleVector(LVector3[] vertices, int scale)
    {
        var origin = new LVector3(startX, LFloat.zero, startZ);
        for (int i = 0; i < vertices.Length; i++)
            vertices[i] = (vertices[i] - origin) * (LFloat)scale;
    }
}
