using Lockstep.Math;

namespace Lockstep.PathFinding;

/// <summary>The battle's navmesh. Without one no paths are found.</summary>
public static class NavMeshManager
{
    private const int PooledPaths = 32;

    /// <summary>The mesh that is loaded.</summary>
    public static TriangleNavMesh? NavMesh { get; private set; }

    /// <summary>Loads a navmesh from its JSON text. If that is wrong, the old one stays.</summary>
    public static void DoInit(string data)
    {
        NavMesh = new(data);
        TrianglePointPath.Warmup(PooledPaths);
    }

    public static void Unload() => NavMesh = null;

    /// <summary>The path between two points; empty if there is none. The caller returns it to the pool.</summary>
    public static TrianglePointPath FindPath(LVector3 fromPoint, LVector3 toPoint)
    {
        TrianglePointPath path = TrianglePointPath.Claim();
        path.Clear();
        NavMesh?.FindPath(fromPoint, toPoint, path);
        return path;
    }

    public static Triangle? GetTriangle(int id) => NavMesh?.GetTriangle(id);

    /// <summary>As <see cref="BspTree.GetClosetNode"/>.</summary>
    public static int GetClosetNode(LVector3 position, ref LVector3 clampedPosition, ref LFloat dis) =>
        NavMesh?.GetClosetNode(position, ref clampedPosition, ref dis) ?? -1;
}
