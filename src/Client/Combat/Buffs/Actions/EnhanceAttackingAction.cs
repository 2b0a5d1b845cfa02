namespace StatusEffectNameSpace;

/// <summary>Strengthens the hits of its targets until their next change of state.</summary>
public class EnhanceAttackingAction : LogicActionBase
{
    public CharacterEnhancement enhancement = new();

    public override void Init(FightableCharacter character)
    {
        if (effectData is { } row)
            enhancement.From(row);
    }

    public override void Execute(FightableCharacter character, ActionArgs args) =>
        character.AddAttackingEnhancement(enhancement);
}
