namespace Lockstep;

/// <summary>Notified of each change to the state that a battle's clients share, to find misplaced ones.</summary>
public static class SimulatedState
{
    /// <summary>Called before a change. Null while changes are allowed, and always in players' builds.</summary>
    public static Action<string>? Watcher { get; set; }

    public static void Touch(string what) => Watcher?.Invoke(what);
}
