/*
 * Init picks the nearest opponent once and TurnFrom derives the direction, the facing and, for
 * MoveTo, a goal on the ground. DoAction then walks to that goal or moves along the fixed
 * direction. The opponent isn't tracked afterwards, so its later movement doesn't bend the flight.
 */
using Engine;
using Lockstep;
using Lockstep.Math;

/// <summary>Gets away from the nearest opponent.</summary>
public class FleeStateEx : WalkingState
{
    public enum FacingMode
    {
        FaceToTarget,
        BackToTarget,
    }

    public enum MoveMode
    {
        /// <summary>Straight away from where the opponent was, as long as the state lasts.</summary>
        MoveAway,

        /// <summary>To a point at some distance from the opponent.</summary>
        MoveTo,
    }

    /// <summary>How far from the opponent the flight ends.</summary>
    [Data]
    public class MoveToInfo
    {
        public LFloat distanceToTargetMin = 1;
        public LFloat distanceToTargetMax = 2;
    }

    private const int Attempts = 10;

    public FacingMode facingMode;
    public MoveMode moveMode;
    public MoveToInfo moveToInfo = new();

    public LVector3 moveDir { get; private set; }
    public LVector3 moveTarget { get; private set; }

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        if (character == null)
            return;
        // The fallback when there is no opponent: MoveAway then runs straight ahead, while MoveTo
        // has no goal and counts its way as over.
        moveDir = character.transform3D.forward;
        moveTarget = LVector3.zero;
        if (FindOpponent(float.MaxValue, CharacterFindMode.Closest) is { } opponent)
            TurnFrom(opponent.transform3D.position);
        else
            isWayOver = moveMode == MoveMode.MoveTo;
    }

    public override void DoAction(Vantrels machine)
    {
        base.DoAction(machine);
        if (moveMode == MoveMode.MoveTo)
            WalkTo(moveTarget, keepsFacing: facingMode == FacingMode.FaceToTarget);
        else
            moveAgent?.Move(moveDir * GetRealTimeSpeed() * LockstepManager.DeltaTime);
    }

    private void TurnFrom(LVector3 opponent)
    {
        // Height is dropped to keep the flight level. An opponent at (0, 0, 0) and a character at
        // (3, 1, 4) give (0.6, 0, 0.8).
        moveDir = (character!.transform3D.position - opponent).ClearYAndNormalize();
        moveAgent?.LookTo(facingMode == FacingMode.FaceToTarget ? -moveDir : moveDir);
        if (moveMode != MoveMode.MoveTo)
            return;
        LFloat distance = SimulationRandom.Range(moveToInfo.distanceToTargetMin, moveToInfo.distanceToTargetMax);
        // If no valid position is found, the way is over at once, so moveTarget isn't walked to.
        isWayOver = !KvCharacterMoveAgent.CalcValidPosition(
            opponent,
            distance.ToFloat().ToLFloat(),
            moveDir,
            Attempts,
            out LVector3 ground
        );
        moveTarget = ground;
    }
}
