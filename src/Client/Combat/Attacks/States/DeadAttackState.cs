using Lockstep.Math;

/// <summary>An attack of which the attacker dies. It loses all HP silently on entry.</summary>
public class DeadAttackState : AttackStateAI
{
    /// <summary>The state lasts at least so many seconds.</summary>
    public LFloat duration;

    public override bool leadsIntoDeath => true;

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        if (fightableCharacter is not { } dying)
            return;
        if (!dying.isDead)
            dying.ChangeHP(-dying.curHP, null, ChangeStatus.KillSilently, null, ignoreDeadState: true, minHP: 0);
        dying.RemoveAllStatusEffects();
        dying.EnableCollider(false);
        dying.moveAgent?.Stop();
    }

    public override bool PreAction(Vantrels machine) => base.PreAction(machine) || stateTime < duration;

    public override void OnStateFinished(Vantrels machine)
    {
        base.OnStateFinished(machine);
        fightableCharacter?.OnDeadStateEnd();
    }
}
