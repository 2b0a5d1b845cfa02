using Engine;
using Lockstep;
using Lockstep.Math;

// A throw: players choose how far by drawing the skill's joystick.
public partial class ProjectileState
{
    /// <summary>The state goes on that long after the landing.</summary>
    private static readonly LFloat restAfterLanding = 0.1f;

    private static readonly LFloat ground = LFloat.FromRaw(1);

    public ParabolaInfo parabolaInfo = new();

    /// <summary>From the owner to the beginning of the arc; it doesn't turn with him.</summary>
    public LVector3 parabolaOffest;

    public LVector3 parabolaDir { get; private set; }
    public LVector3 parabolaInitPos { get; private set; }
    public LFloat parabolaTimer { get; private set; }

    protected virtual void InitParabolicMotionParams(InitParam? param)
    {
        parabolaDir = Owner.transform3D.forward;
        parabolaInitPos = Owner.transform3D.position + parabolaOffest;
        parabolaTimer = LFloat.zero;
        duration = parabolaInfo.CalculMoveTime(GetAim()) + restAfterLanding;
    }

    /// <summary>How far the owner aims, from 0 to 1. Who doesn't aim throws to an opponent.</summary>
    private LFloat GetAim()
    {
        if (Owner is not Player player)
            return LFloat.one;
        LFloat drawn = player.InputManager.CastAxis.magnitude;
        if (drawn != LFloat.zero && !player.IsAIOn)
            return drawn;
        FightableCharacter? opponent =
            player.lockedOpponent.OrNone()
            ?? FactionManager.Instance.FindLOpponent(player, parabolaInfo.moveRange, CharacterFindMode.Closest);
        return opponent == null
            ? drawn
            : LVector3.Distance(opponent.transform3D.position, player.transform3D.position) / parabolaInfo.moveRange;
    }

    private void ParabolicMove()
    {
        parabolaTimer += LockstepManager.DeltaTime;
        LFloat time = parabolaTimer;
        LFloat way = time * parabolaInfo.vCos;
        LFloat height = time * parabolaInfo.vSin - time * parabolaInfo.gravity * time / 2;
        LVector3 position = parabolaDir * way + LVector3.up * height + parabolaInitPos;
        position.y = LMath.Max(position.y, ground);
        Place.position = position;
    }
}
