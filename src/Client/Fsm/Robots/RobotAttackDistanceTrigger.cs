using Engine;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>Holds while the locked opponent is near enough for an attack.</summary>
public class RobotAttackDistanceTrigger : BaseTrigger
{
    public enum CheckAttackType
    {
        Normal,
        Skill,
    }

    private Player? aiPlayer;
    private RobotAI? robotAI;
    private Remembered<KvTransform> kvTarget;

    /// <summary>0 for an attack that the player doesn't have.</summary>
    private LFloat checkDistance;

    public CheckAttackType checkAttackType;

    /// <summary>Is added to the reach of the attack.</summary>
    public LFloat distancePlusOrMinus;

    public override void Init(Vantrels machine)
    {
        base.Init(machine);
        aiPlayer ??= machine.GetComponent<Player>();
        robotAI = aiPlayer?.robotAI;
        if (aiPlayer?.lockedOpponent is { } opponent && opponent.IsAlive())
            kvTarget = opponent.transform3D;
        if (robotAI == null)
            return;
        SkillInitiativeData data =
            checkAttackType == CheckAttackType.Normal ? robotAI.normalAttackData : robotAI.skillAttackData;
        if (data.IsValid())
            checkDistance = data.attackDistance + distancePlusOrMinus;
    }

    public override bool Evaluate(Vantrels machine) =>
        kvTarget.OrNone() is { } target
        && checkDistance != 0
        && robotAI.IsAlive()
        && !aiPlayer!.locked
        && (aiPlayer.transform3D.position - target.position).sqrMagnitude < LMath.Sqr(checkDistance);
}
