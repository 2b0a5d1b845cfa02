namespace Engine;

/// <summary>The folders and files that the game uses.</summary>
/// <param name="Program">The folder of files that came with the game; read-only.</param>
/// <param name="Personal">The player's own files of this game.</param>
public sealed record GamePaths(string Program, string Personal)
{
    /// <summary>The packs that came with the game.</summary>
    public string Content => Path.Combine(Program, "android");

    /// <summary>Stored and downloaded files. An update may delete them.</summary>
    public string PersistentData => Path.Combine(Personal, "data");

    /// <summary>The preferences' file, which updates leave alone.</summary>
    public string Preferences => Path.Combine(Personal, "preferences.json");

    /// <summary>The errors of the last run.</summary>
    public string CrashFile => Path.Combine(Personal, "errors.txt");

    /// <summary>Whether a file was stored or downloaded, and didn't come with the game.</summary>
    internal bool IsPersistent(string file) =>
        Path.GetFullPath(file)
            .StartsWith(Path.GetFullPath(PersistentData + Path.DirectorySeparatorChar), StringComparison.Ordinal);

    /// <summary>The default folders on this machine.</summary>
    public static GamePaths Usual { get; } =
        new(
            FindGame(),
            Path.Combine(
                Environment.GetFolderPath(
                    Environment.SpecialFolder.LocalApplicationData,
                    Environment.SpecialFolderOption.DoNotVerify
                ),
                "ActionGame"
            )
        );

    /// <summary>
    /// Whether the folder "game" lies beside the program, as players have it, and not in a source tree.
    /// </summary>
    public static bool IsPublished { get; } =
        Path.GetDirectoryName(Usual.Program) == Path.TrimEndingDirectorySeparator(AppContext.BaseDirectory);

    /// <summary>
    /// Finds the folder "game". It lies beside a published program; in a source tree all programs and tests share one
    /// further up.
    /// </summary>
    private static string FindGame()
    {
        const string name = "game";
        string? folder = AppContext.BaseDirectory;
        while (folder != null && !File.Exists(Path.Combine(folder, name, "version.xml")))
            folder = Path.GetDirectoryName(folder);
        return Path.Combine(folder ?? AppContext.BaseDirectory, name);
    }
}
