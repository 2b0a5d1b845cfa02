using Engine;
using Lockstep;
using Lockstep.Math;

public partial class ProjectileState
{
    public enum MoveMode
    {
        MoveForward,
        FollowTarget,
        AttachToTargetOnce,
        MoveForwardToTarget,
        FollowOwner,
        MoveForwardToTargetInitPos,
        PlaceToTargetInitPos,
        AttachToTarget,
        AttachToOwner,
        ParabolicMotion,
    }

    /// <summary>The speed at the beginning of the state, in units a second.</summary>
    public LFloat speed;

    /// <summary>
    /// The change of speed in a second. While the speed is exactly 0, even an attached projectile doesn't move.
    /// </summary>
    public LFloat acceleration;
    public MoveMode moveMode;

    /// <summary>A projectile that follows a character turns in its direction of movement.</summary>
    public bool faceToMoveDir = true;

    /// <summary>The offset from the target to the point where the projectile goes.</summary>
    public LVector3 targetOffset;

    /// <summary>
    /// Uses the projectile's height at the start as the offset, instead of <see cref="targetOffset"/>.
    /// </summary>
    public bool autoTargetOffset;

    /// <summary>The distance at which the projectile counts as back at its owner.</summary>
    public LFloat endDistanceToOwner = LFloat.one;

    public LVector3 actualOffset { get; private set; }

    /// <summary>The direction of the flight when the state began.</summary>
    public LVector3 initDir { get; private set; }

    /// <summary>The place of the projectile when the state began.</summary>
    public LVector3 initOldPos { get; private set; }

    private LFloat finalSpeed => speed + acceleration * stateTime;

    private bool IsStill => speed == LFloat.zero && acceleration == LFloat.zero && moveMode != MoveMode.ParabolicMotion;

    protected virtual void Move(Vantrels machine)
    {
        if (moveMode == MoveMode.ParabolicMotion)
        {
            ParabolicMove();
            return;
        }
        LFloat moveSpeed = finalSpeed;
        if (moveSpeed == LFloat.zero)
            return;
        switch (moveMode)
        {
            case MoveMode.FollowTarget when Targeting.IsValid(Target):
                Follow(Target!, moveSpeed);
                break;
            case MoveMode.FollowOwner:
                Follow(Owner, moveSpeed);
                break;
            case MoveMode.AttachToTarget:
                AttachTo(Target);
                break;
            case MoveMode.AttachToOwner:
                Place.position = Owner.transform3D.position + actualOffset;
                break;
            case MoveMode.AttachToTargetOnce:
            case MoveMode.PlaceToTargetInitPos:
                break;
            default:
                MoveImpl(Place.forward, moveSpeed, bFaceToDir: false);
                break;
        }
    }

    private void BeginMove(InitParam? param)
    {
        switch (moveMode)
        {
            case MoveMode.AttachToTargetOnce:
                AttachTo(Target);
                break;
            case MoveMode.MoveForwardToTarget when Targeting.IsValid(Target):
                AimAt(Target!.transform3D.position);
                break;
            case MoveMode.MoveForwardToTargetInitPos:
                AimAt(projController!.targetInitPos);
                break;
            case MoveMode.PlaceToTargetInitPos:
                Place.position = projController!.targetInitPos + actualOffset;
                break;
            case MoveMode.ParabolicMotion:
                InitParabolicMotionParams(param);
                break;
        }
    }

    private void AimAt(LVector3 goal)
    {
        initDir = goal - Place.position + actualOffset;
        if (initDir != LVector3.zero)
            Place.LookRotation(initDir.normalized);
    }

    private void AttachTo(FightableCharacter? character)
    {
        if (Targeting.IsValid(character))
            Place.position = character!.transform3D.position + actualOffset;
    }

    private void Follow(FightableCharacter character, LFloat moveSpeed)
    {
        LVector3 way = character.transform3D.position - Place.position + actualOffset;
        bool isAway = way != LVector3.zero;
        MoveImpl(isAway ? way.normalized : Place.forward, moveSpeed, isAway);
    }

    private void MoveImpl(LVector3 dir, LFloat moveSpeed, bool bFaceToDir)
    {
        Place.position += dir * moveSpeed * LockstepManager.DeltaTime;
        if (faceToMoveDir && bFaceToDir)
            Place.LookRotation(dir);
    }
}
