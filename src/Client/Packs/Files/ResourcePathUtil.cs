using Engine;

/// <summary>Where the game's files lie.</summary>
public static class ResourcePathUtil
{
    /// <summary>What came with the build.</summary>
    public static string StreamingPath => World.Current.Paths.Program;
}
