using Engine;
using Lockstep.PathFinding;

/// <summary>Loads the navmesh of its scene, and unloads it with the scene.</summary>
public class RecastGraphLoader : Component
{
    private TriangleNavMesh? loaded;

    public TextAsset? recastNavMesh;

    protected override void OnStart()
    {
        if (recastNavMesh == null)
            return;
        NavMeshManager.DoInit(recastNavMesh.Text);
        loaded = NavMeshManager.NavMesh;
    }

    protected override void OnDestroyed()
    {
        if (NavMeshManager.NavMesh == loaded)
            NavMeshManager.Unload();
    }
}
