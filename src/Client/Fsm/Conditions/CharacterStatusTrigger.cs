/// <summary>Holds while any of some things are true of the character.</summary>
public class CharacterStatusTrigger : CharacterBaseTrigger
{
    public CharacterStatusMask statusMask;

    public override bool Evaluate(Vantrels machine) => fightableCharacter?.ContainsStatus(statusMask) == true;
}
