namespace Engine;

public sealed partial class World
{
    /// <summary>What this frame shows, for the back end or a test to read.</summary>
    public Graphics Graphics => field ??= new(this);
}
