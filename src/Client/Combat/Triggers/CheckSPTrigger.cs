/// <summary>Holds when the SP are full, and spends them all. It should therefore lead to another state.</summary>
public class CheckSPTrigger : CharacterBaseTrigger
{
    public override bool Evaluate(Vantrels machine)
    {
        if (fightableCharacter is not { } fighter || fighter.curSP < fighter.maxSP)
            return false;
        fighter.ChangeSP(-fighter.maxSP, ChangeStatus.RecSPCommon);
        return true;
    }
}
