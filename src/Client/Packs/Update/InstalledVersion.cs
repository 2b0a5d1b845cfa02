using Engine;

namespace KvPackSystem;

/// <summary>
/// The version that the game uses: the one that was fetched if it is whole, and in all other cases the build's own.
/// </summary>
internal sealed record InstalledVersion(BuildVersion Description, IReadOnlyList<VersionFileList> Lists)
{
    public bool IsFetched { get; private init; }

    /// <summary>
    /// Whether a fetched version can't be used now, because something about it can't be read or moved. It stays as it
    /// is, for the next start to try again.
    /// </summary>
    public bool IsHeldUp { get; private init; }

    /// <summary><see cref="UpdateFolder.Described"/> of what was there.</summary>
    public DateTime? Described { get; private init; }

    /// <summary>
    /// Which version is installed, and is it whole? Completes an interrupted installation, and removes what will never
    /// be used, if it may. Never throws: whatever is wrong with a fetched version, the build's own counts.
    /// </summary>
    /// <param name="mayChange">Whether this window has the lock.</param>
    public static async Task<InstalledVersion> Find(UpdateFolder folder, BuildVersion built, bool mayChange)
    {
        DateTime? described = folder.Described;
        InstalledVersion found = await Search(folder, built, mayChange);
        return found with { Described = mayChange ? folder.Described : described };
    }

    /// <summary>The build's own version, as if nothing had been fetched.</summary>
    public static async Task<InstalledVersion> FindBuild(BuildVersion built)
    {
        VersionFileList[] lists = ReadLists(isFetched: false);
        foreach (VersionFileList list in lists)
            await list.WaitAsync();
        return new(built, lists);
    }

    private static async Task<InstalledVersion> Search(UpdateFolder folder, BuildVersion built, bool mayChange)
    {
        InstalledVersion own = await FindBuild(built);
        try
        {
            if (!built.exist)
                throw new IOException("Without the build's own description, nothing can be compared with it");
            // The archive of a minimal package may have brought packs that no list names.
            if (mayChange && folder.HasComplete)
                await Task.Run(() => folder.FinishInstalling(built.IsMinimal ? [] : VersionFileList.Paths));
            return await FindFetched(folder, built, mayChange) ?? own;
        }
        catch (Exception exception)
        {
            string reason = exception.GetBaseException().Message;
            Log.Warning($"What was fetched can't be used now, so the build's own files count: {reason}");
            return own with { IsHeldUp = true };
        }
    }

    /// <returns>Null if there is none, or it is outdated or damaged.</returns>
    private static async Task<InstalledVersion?> FindFetched(UpdateFolder folder, BuildVersion built, bool mayChange)
    {
        var fetched = new BuildVersion(Path.Combine(ResourcePathUtil.PersistentPath, Const.BuildVersionFile));
        if (!await fetched.ReadAsync())
            return null;
        if (IsOutdated(fetched, built, folder.Fetched))
        {
            if (!mayChange)
                return null;
            folder.Clear();
            Log.Info("----- GetBuildVersion UtilEx.ClearDirectory as streamingVersionNewer is true");
            return null;
        }

        VersionFileList[] lists = ReadLists(isFetched: true);
        var damaged = new HashSet<VersionFileInfo>();
        foreach (VersionFileList list in lists)
        {
            // Each version has all lists that the build has.
            if (!await list.ReadAsync() && (!list.IsMissing || File.Exists(PathInBuild(list.path))))
                damaged.Add(new() { name = list.path });
        }
        // The archive of a minimal package goes once it is unpacked.
        VersionFileInfo[] files =
        [
            .. folder
                .Distinct(lists.SelectMany(static list => list.versionFileInfoList))
                .Where(file => Path.GetFileName(file.name) != fetched.versionInfo.UpdateZipName),
        ];
        damaged.UnionWith(await Task.Run(() => folder.FindDamaged(files, ResourcePathUtil.StreamingPath)));
        if (damaged.Count == 0)
            return new(fetched, lists) { IsFetched = true };
        if (mayChange)
            folder.PutAside(files, damaged);
        return null;
    }

    /// <summary>
    /// Whether the installed build is newer than a fetched version, or that one needs another program. One with a stamp
    /// from the future is only as new as its download, or no build would ever replace it. If the build's own stamp is
    /// from there too, the clock is wrong.
    /// </summary>
    private static bool IsOutdated(BuildVersion fetched, BuildVersion built, DateTime download) =>
        built.MainParts[0] != fetched.MainParts[0]
        || built.TimeStamp
            > (fetched.IsFromFuture && !built.IsFromFuture ? BuildVersion.LatestStamp(download) : fetched.TimeStamp);

    private static VersionFileList[] ReadLists(bool isFetched) =>
        [.. VersionFileList.Paths.Select(path => new VersionFileList(path, isFetched))];

    private static string PathInBuild(string list) => Path.Combine(ResourcePathUtil.StreamingPath, list);
}
