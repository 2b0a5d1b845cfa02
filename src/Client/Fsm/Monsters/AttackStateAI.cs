/*
 * Runs an attack state that picks its own opponent instead of being handed one. Init searches once
 * and remembers the opponent together with the position it had then; everything later works from
 * these two. DoAction then runs the warning sign, the pursuit and the turning in each call, and
 * each of them decides for itself whether it still needs a living target. StateEnded closes the
 * sign, and OnDespawned clears the memory before a pooled object is used again.
 */
using Engine;
using Lockstep;
using Lockstep.Math;

/// <summary>An attack that chooses its opponent itself.</summary>
public partial class AttackStateAI : AttackStateEx
{
    public enum FacingMode
    {
        None,
        LookAtTargetOnceImmediately,
        LookAtTargetAlwaysImmediately,
        LookAtTargetOnce,
        LookAtTargetAlways,
        LookAtTargetByFrame,
        Rotate,
        RotateByTime,
    }

    public enum RotationDirection
    {
        Clockwise,
        Anticlockwise,
        Random,
    }

    /// <summary>Only opponents with a certain buff, or without it.</summary>
    public enum TargetFilterMode
    {
        None,
        OwnsBuff,
        NotOwnsBuff,
    }

    public FacingMode facingMode = FacingMode.LookAtTargetOnce;

    /// <summary>The frame at which <see cref="FacingMode.LookAtTargetByFrame"/> stops turning.</summary>
    public int lookingFrame;
    public RotationDirection rotationDirection;

    // Seconds.
    public LFloat rotationTimeBegin;
    /// <summary>
    /// Compared with stateTime, so it is the moment at which turning ends, not its length: with a
    /// begin of 0.5 and 1 here, the attacker turns for half a second.
    /// </summary>
    public LFloat rotationTime = 1;

    public bool followTarget;
    public FollowInfo followInfo = new();
    public bool enableSign;
    public SignInfo signInfo = new();
    public TargetFilterMode targetFilterMode;
    public string targetFilterBuffName = "";
    public CharacterFindMode targetFindMode;
    public LFloat targetFindRadius = 10000;

    /// <summary>
    /// Created once in the constructor, because a field initializer can't refer to an instance
    /// method, and reused by each search.
    /// </summary>
    private readonly Predicate<FightableCharacter> filter;
    private Remembered<FightableCharacter> chosen;
    private LVector3 rotationAxis;

    public AttackStateAI() => filter = Filter;

    public FightableCharacter? target
    {
        // Becomes null once the opponent is gone, while the field behind it stays set; HadTarget
        // relies on that difference.
        get => chosen.OrNone();
        private set => chosen = value;
    }

    /// <summary>Whether the state began with a target, even if that is gone by now.</summary>
    private bool HadTarget => chosen != null;

    /// <summary>Where the target was when the state began.</summary>
    public LVector3 targetInitialPos { get; private set; }

    public override FightableCharacter? GetAttackTarget() => target;

    public override LVector3 GetAttackTargetInitPos() => targetInitialPos;

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        target = FindLOpponent(
            targetFindRadius,
            targetFindMode,
            targetFilterMode == TargetFilterMode.None ? null : filter
        );
        // The search result has already overwritten the former target, so HadTarget is false now
        // and keeps DoAction from using the sign or an outdated targetInitialPos.
        if (target == null)
            return;
        targetInitialPos = target.transform3D.position;
        // Any other mode chooses an axis, even one that never rotates. With a random direction
        // this consumes a SimulationRandom draw, so moving the call shifts later draws.
        if (facingMode == FacingMode.LookAtTargetOnceImmediately)
            moveAgent?.LookAt(targetInitialPos);
        else
            rotationAxis = ChooseAxis();
        initParam.intParam = target.networkID;
        if (enableSign)
            signInfo.Setup(this);
    }

    public override bool PreAction(Vantrels machine) => base.PreAction(machine) && Targeting.IsValid(target);

    public override void DoAction(Vantrels machine)
    {
        base.DoAction(machine);
        // A state that lasts for a time goes on without a target, and its sign warns others.
        if (enableSign && HadTarget)
            signInfo.DoUpdate();
        // With a start of 10 and an end of 20, it follows in frames 10 to 19; with an end of 0,
        // from frame 10 on.
        if (followTarget && target != null && followInfo.IsFrameMatched(curAnimFrame))
            FollowTarget();
        Turn();
    }

    public override void StateEnded(Vantrels machine)
    {
        // Also invalidates an effect that is still loading, which is then stopped on arrival
        // unless keepFXOnEnd is set.
        if (enableSign)
            signInfo.Destroy();
        base.StateEnded(machine);
    }

    public override void OnDespawned(SpawnPool? pool)
    {
        base.OnDespawned(pool);
        // Makes HadTarget false too, so the next life doesn't begin with this one's opponent.
        target = null;
        targetInitialPos = LVector3.zero;
    }

    public override void Dump(JsonObject j)
    {
        base.Dump(j);
        if (target != null)
            j["attack_target"] = target.networkID;
    }

    /// <summary>Whether a candidate meets <see cref="targetFilterMode"/>.</summary>
    public bool Filter(FightableCharacter candidate) =>
        targetFilterMode switch
        {
            TargetFilterMode.OwnsBuff => candidate.ContainsStatusEffect(targetFilterBuffName),
            TargetFilterMode.NotOwnsBuff => !candidate.ContainsStatusEffect(targetFilterBuffName),
            _ => true,
        };

    /// <summary>
    /// Moves by a fixed fraction of the remaining distance in each step, so that it gets slower near the target.
    /// </summary>
    public void FollowTarget()
    {
        // Callers must have checked the target. If speed times step time is 0.1, a distance of 10
        // gives a step of 1, and the remaining 9 one of 0.9.
        LVector3 way = target!.transform3D.position - character!.transform3D.position;
        moveAgent?.Move(way * movementSpeed * LockstepManager.DeltaTime);
    }

    private LVector3 ChooseAxis()
    {
        // Only the random direction draws a number: 0 means clockwise, 1 anticlockwise.
        bool isClockwise =
            rotationDirection == RotationDirection.Clockwise
            || rotationDirection == RotationDirection.Random && SimulationRandom.Range(0, 2) == 0;
        return isClockwise ? LVector3.up : LVector3.down;
    }

    private void Turn()
    {
        if (moveAgent is not { } agent)
            return;
        LVector3 own = character!.transform3D.position;
        switch (facingMode)
        {
            case FacingMode.LookAtTargetAlwaysImmediately when target != null:
                agent.LookAt(target.transform3D);
                break;
            // Aims at the remembered position, so the turn goes on after the target has moved or
            // gone.
            case FacingMode.LookAtTargetOnce when HadTarget:
                agent.RotateTowards(targetInitialPos - own, rotationSpeed);
                break;
            case FacingMode.LookAtTargetAlways when target != null:
            case FacingMode.LookAtTargetByFrame when target != null && curAnimFrame < lookingFrame:
                agent.RotateTowards(target.transform3D, rotationSpeed);
                break;
            // The condition below belongs to RotateByTime alone; Rotate turns in each call.
            case FacingMode.Rotate:
            case FacingMode.RotateByTime when stateTime >= rotationTimeBegin && stateTime < rotationTime:
                agent.Rotate(rotationAxis, rotationSpeed);
                break;
        }
    }
}
