using Engine;
using Lockstep.Collision;

/// <summary>Adds bodies to the collision world for all engine colliders below this object.</summary>
public class SolidWalls : Component
{
    /// <summary>The name of the child that is the ground.</summary>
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

    private static ColliderInfo Describe(Collider collider, bool isGround)
    {
        ColliderInfo shape =
            SimulatedShape.Of(collider)
            ?? throw new DataException($"{collider.SceneObject.Path} is neither a box, a column nor a ball");
        if (isGround && shape.colType == EColType.OBB)
            shape.colType = EColType.AABB;
        return shape;
    }
}
