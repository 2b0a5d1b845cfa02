using Engine;

namespace KvPackSystem;

// Comparing the installed version with the server's.
public partial class ResourceUpdater
{
    /// <summary>The milliseconds that another window's installation may take before this one goes on without it.</summary>
    private const int LongestWait = 10_000;

    /// <summary>Null until <see cref="InitAsync"/> has found it.</summary>
    private InstalledVersion? installed;

    /// <summary>The files to fetch.</summary>
    private List<VersionFileInfo> patchAssetList = [];

    /// <summary>The server's file lists, which are installed together with the files.</summary>
    private VersionFileList[] remoteLists = [];
    private VersionFileInfo? updateZipAsset;

    /// <summary>Whether another window has installed a version since this one has looked.</summary>
    private bool HasChanged => Folder.Described != installed!.Described;

    private IEnumerable<(string Path, string Text)> RemoteDescriptions =>
        remoteLists
            .Where(static list => list.exist)
            .Select(static list => (list.TextPath, list.fileContent))
            .Append((Const.BuildVersionFile, remoteBuildVersion!.fileContent));

    /// <summary>Finds the version to use. An interrupted installation of an update is completed first.</summary>
    public async Task InitAsync()
    {
        enableCheckUpdate = true;
        Log.Info($"----- ResourceUpdater.Init enableCheckUpdate:{enableCheckUpdate}");
        streamingBuildVersion = new(Path.Combine(ResourcePathUtil.StreamingPath, Const.BuildVersionFile));
        await streamingBuildVersion.WaitAsync();
        PackageMode.Init(streamingBuildVersion); // No update changes how the program is packaged.
        await FindInstalled();
        EndTurn();
    }

    /// <param name="callback">Called once, with the result and the number of bytes to fetch.</param>
    public async void StartCheckBuildVersion(Action<VersionCheckResult, long>? callback) =>
        await CheckBuildVersion(callback);

    /// <inheritdoc cref="StartCheckBuildVersion"/>
    public async Task CheckBuildVersion(Action<VersionCheckResult, long>? callback)
    {
        VersionCheckResult result;
        try
        {
            // A description that can't be read now is compared at the next start.
            bool mayAsk = enableCheckUpdate && remoteUrl != "" && localBuildVersion!.exist;
            result = mayAsk ? await AskServer() : VersionCheckResult.IsLatestVersion;
            if (result == VersionCheckResult.HasNewPatch && !CanInstall())
                result = VersionCheckResult.IsLatestVersion;
        }
        catch (Exception exception)
        {
            Log.Warning($"check version failed:{exception}");
            result = VersionCheckResult.UnknownError;
        }
        if (result == VersionCheckResult.HasNewPatch && totalAssetSize == 0)
        {
            await TryUpdate(); // It only removes files, so there is nothing to ask the player.
            result = VersionCheckResult.IsLatestVersion;
        }
        EndTurn();
        callback?.Invoke(result, totalAssetSize);
    }

    /// <summary>Compares this version with the server's.</summary>
    public VersionCheckResult DoCheckVersion()
    {
        try
        {
            return Compare(localBuildVersion!, remoteBuildVersion!);
        }
        catch (Exception exception)
        {
            Log.Warning($"check version failed:{exception}");
            return VersionCheckResult.UnknownError;
        }
    }

    /// <summary>Finds the files that differ from the server's.</summary>
    /// <returns>False if the server doesn't supply its list.</returns>
    public async Task<bool> CheckPatchAssetList()
    {
        float start = World.Clock.RealTime;
        var files = new VersionFileList(Const.VersionFilelistFile, remoteUrl, updateZipAsset);
        VersionFileList? scenes = PackageMode.IsMinimalPackage() ? null : new(VersionFileList.ScenePath, remoteUrl);
        remoteLists = scenes == null ? [files] : [files, scenes];
        foreach (VersionFileList list in remoteLists)
            await list.WaitAsync();
        await ListPatch();
        if (dbg)
            Log.Info($"total len:{totalAssetSize >> 10}k, {totalAssetCount} files");
        Log.Info($"----- ResourceUpdater CheckUpdateAssetList, total cost time：{World.Clock.RealTime - start}s");
        return files.exist && scenes is null or { exist: true } or { IsMissing: true };
    }

    /// <summary>
    /// Another window may be updating the game. Then this one changes no files, and repeats the search if a new version
    /// was installed meanwhile.
    /// </summary>
    private async Task FindInstalled()
    {
        streamingVersionNewer = true;
        do
        {
            for (long end = Environment.TickCount64 + LongestWait; !MayGoOn() && Environment.TickCount64 < end; )
                await Task.Delay(pause);
            installed = await InstalledVersion.Find(Folder, streamingBuildVersion!, mayChange: turn != null);
        } while (turn == null && HasChanged);
    }

    /// <summary>Whether this window has the lock, or can do without, as with a complete or read-only version.</summary>
    private bool MayGoOn()
    {
        try
        {
            return TakeTurn() || Folder.Described != null;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return true;
        }
    }

