using Engine;

namespace KvPackSystem;

/// <summary>
/// Installs the files of an update. They are collected in a folder of their own, which is renamed when all are
/// complete. From then on the new version counts: if its installation is interrupted, the next start finishes it. Until
/// then, nothing of the old version is touched, unless the disk has no room for both.
/// </summary>
/// <param name="home">The folder of fetched files.</param>
internal sealed class UpdateFolder(string home)
{
    private const string CompleteName = "patch";
    private const string CollectedName = "tmp";
    private const string NotesName = "tmp.txt";

    /// <summary>No longer than <see cref="CollectedName"/>, so that all that was collected has room here, too.</summary>
    private const string DiscardedName = "old";

    /// <summary>How the names of the player's photos begin, which aren't the update's to delete or replace.</summary>
    private const string PhotoStart = UILuaHelper.PhotoName + ".";
    private const string Photos = PhotoStart + "*";

    private static readonly HashSet<string> ownNames = new(StringComparer.OrdinalIgnoreCase)
    {
        CompleteName,
        CollectedName,
        NotesName,
        DiscardedName,
        Const.VersionFilelistFile,
        Const.BuildVersionFile,
    };

    private static readonly StringComparer paths = OperatingSystem.IsLinux()
        ? StringComparer.Ordinal
        : StringComparer.OrdinalIgnoreCase;

    private readonly string complete = Path.Combine(home, CompleteName);
    private readonly string installed = Path.Combine(home, Const.PlatformName);
    private readonly string discarded = Path.Combine(home, DiscardedName);

    /// <summary>The files being collected, with their hashes, so that no file is ever made of two versions.</summary>
    private readonly string notes = Path.Combine(home, NotesName);

    /// <summary>Whether a complete version waits for <see cref="FinishInstalling"/>.</summary>
    public bool HasComplete => Directory.Exists(complete);

    /// <summary>
    /// The time of the present version's description, which changes with each installation. Null during an
    /// installation, and where it can't be read.
    /// </summary>
    public DateTime? Described
    {
        get
        {
            try
            {
                return HasComplete ? null : Fetched;
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                return null;
            }
        }
    }

    /// <summary>When the present version was fetched.</summary>
    public DateTime Fetched => File.GetLastWriteTimeUtc(Path.Combine(home, Const.BuildVersionFile));

    /// <summary>The folder in which the files are collected.</summary>
    public string Collected { get; } = Path.Combine(home, CollectedName);

    /// <summary>Whether a path belongs to a version or an update, so that nothing else may write there.</summary>
    public bool Owns(string path) =>
        IsReserved(path) || TopOf(path).Equals(Const.PlatformName, StringComparison.OrdinalIgnoreCase);

    /// <summary>Whether a version may have a file there: the path is neither for this class alone nor a photo's.</summary>
    public bool MayHold(string path) =>
        !IsReserved(path) && !TopOf(path).StartsWith(PhotoStart, StringComparison.OrdinalIgnoreCase);

    public bool Has(string assetPath) => File.Exists(Path.Combine(home, assetPath));

    /// <summary>The number of bytes that <see cref="GiveUp"/> frees.</summary>
    public long Length => LengthOf(complete, installed);

    /// <summary>The number of bytes that <see cref="Begin"/> frees, or that needn't be fetched again.</summary>
    public long SpareLength => LengthOf(Collected, discarded);

    /// <summary>
    /// Whether the version here, even one that can't be used now, is the server's: of its descriptions, all that can be
    /// read are the same.
    /// </summary>
    /// <param name="descriptions">The server's, by their paths.</param>
    public bool IsDescribedBy(IEnumerable<(string Path, string Text)> descriptions)
    {
        bool?[] same = [.. descriptions.Select(IsSame)];
        return same.Contains(true) && !same.Contains(false);
    }

    /// <summary>The path of a file in <see cref="Collected"/>.</summary>
    public string PathOf(VersionFileInfo file) => PathOf(file.AssetPath);

    public string PathOf(string assetPath) =>
        FilePathUtil.FindInside(Collected, assetPath)
        ?? throw new InvalidDataException($"{assetPath} isn't the game's file");

    /// <summary>Leaves out further names of the same file.</summary>
    public IEnumerable<VersionFileInfo> Distinct(IEnumerable<VersionFileInfo> files) =>
        files.DistinctBy(PathOf, StringComparer.OrdinalIgnoreCase);

