using System.Collections;
using Engine;

namespace KvPackSystem;

// Downloading and installing an update.
public partial class ResourceUpdater
{
    private static readonly Wait moment = Wait.Seconds(0.5f);
    private static readonly TimeSpan pause = TimeSpan.FromSeconds(0.1);

    /// <summary>The lock on the installed files, while this window holds it.</summary>
    private IDisposable? turn;

    private float downloadStartTime;

    /// <summary>The bytes of earlier downloads in this run.</summary>
    private long completedBefore;

    public void StartUpdate()
    {
        Guard.Tell(onAssetPatchStart);
        StartRoutine(Update());
    }

    /// <summary>The path of the minimal package's archive; null if it hasn't arrived.</summary>
    internal string? FindUpdateZip() =>
        updateZipAsset != null && Folder.PathOf(updateZipAsset) is var path && File.Exists(path) ? path : null;

    private IEnumerator Update()
    {
        Task<bool> beginning = Begin();
        yield return beginning;
        if (beginning.IsFaulted)
            Fail(beginning.Exception.GetBaseException());
        else if (beginning.Result)
            yield return DownLoadFiles();
        else
            Publish(UpdateState.Completed);
        EndTurn();
    }

    /// <summary>Waits until no other window is updating the game, then checks whether that one has done it.</summary>
    /// <returns>Whether there is still something to fetch.</returns>
    private async Task<bool> Begin()
    {
        while (!TakeTurn())
            await Task.Delay(pause);
        if (Folder.Described != described)
        {
            await FindInstalled();
            if (await AskServer() != VersionCheckResult.HasNewPatch)
                return false;
        }
        await Task.Run(() => Folder.Begin(patchAssetList));
        return true;
    }

    private bool TakeTurn() => (turn ??= Folder.TryTakeTurn()) != null;

    private void EndTurn()
    {
        turn?.Dispose();
        turn = null;
    }

    private IEnumerator DownLoadFiles()
    {
        downloadStartTime = World.Clock.RealTime;
        completedBefore = Downloader.totalCompletedLen;
        completedAssetCount = 0;

        int most = World.Device.Cores * 2;
        Log.Info($"Environment.ProcessorCount:{most}");
        MaxDownloadCount = Math.Min(MaxDownloadCount, most);
        RangedDownloader.Init(MaxDownloadCount);
        var batches = new WaitForJobExecute(MaxDownloadCount, patchAssetList.Count);
        foreach (VersionFileInfo file in patchAssetList)
        {
            batches.Start();
            Download(file, batches);
            yield return batches;
        }
        yield return Wait.Until(static () => completedAssetCount >= totalAssetCount);
        Log.Info($"----- DownLoadFiles done cost time:{World.Clock.RealTime - downloadStartTime}");
        yield return moment;
        yield return DownLoadFinished();
    }

    private void Download(VersionFileInfo file, WaitForJobExecute batches)
    {
        string url = ResourceUtil.CombineUrl(remoteUrl, file.AssetPath);
        if (dbg)
            Log.Info($"start download file:{url},assetSavePath:{Folder.PathOf(file)}");
        _ = new RangedDownloader(
            ResourceUpdaterHelper.GetTimeStampUrlFormat(url),
            file.len,
            Folder.PathOf(file),
            OnProgress,
            () =>
            {
                completedAssetCount++;
                if (dbg)
                    Log.Info($"DownLoadFiles progress:{completedAssetCount}/{totalAssetCount}");
                batches.Done();
            }
        );
    }

    private void OnProgress(Downloader downloader)
    {
        completedAssetSize = Downloader.totalCompletedLen - completedBefore;
        Guard.Tell(onDownloadProgress, completedAssetSize, totalAssetSize);
        Guard.Tell(onDownloadDetailProgress, downloader);
    }

    /// <summary>The old version isn't touched before all files of the new one are complete.</summary>
    private IEnumerator DownLoadFinished()
    {
        Publish(UpdateState.CheckFileSum);
        var check = new TaskCompletionSource<bool>();
        ResourceUpdaterHelper.CheckPatchFilesMD5(patchAssetList, check.SetResult);
        yield return check.Task;
        Log.Info($"----- DownLoadFiles isAllMD5CheckOK:{check.Task.Result}");
        if (!check.Task.Result)
        {
            Publish(UpdateState.CheckSumFailed);
            yield break;
        }

        if (PackageMode.IsMinimalPackage())
        {
            Publish(UpdateState.UnzipUpdateZip);
            var unpacking = new TaskCompletionSource<bool>();
            ResourceUpdaterHelper.UnzipUpdateZip(unpacking.SetResult);
            yield return unpacking.Task;
            if (!unpacking.Task.Result)
            {
                Publish(UpdateState.CheckSumFailed);
                yield break;
            }
        }

        Task installing = Task.Run(Install);
        yield return installing;
        if (installing.IsFaulted)
        {
            Fail(installing.Exception.GetBaseException());
            yield break;
        }
        hasFetchedVersion = streamingVersionNewer = true; // The launcher calls UseNewestPacks when it is done.
        Guard.Tell(onAssetPatchDone);
        Log.Info($"----- DownLoadFiles all done cost time:{World.Clock.RealTime - downloadStartTime}");
        Publish(UpdateState.Completed);
    }

    /// <summary>The server's lists and description are installed with the files, so that they always match.</summary>
    private void Install()
    {
        string folder = Folder.Collected;
        foreach (VersionFileList list in remoteLists)
            list.SaveToLocal(folder);
        // If the server has no list of scenes, the build's one is copied, since each version needs all lists.
        string scenes = Path.Combine(folder, sceneFileList);
        string built = Path.Combine(ResourcePathUtil.StreamingPath, sceneFileList);
        if (!File.Exists(scenes) && !Folder.Has(sceneFileList) && File.Exists(built))
            FilePathUtil.CopyFile(built, scenes, overwrite: false);
        remoteBuildVersion!.SaveToLocal(folder);
        Folder.Install(FullLists);
    }

    private static void Fail(Exception exception)
    {
        Log.Exception(exception, nameof(ResourceUpdater));
        bool isDisk = exception is IOException or UnauthorizedAccessException;
        Publish(UpdateState.CheckSumFailed, isDisk ? World.Current.Localization.Get("DiskFailed") : null);
    }

    /// <param name="text">The text for the player; null for the default one.</param>
    private static void Publish(UpdateState state, string? text = null) =>
        LauncherManager.Instance?.SetUpdateState(state, text);
}
