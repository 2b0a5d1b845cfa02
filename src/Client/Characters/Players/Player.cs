using Engine;

/// <summary>A character that a person or a robot plays.</summary>
public class Player : FightableCharacter
{
    [NotData]
    public PlayerData playerData { get; set; } = new();

    public int playerID => playerData.playerID;
}
