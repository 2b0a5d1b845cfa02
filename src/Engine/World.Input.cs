namespace Engine;

public sealed partial class World
{
    /// <summary>The player's input: the window or a test feeds it, the game reads it.</summary>
    public Input Input { get; } = new();
}
