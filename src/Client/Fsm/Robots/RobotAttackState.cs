/*
 * Looks up the data of the chosen attack in RobotAI on Init, takes over its cooldown, and passes
 * on to the state that the data names once PreAction has let it through.
 */
using Engine;

/// <summary>Sends a robot into the state of its attack or skill, and has the same cooldown.</summary>
public class RobotAttackState : CharacterBaseState
{
    public enum DoAttackType
    {
        Normal,
        Skill,
    }

    private RobotAI? robotAI;
    private AttackStateEx? curAttackState;

    public DoAttackType doAttackType;

    private SkillInitiativeData Attack =>
        doAttackType == DoAttackType.Normal ? robotAI!.normalAttackData : robotAI!.skillAttackData;

    public override void Init(Vantrels machine, InitParam? param)
    {
        cooldownable = true;
        base.Init(machine, param);
        robotAI ??= machine.GetComponent<RobotAI>();
        if (robotAI == null)
            return;
        cooldownTime = Attack.cdTime;
        // Null if the name leads to no state or to one of another type; PreAction then refuses.
        curAttackState = machine.GetStateByName(Attack.stateName) as AttackStateEx;
        // Only the normal attack is reported to the player here, not the skill.
        if (doAttackType == DoAttackType.Normal)
            player?.OnChangeToSkillState(Attack);
    }

    public override bool PreAction(Vantrels machine) =>
        base.PreAction(machine)
        && robotAI is { IsDestroyed: false, Enabled: true }
        && player.IsAlive()
        && curAttackState.IsAlive();

    public override void DoAction(Vantrels machine)
    {
        base.DoAction(machine);
        machine.ChangeActiveStateByName(Attack.stateName, null);
    }
}
