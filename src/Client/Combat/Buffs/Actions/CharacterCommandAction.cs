namespace StatusEffectNameSpace;

/// <summary>Lets its targets send a command to their subordinates or their superior.</summary>
public class CharacterCommandAction : LogicActionBase
{
    public CharacterCommand command = new();

    public override void Execute(FightableCharacter character, ActionArgs args)
    {
        if (command.IsValid)
            character.SendCharacterCommand(command);
    }
}
