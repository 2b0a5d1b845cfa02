using Engine;

/// <summary>Loads a panel on demand, and shows it above the present ones.</summary>
public class UIDynamicLoader : Component
{
    public SceneObject? prefab;

    /// <summary>The depth of the loaded panel. Nested panels keep their distance to it.</summary>
    public int depth = 1000;

    /// <summary>Puts the panel on this object's layer.</summary>
    public bool syncLayer = true;

    private SceneObject? instance;

    /// <summary>The panel, which is created on the first call.</summary>
    public Transform? LoadUI()
    {
        if (!prefab.IsAlive())
        {
            Log.Warning("No prefab to load for dynamic UI.");
            return null;
        }
        if (!instance.IsAlive())
            instance = Make(prefab);
        return instance.Transform;
    }

    /// <summary>Scripts call it; there is nothing to do.</summary>
    public void Execute() { }

    public void RevertOnSave(SceneObject? saved)
    {
        instance.OrNone()?.DestroyNow();
        instance = null;
    }

    private SceneObject Make(SceneObject template)
    {
        SceneObject made = template.Copy(Transform);
        made.Transform.AttachToParent(Transform);
        made.Name = template.Name;
        if (syncLayer)
            made.SetLayerIncludeChildren(SceneObject.Layer);
        if (made.GetComponent<Panel>() is { } top)
        {
            int rise = depth - top.Depth;
            foreach (Panel panel in made.GetComponentsInChildren<Panel>(includeInactive: true))
                panel.Depth += rise;
            if (made.FindChild("Frame") != null)
                made.GetOrAddComponent<UIAutoFit>();
        }
        else
        {
            foreach (Widget widget in made.GetComponentsInChildren<Widget>(includeInactive: true))
                widget.Depth += depth;
        }
        foreach (UIDynamicLoader inner in made.GetComponentsInChildren<UIDynamicLoader>(includeInactive: true))
            inner.depth += depth;
        return made;
    }
}
