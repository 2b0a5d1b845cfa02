namespace Engine;

public sealed partial class World
{
    /// <summary>Fed by the window or a test, read by the game.</summary>
    public Input Input { get; } = new();
}
