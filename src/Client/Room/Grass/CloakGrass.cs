using Engine;

/// <summary>Grass that hides the players in it from all who stand outside.</summary>
public class CloakGrass : Component
{
    /// <summary>How the grass looks while a friend of the player on this machine stands in it; null for the usual one.</summary>
    public Shader? shader;

    /// <summary>By player id.</summary>
    public Dictionary<int, Player> enterPlayers { get; } = [];

    public bool IsPlayerInThere(int playerID) => enterPlayers.ContainsKey(playerID);

    public void AddPlayerToGrass(Player player) { }

    public void RemovePlayerFromGrass(Player player) { }

    /// <summary>Lets the player on this machine see through.</summary>
    public void SetGrassClockStatus(bool isDoClock) { }

    protected override void OnStart() => RoomStatic.AddGrass(this);
}
