using Engine;
using Lockstep.Math;

/// <summary>Circles the nearest opponent. The animation shows whether that leads nearer, away or around.</summary>
public class SatelliteState : PatrolStateEx
{
    public enum FacingMode
    {
        FaceToTarget,
        FaceToMoveDir,
    }

    /// <summary>
    /// The direction of movement relative to the opponent, as an index in <see cref="BaseState.animationStates"/>.
    /// </summary>
    public static class Dir
    {
        public const int Front = 0;
        public const int Back = 1;
        public const int Left = 2;
        public const int Right = 3;
    }

    private const int Quarter = 90;

    // Cosines.
    private static readonly LFloat diffFront = MathHelper.CosDegree((LFloat)45);
    private static readonly LFloat diffBack = MathHelper.CosDegree((LFloat)120);

    private Remembered<FightableCharacter> chosen;

    public FacingMode facingMode;

    /// <summary>The factor on its speed when it goes sideways.</summary>
    public LFloat moveFactorCrosswise = 1;

    /// <summary>
    /// A player that represents a monster moves at the speed authored here, whatever else changes its speed.
    /// </summary>
    public bool useStateMoveSpeedForMonsterPlayer;

    public FightableCharacter? target
    {
        get => chosen.OrNone();
        private set => chosen = value;
    }

    protected override bool keepsFacing => facingMode == FacingMode.FaceToTarget && Targeting.IsValid(target);

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        if (!keepsFacing)
            return;
        int direction = CalcAnimIdx();
        initParam.intParam = direction;
        initParam.floatParam = target!.networkID;
        ResetStatus(machine, direction);
    }

    public override bool PreAction(Vantrels machine) => base.PreAction(machine) && Targeting.IsValid(target);

    public override void DoAction(Vantrels machine)
    {
        base.DoAction(machine);
        if (keepsFacing)
            moveAgent?.LookAt(target!.transform3D);
    }

    public override void StateEnded(Vantrels machine)
    {
        if (Targeting.IsValid(target))
            moveAgent?.LookAt(target!.transform3D);
        base.StateEnded(machine);
    }

    public override LFloat GetRealTimeSpeed() =>
        useStateMoveSpeedForMonsterPlayer && player is { playerData.isMonster: true }
            ? originMoveSpeed
            : base.GetRealTimeSpeed();

    public override void OnDespawned(SpawnPool? pool)
    {
        base.OnDespawned(pool);
        target = null;
    }

    protected override void SetupPatrolInfo(Character owner)
    {
        target = FindOpponent(float.MaxValue, CharacterFindMode.Closest);
        if (target != null)
            patrolCenter = target.transform3D.position;
        else
            base.SetupPatrolInfo(owner);
    }

    /// <summary>Called by the entry before the target and goal are known, and once more after that.</summary>
    protected override int CalcAnimIdx()
    {
        if (!keepsFacing || character == null)
            return Dir.Front;
        Vector3 position = character.transform3D.position.ToVector3();
        Vector3 toTarget = target!.transform3D.position.ToVector3() - position;
        Vector3 way = targetPosition.ToVector3() - position;
        if (way == Vector3.Zero)
            return Dir.Front;
        (toTarget, way) = (toTarget.Normalized, way.Normalized);
        LFloat ahead = Vector3.Dot(toTarget, way);
        if (ahead >= diffFront)
            return Dir.Front;
        if (ahead <= diffBack)
            return Dir.Back;
        return Vector3.Dot(toTarget.RotateByUp(Quarter), way) > 0f ? Dir.Right : Dir.Left;
    }

    /// <summary>
    /// Changes to the animation for the direction, which was unknown when the first animation was chosen.
    /// </summary>
    private void ResetStatus(Vantrels machine, int direction)
    {
        if (direction != curAnimationIdx && animation.IsAlive())
        {
            curAnimationIdx = direction;
            ResetAiAnimState(machine, direction);
        }
        if (direction is Dir.Left or Dir.Right)
            moveAgent?.ResetMoveSpeed(GetRealTimeSpeed() * moveFactorCrosswise);
    }
}
