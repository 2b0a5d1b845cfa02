using Engine;

/// <summary>Which objects get a copy.</summary>
public enum InstantiationMode
{
    InstantiateForSelf,
    InstantiateForChildren,
    InstantiateForBoth,
}

/// <summary>When copies are made.</summary>
public enum AutoLoadMode
{
    OnAwake,
    OnStart,
}

/// <summary>Hangs copies of a template below its object, below each child of that, or both.</summary>
public class GameObjectDynamicLoader : Component
{
    public SceneObject? template;
    public InstantiationMode mode;

    /// <summary>The name of each copy; empty for a generated one.</summary>
    public string alias = "";
    public bool syncLayer;
    public bool autoLoad = true;
    public AutoLoadMode autoLoadMode = AutoLoadMode.OnStart;
    public AttachScaleMode scaleMode;

    /// <summary>
    /// The copies are there. As data, a pool resets it where it removes them: after a life in which others called
    /// <see cref="Load"/>.
    /// </summary>
    public bool loaded;

    /// <summary>Creates the copies, only once. A copy below the object itself counts as one of its children.</summary>
    public virtual void Load()
    {
        if (loaded)
            return;
        loaded = true;
        if (!template.IsAlive())
            return;
        if (mode != InstantiationMode.InstantiateForChildren)
            Instantiate(template, Transform, 0);
        if (mode == InstantiationMode.InstantiateForSelf)
            return;
        Transform[] children = [.. Transform];
        for (int i = 0; i < children.Length; i++)
            Instantiate(template, children[i], i + 1);
    }

    protected override void OnCreated()
    {
        if (autoLoad && autoLoadMode == AutoLoadMode.OnAwake)
            Load();
    }

    protected override void OnStart()
    {
        if (autoLoad && autoLoadMode == AutoLoadMode.OnStart)
            Load();
    }

    private void Instantiate(SceneObject source, Transform parent, int index)
    {
        SceneObject made = source.Copy();
        made.Transform.AttachToParent(parent, scaleMode);
        made.Name =
            alias != "" ? alias : $"{parent.SceneObject.Name}+{SceneObjects.RemoveClonePostfix(made.Name)}+{index}";
        if (syncLayer)
            made.SetLayerIncludeChildren(parent.SceneObject.Layer);
    }
}
