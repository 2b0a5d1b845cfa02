using System.Collections;

namespace Engine;

/// <summary>
/// A piece of behaviour or data on a scene object. A subclass overrides the calls it needs; only those cost anything.
/// </summary>
public abstract class Component : EngineObject
{
    private bool enabled = true;

    /// <summary>The last life has ended, and no new one has begun.</summary>
    private bool isResting;

    /// <summary>Set before the first call, for the component's whole life.</summary>
    public SceneObject SceneObject { get; internal set; } = null!;

    public Transform Transform => SceneObject.Transform;
    public World World => SceneObject.World;

    /// <summary>Switched on by itself; it runs while its object is active too.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            enabled = value;
            RefreshRunning();
        }
    }

    /// <summary>Between <see cref="OnEnabled"/> and <see cref="OnDisabled"/>.</summary>
    public bool IsRunning { get; private set; }

    /// <summary>Distinguishes several components of one type in their object's data file.</summary>
    internal string? Id { get; set; }

    /// <summary>Others have added it to a pooled object, for its present life.</summary>
    internal bool IsGuest { get; set; }

    internal bool WasCreated { get; private set; }
    internal bool WasStarted { get; set; }
    internal bool WasFinished { get; set; }
    internal long CreationNumber { get; set; }
    internal FramePhases Listed { get; set; }

    /// <summary>Once, when the object is first active: inside the call that adds, copies or activates.</summary>
    protected internal virtual void OnCreated() { }

    /// <summary>Called each time the component begins to run.</summary>
    protected internal virtual void OnEnabled() { }

    /// <summary>Called once, before the first per-frame call.</summary>
    protected internal virtual void OnStart() { }

    /// <summary>Every 0.05 s of scaled time, for what the engine's physics volumes see. The simulation has steps of its own.</summary>
    protected internal virtual void OnPhysicsStep() { }

    protected internal virtual void OnFrame() { }

    /// <summary>Called each frame, after every <see cref="OnFrame"/> and the simulation's steps.</summary>
    protected internal virtual void OnLateFrame() { }

    protected internal virtual void OnDisabled() { }

    protected internal virtual void OnDestroyed() { }

    public T? GetComponent<T>()
        where T : class => SceneObject.GetComponent<T>();

    /// <summary>Runs a coroutine (<see cref="Wait"/>) until this component or its object's activity ends.</summary>
    public Routine StartRoutine(IEnumerator steps) => World.Routines.Start(this, steps);

    /// <summary>
    /// Calls a method repeatedly in scaled time; without a delay the first call comes at once. It can be stopped by the
    /// method's name with <see cref="StopRoutine"/>.
    /// </summary>
    public Routine StartRepeating(Action call, float interval, float delay = 0f) =>
        World.Routines.Repeat(this, call, interval, delay);

    public void StopRoutine(Routine? routine) => routine?.Stop();

    /// <summary>Stops this component's routines of that method name.</summary>
    public void StopRoutine(string methodName) => World.Routines.Stop(this, methodName);

    public void StopAllRoutines() => World.Routines.Stop(this);

    /// <summary>Destroys the component. The last calls come at the end of the frame or simulated step.</summary>
    public void Destroy() => World.Destruction.Destroy(this);

    /// <summary>
    /// Calls others from a one-time call. On a pooled object they are called right after it, so that what they add there
    /// belongs to the present life only.
    /// </summary>
    protected void AfterSetup(Action call)
    {
        if (SceneObject.IsSettingUp)
            SceneObject.Pooled!.CallAfterwards(this, call);
        else
            call();
    }

    /// <summary>
    /// Calls <see cref="OnCreated"/> now if that is still to come: for members that others may use before the object is
    /// first shown.
    /// </summary>
    protected void EnsureCreated() => Create();

    internal void Create()
    {
        if (WasCreated || IsDestroyed)
            return;
        WasCreated = true;
        PooledObject.RunOnce(this, static component => component.OnCreated());
    }

    internal void BeginLife(SpawnPool pool)
    {
        isResting = false;
        if (WasCreated && !IsDestroyed)
            Guard.Run(this, pool, static (component, pool) => (component as ISpawnListener)?.OnSpawned(pool));
    }

    /// <summary>For objects that return to their pool as well as for destroyed ones.</summary>
    internal void EndLife(SpawnPool? pool)
    {
        if (isResting || !WasCreated)
            return;
        isResting = true;
        Guard.Run(this, pool, static (component, pool) => (component as ISpawnListener)?.OnDespawned(pool));
    }

    /// <summary>Updates <see cref="IsRunning"/> and makes the call for the change.</summary>
    internal void RefreshRunning()
    {
        bool should = enabled && WasCreated && !IsDestroyed && SceneObject.ActiveInHierarchy;
        if (should == IsRunning)
            return;
        IsRunning = should;
        if (should)
        {
            World.Frames.Add(this);
            World.Graphics.Add(this);
            Guard.Run(this, static component => component.OnEnabled());
        }
        else
        {
            Guard.Run(this, static component => component.OnDisabled());
        }
    }

    public override string ToString() => $"{GetType().Name} on {SceneObject.Path}";
}
