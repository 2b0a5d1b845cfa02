/// <summary>The factions of a battle.</summary>
public enum FactionEnum
{
    None,
    PlayerA,
    PlayerB,
    PlayerC,
    PlayerD,
    PlayerE,
    Monster = 100,
}
