using Engine;
using Lockstep.Collision;

/// <summary>
/// A place that robots may walk to until a player has reached it. Detected by the collision world, since the engine's
/// trigger volumes follow the display, which differs between clients.
/// </summary>
public class AIMoveTarget : AIMoveTargetBase
{
    private static readonly ColliderInfo usualShape = new() { colType = EColType.Sphere, radius = 0.2f };

    public bool isFinished { get; private set; }

    public override bool IsAvaiable() => base.IsAvaiable() && !isFinished;

    protected override void OnCreated()
    {
        var body = SceneObject.GetOrAddComponent<KvColliderProxy>();
        if (body.allColliderInfos.Count == 0)
            body.allColliderInfos.Add(SimulatedShape.Of(GetComponent<Collider>()) ?? usualShape);
        body.IsTrigger = true;
        body.OnTriggerEvent += OnContact;
        KvPhysicsManager.instance.AddCollider(body);
    }

    private void OnContact(KvColliderProxy other, ECollisionEvent type) =>
        isFinished |= type == ECollisionEvent.Enter && other.GetComponent<Player>() != null;
}
