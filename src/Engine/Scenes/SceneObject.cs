namespace Engine;

/// <summary>
/// An object in a scene: a name, a transform and components in their authored order. It is active when it and all its
/// ancestors are switched on.
/// </summary>
public sealed partial class SceneObject : EngineObject
{
    private readonly List<Component> components = [];

    [Data]
    private bool activeSelf = true;

    /// <summary>An empty object at the root of the current world's active scene.</summary>
    public SceneObject(string name)
        : this(name, World.Current.ActiveScene)
    {
        FinishBuilding();
    }

    /// <summary>Creates an empty object without a name, for pools.</summary>
    public SceneObject()
        : this("") { }

    /// <summary>
    /// An object under construction: it stays inactive until <see cref="FinishBuilding()"/> of the topmost one. The
    /// parent, if any, is under construction too.
    /// </summary>
    internal SceneObject(string name, Scene scene, SceneObject? parent = null)
    {
        Name = name;
        Scene = scene;
        IsBuilding = parent == null;
        Transform = new Transform();
        Attach(Transform);
        if (parent == null)
            scene.AddRoot(this);
        else
            Transform.JoinParent(parent.Transform);
    }

    public string Name { get; set; }
    public int Layer { get; set; }
    public string Tag { get; set; } = "";
    public Transform Transform { get; }
    public Scene Scene { get; internal set; }
    public World World => Scene.World;
    public IReadOnlyList<Component> Components => components;

    /// <summary>The object's own switch, regardless of its ancestors.</summary>
    public bool ActiveSelf => activeSelf;

    /// <summary>Whether the object and all its ancestors are switched on.</summary>
    public bool ActiveInHierarchy { get; private set; }

    /// <summary>Changes with each spawn and despawn of a pooled object; 0 without a pool.</summary>
    public int Life => Pooled?.Turn ?? 0;

    /// <summary>
    /// True while the object lies unused in its pool, and already during its OnDespawned calls; also once it is destroyed.
    /// </summary>
    public bool IsResting => IsDestroyed || Pooled is { IsOut: false };

    /// <summary>True during a pooled object's one-time calls, whose changes last for all later spawns.</summary>
    public bool IsSettingUp => Pooled is { IsKeeping: true };

    /// <summary>
    /// Attached to a pooled object for its present life only, like everything that is attached to one outside its one-time
    /// calls.
    /// </summary>
    [NotData]
    public bool IsGuest { get; set; }

    internal bool IsBuilding { get; private set; }

    /// <summary>The pooled object that this one is part of; null for none.</summary>
    internal PooledObject? Pooled { get; set; }

    /// <summary>The names from the root down, for messages.</summary>
    public string Path => Transform.Parent is { } parent ? parent.SceneObject.Path + "/" + Name : Name;

    public void SetActive(bool active)
    {
        activeSelf = active;
        RefreshActive();
    }

    /// <summary>Adds a component; to a pooled object that is out, for its present life.</summary>
    public T AddComponent<T>()
        where T : Component, new() => (T)FinishGuest(Attach(new T()));

    /// <inheritdoc cref="AddComponent{T}()"/>
    public Component AddComponent(Type type) => FinishGuest(Attach((Component)Activator.CreateInstance(type)!));

    /// <summary>Finds or adds a component. A pooled object keeps it for its later lives.</summary>
    public T GetOrAddComponent<T>()
        where T : Component, new() => GetComponent<T>() ?? (T)Finish(Attach(new T()));

    /// <summary>Lets an object that was attached to a pooled one belong to it in all its lives.</summary>
    public void StayWithPooled()
    {
        IsGuest = false;
        if (Transform.Parent?.SceneObject.Pooled is { IsKeeping: false } host)
            host.AddParts(this);
    }

    /// <summary>Destroys an object that stayed with a pooled one, which can be reused without it.</summary>
    public void LeavePooled()
    {
        if (Pooled is { } host)
            host.KeepChanges(Destroy);
        else
            Destroy();
    }

    /// <summary>Destroys the object and all below. The last calls come at the end of the frame or step.</summary>
    public void Destroy() => World.Destruction.Destroy(this);

    /// <summary>Destroys the object and makes its last calls before returning.</summary>
    public void DestroyNow() => World.Destruction.DestroyNow(this);

    /// <summary>Moves the object to <see cref="World.Persistent"/>, the scene that is never unloaded.</summary>
    public void KeepAcrossScenes() => World.Persistent.Adopt(this);

    /// <summary>Adds a component without any call to it, so that its fields can be filled first.</summary>
    internal Component Attach(Component component)
    {
        component.SceneObject = this;
        component.IsDestroyed = IsDestroyed;
        component.CreationNumber = World.NextCreationNumber();
        World.CheckMemory();
        components.Add(component);
        return component;
    }

    internal void Detach(Component component) => components.Remove(component);

    /// <summary>Drops components and children, which references to the destroyed object would keep in memory.</summary>
    internal void LetGo()
    {
        components.Clear();
        Transform.LetChildrenGo();
    }

    /// <summary>Ends the construction of an object that was built from data, and activates it.</summary>
    internal void FinishBuilding()
    {
        IsBuilding = false;
        RefreshActive();
    }

    /// <summary>Lets several begin at once: all are created before any is enabled.</summary>
    internal static void FinishBuilding(IReadOnlyList<SceneObject> roots)
    {
        foreach (SceneObject root in roots)
            root.IsBuilding = false;
        if (roots.Count > 0)
            roots[0].World.Activation.Refresh(roots);
    }

    /// <summary>Updates the activity of this object and its descendants, and makes the calls that follow.</summary>
    internal void RefreshActive() => World.Activation.Refresh(this);

    private Component FinishGuest(Component component)
    {
        component.IsGuest = Pooled is { IsOut: true, IsKeeping: false };
        return Finish(component);
    }

    private Component Finish(Component component)
    {
        if (ActiveInHierarchy)
        {
            component.Create();
            component.RefreshRunning();
        }
        return component;
    }

    /// <summary>Updates <see cref="ActiveInHierarchy"/> here and below, and collects the changed objects.</summary>
    internal void NoteActivity(List<SceneObject> changed)
    {
        bool isAboveActive = Transform.Parent?.SceneObject.ActiveInHierarchy ?? Scene.IsLoaded;
        bool active = activeSelf && !IsBuilding && !IsDestroyed && isAboveActive;
        if (active == ActiveInHierarchy)
            return;
        ActiveInHierarchy = active;
        changed.Add(this);
        for (int i = 0; i < Transform.ChildCount; i++)
            Transform.GetChild(i).SceneObject.NoteActivity(changed);
    }

    // These go by index: a call may add components, or switch the object off again.

    internal void CreateComponents()
    {
        for (int i = 0; i < components.Count && ActiveInHierarchy; i++)
            components[i].Create();
    }

    internal void RefreshRunning()
    {
        if (!ActiveInHierarchy)
            World.Routines.Stop(this);
        for (int i = 0; i < components.Count; i++)
            components[i].RefreshRunning();
    }

    public override string ToString() => Path;
}
