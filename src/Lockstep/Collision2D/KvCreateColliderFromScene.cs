using Engine;
using Lockstep.Collision2D;
using Lockstep.Math;

/// <summary>Gives its object a collider on the ground plane when the battle room is built.</summary>
public class KvCreateColliderFromScene : Component
{
    private const int LayerType = 1;

    public ColliderProxy? colliderProxy { get; private set; }

    public CTransform2D transform2D { get; } = new();

    public void DoInit()
    {
        transform2D.Pos3 = Transform.Position.ToLVector3();
        transform2D.deg = Transform.EulerAngles.y.ToLFloat();
        colliderProxy = CollisionSystem.CreateColliderProxy(SceneObject, transform2D.pos, LayerType, null);
    }
}
