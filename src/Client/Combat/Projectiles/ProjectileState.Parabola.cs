using Engine;
using Lockstep;
using Lockstep.Math;

// Throws. Players choose the distance with the skill's joystick.
public partial class ProjectileState
{
    /// <summary>The seconds for which the state continues after the landing.</summary>
    private static readonly LFloat restAfterLanding = 0.1f;

    private static readonly LFloat ground = LFloat.FromRaw(1);

    public ParabolaInfo parabolaInfo = new();

    /// <summary>The start of the arc, as an offset from the owner in world space.</summary>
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

    /// <summary>
    /// The length of the throw as a fraction of the full one: as the player aims, or else to an opponent.
    /// </summary>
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
        // Where it lands, it stays; only what started above the ground still falls.
        LFloat way = LMath.Min(time, duration - restAfterLanding) * parabolaInfo.vCos;
        LFloat height = time * parabolaInfo.vSin - time * parabolaInfo.gravity * time / 2;
        LVector3 position = parabolaDir * way + LVector3.up * height + parabolaInitPos;
        position.y = LMath.Max(position.y, ground);
        Place.position = position;
    }
}