    /// <summary>Locks the folder, as any change needs it. Null while another window has the lock.</summary>
    public IDisposable? TryTakeTurn()
    {
        string gate = Path.TrimEndingDirectorySeparator(home) + ".lock"; // Beside the folder, which may be emptied.
        FilePathUtil.CheckFolder(Path.GetDirectoryName(gate)!);
        return FileTurn.TryTake(gate);
    }

    /// <exception cref="IOException">No version can be installed here.</exception>
    /// <exception cref="UnauthorizedAccessException">The folder can't be written, or one in it not be read.</exception>
    public void CheckWritable()
    {
        TryTakeTurn()?.Dispose();
        FilePathUtil.CheckFolder(home);
        string trial = Path.Combine(home, Path.GetRandomFileName()); // Another window may try at the same time.
        File.Create(trial, bufferSize: 0, FileOptions.DeleteOnClose).Dispose();
        _ = SpareLength; // What can't be read there can't be deleted either, and would stay in the way.
    }

    /// <summary>Keeps what an earlier run has collected of the same files, and deletes everything else.</summary>
    public void Begin(IReadOnlyCollection<VersionFileInfo> files)
    {
        HashSet<string> noted = File.Exists(notes) ? [.. File.ReadLines(notes)] : [];
        HashSet<string> kept =
        [
            .. files.Where(file => file.md5 != "" && noted.Contains(file.ToString())).Select(PathOf),
        ];
        FilePathUtil.DeleteDirectory(discarded);
        FilePathUtil.CheckFolder(Collected);
        foreach (string file in Directory.GetFiles(Collected, "*", SearchOption.AllDirectories))
        {
            if (!kept.Contains(file))
                FilePathUtil.DeleteFile(file);
        }
        DeleteEmptyFolders(Collected); // One may have the name of a file.
        File.WriteAllLines(notes, files.Select(static file => file.ToString()));
    }

    /// <summary>Whether all files are undamaged. Others are deleted, so that they are fetched again.</summary>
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

    /// <summary>Makes the collected files the version that counts. <see cref="FinishInstalling"/> does the rest.</summary>
    /// <param name="isOnTop">Whether the new version consists of the old one's files as well.</param>
    public void Install(bool isOnTop)
    {
        if (!isOnTop)
            GiveUp();
        Directory.Move(Collected, complete);
    }

    /// <summary>Puts the files of a complete version in place, and its description last.</summary>
    /// <param name="lists">Those that name all packs of a version; none if it may have others.</param>
    public void FinishInstalling(IReadOnlyCollection<string> lists)
    {
        foreach (string file in Directory.GetFiles(complete, "*", SearchOption.AllDirectories))
        {
            string place = Path.GetRelativePath(complete, file);
            if (place == Const.BuildVersionFile)
                continue;
            Place(place);
        }
        if (lists.Count > 0 && Directory.Exists(installed))
            ClearUnlisted(lists);
        Place(Const.BuildVersionFile);
        FilePathUtil.DeleteFile(notes);
        FilePathUtil.DeleteDirectory(complete);
    }

    /// <summary>The installed files that are missing or changed.</summary>
    /// <param name="build">The folder of the installed build, whose files are used where none were fetched.</param>
    /// <exception cref="UnauthorizedAccessException">The player has no right to read a folder or file.</exception>
    public HashSet<VersionFileInfo> FindDamaged(IEnumerable<VersionFileInfo> files, string build)
    {
        // Without the right to read their folder, files would seem to be missing. This throws then.
        if (Directory.Exists(installed))
            _ = Directory.GetFiles(installed, "*", SearchOption.AllDirectories);
        return
        [
            .. files
                .AsParallel()
                .Where(file => !file.IsWhole(Path.Combine(Has(file.AssetPath) ? home : build, file.AssetPath))),
        ];
    }

