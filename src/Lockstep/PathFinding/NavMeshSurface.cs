using Engine;
using Lockstep.Math;
using Lockstep.PathFinding;

/// <summary>Builds a navmesh from the meshes on this object and below, using all ground that isn't too steep.</summary>
/// <remarks>Not for battles, as displayed positions differ between clients: see <see cref="NavMeshManager"/>.</remarks>
public class NavMeshSurface : Component
{
    /// <summary>The y component of the normal of the steepest walkable ground: 45 degrees.</summary>
    private const float Steepest = 0.7071f;

    /// <summary>The mesh of this ground; null until it is made.</summary>
    public TriangleNavMesh? NavMesh { get; private set; }

    public void BuildNavMesh()
    {
        List<LVector3> corners = [];
        foreach (MeshRenderer renderer in SceneObject.GetComponentsInChildren<MeshRenderer>())
        {
            if (renderer.Mesh.IsAlive())
                AddGround(corners, renderer.Mesh, renderer.Transform);
        }
        NavMesh = new(
            new NavMeshData { pathVertices = [.. corners], pathTriangles = [.. Enumerable.Range(0, corners.Count)] }
        );
    }

    private static void AddGround(List<LVector3> corners, Mesh mesh, Transform place)
    {
        foreach (SubMesh part in mesh.SubMeshes)
        {
            for (int i = part.FirstIndex; i < part.FirstIndex + part.IndexCount; i += 3)
            {
                Vector3 a = place.TransformPoint(mesh.Positions[mesh.Indices[i]]);
                Vector3 b = place.TransformPoint(mesh.Positions[mesh.Indices[i + 1]]);
                Vector3 c = place.TransformPoint(mesh.Positions[mesh.Indices[i + 2]]);
                if (Vector3.Cross(b - a, c - a).Normalized.y >= Steepest)
                    corners.AddRange([a.ToLVector3(), b.ToLVector3(), c.ToLVector3()]);
            }
        }
    }
}
