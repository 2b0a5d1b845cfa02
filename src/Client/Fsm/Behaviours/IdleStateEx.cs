/// <summary>A character at rest, which forgets whom it hit last.</summary>
public class IdleStateEx : CharacterBaseState
{
    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        fightableCharacter?.ClearLastAttackingContext();
    }
}