    /// <summary>
    /// Whether to go on with an update. On a disk that can't be written the installed version is used. Only a minimal
    /// package, which may be incomplete, goes on, so that the player sees the disk error.
    /// </summary>
    private bool CanInstall()
    {
        try
        {
            Folder.CheckWritable();
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"There is a newer version, but it can't be installed: {exception.Message}");
            return PackageMode.IsMinimalPackage();
        }
    }

    /// <summary>If another window has installed a version meanwhile, that one is compared.</summary>
    private async Task<VersionCheckResult> AskServer()
    {
        VersionCheckResult result = await CompareWithServer();
        while (HasChanged)
        {
            await FindInstalled();
            result = await CompareWithServer();
        }
        return result;
    }

    private async Task<VersionCheckResult> CompareWithServer()
    {
        totalAssetSize = 0;
        remoteBuildVersion = new(Const.BuildVersionFile, remoteUrl);
        await remoteBuildVersion.WaitAsync();
        if (!remoteBuildVersion.exist)
        {
            Log.Warning($"{remoteUrl} not contains file {Const.BuildVersionFile}");
            return VersionCheckResult.RemoteVersionFileNotAvailable;
        }
        VersionCheckResult result = DoCheckVersion();
        if (result != VersionCheckResult.HasNewPatch)
            return result;
        if (!await CheckPatchAssetList())
            return VersionCheckResult.RemoteVersionFileNotAvailable;
        return IsWorthInstalling() ? result : VersionCheckResult.IsLatestVersion;
    }

    /// <summary>Whether the server's version would change anything, and isn't here already, waiting to be readable.</summary>
    private bool IsWorthInstalling()
    {
        if (PackageMode.IsMinimalPackage())
            return totalAssetSize > 0;
        // A fetched version may have files that the server's lacks.
        return (totalAssetSize > 0 || installed!.IsFetched)
            && !(installed!.IsHeldUp && Folder.IsDescribedBy(RemoteDescriptions));
    }

    private VersionCheckResult Compare(BuildVersion local, BuildVersion remote)
    {
        (long localTime, long remoteTime) = (local.TimeStamp, remote.TimeStamp);
        CurrentMainVersion = local.versionInfo.MainVersion;
        RemoteMainVersion = remote.versionInfo.MainVersion;
        string[] latest = remote.MainParts;
        if (local.MainParts[0] != latest[0])
            return RefuseVersion("Main");
        // Whatever an earlier update said, a program of the latest version needn't be replaced.
        if (
            Const.EnableGotoUpdate
            && !HasSecondPart(streamingBuildVersion!, latest[1])
            && !HasSecondPart(local, latest[1])
        )
            return RefuseVersion("Second");
        _ = remote.Mode; // Throws if it is invalid, which would make every check fail once it is installed.

        Log.Info($"updating checking: localBuildTimeStamp={localTime},remoteBuildTimeStamp={remoteTime}");
        if (!PackageMode.IsMinimalPackage())
        {
            // A fetched version with a stamp from the future gives way to any other.
            bool isNewer =
                remoteTime > localTime || remoteTime != localTime && installed!.IsFetched && local.IsFromFuture;
            return isNewer ? VersionCheckResult.HasNewPatch : VersionCheckResult.IsLatestVersion;
        }
        // The file lists show whether anything is missing.
        updateZipAsset = FindUpdateZipOf(remote.versionInfo);
        return VersionCheckResult.HasNewPatch;
    }

    private static bool HasSecondPart(BuildVersion version, string part) =>
        version.MainParts.ElementAtOrDefault(1) == part;

    private VersionCheckResult RefuseVersion(string which)
    {
        Log.Info($"{which} version mismatch: local {CurrentMainVersion} != latest {RemoteMainVersion}");
        return VersionCheckResult.MajorVersionOutdated;
    }

    private static VersionFileInfo? FindUpdateZipOf(BuildVersionInfo version)
    {
        if (version.UpdateZipName == "")
            return null;
        if (Path.GetFileName(version.UpdateZipName) != version.UpdateZipName)
            throw new InvalidDataException($"\"{version.UpdateZipName}\" is no name of an archive");
        return new()
        {
            path = Const.PlatformName,
            name = version.UpdateZipName,
            len = long.Parse(version.UpdateZipLen),
            md5 = version.UpdateZipMD5,
        };
    }

    /// <summary>Lists what the version in use lacks for the server's.</summary>
    private async Task ListPatch()
    {
        patchAssetList = await FindDifferences(installed!);
        totalAssetCount = patchAssetList.Count;
        totalAssetSize = patchAssetList.Sum(static file => file.len);
    }

    /// <summary>The server's files that a version lacks, or has with other contents.</summary>
    private Task<List<VersionFileInfo>> FindDifferences(InstalledVersion version) =>
        Task.Run(() =>
        {
            var files = new List<VersionFileInfo>();
            foreach (VersionFileList remote in remoteLists)
            {
                VersionFileList local = version.Lists.First(list => list.path == remote.TextPath);
                ResourceUpdaterHelper.AnalyzeVersionFileList(
                    files,
                    local.versionFileInfoList,
                    remote.versionFileInfoList
                );
            }
            return Folder.Distinct(files).ToList();
        });
}
