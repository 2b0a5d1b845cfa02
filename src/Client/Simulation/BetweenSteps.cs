using System.Diagnostics;
using System.Reflection;
using Engine;

namespace Lockstep;

/// <summary>
/// Reports who changes the simulation between two of its steps while somebody else simulates the same, be it another client or
/// a replay: there the change would fall into another step, or never come.
/// </summary>
public static class BetweenSteps
{
    private const int MaxCallers = 12;

    private static readonly HashSet<string> reported = [];
    private static readonly Action<string> report = Report;
    private static string[] allowed = [];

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

    /// <summary>For the few who may do so all the same. Each of them says why it harms nobody.</summary>
    /// <param name="changes">As reports name them.</param>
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

    /// <summary>Logs a change between steps as an error, once for whoever makes it again and again.</summary>
    private static void Report(string what)
    {
        if (allowed.Contains(what))
            return;
        // How many frames are our own depends on what the compiler has put together.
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

    /// <summary>A lambda counts as the method that it stands in.</summary>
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
