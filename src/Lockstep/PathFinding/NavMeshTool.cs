using Engine;
using Lockstep.PathFinding;

/// <summary>Keeps the description of a navmesh with the map that it belongs to, for those who edit the scene.</summary>
public class NavMeshTool : Component
{
    public int mapId;

    /// <summary>The object above all that stands on the map.</summary>
    public SceneObject? mapRoot;
    public NavMeshData data = new();
}
