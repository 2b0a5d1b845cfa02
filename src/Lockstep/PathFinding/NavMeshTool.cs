using Engine;
using Lockstep.PathFinding;

/// <summary>Stores the data of a navmesh with its map, for editing the scene.</summary>
public class NavMeshTool : Component
{
    public int mapId;

    /// <summary>The parent of all objects on the map.</summary>
    public SceneObject? mapRoot;
    public NavMeshData data = new();
}
