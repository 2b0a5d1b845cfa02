using System.Text;
using Engine;
using Korvane;
using Lockstep.Collision;
using Lockstep.Collision2D;
using Lockstep.Math;

/// <summary>Moves and turns a character in the simulation. Moves are level: the height stays.</summary>
public partial class KvCharacterMoveAgent : Component
{
    /// <summary>Called at the end of a walk, with whether its goal was reached.</summary>
    public delegate void MoveToCompletedCallback(bool reached);

    /// <summary>
    /// The attempts to slide past an obstacle, at 25, 50 and 75 degrees to either side: fractions of the step along its
    /// direction and across it.
    /// </summary>
    private static readonly (LFloat Along, LFloat Across)[] slides =
    [
        (0.82f, 0.38f),
        (0.82f, -0.38f),
        (0.48f, 0.57f),
        (0.48f, -0.57f),
        (0.13f, 0.48f),
        (0.13f, -0.48f),
    ];

    private readonly List<KvCharacterMover> movers = [];

    /// <summary>Metres a second, for subclasses that let characters fall. This one doesn't.</summary>
    [Unread]
    public LVector3 gravity = new(0, -9, 0);

    /// <summary>Switched off, it lets the character through everything.</summary>
    public SCharacterController controller => field ??= SceneObject.GetOrAddComponent<SCharacterController>();

    /// <summary>States set it, without effect here: characters don't fall in the simulation.</summary>
    [Unread]
    public bool gravityEnabled { get; set; } = true;

    public void EnableGravity(bool enabled) => gravityEnabled = enabled;

    private KvTransform Place => controller.transform3D;

    /// <summary>Called when the character is created.</summary>
    public virtual void DoAwake() { }

    /// <summary>Puts the character on the ground of the room, and its body into the collision world.</summary>
    public virtual void DoInit()
    {
        if (controller.Enabled)
            controller.DoInit();
    }

    /// <summary>The character's moves in a simulated step.</summary>
    public virtual void DoUpdate(LFloat deltaTime)
    {
        int i = 0;
        while (i < movers.Count)
        {
            KvCharacterMover mover = movers[i];
            if (mover.isMoving)
            {
                mover.DoUpdate(deltaTime);
                i++;
                continue;
            }
            KvCharacterMover.Release(mover);
            movers.RemoveAt(i);
        }
        UpdateByGravity();
    }

    /// <summary>Called at the end of each step's moves, for subclasses that let characters fall.</summary>
    public virtual void UpdateByGravity() { }

    /// <summary>Moves at once by an offset in world space.</summary>
    public virtual void Move(LVector3 displacement)
    {
        if (controller.Enabled)
            controller.Move(displacement);
        else
            controller.MoveDirectly(displacement);
    }

    /// <summary>Moves by an offset in world space, or slides along an obstacle.</summary>
    public void MovePast(LVector3 displacement)
    {
        LVector3 start = Place.position;
        var aside = new LVector3(displacement.z, LFloat.zero, -displacement.x);
        Move(displacement);
        foreach ((LFloat along, LFloat across) in slides)
        {
            if (Place.position != start || displacement == LVector3.zero)
                return;
            Move(displacement * along + aside * across);
        }
    }

    /// <summary>Moves at once by an offset in local space.</summary>
    public virtual void MoveRelatively(LVector3 displacement) => Move(Place.TransformDirection(displacement));

    public virtual void MoveRelatively(LFloat deltaX, LFloat deltaY, LFloat deltaZ) =>
        MoveRelatively(new LVector3(deltaX, deltaY, deltaZ));

    /// <summary>Moves through everything.</summary>
    public void MoveDirectly(LVector3 displacement) => controller.MoveDirectly(displacement);

    /// <summary>Spreads a move over some seconds, in whole steps: the last one may lead a little too far.</summary>
    public KvCharacterMover Move(LVector3 displacement, LFloat time)
    {
        KvCharacterMover mover = KvCharacterMover.Claim();
        mover.Start(this, displacement, time);
        movers.Add(mover);
        return mover;
    }

    /// <summary>Walks to a goal. Only some subclasses can; this base logs a warning.</summary>
    public virtual void MoveTo(
        LVector3 target,
        LFloat moveSpeed,
        LFloat rotationSpeed,
        MoveToCompletedCallback? callback = null
    ) => Log.Warning($"MoveTo is not implemented in{GetType().FullName}");

    public virtual void MoveTo(CTransform2D? target, LFloat moveSpeed, LFloat rotationSpeed)
    {
        if (target != null)
            MoveTo(target.Pos3, moveSpeed, rotationSpeed);
    }

    /// <summary>Changes the speed on the way to a goal.</summary>
    public virtual void ResetMoveSpeed(LFloat moveSpeed) { }

    public virtual void Stop() => movers.Clear();

    /// <summary>Clears all moves when the character returns to its pool.</summary>
    public virtual void EndLife()
    {
        movers.Clear();
        turning = null;
        controller.EndLife();
    }

    /// <summary>Adds the values that clients compare to find where their simulations diverged.</summary>
    public virtual void DumpBuffer(StringBuilder sb)
    {
        controller.DumpBuffer(sb);
        movers.ForEach(mover => mover.DumpBuffer(sb));
    }

    public virtual void Dump(JsonObject s) { }
}
