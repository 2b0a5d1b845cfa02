namespace StatusEffectNameSpace;

/// <summary>Puts marks on its targets or on the world, or takes them off.</summary>
public class GlobalMarkLogicAction : LogicActionBase
{
    public GlobalMarkActionEx[] globalMarkActions = [];

    public override void Execute(FightableCharacter character, ActionArgs args)
    {
        foreach (GlobalMarkActionEx action in globalMarkActions)
            action.Execute(character);
    }
}
