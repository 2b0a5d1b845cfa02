namespace Engine;

public sealed partial class World
{
    /// <summary>This frame's drawing commands, for the back end or a test.</summary>
    public Graphics Graphics => field ??= new(this);
}
