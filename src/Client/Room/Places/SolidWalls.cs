using Engine;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>Lets the simulation know the boxes and columns that the picture's colliders below this object stand for.</summary>
public class SolidWalls : Component
{
    /// <summary>The child that everybody stands on.</summary>
    public string ground = "Ground";

    protected override void OnCreated()
    {
        int number = 0;
        foreach (Collider collider in SceneObject.GetComponentsInChildren<Collider>())
        {
            SceneObject item = collider.SceneObject;
            bool isGround = item.Name == ground;
            item.Layer = isGround ? GameLayer.ID.Ground : GameLayer.ID.Wall;
            item.Name += $" {++number:000}";
            KvColliderProxy body = item.AddComponent<KvColliderProxy>();
            body.IsStatic = true;
            body.allColliderInfos = [Describe(collider, isGround)];
        }
    }

    private static ColliderInfo Describe(Collider collider, bool isGround) =>
        collider switch
        {
            BoxCollider box => new()
            {
                colType = isGround ? EColType.AABB : EColType.OBB,
                center = box.Center.ToLVector3(),
                size = box.Size.ToLVector3(),
            },
            CapsuleCollider column => new()
            {
                colType = EColType.Capsule,
                center = column.Center.ToLVector3(),
                radius = column.Radius,
                height = column.Height,
            },
            _ => throw new DataException($"{collider.SceneObject.Path} is neither a box nor a column"),
        };
}
