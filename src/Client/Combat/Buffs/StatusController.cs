using Engine;

/// <summary>Where a character's buffs and debuffs belong.</summary>
public class StatusController : Component
{
    public Character? owner { get; private set; }

    public void Setup(Character character) => owner = character;
}
