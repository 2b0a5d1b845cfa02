namespace StatusEffectNameSpace;

/// <summary>
/// Gives the character a status. Its end removes the status, even if another source has given it as well.
/// </summary>
public class CharacterStatusLogic : CharacterBaseLogic
{
    public CharacterStatusMask statusMask;

    public override void OnStart() => character!.AddStatus(statusMask);

    public override void OnFinish() => character!.RemoveStatus(statusMask);

    public override bool OnUpdate() => true;
}
