using Lockstep.Math;
using Lockstep.Util;

namespace Lockstep.PathFinding;

/// <summary>A navmesh on which paths are searched, one at a time.</summary>
public class TriangleNavMesh
{
    private readonly TriangleGraph graph;
    private readonly TriangleHeuristic heuristic = new();
    private readonly IndexedAStarPathFinder<Triangle> pathFinder;

    // Reused by each search to avoid allocations.
    private readonly TriangleGraphPath navMeshGraphPath = new();

    /// <param name="navMeshStr">A <see cref="NavMeshData"/> as JSON.</param>
    /// <param name="scale">As in <see cref="NavMeshData.check"/>.</param>
    public TriangleNavMesh(string navMeshStr, int scale = 1)
        : this(JsonUtil.ToObject<NavMeshData>(navMeshStr), scale) { }

    public TriangleNavMesh(NavMeshData data, int scale = 1)
    {
        graph = new(data, scale);
        pathFinder = new(graph);
    }

    public BspTree bspTree => graph.bspTree;

    public TriangleGraph GetGraph() => graph;

    public TriangleHeuristic GetHeuristic() => heuristic;

    public IndexedAStarPathFinder<Triangle> GetPathFinder() => pathFinder;

    /// <inheritdoc cref="TriangleGraph.GetTriangle(int)"/>
    public Triangle? GetTriangle(int id) => graph.GetTriangle(id);

    /// <inheritdoc cref="TriangleGraph.GetTriangle(LVector3)"/>
    public Triangle? GetTriangle(LVector3 point) => graph.GetTriangle(point);

    /// <inheritdoc cref="BspTree.GetClosetNode"/>
    public int GetClosetNode(LVector3 position, ref LVector3 clampedPosition, ref LFloat dis) =>
        graph.GetClosetNode(position, ref clampedPosition, ref dis);

    /// <summary>Finds the path between two points; false, and an empty path, if there is none.</summary>
    public bool FindPath(LVector3 fromPoint, LVector3 toPoint, TrianglePointPath navMeshPointPath)
    {
        navMeshPointPath.Clear();
        if (!FindPath(fromPoint, toPoint, navMeshGraphPath))
            return false;
        navMeshPointPath.CalculateForGraphPath(navMeshGraphPath, calculateCrossPoint: false);
        return true;
    }

    /// <summary>Finds only the triangles on the way. Points near the navmesh are moved onto it.</summary>
    public bool FindPath(LVector3 fromPoint, LVector3 toPoint, TriangleGraphPath path)
    {
        path.Clear();
        if (Locate(fromPoint, out path.start) is not { } startTri || Locate(toPoint, out path.end) is not { } endTri)
            return false;
        path.startTri = startTri;
        return pathFinder.SearchPath(startTri, endTri, heuristic, path);
    }

    private Triangle? Locate(LVector3 point, out LVector3 clamped)
    {
        clamped = LVector3.zero;
        LFloat distance = LFloat.FLT_MAX;
        return GetTriangle(GetClosetNode(point, ref clamped, ref distance));
    }
}
