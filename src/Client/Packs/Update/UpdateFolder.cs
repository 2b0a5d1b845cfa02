using Engine;

namespace KvPackSystem;

/// <summary>
/// Takes the files of an update to their places. They are collected in a folder of their own. When all are there and whole,
/// that folder gets another name, and from this moment on the new version counts: whatever happens then, the next start
/// finishes it. Before it, nothing of the old version is touched.
/// </summary>
/// <param name="home">Where fetched files live.</param>
internal sealed class UpdateFolder(string home)
{
    private const string CompleteName = "patch";
    private const string CollectedName = "tmp";
    private const string NotesName = "tmp.txt";

    private static readonly HashSet<string> ownNames = new(StringComparer.OrdinalIgnoreCase)
    {
        CompleteName,
        CollectedName,
        NotesName,
        Const.PlatformName,
        Const.VersionFilelistFile,
        Const.BuildVersionFile,
    };

    private readonly string complete = Path.Combine(home, CompleteName);
    private readonly string installed = Path.Combine(home, Const.PlatformName);

    /// <summary>What was being collected, so that no file is ever made of two versions.</summary>
    private readonly string notes = Path.Combine(home, NotesName);

    /// <summary>
    /// When the present version was described, which changes with each that is installed. Null while one is being put in place.
    /// </summary>
    public DateTime? Described =>
        Directory.Exists(complete) ? null : File.GetLastWriteTimeUtc(Path.Combine(home, Const.BuildVersionFile));

    /// <summary>Where the files wait until all are there.</summary>
    public string Collected { get; } = Path.Combine(home, CollectedName);

    /// <summary>Whether a file below the home belongs to a version, or to one that is on its way. Nobody else writes those.</summary>
    public bool Owns(string path) =>
        ownNames.Contains(Path.GetRelativePath(home, path).Split(Path.DirectorySeparatorChar, ':')[0]);

    public bool Has(string assetPath) => File.Exists(Path.Combine(home, assetPath));

    /// <summary>The place of a file until all are there.</summary>
    public string PathOf(VersionFileInfo file) => PathOf(file.AssetPath);

    public string PathOf(string assetPath) =>
        FilePathUtil.FindInside(Collected, assetPath)
        ?? throw new InvalidDataException($"{assetPath} isn't the game's file");

    /// <summary>Whoever changes anything here takes a turn before. Null while another window has it.</summary>
    public IDisposable? TryTakeTurn()
    {
        string gate = Path.TrimEndingDirectorySeparator(home) + ".lock"; // Beside the folder, which may be emptied.
        FilePathUtil.CheckFolder(Path.GetDirectoryName(gate)!);
        return FileTurn.TryTake(gate);
    }

    /// <exception cref="IOException">No version can be installed here.</exception>
    /// <exception cref="UnauthorizedAccessException">Neither can one.</exception>
    public void CheckWritable()
    {
        TryTakeTurn()?.Dispose();
        FilePathUtil.CheckFolder(home);
        File.Create(Path.Combine(home, "tmp.check"), bufferSize: 0, FileOptions.DeleteOnClose).Dispose();
    }

    /// <summary>Keeps what an earlier run has collected of the same files, and nothing else.</summary>
    /// <exception cref="IOException">The disk has no room for the rest.</exception>
    public void Begin(IReadOnlyCollection<VersionFileInfo> files)
    {
        HashSet<string> noted = File.Exists(notes) ? [.. File.ReadLines(notes)] : [];
        HashSet<string> kept =
        [
            .. files.Where(file => file.md5 != "" && noted.Contains(file.ToString())).Select(PathOf),
        ];
        FilePathUtil.CheckFolder(Collected);
        foreach (string file in Directory.GetFiles(Collected, "*", SearchOption.AllDirectories))
        {
            if (!kept.Contains(file))
                File.Delete(file);
        }
        long needed = files.Sum(static file => file.len) - kept.Where(File.Exists).Sum(FilePathUtil.GetFileLen);
        long free = new DriveInfo(Path.GetFullPath(home)).AvailableFreeSpace;
        if (free < needed)
            throw new IOException($"{home} has room for {free} bytes, and {needed} are needed");
        File.WriteAllLines(notes, files.Select(static file => file.ToString()));
    }

