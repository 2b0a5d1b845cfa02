/// <summary>A character's idle state. Its entry clears the context of the character's last attack.</summary>
public class IdleStateEx : CharacterBaseState
{
    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        fightableCharacter?.ClearLastAttackingContext();
    }
}
