using Engine;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>
/// A place that robots may walk to until a player has been there. The collision world decides that, as for all that counts
/// in a fight: the engine's own volumes see the picture, which differs from client to client.
/// </summary>
public class AIMoveTarget : AIMoveTargetBase
{
    private static readonly LFloat usualRadius = 0.2f;

    public bool isFinished { get; private set; }

    public override bool IsAvaiable() => base.IsAvaiable() && !isFinished;

    protected override void OnCreated()
    {
        var body = SceneObject.GetOrAddComponent<KvColliderProxy>();
        if (body.allColliderInfos.Count == 0)
            body.allColliderInfos.Add(FindShape());
        body.IsTrigger = true;
        body.OnTriggerEvent += OnContact;
        KvPhysicsManager.instance.AddCollider(body);
    }

    protected override void OnDestroyed()
    {
        if (GetComponent<KvColliderProxy>() is { } body)
            KvPhysicsManager.instance.RemoveCollider(body);
    }

    /// <summary>The shape that was drawn for the engine, where there is one.</summary>
    private ColliderInfo FindShape() =>
        GetComponent<Collider>() switch
        {
            BoxCollider box => new()
            {
                colType = EColType.OBB,
                center = box.Center.ToLVector3(),
                size = box.Size.ToLVector3(),
            },
            CapsuleCollider capsule => new()
            {
                colType = EColType.Capsule,
                center = capsule.Center.ToLVector3(),
                radius = capsule.Radius,
                height = capsule.Height,
            },
            SphereCollider ball => new()
            {
                colType = EColType.Sphere,
                center = ball.Center.ToLVector3(),
                radius = ball.Radius,
            },
            _ => new() { colType = EColType.Sphere, radius = usualRadius },
        };

    private void OnContact(KvColliderProxy other, ECollisionEvent type) =>
        isFinished |= type == ECollisionEvent.Enter && other.GetComponent<Player>() != null;
}
