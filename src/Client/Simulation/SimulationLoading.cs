using Engine;
using KvPackSystem;

/// <summary>
/// Loads templates that the simulation needs. Pauses the steps until a template is loaded, so that its objects appear
/// in the same step on every client.
/// </summary>
public static class SimulationLoading
{
    /// <param name="use">Called before the next step, with null if the template doesn't exist.</param>
    public static void Load(string name, ResourceType type, Action<SceneObject?> use)
    {
        if (string.IsNullOrEmpty(name))
        {
            use(null);
            return;
        }
        var pause = new SimulationPause();
        bool isReady = false;
        bool hadToWait = false;
        ResourceManager.Instance.LoadResourceGameObject(
            name,
            type,
            template =>
            {
                isReady = true;
                if (hadToWait)
                    Log.Warning($"The simulation had to wait for [{name}], which should have been preloaded");
                using (pause)
                    use(template);
            }
        );
        hadToWait = pause.Counts && !isReady;
    }
}