    /// <summary>
    /// Gives up the whole version, so that the game never mixes two. Its undamaged files are kept for the next update,
    /// which fetches the others.
    /// </summary>
    public void PutAside(IEnumerable<VersionFileInfo> files, HashSet<VersionFileInfo> damaged)
    {
        Log.Warning($"Damaged, and to be fetched again: {string.Join(", ", damaged.Select(file => file.AssetPath))}");
        DeleteDescriptions();
        FilePathUtil.DeleteFile(notes); // They are about other files than the ones that come now.
        FilePathUtil.DeleteDirectory(Collected);
        Directory.CreateDirectory(Collected);
        if (Directory.Exists(installed))
            Directory.Move(installed, Path.Combine(Collected, Const.PlatformName));
        File.WriteAllLines(notes, files.Except(damaged).Select(static file => file.ToString()));
    }

    /// <summary>Deletes the version that is here, but not what was collected of the next one.</summary>
    public void GiveUp()
    {
        DeleteDescriptions();
        Discard(complete);
        Discard(installed);
    }

    /// <summary>
    /// Deletes all fetched files, since the installed build is newer or has another language. The description goes last:
    /// if this is interrupted, it shows the next start that files are left to delete.
    /// </summary>
    public void Clear()
    {
        FilePathUtil.ClearDirectory(home, [Photos, Const.BuildVersionFile]);
        FilePathUtil.ClearDirectory(home, [Photos]);
    }

    /// <summary>
    /// Goes before the files of a version: without descriptions they are ignored, even if their deletion is interrupted.
    /// </summary>
    private void DeleteDescriptions()
    {
        FilePathUtil.DeleteFile(Path.Combine(home, Const.VersionFilelistFile));
        FilePathUtil.DeleteFile(Path.Combine(home, Const.BuildVersionFile));
    }

    /// <summary>Deletes a folder whole or, if one of its files is in use, not at all.</summary>
    private void Discard(string folder)
    {
        FilePathUtil.DeleteDirectory(discarded);
        FilePathUtil.DeleteFile(discarded);
        if (!Directory.Exists(folder))
            return;
        Directory.Move(folder, discarded);
        FilePathUtil.DeleteDirectory(discarded);
    }

    /// <summary>Whether a description is the same here; null if it can't be read.</summary>
    private bool? IsSame((string Path, string Text) description)
    {
        string coming = Path.Combine(complete, description.Path);
        try
        {
            return description.Text
                == File.ReadAllText(File.Exists(coming) ? coming : Path.Combine(home, description.Path));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    /// <summary>Deletes packs that the present version lacks, since all packs in the folder are used.</summary>
    private void ClearUnlisted(IEnumerable<string> lists)
    {
        IEnumerable<string?> listed =
            from list in lists.Where(Has)
            from file in VersionFileInfo.ReadList(
                File.ReadAllText(Path.Combine(home, list)),
                Path.GetDirectoryName(list)!
            )
            select FilePathUtil.FindInside(home, file.AssetPath);
        var kept = new HashSet<string?>(listed, paths);
        foreach (string file in Directory.GetFiles(installed, "*" + Pack.Extension, SearchOption.AllDirectories))
        {
            if (!kept.Contains(Path.GetFullPath(file)))
                FilePathUtil.DeleteFile(file);
        }
    }

    /// <summary>
    /// Moves a file of the complete version to its place. Deletes what an older one has left there: a folder, or a file
    /// instead of one.
    /// </summary>
    private void Place(string place)
    {
        FilePathUtil.DeleteDirectory(Path.Combine(home, place));
        for (string folder = Path.GetDirectoryName(place)!; folder != ""; folder = Path.GetDirectoryName(folder)!)
            FilePathUtil.DeleteFile(Path.Combine(home, folder));
        FilePathUtil.MoveFile(Path.Combine(complete, place), Path.Combine(home, place));
    }

    private static long LengthOf(params string[] folders) =>
        folders
            .Where(Directory.Exists)
            .SelectMany(static folder => Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories))
            .Sum(FilePathUtil.GetFileLen);

    private static void DeleteEmptyFolders(string folder)
    {
        foreach (string inner in Directory.GetDirectories(folder))
        {
            DeleteEmptyFolders(inner);
            if (!Directory.EnumerateFileSystemEntries(inner).Any())
                Directory.Delete(inner);
        }
    }

    private bool IsReserved(string path) => ownNames.Contains(TopOf(path));

    /// <summary>The part of a path that lies directly in the folder.</summary>
    private string TopOf(string path) => Path.GetRelativePath(home, path).Split(Path.DirectorySeparatorChar, ':')[0];
}
