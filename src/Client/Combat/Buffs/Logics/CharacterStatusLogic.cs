namespace StatusEffectNameSpace;

/// <summary>Gives the character a status. Its end takes it away, whoever else gave it too.</summary>
public class CharacterStatusLogic : CharacterBaseLogic
{
    public CharacterStatusMask statusMask;

    public override void OnStart() => character!.AddStatus(statusMask);

    public override void OnFinish() => character!.RemoveStatus(statusMask);

    public override bool OnUpdate() => true;
}
