namespace Lockstep;

/// <summary>Whatever changes the state that all clients of a battle share tells so here.</summary>
public static class SimulatedState
{
    /// <summary>Hears what is about to change. Null while every change is in its place, and always in players' builds.</summary>
    public static Action<string>? Watcher { get; set; }

    public static void Touch(string what) => Watcher?.Invoke(what);
}
