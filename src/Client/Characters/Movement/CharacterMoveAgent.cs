using Engine;

/// <summary>Moves things outside the simulation, on the engine's clock and among its colliders.</summary>
public class CharacterMoveAgent : Component
{
    /// <summary>Hears of the end of a way, whether its goal is reached or not.</summary>
    public delegate void MoveToCompletedCallback(bool reached);

    public Vector3 gravity = new(0f, -9.82f, 0f);

    /// <summary>What counts as ground.</summary>
    public LayerMask groundMask = new(-1);

    protected MoveToCompletedCallback? onMoveToCompleted;

    public bool gravityEnabled { get; private set; } = true;

    public void EnableGravity(bool enabled) => gravityEnabled = enabled;

    public virtual CollisionFlags Move(Vector3 displacement)
    {
        MoveDirectly(displacement);
        return CollisionFlags.None;
    }

    /// <summary>Moves through everything.</summary>
    public void MoveDirectly(Vector3 displacement) => Transform.Position += displacement;

    public virtual void MoveTo(
        Vector3 target,
        float moveSpeed,
        float rotationSpeed,
        MoveToCompletedCallback? callback = null
    ) { }

    public virtual void Stop() { }

    /// <summary>Jumps to the ground below a point; false if there is none, and then nothing happens.</summary>
    public virtual bool Teleport(Vector3 target) => false;

    /// <summary>Jumps to a point even without ground.</summary>
    public void TeleportAnyway(Vector3 target)
    {
        if (!Teleport(target))
            Transform.Position = target;
    }
}
