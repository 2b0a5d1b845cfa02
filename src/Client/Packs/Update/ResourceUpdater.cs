using Engine;

namespace KvPackSystem;

/// <summary>Finds out what the build lacks, and fetches it.</summary>
public partial class ResourceUpdater : Component
{
    private const int MaxDownloads = 10;

    public static int totalAssetCount;
    public static int completedAssetCount;

    // In bytes.
    public static long totalAssetSize;
    public static long completedAssetSize;

    /// <summary>How many files are fetched at the same time; weak machines lower it.</summary>
    public static int MaxDownloadCount = MaxDownloads;

    /// <summary>The log tells of each step of the update.</summary>
    public static bool dbg;

    /// <exception cref="InvalidOperationException">The game has not started, or is over.</exception>
    public static ResourceUpdater Instance =>
        Living<ResourceUpdater>.Instance ?? throw new InvalidOperationException("ResourceUpdater is not ready");

    /// <summary>Whether the update server may be asked.</summary>
    [NotData]
    public bool enableCheckUpdate { get; set; } = true;

    /// <summary>Where the server keeps its files.</summary>
    [NotData]
    public string remoteUrl { get; set; } = "";

    public string RemoteMainVersion { get; private set; } = "";
    public string CurrentMainVersion { get; private set; } = "";

    /// <summary>The version in force.</summary>
    public BuildVersion? localBuildVersion { get; private set; }

    /// <summary>The version that was installed with the program.</summary>
    public BuildVersion? streamingBuildVersion { get; private set; }
    public BuildVersion? remoteBuildVersion { get; private set; }

    /// <summary>What came with the build wins over what was fetched before.</summary>
    [NotData]
    public bool streamingVersionNewer { get; set; } = true;

    /// <summary>All that was fetched is whole and in its place.</summary>
    [NotData]
    public Action? onAssetPatchDone { get; set; }

    [NotData]
    public Action? onAssetPatchStart { get; set; }

    /// <summary>Bytes that have arrived, and all.</summary>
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

    /// <summary>From now on what was fetched counts, over what came with the build.</summary>
    private void UseFetchedPacks()
    {
        streamingVersionNewer = false;
        World.Assets.AddPacks(Path.Combine(ResourcePathUtil.PersistentPath, Const.PlatformName));
        Living<ResourceManager>.Instance?.resLoader.ForgetManifests();
    }
}
