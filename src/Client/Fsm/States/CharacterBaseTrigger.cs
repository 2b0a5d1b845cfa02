using Engine;

/// <summary>The base of triggers that look at the character whose machine they belong to.</summary>
public abstract class CharacterBaseTrigger : BaseTrigger
{
    [NotData]
    public Character? character { get; protected set; }

    [NotData]
    public FightableCharacter? fightableCharacter { get; protected set; }

    public override void Init(Vantrels machine)
    {
        base.Init(machine);
        character ??= machine.Need<Character>(this);
        fightableCharacter = character as FightableCharacter;
    }
}
