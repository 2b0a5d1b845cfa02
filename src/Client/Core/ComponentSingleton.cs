using Engine;

/// <summary>A component with a single instance that outlives its scene. Created on first use if necessary.</summary>
public abstract class ComponentSingleton<T> : Component
    where T : ComponentSingleton<T>, new()
{
    private const string Home = "Boot";

    private static T? instance;

    static ComponentSingleton() => World.Changed += static () => instance = null;

    public static T Instance
    {
        get
        {
            if (!instance.IsAlive())
                instance = World.Current.FindFirst<T>() ?? Make();
            return instance;
        }
    }

    /// <summary>Does nothing itself: the access to <see cref="Instance"/> has already created the component.</summary>
    public void Startup() { }

    public void DestroySelf()
    {
        Dispose();
        instance = null;
        SceneObject.Destroy();
    }

    protected virtual void Init() { }

    protected virtual void Dispose() { }

    protected override void OnCreated()
    {
        // Any further instance is destroyed with its scene.
        if (!instance.IsAlive())
        {
            instance = (T)this;
            SceneObject.KeepAcrossScenes();
        }
        Init();
    }

    private static T Make()
    {
        T made = new SceneObject(typeof(T).Name).AddComponent<T>();
        SceneObject? home = World.Current.Find(Home);
        if (home == null)
        {
            home = new SceneObject(Home);
            home.KeepAcrossScenes();
        }
        made.Transform.SetParent(home.Transform);
        return made;
    }
}
