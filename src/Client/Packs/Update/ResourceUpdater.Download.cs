using Engine;

namespace KvPackSystem;

// The steps of an update.
public partial class ResourceUpdater
{
    /// <summary>The bytes that a version needs for its lists, and at the ends of its files on the disk.</summary>
    private const long Extras = 1 << 18;

    private static readonly TimeSpan pause = TimeSpan.FromSeconds(0.1);

    /// <summary>The lock on the installed files, while this window holds it.</summary>
    private IDisposable? turn;

    /// <summary>The bytes of earlier downloads in this run.</summary>
    private long completedBefore;

    /// <summary>When the last byte arrived, in real seconds; null while no download is running.</summary>
    private float? lastArrival;

    /// <summary>For how many seconds the server has sent nothing of what is being downloaded.</summary>
    internal float Silence => World.Clock.RealTime - (lastArrival ?? World.Clock.RealTime);

    public async void StartUpdate()
    {
        Guard.Tell(onAssetPatchStart);
        await Task.Yield(); // The launcher first says that the download begins.
        Exception? fault = await TryUpdate();
        if (fault == null)
            Publish(UpdateState.Completed);
        else
            Publish(UpdateState.CheckSumFailed, IsOfDisk(fault) ? World.Localization.Get("DiskFailed") : null);
    }

    /// <summary>The path of the minimal package's archive; null if it hasn't arrived.</summary>
    internal string? FindUpdateZip() =>
        updateZipAsset != null && Folder.PathOf(updateZipAsset) is var path && File.Exists(path) ? path : null;

    /// <returns>What went wrong, or null.</returns>
    private async Task<Exception?> TryUpdate()
    {
        float start = World.Clock.RealTime;
        try
        {
            await Update();
            Log.Info($"----- DownLoadFiles all done cost time:{World.Clock.RealTime - start}");
            return null;
        }
        catch (Exception exception)
        {
            Log.Exception(exception, nameof(ResourceUpdater));
            return exception;
        }
        finally
        {
            EndTurn();
        }
    }

    /// <summary>Waits until no other window is updating the game.</summary>
    private async Task WaitForTurn()
    {
        while (!TakeTurn())
            await Task.Delay(pause);
    }

    private bool TakeTurn() => (turn ??= Folder.TryTakeTurn()) != null;

    private void EndTurn()
    {
        turn?.Dispose();
        turn = null;
    }

    /// <summary>Whether no other window has installed the server's version meanwhile.</summary>
    private async Task<bool> IsStillNeeded()
    {
        if (!HasChanged)
            return true;
        await FindInstalled();
        return await AskServer() == VersionCheckResult.HasNewPatch;
    }

    /// <summary>Prepares the download. If the new version only fits without the old one, that goes first.</summary>
    /// <returns>False if something here is in the way, and can't be changed now.</returns>
    /// <exception cref="IOException">The disk has no room for the new version.</exception>
    private async Task<bool> MakeRoom()
    {
        // Nothing is written before: the disk may be full to the last byte.
        long room = World.Device.FreeSpace(ResourcePathUtil.PersistentPath) + Folder.SpareLength;
        if (totalAssetSize > room && !await GiveUpOldVersion(room))
            return false;
        return await TryChange(() => Folder.Begin(patchAssetList));
    }

    private async Task<bool> GiveUpOldVersion(long room)
    {
        InstalledVersion build = await InstalledVersion.FindBuild(streamingBuildVersion!);
        long needed = (await FindDifferences(build)).Sum(static file => file.len);
        long lack = needed + Extras - Folder.Length - room;
        if (lack > 0)
            throw new IOException($"The new version needs {lack} bytes more than the disk has");
        bool isGone = await TryChange(Folder.GiveUp);
        await FindInstalled(); // Even if only a part of it could be deleted, it isn't used any more.
        await ListPatch();
        return isGone;
    }

