using Engine;

/// <summary>Authored data of single colliders of a figure.</summary>
public class ColliderDataController : Component
{
    public ColliderData[] dataInfo = [];

    public ColliderData? GetColliderData(Collider collider) =>
        Array.Find(dataInfo, data => data.go == collider.SceneObject);
}

[Data]
public class ColliderData
{
    public SceneObject? go;

    [Unread]
    public float damageBouns;
}
