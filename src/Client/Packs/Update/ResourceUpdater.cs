using Engine;

namespace KvPackSystem;

/// <summary>Finds out what the build lacks, and fetches it.</summary>
public class ResourceUpdater : Component
{
    /// <summary>The manager's name in the registry.</summary>
    public const string Name = "ResourceUpdater";

    /// <exception cref="InvalidOperationException">The game has not started, or is over.</exception>
    public static ResourceUpdater Instance =>
        Living<ResourceUpdater>.Instance ?? throw new InvalidOperationException("ResourceUpdater is not ready");

    /// <summary>What came with the build wins over what was fetched before.</summary>
    [NotData]
    public bool streamingVersionNewer { get; set; } = true;

    /// <summary>All that was fetched is whole and in its place.</summary>
    [NotData]
    public Action? onAssetPatchDone { get; set; }

    protected override void OnCreated() => Living<ResourceUpdater>.Instance = this;
}
