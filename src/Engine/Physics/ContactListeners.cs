namespace Engine;

/// <summary>
/// A component that is notified when triggers begin and cease to overlap other colliders: on both objects, and on those
/// that carry their <see cref="Body"/>. One of the two must have a body or be a <see cref="CharacterController"/>. The
/// other collider may already be destroyed when <see cref="OnTriggerExit"/> is called.
/// </summary>
public interface ITriggerListener
{
    void OnTriggerEnter(Collider other) { }

    /// <summary>Called in each fixed step of a touch from the second one on.</summary>
    void OnTriggerStay(Collider other) { }

    void OnTriggerExit(Collider other) { }
}

/// <summary>A component notified when its collider begins to overlap another; both solid and movable.</summary>
public interface ICollisionListener
{
    void OnCollisionEnter(Collider other);
}

/// <summary>A component notified once a move of each collider that its character controller hits.</summary>
public interface IControllerListener
{
    void OnControllerHit(Collider other);
}
