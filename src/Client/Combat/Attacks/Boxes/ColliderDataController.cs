using Engine;

/// <summary>Authored data of single colliders of a figure, for tools and other rooms. No hit looks at them.</summary>
public class ColliderDataController : Component
{
    public ColliderData[] dataInfo = [];

    public ColliderData? GetColliderData(Collider collider) =>
        Array.Find(dataInfo, data => data.go == collider.SceneObject);
}

/// <summary>The data of one object's collider.</summary>
[Data]
public class ColliderData
{
    public SceneObject? go;

    [Unread]
    public float damageBouns;
}
