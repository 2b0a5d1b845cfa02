/*
 * Times the loading of one UI panel and releases what was loaded. LoadObjects hands a callback to
 * the resource manager, which logs the time, adds two components and stores the panel in goList.
 * DestroyObjects later unloads the panels from that list.
 */
using Engine;
using Tarvex;

namespace KvPackSystem;

/// <summary>Loads and unloads a panel, and logs how long that took. Buttons call its operations.</summary>
public class Test : Component
{
    private const string PanelName = "UILogin";

    private readonly List<SceneObject> goList = [];

    public void LoadObjects()
    {
        // Captured by the callback, so both logged times count from the request, and the second
        // includes the first.
        float start = World.Clock.RealTime;
        ResourceManager.Instance.LoadUI(
            PanelName,
            panel =>
            {
                // A load without a result logs no time and leaves the list unchanged.
                if (panel == null)
                    return;
                Log.Info($"----- cost time1 {World.Clock.RealTime - start}");
                panel.AddComponent<LuaBehaviour>();
                panel.AddComponent<UIAutoFit>();
                Log.Info($"----- cost time2 {World.Clock.RealTime - start}");
                goList.Add(panel);
            }
        );
    }

    public void DestroyObjects()
    {
        // Panels stay in the list after unloading, so the filter skips those that are no longer
        // alive.
        foreach (SceneObject panel in goList.Where(static panel => panel.IsAlive()))
            ResourceManager.Instance.Unload(panel, true);
        Log.Info("DestroyObjects！");
    }

    public void UnloadUnusedAssets()
    {
        ResourceManager.Instance.UnloadUnusedAssets();
        Log.Info("UnloadUnusedAssets！");
    }

    public void DestroyObjectsAndUnloadUnusedAssets()
    {
        // Panels go first, because assets that they still use wouldn't count as unused.
        DestroyObjects();
        UnloadUnusedAssets();
        Log.Info("DestroyObjects UnloadUnusedAssets！");
    }
}
