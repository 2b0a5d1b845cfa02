using Engine;
using Lockstep;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>Turns and moves a player before and during its attacks.</summary>
public sealed class PlayerAim(Player player)
{
    /// <summary>How the player's direction was chosen. Clients compare the numbers.</summary>
    private enum Decision
    {
        None = 0,
        NoMoveAgent = 1,
        NoMode = 2,
        Kept = 3,
        ByPerson = 4,
        ByMove = 8,
        ByTarget = 9,
        NoTarget = 10,
    }

    /// <summary>The gap between the bodies at which a robot has reached its opponent.</summary>
    private static readonly LFloat nearEnough = LFloat.half;

    private Decision last;

    private InputManager Inputs => player.InputManager;

    /// <summary>The last decision, for the dumps. Reading it resets it.</summary>
    public int TakeLastDecision()
    {
        Decision decision = last;
        last = Decision.None;
        return (int)decision;
    }

    public void LookAtTarget(PreAttackContext context)
    {
        last = Decision.NoMoveAgent;
        if (player.moveAgent is not { } agent)
            return;
        last = Decision.NoMode;
        if (context.dirMode == PreAttackContext.DirMode.Fixed)
        {
            last = Decision.Kept;
        }
        else if (context.dirMode == PreAttackContext.DirMode.Auto && ChoosesDirection())
        {
            agent.LookTo(Inputs.CastDir);
            last = Decision.ByPerson;
        }
        else if (!player.TryLockTarget(context) && Inputs.IsDirectionArrowDown())
        {
            agent.LookTo(Inputs.MoveDir);
            last = Decision.ByMove;
        }
    }

    public bool TryLockTarget(PreAttackContext context)
    {
        last = Decision.NoTarget;
        if (context.firstLock == null)
            return false;
        LVector3 direction = Inputs.IsDirectionArrowDown() ? Inputs.MoveDir : player.transform3D.forward;
        FightableCharacter? found = FactionManager.Instance.FindOpponentToLock(
            player,
            direction,
            context.firstLock,
            enableDefaulLock: false
        );
        if (found == null)
            return false;
        last = Decision.ByTarget;
        player.lockedOpponent = context.lockedTarget = found;
        return true;
    }

    public void OnFreeMove(LFloat moveSpeed, bool faceToMoveDir)
    {
        LVector3 way = FindFreeWay();
        if (way == LVector3.zero)
            return;
        way = way.normalized;
        if (faceToMoveDir)
            player.moveAgent?.LookTo(way);
        if (moveSpeed != LFloat.zero)
            player.moveAgent?.Move(way * moveSpeed * LockstepManager.DeltaTime);
    }

    /// <summary>Whether a target is near enough to the move direction to be locked.</summary>
    public bool IsInLockingDegree(KvTransform target)
    {
        LVector3 way = target.position - player.transform3D.position;
        return way == LVector3.zero || LVector3.Dot(way.normalized, Inputs.MoveDir) >= player.lockingDegreeThreshold;
    }

    private bool ChoosesDirection() =>
        Inputs.CastDir != LVector3.zero
        && GameGlobalSettings.Instance?.playerControllerSetting.enableChooseSkillDir != false;

    /// <summary>The direction in which the player moves during an attack; zero for none.</summary>
    private LVector3 FindFreeWay()
    {
        if (Inputs.IsDirectionArrowDown())
            return Inputs.MoveDir;
        if (!player.IsAIOn || player.lockedOpponent.OrNone() is not { } opponent)
            return LVector3.zero;
        LVector3 way = opponent.transform3D.position - player.transform3D.position;
        return way.magnitude <= nearEnough + opponent.bodyLRadius + player.bodyLRadius ? LVector3.zero : way;
    }
}
