namespace Engine;

/// <summary>
/// One running game: its clock, its scenes and its services. <see cref="Step"/> runs one frame, with or without a
/// window.
/// </summary>
public sealed partial class World : IDisposable
{
    private const int PartsBetweenLooks = 100_000;

    private static World? current;
    private readonly SynchronizationContext? contextBefore = SynchronizationContext.Current;
    private readonly int thread = Environment.CurrentManagedThreadId;

    public World()
    {
        Change(this);
        Routines = new(Clock);
        Persistent = new(this, "Persistent");
        ActiveScene = CreateScene("Main");
        SynchronizationContext.SetSynchronizationContext(new MainThreadContext(Posted));
    }

    /// <summary>
    /// Raised when a world begins or has ended. Static fields are reset now, so that each world starts with the same
    /// state and an ended one can be garbage-collected.
    /// </summary>
    public static event Action? Changed;

    /// <summary>
    /// Raised when the objects of a scene have been destroyed. Static fields that refer to some of them drop them now:
    /// each would keep its whole scene in memory.
    /// </summary>
    public static event Action? SceneUnloaded;

    /// <summary>The world of this process: the last one made.</summary>
    public static World Current => current ?? throw new InvalidOperationException("No world has been made yet");

    /// <summary>True while there is a world.</summary>
    public static bool Exists => current != null;

    /// <summary>Whether this code runs on the thread that created the world.</summary>
    internal static bool IsOnMainThread => current?.thread == Environment.CurrentManagedThreadId;

    public Clock Clock { get; } = new();

    public Screen Screen { get; } = new();
    public RenderSettings RenderSettings { get; } = new();

    /// <summary>Work for the main thread, from any thread.</summary>
    public PostedWork Posted { get; } = new();

    /// <summary>
    /// The slot between the per-frame calls and the late ones, for the one component that runs the simulated steps. It
    /// calls <see cref="FinishSimulatedStep"/> after each.
    /// </summary>
    public Action? RunSimulation { get; set; }

    /// <summary>Raised after all OnLateFrame calls.</summary>
    public event Action? AfterFrame;

    /// <summary>Raised at the end of the frame: the back end draws it on the screen.</summary>
    public event Action? Drawing;

    internal Activation Activation { get; } = new();
    internal FrameCalls Frames { get; } = new();
    internal Routines Routines { get; }
    internal Destruction Destruction { get; } = new();

    /// <summary>How many components were ever made. Each object has at least one, its transform.</summary>
    internal long PartsMade { get; private set; }

    /// <summary>
    /// How large the process's managed memory may be while objects are created, in bytes. A few numbers in a scene can ask for
    /// any amount of them. Scripts have a higher limit, so that they still work when this one is reached.
    /// </summary>
    public long MemoryLimit { get; set; } = 2L << 30;

    internal long NextCreationNumber() => ++PartsMade;

    /// <summary>
    /// Checks <see cref="MemoryLimit"/> each time that many components were made, after collecting garbage if necessary.
    /// </summary>
    /// <exception cref="InsufficientMemoryException">The memory is full of objects.</exception>
    internal void CheckMemory()
    {
        if (PartsMade % PartsBetweenLooks == 0 && IsFull() && IsFull(afterCollection: true))
            throw new InsufficientMemoryException(
                $"There are more objects than fit into {MemoryLimit >> 20} MB of memory"
            );

        bool IsFull(bool afterCollection = false) => GC.GetTotalMemory(afterCollection) > MemoryLimit;
    }

    /// <summary>One frame that lasts <paramref name="seconds"/> of real time.</summary>
    public void Step(float seconds = 1f / 60f)
    {
        Input.BeginFrame();
        Clock.BeginFrame(seconds);
        Graphics.BeginFrame();
        Ui.HandleInput();
        RunFixedSteps();
        RunFrame();
        Guard.RunEach(RunSimulation, nameof(RunSimulation));
        RunLateFrame();
        Guard.RunEach(AfterFrame, nameof(AfterFrame));
        Ui.Refresh();
        Audio.Update(Clock.RealDelta);
        Draw();
        Destruction.Finish();
    }

    /// <summary>
    /// Makes the last calls of objects that a simulated step destroyed, and the OnStart calls of those it created, so
    /// that several steps in one frame have the same result as in several frames.
    /// </summary>
    public void FinishSimulatedStep()
    {
        Destruction.Finish();
        Frames.RunStarts();
    }

    private void RunFixedSteps()
    {
        while (Clock.TakeFixedStep())
        {
            Frames.RunFixedStep();
            Physics.RunFixedStep();
            Routines.Resume(RoutineMoment.FixedStep);
        }
    }

    private void RunFrame()
    {
        Frames.RunFrame(Posted);
        Routines.Resume(RoutineMoment.Frame);
    }

    private void RunLateFrame()
    {
        Posted.Drain();
        Frames.RunLateFrame();
    }

    private void Draw()
    {
        Drawing?.Invoke();
        Routines.Resume(RoutineMoment.EndOfFrame);
    }

    /// <summary>Ends the game: notifies all <see cref="IQuitListener"/>s, then unloads all scenes.</summary>
    public void Dispose()
    {
        if (current != this)
            return;
        Tell<IQuitListener>(static listener => listener.OnQuit());
        Preferences.Save();
        foreach (Scene scene in scenes.Append(Persistent).ToArray())
            Unload(scene);
        Destruction.Finish();
        SynchronizationContext.SetSynchronizationContext(contextBefore);
        Change(null);
    }

    /// <summary>
    /// Creates a list that is cleared at each <see cref="Changed"/>. For static fields only: the event refers to the
    /// list from then on.
    /// </summary>
    public static List<T> ListUntilChange<T>()
    {
        var list = new List<T>();
        Changed += list.Clear;
        return list;
    }

    private static void Change(World? next)
    {
        current = next;
        Guard.RunEach(Changed, nameof(Changed));
    }
}
