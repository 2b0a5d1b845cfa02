namespace StatusEffectNameSpace;

/// <summary>Turns the character against whoever brought the effect.</summary>
public class LockMakerAsOpponentLogic : CharacterBaseLogic
{
    public override void OnStart() => character!.SetLockedOppponent(maker);

    public override void OnFinish() => character!.SetLockedOppponent(null);

    public override bool OnUpdate() => true;
}
