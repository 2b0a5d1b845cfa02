/// <summary>A room that one player has alone, without a server.</summary>
public abstract class SoloRoom : BaseRoom
{
    public virtual InputManager Inputs { get; } = new();

    public override int SelfPlayerID => 1;

    public override int GetRealPlayerCount() => 1;

    public override InputManager GetInputManager(int playerID) => Inputs;
}
