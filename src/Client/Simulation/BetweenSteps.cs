using System.Diagnostics;
using System.Reflection;
using Engine;
using KvPackSystem;

namespace Lockstep;

/// <summary>
/// Reports who changes the simulation between two of its steps while somebody else simulates the same, be it another client or
/// a replay: there the change would fall into another step, or never come.
/// </summary>
public static class BetweenSteps
{
    private const int MostCallers = 12;

    /// <summary>
    /// Who may do so all the same. A lambda counts as the method that it stands in. None of them may be optimised, or it could
    /// be missing on the stack.
    /// </summary>
    private static readonly (string What, string Caller)[] exempt =
    [
        // What the player on this machine finds, such as coins, lies about for him alone.
        ("A state", $"{nameof(Reward)}.OnPhysicsStep"),
        // Alone, a panel stops the fight at once. Nobody can play that again.
        ("A lock", $"{nameof(Room)}.{nameof(Room.Pause)}"),
        ("A key", $"{nameof(Room)}.{nameof(Room.Pause)}"),
        ("A lock", $"{nameof(Room)}.{nameof(Room.Resume)}"),
        // The winner poses for his own client, once the fight is over.
        ("A state", $"{nameof(RoomWinCamera)}.{nameof(RoomWinCamera.PlacePlayer)}"),
    ];

    private static readonly HashSet<string> reported = [];
    private static readonly Action<string> report = Report;

    /// <summary>
    /// Whether changes between steps are reported. They are for developers, and in the tests of every build.
    /// </summary>
    public static bool AreWatched { get; set; } = Const.DebugBuild;

    /// <summary>A step is over. What a stage's scripts do before the first one happens everywhere alike.</summary>
    internal static void Begin(LockstepManager loop)
    {
        if (AreWatched && loop.isStarted && (loop.isReplay || !loop.isLocalPlaying))
            SimulatedState.Watcher = report;
    }

    /// <summary>Ends the time between steps: the next one begins.</summary>
    internal static void End() => SimulatedState.Watcher = null;

    internal static void EndStage()
    {
        End();
        reported.Clear();
    }

    /// <summary>Logs a change between steps as an error, once for whoever makes it again and again.</summary>
    private static void Report(string what)
    {
        string[] callers = [.. new StackTrace(skipFrames: 3).GetFrames().Select(NameOf).Take(MostCallers)];
        if (callers.Any(caller => exempt.Contains((what, caller))))
            return;
        string trace = string.Join("\n  ", callers);
        if (reported.Add(what + trace))
            Log.Error($"{what} was changed between two simulated steps, by\n  {trace}");
    }

    private static string NameOf(StackFrame frame)
    {
        MethodBase? method = frame.GetMethod();
        Type? type = method?.DeclaringType;
        while (type is { IsNested: true } && type.Name.StartsWith('<'))
            type = type.DeclaringType;
        string name = method?.Name ?? "";
        return $"{type?.Name}.{(name.StartsWith('<') ? name[1..name.IndexOf('>')] : name)}";
    }
}
