using Engine;

namespace KvPackSystem;

/// <summary>Finds out which files of the game are outdated, and downloads them.</summary>
public partial class ResourceUpdater : Component
{
    private const int MaxDownloads = 10;

    public static int totalAssetCount;
    public static int completedAssetCount;

    // In bytes.
    public static long totalAssetSize;
    public static long completedAssetSize;

    /// <summary>The number of simultaneous downloads; lowered on machines with few cores.</summary>
    public static int MaxDownloadCount = MaxDownloads;

    /// <summary>Logs each step of the update.</summary>
    public static bool dbg;

    /// <exception cref="InvalidOperationException">The game has not started, or is over.</exception>
    public static ResourceUpdater Instance =>
        Living<ResourceUpdater>.Instance ?? throw new InvalidOperationException("ResourceUpdater is not ready");

    /// <summary>Whether to ask the update server for a newer version.</summary>
    [NotData]
    public bool enableCheckUpdate { get; set; } = true;

    /// <summary>The URL of the server's files.</summary>
    [NotData]
    public string remoteUrl { get; set; } = "";

    public string RemoteMainVersion { get; private set; } = "";
    public string CurrentMainVersion { get; private set; } = "";

    /// <summary>The description of the version in use.</summary>
    public BuildVersion? localBuildVersion => installed?.Description;

    /// <summary>The version that was installed with the program.</summary>
    public BuildVersion? streamingBuildVersion { get; private set; }
    public BuildVersion? remoteBuildVersion { get; private set; }

    /// <summary>Whether to use the installed files, not the fetched ones. True while the launcher runs.</summary>
    [NotData]
    public bool streamingVersionNewer { get; set; } = true;

    /// <summary>Called when an update has been installed.</summary>
    [NotData]
    public Action? onAssetPatchDone { get; set; }

    [NotData]
    public Action? onAssetPatchStart { get; set; }

    /// <summary>Gets the number of received bytes and the total.</summary>
    [NotData]
    public Action<long, long>? onDownloadProgress { get; set; }

    [NotData]
    public Action<Downloader>? onDownloadDetailProgress { get; set; }

    internal UpdateFolder Folder { get; private set; } = null!;

    public void SetRemoteUrl(string url) => remoteUrl = url;

    protected override void OnCreated()
    {
        Living<ResourceUpdater>.Instance = this;
        Folder = new(ResourcePathUtil.PersistentPath);
    }

    protected override void OnDestroyed() => EndTurn();

    /// <summary>
    /// Makes fetched packs replace the installed ones, if they are newer. Called once the launcher is done: it uses
    /// installed ones only, so that no update can keep the next one away.
    /// </summary>
    internal void UseNewestPacks()
    {
        if (installed is not { IsFetched: true } || !streamingVersionNewer)
            return;
        streamingVersionNewer = false;
        World.RenewAssets(Path.Combine(ResourcePathUtil.PersistentPath, Const.PlatformName));
        Living<ResourceManager>.Instance?.ForgetLoaded();
    }

    /// <summary>
    /// The course of an update. Nothing of the old version is changed until all files of the new one have arrived
    /// undamaged, unless the disk has no room for both. If the new one can't be put in place then, the game goes on
    /// without it.
    /// </summary>
    private async Task Update()
    {
        await WaitForTurn();
        if (!await IsStillNeeded() || !await MakeRoom())
            return;
        await DownLoadFiles();
        Publish(UpdateState.CheckFileSum);
        await CheckFiles();
        if (PackageMode.IsMinimalPackage())
        {
            Publish(UpdateState.UnzipUpdateZip);
            await UnpackArchive();
        }
        if (!await TryChange(Install))
            return;
        await FindInstalled(); // Puts the files in place, and checks them, as each start does.
        if (installed!.IsFetched)
            Guard.Tell(onAssetPatchDone);
        else if (PackageMode.IsMinimalPackage())
            throw new IOException("The build isn't complete without the new version, which can't be used now");
    }
}
