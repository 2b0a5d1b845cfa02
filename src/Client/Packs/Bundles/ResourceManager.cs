using Engine;
using Lockstep;

namespace KvPackSystem;

/// <summary>
/// Loads resources from the packs by their kind and name. A callback may run inside the call; it gets null for a
/// resource that isn't in the packs.
/// </summary>
public sealed partial class ResourceManager : Component
{
    /// <exception cref="InvalidOperationException">The game has not started, or is over.</exception>
    public static ResourceManager Instance =>
        Living<ResourceManager>.Instance
        ?? throw new InvalidOperationException("resource manager is not started or deleted");

    public static bool isValid => Living<ResourceManager>.Instance != null;

    /// <summary>Logs each step of loading.</summary>
    [NotData]
    public bool EnableLog { get; set; }

    /// <summary>Logs a line about loading; null unless <see cref="EnableLog"/> is set.</summary>
    internal static Action<string>? Trace => Living<ResourceManager>.Instance is { EnableLog: true } ? Log.Info : null;

    internal ResourceLoader resLoader { get; private set; } = null!;

    /// <summary>
    /// Within a simulated step, waits for what the simulation needs: other clients may have loaded it before, and it has
    /// to appear in the same step.
    /// </summary>
    /// <returns>The request's record; null for an empty name, for which there is no callback.</returns>
    public Resource? LoadResource(string name, ResourceType type, Action<Resource>? callback)
    {
        Resource? resource = resLoader.LoadResource(name, type, callback);
        if (LockstepManager.IsInStep && IsSimulated(type) && resource is { loadCompleted: false })
        {
            Log.Warning($"The simulation had to wait for [{name}], which should have been preloaded");
            resLoader.FinishNow(resource);
        }
        return resource;
    }

    /// <summary>Called when other files have replaced those that were used so far.</summary>
    internal void ForgetLoaded()
    {
        templates.Clear();
        globalTemplates.Clear();
        resLoader.ForgetLoaded();
    }

    private static bool IsSimulated(ResourceType type) =>
        type
            is ResourceType.Character
                or ResourceType.Equipment
                or ResourceType.WeaponAI
                or ResourceType.RobotAI
                or ResourceType.Animation
                or ResourceType.Reward
                or ResourceType.TreasureBox
                or ResourceType.Common;

    protected override void OnCreated()
    {
        SceneObject.KeepAcrossScenes();
        Living<ResourceManager>.Instance = this;
        resLoader = SceneObject.AddComponent<ResourceLoader>();
    }
}
