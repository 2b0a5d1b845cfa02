using Lockstep.Math;

/// <summary>The state of a dying character. When the state finishes, the character's life is over.</summary>
public class DeadStateEx : CharacterBaseState
{
    /// <summary>
    /// The least number of seconds that the state lasts; a negative one finishes it in its first tick.
    /// </summary>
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
