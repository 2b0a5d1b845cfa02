namespace Engine;

public sealed partial class World
{
    private readonly List<Scene> scenes = [];

    /// <summary>The loaded scenes in the order of loading, without <see cref="Persistent"/>.</summary>
    public IReadOnlyList<Scene> Scenes => scenes;

    /// <summary>The scene that new objects are added to.</summary>
    public Scene ActiveScene { get; set; }

    /// <summary>Scaled seconds since the active scene was loaded. Shaders know no other time.</summary>
    public float SceneTime => Clock.Time - ActiveScene.LoadedAt;

    /// <summary>The scene that is never unloaded.</summary>
    public Scene Persistent { get; }

    public Scene CreateScene(string name)
    {
        var scene = new Scene(this, name);
        scenes.Add(scene);
        return scene;
    }

    /// <summary>Loads a scene from the packs, in addition to those already loaded.</summary>
    /// <exception cref="DataException">There is no such scene, or it is invalid; nothing of it remains.</exception>
    public Scene LoadScene(string name)
    {
        AssetFile file = Assets.FindScene(name) ?? throw new DataException($"there is no scene \"{name}\"");
        Scene scene = CreateScene(name);
        try
        {
            SceneObject.FinishBuilding(Assets.ReadJson(file, json => TemplateReader.ReadScene(scene, json)));
            Graphics.Rehearse();
            return scene;
        }
        catch
        {
            Unload(scene);
            throw;
        }
    }

    /// <summary>Like <see cref="LoadScene"/>, but reads the files in the background first.</summary>
    /// <param name="name">The scene's name.</param>
    /// <param name="progress">Called on the main thread with the progress of reading, from 0 to 1.</param>
    /// <exception cref="DataException">As for <see cref="LoadScene"/>.</exception>
    public async Task<Scene> LoadSceneAsync(string name, Action<float>? progress = null)
    {
        using ReadAhead reading = Assets.StartReading();
        if (Assets.FindScene(name) is { } file)
        {
            // Always yields, so that the scene is never created within the call, however fast the disk is.
            await reading
                .Read(file, share => Posted.Post(() => progress?.Invoke(share)))
                .ConfigureAwait(ConfigureAwaitOptions.ContinueOnCapturedContext | ConfigureAwaitOptions.ForceYielding);
        }
        return LoadScene(name);
    }

    /// <summary>Destroys all objects of a scene at once.</summary>
    public void Unload(Scene scene)
    {
        scene.IsLoaded = false;
        Destruction.Mark(scene);
        while (scene.RootTransforms.Count > 0) // OnDestroyed calls may add new objects, which stay inactive.
            scene.RootTransforms[0].SceneObject.DestroyNow();
        scenes.Remove(scene);
        Graphics.ForgetStopped();
        if (ActiveScene == scene)
            ActiveScene = scenes.LastOrDefault() ?? Persistent;
        Guard.RunEach(SceneUnloaded, nameof(SceneUnloaded));
    }

    /// <summary>An active object by name anywhere, or by a path of names from a root.</summary>
    public SceneObject? Find(string nameOrPath)
    {
        string path = nameOrPath.TrimStart('/');
        bool isPath = path.Contains('/');
        foreach (SceneObject root in Roots())
        {
            if ((isPath ? FollowActive(root, path) : FindActive(root, path)) is { } found)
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

    private static SceneObject? FollowActive(SceneObject top, ReadOnlySpan<char> path)
    {
        int slash = path.IndexOf('/');
        if (!top.ActiveInHierarchy || !path[..(slash < 0 ? path.Length : slash)].SequenceEqual(top.Name))
            return null;
        if (slash < 0)
            return top;
        foreach (Transform child in top.Transform)
        {
            if (FollowActive(child.SceneObject, path[(slash + 1)..]) is { } found)
                return found;
        }
        return null;
    }
}
