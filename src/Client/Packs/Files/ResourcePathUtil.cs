using Engine;

/// <summary>Where the game's files lie.</summary>
public static class ResourcePathUtil
{
    /// <summary>What came with the build.</summary>
    public static string StreamingPath => World.Current.Paths.Program;

    /// <summary>What was fetched since.</summary>
    public static string PersistentPath => World.Current.Paths.PersistentData;

    /// <summary>A local path as the address of a file; an address stays as it is.</summary>
    public static string GetAbsoluteUri(string path) =>
        Uri.TryCreate(path, UriKind.Absolute, out Uri? uri)
            ? uri.AbsoluteUri
            : new Uri(Path.GetFullPath(path)).AbsoluteUri;
}
