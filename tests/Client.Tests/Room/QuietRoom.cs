/// <summary>A battle in which somebody stands and nothing happens by itself. Player 1 is on this machine.</summary>
public record QuietRoom(params IReadOnlyList<GameplayObject> Fighters) : ISimulatedRoom
{
    public int SelfPlayerID => 1;

    public int GetRealPlayerCount() => 1;

    public InputManager? GetInputManager(int playerID) => null;

    public void OnFixedUpdate() { }
}
