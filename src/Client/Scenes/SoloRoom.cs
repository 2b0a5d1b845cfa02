using Engine;

/// <summary>A room that one player has alone, without a server.</summary>
public abstract class SoloRoom : Component, ISimulatedRoom
{
    public virtual int SelfPlayerID => 1;

    public abstract IReadOnlyList<GameplayObject> Fighters { get; }

    public virtual InputManager Inputs { get; } = new();

    public int GetRealPlayerCount() => 1;

    public InputManager GetInputManager(int playerID) => Inputs;

    public virtual void OnFixedUpdate() { }
}
