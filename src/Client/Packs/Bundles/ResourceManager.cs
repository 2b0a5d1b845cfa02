using Engine;

namespace KvPackSystem;

/// <summary>
/// Brings what lies in the packs, by its kind and name. Whoever asks is answered when it is there, which may be inside the
/// call; null stands for what isn't in the packs.
/// </summary>
public sealed partial class ResourceManager : Component
{
    /// <exception cref="InvalidOperationException">The game has not started, or is over.</exception>
    public static ResourceManager Instance =>
        Living<ResourceManager>.Instance
        ?? throw new InvalidOperationException("resource manager is not started or deleted");

    public static bool isValid => Living<ResourceManager>.Instance != null;

    /// <summary>Writes down each step of loading.</summary>
    [NotData]
    public bool EnableLog { get; set; }

    /// <summary>Takes a line about loading; null while nobody wants any.</summary>
    internal static Action<string>? Trace => Living<ResourceManager>.Instance is { EnableLog: true } ? Log.Info : null;

    internal ResourceLoader resLoader { get; private set; } = null!;

    /// <returns>The record of the request; null for an empty name, about which nobody hears.</returns>
    public Resource? LoadResource(string name, ResourceType type, Action<Resource>? callback) =>
        resLoader.LoadResource(name, type, callback);

    protected override void OnCreated()
    {
        SceneObject.KeepAcrossScenes();
        Living<ResourceManager>.Instance = this;
        resLoader = SceneObject.AddComponent<ResourceLoader>();
    }
}
