using Engine;
using Korvane;

/// <summary>
/// Moves objects outside the simulation, by the engine's clock and colliders. Timed moves and gravity need a caller of
/// <see cref="OnFixedUpdate"/>.
/// </summary>
public partial class CharacterMoveAgent : Component
{
    /// <summary>Called at the end of a walk, with whether its goal was reached.</summary>
    public delegate void MoveToCompletedCallback(bool reached);

    private readonly List<CharacterMover> movers = [];

    /// <summary>The speed of a fall, which doesn't grow.</summary>
    public Vector3 gravity = new(0f, -9.82f, 0f);

    /// <summary>What counts as ground.</summary>
    public LayerMask groundMask = new(-1);

    protected MoveToCompletedCallback? onMoveToCompleted;

    /// <summary>Without one, or with one that is switched off, it moves through everything.</summary>
    public CharacterController? controller { get; private set; }

    public bool gravityEnabled { get; set; } = true;

    public void EnableGravity(bool enabled) => gravityEnabled = enabled;

    /// <summary>Carries out timed moves and gravity for one fixed step of the engine.</summary>
    public void OnFixedUpdate()
    {
        int i = 0;
        while (i < movers.Count)
        {
            CharacterMover mover = movers[i];
            if (mover.isMoving)
            {
                mover.Update();
                i++;
                continue;
            }
            CharacterMover.Release(mover);
            movers.RemoveAt(i);
        }
        UpdateByGravity();
    }

    /// <summary>Walks a step at a speed and falls where there is no ground; true when it stands.</summary>
    public virtual bool SimpleMove(Vector3 velocity)
    {
        if (SceneObjects.IsValid(controller))
            return controller.SimpleMove(velocity, Clock.FixedDelta);
        MoveDirectly(velocity * Clock.FixedDelta);
        return true;
    }

    /// <summary>Moves at once by an offset in world space.</summary>
    public virtual CollisionFlags Move(Vector3 displacement)
    {
        if (SceneObjects.IsValid(controller))
            return controller.Move(displacement);
        MoveDirectly(displacement);
        return CollisionFlags.None;
    }

    /// <summary>Moves at once by an offset in local space.</summary>
    public virtual CollisionFlags MoveRelatively(Vector3 displacement) =>
        Move(Transform.TransformDirection(displacement));

    public virtual CollisionFlags MoveRelatively(float deltaX, float deltaY, float deltaZ) =>
        MoveRelatively(new Vector3(deltaX, deltaY, deltaZ));

    /// <summary>Moves through everything.</summary>
    public void MoveDirectly(Vector3 displacement) => Transform.Position += displacement;

    /// <summary>Spreads a move over some seconds, in whole steps: the last one may lead a little too far.</summary>
    public CharacterMover Move(Vector3 displacement, float time)
    {
        CharacterMover mover = CharacterMover.Claim();
        mover.Start(this, displacement, time);
        movers.Add(mover);
        return mover;
    }

    /// <summary>Walks to a goal. Only some subclasses can; this base logs a warning.</summary>
    public virtual void MoveTo(
        Vector3 target,
        float moveSpeed,
        float rotationSpeed,
        MoveToCompletedCallback? callback = null
    ) => Log.Warning($"MoveTo is not implemented in{GetType().FullName}");

    public virtual void MoveTo(Transform? target, float moveSpeed, float rotationSpeed)
    {
        if (target.IsAlive())
            MoveTo(target.Position, moveSpeed, rotationSpeed);
    }

    /// <summary>Changes the speed on the way to a goal.</summary>
    public virtual void ResetMoveSpeed(float moveSpeed) { }

    public virtual void UpdateByGravity()
    {
        if (gravityEnabled && SceneObjects.IsValid(controller))
            controller.Move(gravity * Clock.FixedDelta);
    }

    public virtual void Stop() => movers.Clear();

    protected override void OnCreated() => controller = GetComponent<CharacterController>();
}
