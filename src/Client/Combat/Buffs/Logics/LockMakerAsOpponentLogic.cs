namespace StatusEffectNameSpace;

/// <summary>Makes the character fight the one that applied the effect.</summary>
public class LockMakerAsOpponentLogic : CharacterBaseLogic
{
    public override void OnStart() => character!.SetLockedOppponent(maker);

    public override void OnFinish() => character!.SetLockedOppponent(null);

    public override bool OnUpdate() => true;
}
