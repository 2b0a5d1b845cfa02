using System.Globalization;

namespace KvPackSystem;

/// <summary>Functions of the updater, which scripts may use as well.</summary>
public static class ResourceUpdaterHelper
{
    /// <summary>Always 0. <see cref="extractProc"/> has the progress of unpacking.</summary>
    public static int[] extractProgress = [0];

    /// <summary>The number of unpacked bytes.</summary>
    public static int[] extractProc = [0];

    /// <summary>The length of the archive that is being unpacked.</summary>
    public static long updateZipFileLen;

    /// <summary>Seconds since the beginning of 1970.</summary>
    public static int GetNowTimeStamp() => (int)DateTimeOffset.UtcNow.ToUnixTimeSeconds();

    /// <summary>Adds the time to a URL, so that no proxy answers from its cache.</summary>
    public static string GetTimeStampUrlFormat(string url) =>
        url + "?v=" + GetNowTimeStamp().ToString(CultureInfo.InvariantCulture);

    /// <summary>Adds files that are missing or different here, without those in a minimal package's archive.</summary>
    public static void AnalyzeVersionFileList(
        List<VersionFileInfo> patchList,
        List<VersionFileInfo> localList,
        List<VersionFileInfo> remoteList
    )
    {
        var known = new Dictionary<string, string>();
        foreach (VersionFileInfo file in localList)
            known.TryAdd(file.name, file.md5);
        IReadOnlyList<string> inArchive = PackageMode.IsMinimalPackage() ? PackageMode.UpdateZipFoldersPathList : [];
        foreach (VersionFileInfo file in remoteList)
        {
            if (!inArchive.Any(file.name.Contains) && known.GetValueOrDefault(file.name) != file.md5)
                patchList.Add(file);
        }
    }

    /// <inheritdoc cref="AnalyzeVersionFileList(List{VersionFileInfo}, List{VersionFileInfo}, List{VersionFileInfo})"/>
    /// <param name="callback">Called when the comparison, which runs in the background, is done.</param>
    public static void AnalyzeVersionFileList(
        List<VersionFileInfo> patchList,
        List<VersionFileInfo> localList,
        List<VersionFileInfo> remoteList,
        Action? callback
    ) =>
        RunInBackground(
            () =>
            {
                AnalyzeVersionFileList(patchList, localList, remoteList);
                return true;
            },
            _ => callback?.Invoke()
        );

    /// <summary>Checks that all files have arrived undamaged. Deletes others, so that they are fetched again.</summary>
    public static void CheckPatchFilesMD5(List<VersionFileInfo> files, Action<bool>? callback)
    {
        UpdateFolder folder = ResourceUpdater.Instance.Folder;
        RunInBackground(() => folder.Check(files), callback);
    }

    /// <summary>Unpacks the archive of a minimal package, if one has arrived. Keeps it if that fails.</summary>
    public static void UnzipUpdateZip(Action<bool>? callback)
    {
        string? archive = ResourceUpdater.Instance.FindUpdateZip();
        RunInBackground(() => archive == null || Unpack(archive), callback);
    }

    /// <summary>Whether the archive of a minimal package has arrived, and waits to be unpacked.</summary>
    public static bool CheckUpdateZip() => ResourceUpdater.Instance.FindUpdateZip() != null;

    // Scripts call these; there is nothing to do.
    public static void SetRemoteUrl(string url) { }

    public static void CheckBuildInfo(Action? callback) { }

    public static void StartDownload(Action? onProgress, Action? onFinished) { }

    public static bool CheckStoreyRes(int storeyIndex) => true;

    public static bool DownloadStorey(int storeyIndex, Action? callback) => false;

    private static bool Unpack(string archive)
    {
        updateZipFileLen = FilePathUtil.GetFileLen(archive);
        if (!ResourceUtil.UnzipFile(archive, Path.GetDirectoryName(archive)!, extractProgress, null, extractProc))
            return false;
        FilePathUtil.DeleteFile(archive);
        Engine.Log.Info(
            $"----- HandleUpdateZipThread extractProgress:{extractProgress[0]}, extractProc:{extractProc[0]}"
        );
        return true;
    }

    /// <summary>Runs work on its own thread; an exception counts as false. Calls back on the main thread.</summary>
    private static void RunInBackground(Func<bool> work, Action<bool>? callback)
    {
        new Thread(() =>
        {
            bool result = false;
            try
            {
                result = work();
            }
            catch (Exception exception)
            {
                Engine.Log.Exception(exception, nameof(ResourceUpdaterHelper));
            }
            DispatcherEx.RunOnMainThread(() => callback?.Invoke(result));
        })
        {
            IsBackground = true,
            Priority = ThreadPriority.Highest,
        }.Start();
    }
}
