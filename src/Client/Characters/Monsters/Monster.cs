using Engine;

/// <summary>A fighting character out of the monster tables.</summary>
public class Monster : FightableCharacter
{
    /// <summary>The record that the monster was set up from.</summary>
    [NotData]
    public MonsterData? monsterData { get; set; }
}
