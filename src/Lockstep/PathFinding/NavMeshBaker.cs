using Engine;

/// <summary>Has the navmeshes of surfaces made when the scene starts.</summary>
public class NavMeshBaker : Component
{
    public NavMeshSurface[] navMeshes = [];

    protected override void OnStart() => Bake();

    public void Bake()
    {
        foreach (NavMeshSurface surface in navMeshes)
        {
            if (surface.IsAlive())
                surface.BuildNavMesh();
        }
    }
}
