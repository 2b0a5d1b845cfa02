using Engine;

namespace KvPackSystem;

// Comparing the installed version with the server's.
public partial class ResourceUpdater
{
    private static readonly string sceneFileList = Path.Combine(Const.PlatformName, "scene", "scene.txt");
    private static readonly string[] fileLists = [Const.VersionFilelistFile, sceneFileList];

    /// <summary>The files to fetch.</summary>
    private List<VersionFileInfo> patchAssetList = [];

    /// <summary>The server's file lists, which are installed together with the files.</summary>
    private readonly List<VersionFileList> remoteLists = [];

    /// <summary>
    /// <see cref="UpdateFolder.Described"/> of the version that this window found. It differs once another window has
    /// installed one.
    /// </summary>
    private DateTime? described;

    /// <summary>Whether the newest version is one that was fetched.</summary>
    private bool hasFetchedVersion;
    private VersionFileInfo? updateZipAsset;
    private bool checkSceneAssetList = true;

    private bool IsBuiltMinimal => streamingBuildVersion!.Mode == PackageMode.PackageModeEnum.Minimal;

    /// <summary>The lists that name all packs. The archive of a minimal package may have brought others.</summary>
    private string[] FullLists => IsBuiltMinimal ? [] : fileLists;

    /// <summary>Finds the version to use. An interrupted installation of an update is completed first.</summary>
    public async Task InitAsync()
    {
        enableCheckUpdate = true;
        Log.Info($"----- ResourceUpdater.Init enableCheckUpdate:{enableCheckUpdate}");
        streamingBuildVersion = new(Path.Combine(ResourcePathUtil.StreamingPath, Const.BuildVersionFile));
        await streamingBuildVersion.WaitAsync();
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
            result = enableCheckUpdate && remoteUrl != "" ? await AskServer() : VersionCheckResult.IsLatestVersion;
            if (result == VersionCheckResult.HasNewPatch && !CanInstall())
                result = VersionCheckResult.IsLatestVersion;
        }
        catch (Exception exception)
        {
            Log.Warning($"check version failed:{exception}");
            result = VersionCheckResult.UnknownError;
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
        patchAssetList = [];
        remoteLists.Clear();
        bool isKnown =
            await AddDifferences(Const.VersionFilelistFile, updateZipAsset)
            && (!checkSceneAssetList || await AddDifferences(sceneFileList, first: null, mayBeMissing: true));
        patchAssetList = [.. patchAssetList.DistinctBy(static file => file.AssetPath)];
        totalAssetCount = patchAssetList.Count;
        totalAssetSize = patchAssetList.Sum(static file => file.len);
        if (dbg)
            Log.Info($"total len:{totalAssetSize >> 10}k, {totalAssetCount} files");
        Log.Info($"----- ResourceUpdater CheckUpdateAssetList, total cost time：{World.Clock.RealTime - start}s");
        return isKnown;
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
            while (!MayGoOn())
                await Task.Delay(pause);
            described = Folder.Described;
            try
            {
                if (turn != null)
                    Folder.FinishInstalling(FullLists);
                await LoadLocalBuildVersion();
                // No update makes a whole package a minimal one: that would skip most files of the next update.
                PackageMode.Init(IsBuiltMinimal ? localBuildVersion! : streamingBuildVersion!);
            }
            catch (Exception exception)
                when (exception is IOException or UnauthorizedAccessException or FormatException or OverflowException)
            {
                Log.Exception(exception, "What was fetched can't be used, so the build's own files count");
                localBuildVersion = streamingBuildVersion;
                PackageMode.Init(streamingBuildVersion!);
            }
            hasFetchedVersion = localBuildVersion != streamingBuildVersion;
        } while (turn == null && Folder.Described != described);
        if (turn != null)
            described = Folder.Described; // This window may have changed it.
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

    /// <summary>Uses the version that was fetched, unless the installed build is newer.</summary>
    private async Task LoadLocalBuildVersion()
    {
        localBuildVersion = streamingBuildVersion;
        var fetched = new BuildVersion(Path.Combine(ResourcePathUtil.PersistentPath, Const.BuildVersionFile));
        await fetched.WaitAsync();
        if (!fetched.exist)
        {
            if (turn != null)
                Folder.ClearUndescribed();
        }
        else if (!IsOutdated(fetched))
        {
            if (await CheckFetched(fetched.versionInfo))
                localBuildVersion = fetched;
        }
        else if (turn != null)
        {
            Folder.Clear();
            Log.Info("----- GetBuildVersion UtilEx.ClearDirectory as streamingVersionNewer is true");
        }
    }

