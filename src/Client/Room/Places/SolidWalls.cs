using Engine;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>Adds bodies to the collision world for all engine colliders below this object.</summary>
public class SolidWalls : Component
{
    /// <summary>The name of the child that is the ground.</summary>
    public string ground = "Ground";

    protected override void OnCreated()
    {
        int number = 0;
        foreach (Collider collider in SceneObject.GetComponentsInChildren<Collider>(includeInactive: true))
            KvPhysicsManager.instance.AddWhenActive(AddBody(collider, ++number));
    }

    /// <summary>
    /// The body gets an object in the middle of the collider, since it is only found within its size around its object.
    /// </summary>
    private KvColliderProxy AddBody(Collider collider, int number)
    {
        SceneObject item = collider.SceneObject;
        bool isGround = item.Name == ground;
        item.Layer = isGround ? GameLayer.ID.Ground : GameLayer.ID.Wall;
        ColliderInfo shape = Describe(collider, isGround);
        var middle = new SceneObject($"{item.Name} {number:000}") { Layer = item.Layer };
        middle.Transform.SetParent(item.Transform, keepWorldPose: false);
        middle.Transform.LocalPosition = shape.center.ToVector3();
        KvColliderProxy body = middle.AddComponent<KvColliderProxy>();
        body.IsStatic = true;
        body.allColliderInfos = [shape with { center = LVector3.zero }];
        return body;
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
