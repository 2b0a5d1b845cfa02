/// <summary>Holds while the character has any status of the mask.</summary>
public class CharacterStatusTrigger : CharacterBaseTrigger
{
    public CharacterStatusMask statusMask;

    public override bool Evaluate(Vantrels machine) => fightableCharacter?.ContainsStatus(statusMask) == true;
}