    /// <summary>
    /// Whether the installed build is newer than a fetched version, or that one needs another program. One with a stamp
    /// from the future is only as new as its download, or no build would ever replace it. If the build's own stamp is
    /// from there too, the clock is wrong.
    /// </summary>
    private bool IsOutdated(BuildVersion fetched)
    {
        BuildVersion built = streamingBuildVersion!;
        if (PartsOf(built)[0] != PartsOf(fetched)[0])
            return true;
        long stamp = IsFromFuture(fetched) && !IsFromFuture(built) ? LatestStamp(Folder.Fetched) : fetched.TimeStamp;
        return built.TimeStamp > stamp;
    }

    private static bool IsFromFuture(BuildVersion version) => version.TimeStamp > LatestStamp(DateTime.UtcNow);

    /// <summary>The latest credible stamp at a time. Clocks may differ by a day.</summary>
    private static long LatestStamp(DateTime time) => new DateTimeOffset(time.AddDays(1)).ToUnixTimeSeconds();

    /// <summary>Whether all fetched files are undamaged.</summary>
    private async Task<bool> CheckFetched(BuildVersionInfo version)
    {
        VersionFileList[] lists = [.. fileLists.Select(static path => new VersionFileList(path))];
        foreach (VersionFileList list in lists)
            await list.WaitAsync();
        // The archive of a minimal package goes once it is unpacked.
        VersionFileInfo[] files =
        [
            .. lists
                .SelectMany(static list => list.versionFileInfoList)
                .Where(file => Path.GetFileName(file.name) != version.UpdateZipName)
                .DistinctBy(static file => file.AssetPath),
        ];
        string build = ResourcePathUtil.StreamingPath;
        HashSet<VersionFileInfo> damaged = await Task.Run(() => Folder.FindDamaged(files, build));
        // A missing list counts as damaged: the build's own one, read in its place, doesn't list the fetched files.
        damaged.UnionWith(
            fileLists
                .Where(path => File.Exists(Path.Combine(build, path)) && !Folder.Has(path))
                .Select(static path => new VersionFileInfo { name = path })
        );
        if (damaged.Count > 0 && turn != null)
            Folder.PutAside(files, damaged);
        return damaged.Count == 0;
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
        while (Folder.Described != described)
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
        return totalAssetSize == 0 ? VersionCheckResult.IsLatestVersion : result;
    }

    private VersionCheckResult Compare(BuildVersion local, BuildVersion remote)
    {
        (long localTime, long remoteTime) = (local.TimeStamp, remote.TimeStamp);
        CurrentMainVersion = local.versionInfo.MainVersion;
        RemoteMainVersion = remote.versionInfo.MainVersion;
        (string[] current, string[] latest) = (PartsOf(local), PartsOf(remote));
        if (current[0] != latest[0])
            return RefuseVersion("Main");
        // Whatever an earlier update said, a program of the latest version needn't be replaced.
        if (Const.EnableGotoUpdate && PartsOf(streamingBuildVersion!)[1] != latest[1] && current[1] != latest[1])
            return RefuseVersion("Second");
        _ = remote.Mode; // Throws if it is invalid, which would make every check fail once it is installed.

        Log.Info($"updating checking: localBuildTimeStamp={localTime},remoteBuildTimeStamp={remoteTime}");
        if (!PackageMode.IsMinimalPackage())
        {
            // A fetched version with a stamp from the future gives way to any other.
            bool isNewer =
                remoteTime > localTime || remoteTime != localTime && hasFetchedVersion && IsFromFuture(local);
            return isNewer ? VersionCheckResult.HasNewPatch : VersionCheckResult.IsLatestVersion;
        }
        // The file lists show whether anything is missing.
        updateZipAsset = FindUpdateZipOf(remote.versionInfo);
        checkSceneAssetList = false;
        return VersionCheckResult.HasNewPatch;
    }

    private static string[] PartsOf(BuildVersion version) => version.versionInfo.MainVersion.Split('.');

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

    private async Task<bool> AddDifferences(string path, VersionFileInfo? first, bool mayBeMissing = false)
    {
        var local = new VersionFileList(path);
        var remote = new VersionFileList(path, remoteUrl, first);
        await local.WaitAsync();
        await remote.WaitAsync();
        if (!remote.exist)
            return mayBeMissing && remote.IsMissing;
        remoteLists.Add(remote);
        await Task.Run(() =>
            ResourceUpdaterHelper.AnalyzeVersionFileList(
                patchAssetList,
                local.versionFileInfoList,
                remote.versionFileInfoList
            )
        );
        return true;
    }
}
