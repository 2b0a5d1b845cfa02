using System.Diagnostics;
using System.Reflection;
using Engine;

namespace Lockstep;

/// <summary>
/// Reports changes of the simulation between two steps in battles that another client or a replay simulates as well:
/// there, the change would fall into another step or be missing.
/// </summary>
public static class BetweenSteps
{
    private const int MaxCallers = 12;

    private static readonly HashSet<string> reported = [];
    private static readonly Action<string> report = Report;
    private static string[] allowed = [];

    /// <summary>
    /// Whether changes between steps are reported: in developers' builds, and in the tests of every build.
    /// </summary>
    public static bool AreWatched { get; set; } = Const.DebugBuild;

    /// <summary>Starts watching after a step. Before the first one, all clients make the same changes.</summary>
    internal static void Begin(LockstepManager loop)
    {
        if (AreWatched && loop.isStarted && (loop.isReplay || loop.saveInputsToLog || !loop.isLocalPlaying))
            SimulatedState.Watcher = report;
    }

    /// <summary>Stops watching, because the next step begins.</summary>
    internal static void End() => SimulatedState.Watcher = null;

    internal static void EndStage()
    {
        End();
        reported.Clear();
    }

    /// <summary>
    /// Makes changes that are allowed between steps. Each caller explains in a comment why they do no harm.
    /// </summary>
    /// <param name="changes">The names of the changes, as in the reports.</param>
    internal static void Allow<T>(string[] changes, T who, Action<T> work)
    {
        string[] before = allowed;
        allowed = changes;
        try
        {
            work(who);
        }
        finally
        {
            allowed = before;
        }
    }

    /// <summary>Logs a change between steps as an error, once for each call stack.</summary>
    private static void Report(string what)
    {
        // Whoever is destroyed together with the room leaves no battle that could part.
        if (allowed.Contains(what) || LockstepManager.Room == null)
            return;
        // Skips our own frames by name, since their number depends on the compiler's inlining.
        IEnumerable<string> callers = new StackTrace()
            .GetFrames()
            .Select(NameOf)
            .SkipWhile(static caller =>
                caller.StartsWith($"{nameof(BetweenSteps)}.") || caller.StartsWith($"{nameof(SimulatedState)}.")
            )
            .Take(MaxCallers);
        string trace = string.Join("\n  ", callers);
        if (reported.Add(what + trace))
            Log.Error($"{what} was changed between two simulated steps, by\n  {trace}");
    }

    /// <summary>The name of a frame's method. A lambda is named after the method that contains it.</summary>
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
