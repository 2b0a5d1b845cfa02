/// <summary>A room that one player has alone, without a server.</summary>
public abstract class SoloRoom : BaseRoom
{
    public virtual InputManager Inputs { get; } = new();

    public override int SelfPlayerID => 1;

    public override int GetRealPlayerCount() => 1;

    public override InputManager GetInputManager(int playerID) => Inputs;

    /// <summary>Our small scenes keep their objects where they are.</summary>
    protected override void OnStart() { }
}