    /// <summary>Whether all files are as they should be. Those that aren't go, so that they are fetched again.</summary>
    public bool Check(IEnumerable<VersionFileInfo> files)
    {
        bool isWhole = true;
        foreach (VersionFileInfo file in files)
        {
            string path = PathOf(file);
            if (file.IsWhole(path))
                continue;
            Log.Warning($"----- DownLoadFiles md5check failed assetSavePath:：{path}");
            FilePathUtil.DeleteFile(path);
            isWhole = false;
        }
        return isWhole;
    }

    /// <summary>Puts the new version in the place of the old one.</summary>
    public void Install()
    {
        Directory.Move(Collected, complete);
        FinishInstalling();
    }

    /// <summary>Goes on where <see cref="Install"/> was broken off, if it was. The description of the version comes last.</summary>
    public void FinishInstalling()
    {
        if (!Directory.Exists(complete))
            return;
        foreach (string file in Directory.GetFiles(complete, "*", SearchOption.AllDirectories))
        {
            string place = Path.GetRelativePath(complete, file);
            if (place != Const.BuildVersionFile)
                FilePathUtil.MoveFile(file, Path.Combine(home, place));
        }
        FilePathUtil.MoveFile(
            Path.Combine(complete, Const.BuildVersionFile),
            Path.Combine(home, Const.BuildVersionFile)
        );
        FilePathUtil.DeleteFile(notes);
        FilePathUtil.DeleteDirectory(complete);
    }

    /// <summary>The installed files that aren't as they came any more.</summary>
    /// <param name="build">Where the build's own files lie, which stand in for those that didn't have to be fetched.</param>
    public HashSet<VersionFileInfo> FindDamaged(IEnumerable<VersionFileInfo> files, string build) =>
        [
            .. files
                .AsParallel()
                .Where(file =>
                    Path.Combine(home, file.AssetPath) is var fetched && File.Exists(fetched)
                        ? !file.IsWhole(fetched)
                        : !file.IsWhole(Path.Combine(build, file.AssetPath))
                ),
        ];

    /// <summary>
    /// Gives up the whole version, so that the game never plays a mixture. What is left of it waits for the next update, which
    /// fetches the rest.
    /// </summary>
    public void PutAside(IEnumerable<VersionFileInfo> files, HashSet<VersionFileInfo> damaged)
    {
        Log.Warning($"Damaged, and to be fetched again: {string.Join(", ", damaged.Select(file => file.AssetPath))}");
        // First the descriptions: what is left without them counts no more, whatever happens then.
        FilePathUtil.DeleteFile(Path.Combine(home, Const.VersionFilelistFile));
        FilePathUtil.DeleteFile(Path.Combine(home, Const.BuildVersionFile));
        FilePathUtil.DeleteDirectory(Collected);
        Directory.CreateDirectory(Collected);
        if (Directory.Exists(installed))
            Directory.Move(installed, Path.Combine(Collected, Const.PlatformName));
        File.WriteAllLines(notes, files.Except(damaged).Select(static file => file.ToString()));
    }

    /// <summary>Nobody knows any more to which version the installed files belong.</summary>
    public void ClearUndescribed() => FilePathUtil.DeleteDirectory(installed);

    /// <summary>
    /// Gives up all that was fetched, since the build itself is newer. The old description stays until the end: it tells a next
    /// start that there is something to give up.
    /// </summary>
    public void Clear()
    {
        FilePathUtil.ClearDirectory(home, [Const.BuildVersionFile]);
        FilePathUtil.ClearDirectory(home);
    }
}
