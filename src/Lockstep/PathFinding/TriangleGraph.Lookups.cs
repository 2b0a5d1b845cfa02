using Lockstep.Math;

namespace Lockstep.PathFinding;

// What the graph consists of, for other rooms and tools; a search needs none of it.
public partial class TriangleGraph
{
    /// <summary>The description that the graph was built from, made ready for use.</summary>
    public NavMeshData getNavMeshData() => navMeshData;

    public List<Triangle> getTriangles() => triangles;

    public int getTriangleCont() => triangles.Count;

    public int GetNodeCount() => triangles.Count;

    /// <summary>All triangles with the ways to their neighbours, in a new map.</summary>
    public Dictionary<Triangle, List<Connection<Triangle>>> getPathSharedEdges() =>
        triangles.ToDictionary(static triangle => triangle, static triangle => triangle.connections);

    public int getNumTotalEdges() => sharedEdges + borders.Count;

    /// <summary>The edges between two triangles, each counted once.</summary>
    public int getNumConnectedEdges() => sharedEdges;

    /// <summary>The edges at the border.</summary>
    public int getNumDisconnectedEdges() => borders.Count;
}
