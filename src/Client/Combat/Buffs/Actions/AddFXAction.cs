namespace StatusEffectNameSpace;

/// <summary>Shows an effect on its targets.</summary>
public class AddFXAction : LogicActionBase
{
    public BaseFX fx = new();

    public override void Execute(FightableCharacter character, ActionArgs args) => fx.PlayOnce(character.SceneObject);
}