    private async Task DownLoadFiles()
    {
        float start = World.Clock.RealTime;
        int cores = World.Device.Cores * 2;
        Log.Info($"Environment.ProcessorCount:{cores}");
        MaxDownloadCount = Math.Min(MaxDownloadCount, cores);
        RangedDownloader.Init(MaxDownloadCount);
        completedAssetCount = 0;
        completedBefore = Downloader.totalCompletedLen;
        lastArrival = start;
        foreach (VersionFileInfo[] batch in patchAssetList.Chunk(MaxDownloadCount))
            await Task.WhenAll(batch.Select(Download));
        lastArrival = null;
        Log.Info($"----- DownLoadFiles done cost time:{World.Clock.RealTime - start}");
    }

    private async Task Download(VersionFileInfo file)
    {
        string url = ResourceUtil.CombineUrl(remoteUrl, ResourceUtil.EscapePath(file.AssetPath.Replace('\\', '/')));
        if (dbg)
            Log.Info($"start download file:{url},assetSavePath:{Folder.PathOf(file)}");
        var done = new TaskCompletionSource();
        var download = new RangedDownloader(
            ResourceUpdaterHelper.GetTimeStampUrlFormat(url),
            file.len,
            Folder.PathOf(file),
            OnProgress,
            done.SetResult
        );
        await done.Task;
        completedAssetCount++;
        if (dbg)
            Log.Info($"DownLoadFiles progress:{completedAssetCount}/{totalAssetCount}");
        if (download.Fault is { } fault)
            throw fault;
    }

    private void OnProgress(Downloader downloader)
    {
        lastArrival = World.Clock.RealTime;
        completedAssetSize = Downloader.totalCompletedLen - completedBefore;
        Guard.Tell(onDownloadProgress, completedAssetSize, totalAssetSize);
        Guard.Tell(onDownloadDetailProgress, downloader);
    }

    /// <exception cref="InvalidDataException">Some files are damaged.</exception>
    private async Task CheckFiles()
    {
        var check = new TaskCompletionSource<bool>();
        ResourceUpdaterHelper.CheckPatchFilesMD5(patchAssetList, check.SetResult);
        bool isWhole = await check.Task;
        Log.Info($"----- DownLoadFiles isAllMD5CheckOK:{isWhole}");
        if (!isWhole)
            throw new InvalidDataException("Some files of the new version arrived damaged");
    }

    /// <exception cref="InvalidDataException">The archive can't be unpacked.</exception>
    private static async Task UnpackArchive()
    {
        var unpacking = new TaskCompletionSource<bool>();
        ResourceUpdaterHelper.UnzipUpdateZip(unpacking.SetResult);
        if (!await unpacking.Task)
            throw new InvalidDataException("The archive of the new version can't be unpacked");
    }

    /// <summary>The server's lists and description are installed with the files, so that they always match.</summary>
    private void Install()
    {
        string folder = Folder.Collected;
        bool isOnTop = installed!.IsFetched;
        foreach (VersionFileList list in remoteLists)
            list.SaveToLocal(folder);
        // If the server has no list of scenes, the build's one is copied, since each version needs all lists.
        string scenes = Path.Combine(folder, VersionFileList.ScenePath);
        string built = Path.Combine(ResourcePathUtil.StreamingPath, VersionFileList.ScenePath);
        if (!File.Exists(scenes) && !(isOnTop && Folder.Has(VersionFileList.ScenePath)) && File.Exists(built))
            FilePathUtil.CopyFile(built, scenes, overwrite: false);
        remoteBuildVersion!.SaveToLocal(folder);
        Folder.Install(isOnTop);
    }

    /// <summary>
    /// Whether a change of the installed files succeeds. If one of them is in use, the game goes on without the new
    /// version, except for a minimal package, which may be incomplete.
    /// </summary>
    private static async Task<bool> TryChange(Action change)
    {
        try
        {
            await Task.Run(change);
            return true;
        }
        catch (Exception exception) when (IsOfDisk(exception) && !PackageMode.IsMinimalPackage())
        {
            Log.Warning($"The new version can't be installed now: {exception.Message}");
            return false;
        }
    }

    private static bool IsOfDisk(Exception exception) => exception is IOException or UnauthorizedAccessException;

    /// <param name="text">The text for the player; null for the default one.</param>
    private static void Publish(UpdateState state, string? text = null) =>
        LauncherManager.Instance?.SetUpdateState(state, text);
}
