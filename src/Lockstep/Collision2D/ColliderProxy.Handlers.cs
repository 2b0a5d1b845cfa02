namespace Lockstep.Collision2D;

/// <summary>Receives contact events from <see cref="CollisionSystem"/>'s <c>TriggerEvent</c>.</summary>
public interface ILPTriggerEventHandler
{
    void OnLPTriggerEnter(ColliderProxy other);
    void OnLPTriggerStay(ColliderProxy other);
    void OnLPTriggerExit(ColliderProxy other);
}

/// <summary>A collider that receives contacts as trigger events.</summary>
public interface ILPCollisionEventHandler : ILPTriggerEventHandler;

// For colliders of other rooms, which can override these methods. The collision system only calls OnTriggerEvent; pass
// its events to CollisionSystem.TriggerEvent to have these methods called.
public partial class ColliderProxy : ILPCollisionEventHandler
{
    public virtual void OnLPTriggerEnter(ColliderProxy other) { }

    public virtual void OnLPTriggerStay(ColliderProxy other) { }

    public virtual void OnLPTriggerExit(ColliderProxy other) { }

    public virtual void OnLPCollisionEnter(ColliderProxy other) { }

    public virtual void OnLPCollisionStay(ColliderProxy other) { }

    public virtual void OnLPCollisionExit(ColliderProxy other) { }
}
