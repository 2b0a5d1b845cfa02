using System.Runtime.CompilerServices;

/// <summary>Finds the sources, for tests that read them.</summary>
internal static class Sources
{
    private static readonly string root = Path.GetFullPath(Path.Combine(Path.GetDirectoryName(FindHere())!, ".."));

    /// <param name="path">A file or a folder, such as "docs/stage-parts.md".</param>
    public static string PathOf(string path) => Path.Combine(root, path);

    private static string FindHere([CallerFilePath] string path = "") => path;
}
