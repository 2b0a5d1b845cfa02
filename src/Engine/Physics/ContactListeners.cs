namespace Engine;

/// <summary>
/// A component that hears when colliders and triggers begin and cease to overlap, on both objects and on the ones whose
/// body carries them. One of the two must have a <see cref="Body"/> or be a <see cref="CharacterController"/>. The other
/// collider may be destroyed by the time it is said to have left.
/// </summary>
public interface ITriggerListener
{
    void OnTriggerEnter(Collider other) { }

    /// <summary>Called in each fixed step of a touch from the second one on.</summary>
    void OnTriggerStay(Collider other) { }

    void OnTriggerExit(Collider other) { }
}

/// <summary>A component that hears when its object and another one, both solid and able to move, begin to overlap.</summary>
public interface ICollisionListener
{
    void OnCollisionEnter(Collider other);
}

/// <summary>A component that hears what the character controller on its object bumps into, once a move for each.</summary>
public interface IControllerListener
{
    void OnControllerHit(Collider other);
}
