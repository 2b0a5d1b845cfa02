namespace Lockstep.Collision2D;

/// <summary>Is told of contacts by <see cref="CollisionSystem"/>'s <c>TriggerEvent</c>.</summary>
public interface ILPTriggerEventHandler
{
    void OnLPTriggerEnter(ColliderProxy other);
    void OnLPTriggerStay(ColliderProxy other);
    void OnLPTriggerExit(ColliderProxy other);
}

/// <summary>A collider that hears of contacts as triggers do.</summary>
public interface ILPCollisionEventHandler : ILPTriggerEventHandler;

// For colliders of other rooms, which override what they want to hear. The system tells them through OnTriggerEvent; who
// wants these called passes its events on to CollisionSystem.TriggerEvent.
public partial class ColliderProxy : ILPCollisionEventHandler
{
    public virtual void OnLPTriggerEnter(ColliderProxy other) { }

    public virtual void OnLPTriggerStay(ColliderProxy other) { }

    public virtual void OnLPTriggerExit(ColliderProxy other) { }

    public virtual void OnLPCollisionEnter(ColliderProxy other) { }

    public virtual void OnLPCollisionStay(ColliderProxy other) { }

    public virtual void OnLPCollisionExit(ColliderProxy other) { }
}
