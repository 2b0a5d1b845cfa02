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
    /// The attempts to slide past an obstacle, at 25, 50 and 75 degrees to a side: fractions of the step along its
    /// direction and across it.
    /// </summary>
    private static readonly (LFloat Along, LFloat Across)[] slides = [(0.82f, 0.38f), (0.48f, 0.57f), (0.13f, 0.48f)];

    /// <summary>
    /// How many steps long a side is preferred after a slide, and how many the other one is out of the question. Whoever
    /// chose anew each time would tremble between two obstacles.
    /// </summary>
    private const int StepsOnSide = 10;
    private const int StepsBeforeTurn = 3;

    private readonly List<KvCharacterMover> movers = [];

    /// <summary>The side of the last slide: 1 for the right, -1 for the left.</summary>
    private int side = 1;
    private int stepsSinceSlide = StepsOnSide;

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
    private Landing Landing => field ??= new(this);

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
        stepsSinceSlide = Math.Min(stepsSinceSlide + 1, StepsOnSide);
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
        Landing.Update();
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
        if (displacement == LVector3.zero)
            return;
        Landing.IsWalking = true;
        if (TryMove(displacement))
            return;
        bool keepsSide = stepsSinceSlide < StepsOnSide;
        int attempts = stepsSinceSlide <= StepsBeforeTurn ? slides.Length : 2 * slides.Length;
        for (int i = 0; i < attempts; i++)
        {
            // Without a side to keep, the smallest detour is best.
            (int slide, bool isOther) = keepsSide ? (i % slides.Length, i >= slides.Length) : (i / 2, i % 2 > 0);
            if (TrySlide(displacement, slides[slide], isOther ? -side : side))
                return;
        }
    }

    private bool TrySlide(LVector3 way, (LFloat Along, LFloat Across) slide, int toSide)
    {
        LVector3 aside = new LVector3(way.z, LFloat.zero, -way.x) * toSide;
        if (!TryMove(way * slide.Along + aside * slide.Across))
            return false;
        (side, stepsSinceSlide) = (toSide, 0);
        return true;
    }

    private bool TryMove(LVector3 displacement)
    {
        LVector3 start = Place.position;
        Move(displacement);
        return Place.position != start;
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

    /// <summary>Lets the character slide out of whom it stands in.</summary>
    internal void MakeWay() => Landing.Begin();

    /// <summary>Clears all moves when the character returns to its pool.</summary>
    public virtual void EndLife()
    {
        movers.Clear();
        Landing.End();
        turning = null;
        (side, stepsSinceSlide) = (1, StepsOnSide);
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
