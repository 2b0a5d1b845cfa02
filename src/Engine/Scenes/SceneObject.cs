namespace Engine;

/// <summary>
/// A thing in a scene: a name, a place and components in their authored order. Activity runs down the tree: an object
/// is active when it and all its parents are switched on.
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

    /// <summary>The same without a name, for pools.</summary>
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

    /// <summary>This object's own switch.</summary>
    public bool ActiveSelf => activeSelf;

    /// <summary>Switched on up to the root.</summary>
    public bool ActiveInHierarchy { get; private set; }

    /// <summary>Another number in each life of a pooled object, and while it rests; 0 for one that belongs to no pool.</summary>
    public int Life => Pooled?.Turn ?? 0;

    /// <summary>In its pool until the next life. It already is while it hears that it goes home.</summary>
    public bool IsResting => Pooled is { IsOut: false };

    /// <summary>Whether a call runs whose changes stay for all lives of a pooled object.</summary>
    public bool IsSettingUp => Pooled is { IsKeeping: true };

    /// <summary>Hangs on a pooled object for one life. Whoever put it there takes it away again.</summary>
    [NotData]
    public bool IsGuest { get; set; }

    internal bool IsBuilding { get; private set; }

    /// <summary>What of a pool's objects this one belongs to, if any.</summary>
    internal PooledObject? Pooled { get; set; }

    /// <summary>The names from the root down, for messages.</summary>
    public string Path => Transform.Parent is { } parent ? parent.SceneObject.Path + "/" + Name : Name;

    public void SetActive(bool active)
    {
        activeSelf = active;
        RefreshActive();
    }

    public T AddComponent<T>()
        where T : Component, new() => (T)Finish(Attach(new T()));

    public Component AddComponent(Type type) => Finish(Attach((Component)Activator.CreateInstance(type)!));

    /// <summary>Absent from now on, with all below it; the last calls run at the end of the frame or simulated step.</summary>
    public void Destroy() => World.Destruction.Destroy(this);

    /// <summary>Destroyed and gone when the call returns.</summary>
    public void DestroyNow() => World.Destruction.DestroyNow(this);

    /// <summary>Moves the object to the scene that outlives every other.</summary>
    public void KeepAcrossScenes() => World.Persistent.Adopt(this);

    /// <summary>Adds a component without any call to it, so that its fields can be filled first.</summary>
    internal Component Attach(Component component)
    {
        component.SceneObject = this;
        component.IsDestroyed = IsDestroyed;
        component.CreationNumber = World.NextCreationNumber();
        components.Add(component);
        return component;
    }

    internal void Detach(Component component) => components.Remove(component);

    /// <summary>Nobody finds anything on a destroyed object; so whoever still holds it, such as a script, shall hold no more.</summary>
    internal void LetGo()
    {
        components.Clear();
        Transform.LetChildrenGo();
    }

    /// <summary>Lets an object that was built from data begin to live.</summary>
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

    /// <summary>Brings this object and all below in line with the switches.</summary>
    internal void RefreshActive() => World.Activation.Refresh(this);

    private Component Finish(Component component)
    {
        if (ActiveInHierarchy)
        {
            component.Create();
            component.RefreshRunning();
        }
        return component;
    }

    /// <summary>Works out <see cref="ActiveInHierarchy"/> and notes this object and those below for which it changed.</summary>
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
