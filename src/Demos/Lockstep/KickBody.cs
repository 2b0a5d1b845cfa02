using Engine;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>A round body that moves on the ground, and stops at static ones.</summary>
public abstract class KickBody : GameplayObject
{
    // Touching bodies overlap by this much, or their contact would come and go.
    private static readonly LFloat skin = LFloat.FromRaw(100);

    private readonly List<KvColliderProxy> near = [];
    private LVector3 home;

    protected KvColliderProxy Body => kvColliders[0];

    /// <summary>Resets the body for a new round.</summary>
    public virtual void Restart()
    {
        transform3D.position = home;
        Body.UpdatePosition(home, refreshPrePos: true);
        Body.IsMoved = true;
    }

    /// <summary>Sets the position at which the body starts each round.</summary>
    public void Settle(LVector3 place)
    {
        home = place;
        Restart();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        home = transform3D.position;
        Body.OnTriggerEvent += OnContact;
    }

    protected abstract void OnContact(KvColliderProxy other, ECollisionEvent type);

    /// <summary>Called when a static body is in the way; the normal points away from it.</summary>
    protected virtual void OnBlocked(LVector3 normal) { }

    protected void Move(LVector3 way)
    {
        LVector3 place = transform3D.position + way;
        Body.UpdatePosition(place, refreshPrePos: false);
        near.Clear();
        KvPhysicsManager.instance.QueryRegion(Body, near);
        foreach (KvColliderProxy other in near)
        {
            if (other is { IsStatic: true, IsTrigger: false, Collider: { } shape })
                place = Leave(shape, place);
        }
        transform3D.position = place;
    }

    private LVector3 Leave(BaseShape shape, LVector3 place)
    {
        LVector3 gap = Flat(place - NearestPoint(shape, place));
        LFloat depth = Body.radius - skin - gap.magnitude;
        if (depth <= 0)
            return place;
        LVector3 normal = gap.normalized;
        OnBlocked(normal);
        return place + normal * depth;
    }

    private static LVector3 NearestPoint(BaseShape shape, LVector3 place)
    {
        LVector3 nearest = place;
        switch (shape)
        {
            case AABB box:
                Utils.ClosestPtPointAABB(place, box, out nearest);
                break;
            case OBB box:
                Utils.ClosestPtPointOBB(place, box, out nearest);
                break;
            case Capsule pillar:
                nearest = pillar.c + Flat(place - pillar.c).normalized * pillar.r;
                break;
        }
        return nearest;
    }

    protected static LVector3 Flat(LVector3 way) => new(way.x, LFloat.zero, way.z);
}
