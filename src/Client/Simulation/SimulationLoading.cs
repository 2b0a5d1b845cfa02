using Engine;

/// <summary>
/// Loads what the simulation waits for: no step runs until it is there, so that what comes of it comes in the same step on
/// every client.
/// </summary>
public static class SimulationLoading
{
    /// <param name="load">Gets the callback that it calls with the template, or with null, now or later.</param>
    /// <param name="use">Is done before the next step.</param>
    public static void Load(string name, Action<Action<SceneObject?>> load, Action<SceneObject?> use)
    {
        if (string.IsNullOrEmpty(name))
        {
            use(null);
            return;
        }
        var pause = new SimulationPause();
        bool isReady = false;
        bool hadToWait = false;
        load(template =>
        {
            isReady = true;
            if (hadToWait)
                Log.Warning($"The simulation had to wait for [{name}], which should have been preloaded");
            using (pause)
                use(template);
        });
        hadToWait = pause.Counts && !isReady;
    }
}
