namespace StatusEffectNameSpace;

/// <summary>Lets its targets call those who follow them, or whom they follow.</summary>
public class CharacterCommandAction : LogicActionBase
{
    public CharacterCommand command = new();

    public override void Execute(FightableCharacter character, ActionArgs args)
    {
        if (command.IsValid)
            character.SendCharacterCommand(command);
    }
}
