using Lockstep.Math;

/// <summary>The end of a character: it lies there for a while, then its life is over.</summary>
public class DeadStateEx : CharacterBaseState
{
    /// <summary>At least so many seconds; negative for none at all.</summary>
    public LFloat duration;

    public override bool leadsIntoDeath => true;

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        if (character == null)
            return;
        if (fightableCharacter is { } dying)
        {
            if (!dying.isDead)
                dying.ChangeHP(-dying.curHP, null, ChangeStatus.KillSilently, null, ignoreDeadState: true, minHP: 0);
            dying.OnDeadStateBegin();
        }
        character.RemoveAllStatusEffects();
        character.EnableCollider(false);
        moveAgent?.Stop();
    }

    public override bool PreAction(Vantrels machine) =>
        duration >= LFloat.zero && (base.PreAction(machine) || stateTime < duration);

    public override void OnStateFinished(Vantrels machine)
    {
        base.OnStateFinished(machine);
        fightableCharacter?.OnDeadStateEnd();
    }
}
