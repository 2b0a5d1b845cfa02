namespace Engine;

public sealed partial class World
{
    private readonly List<Scene> scenes = [];

    /// <summary>The loaded scenes in the order of loading, without <see cref="Persistent"/>.</summary>
    public IReadOnlyList<Scene> Scenes => scenes;

    /// <summary>Where new objects go.</summary>
    public Scene ActiveScene { get; set; }

    /// <summary>What outlives every other scene.</summary>
    public Scene Persistent { get; }

    public Scene CreateScene(string name)
    {
        var scene = new Scene(this, name);
        scenes.Add(scene);
        return scene;
    }

    /// <summary>Destroys all objects of a scene at once.</summary>
    public void Unload(Scene scene)
    {
        foreach (SceneObject root in scene.Roots.ToArray())
            root.DestroyNow();
        scene.IsLoaded = false;
        scenes.Remove(scene);
        if (ActiveScene == scene)
            ActiveScene = scenes.LastOrDefault() ?? Persistent;
    }

    /// <summary>An active object by name anywhere, or by a path of names from a root.</summary>
    public SceneObject? Find(string nameOrPath)
    {
        string path = nameOrPath.TrimStart('/');
        int slash = path.IndexOf('/');
        foreach (SceneObject root in Roots())
        {
            SceneObject? found =
                slash < 0 ? FindActive(root, path)
                : path.AsSpan(0, slash).SequenceEqual(root.Name) ? root.FindChild(path[(slash + 1)..])
                : null;
            if (found is { ActiveInHierarchy: true })
                return found;
        }
        return null;
    }

    /// <summary>The first component of that type: scenes as loaded, roots in order, depth first.</summary>
    public T? FindFirst<T>(bool includeInactive = false)
        where T : class
    {
        foreach (SceneObject root in Roots())
        {
            if (root.GetComponentInChildren<T>(includeInactive) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>All components of that type: scenes as loaded, roots in order, depth first.</summary>
    public T[] FindAll<T>(bool includeInactive = false)
        where T : class
    {
        var found = new List<T>();
        foreach (SceneObject root in Roots())
            root.GetComponentsInChildren(found, includeInactive);
        return [.. found];
    }

    public SceneObject[] FindByTag(string tag) =>
        [.. FindAll<Transform>().Select(transform => transform.SceneObject).Where(item => item.Tag == tag)];

    private IEnumerable<SceneObject> Roots() => scenes.Append(Persistent).SelectMany(scene => scene.Roots);

    private static SceneObject? FindActive(SceneObject top, string name)
    {
        if (!top.ActiveInHierarchy)
            return null;
        if (top.Name == name)
            return top;
        foreach (Transform child in top.Transform)
        {
            if (FindActive(child.SceneObject, name) is { } found)
                return found;
        }
        return null;
    }
}
