namespace StatusEffectNameSpace;

/// <summary>Makes a player invisible. Its own side sees it half transparent.</summary>
public class InvisibilityLogic : CharacterBaseLogic
{
    public override void OnStart() => (character as Player)?.BecomeInvisible();

    public override void OnFinish() => (character as Player)?.EndInvisibility();

    public override bool OnUpdate() => true;
}
