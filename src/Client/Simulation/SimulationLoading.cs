using Engine;
using KvPackSystem;

/// <summary>
/// Loads what the simulation waits for: no step runs until it is there, so that what comes of it comes in the same step on
/// every client.
/// </summary>
public static class SimulationLoading
{
    /// <param name="use">Is done before the next step, with null where there is no such template.</param>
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
