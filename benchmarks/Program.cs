/*
 * Finds the benchmark classes by reflection, runs the chosen ones in order of their names and
 * returns 1 if one of them broke off, otherwise 0. One that fails doesn't keep the next from
 * running.
 */
using System.Reflection;
using Engine;

const string Trial = "--trial";

// Runs the benchmarks whose class name contains one of the given words, or lists them all.
var benchmarks = Assembly
    .GetExecutingAssembly()
    .GetTypes()
    .Where(type => type.IsClass && !type.IsAbstract && typeof(IBenchmark).IsAssignableFrom(type))
    .OrderBy(type => type.Name, StringComparer.Ordinal)
    .ToArray();

if (args.Length == 0)
{
    Console.WriteLine($"Usage: dotnet run -c Release --project benchmarks -- [{Trial}] NAME... (or 'all')");
    Console.WriteLine($"With {Trial} each runs for a moment, to see that it still does, and measures nothing.");
    foreach (var type in benchmarks)
        Console.WriteLine("  " + type.Name);
    return 0;
}

// Has to be set before a benchmark runs: PassTimes reads it only once, for a static field. The
// option itself also counts as a word below, but no class name contains its dashes, so it selects
// nothing.
Measure.IsTrial = args.Contains(Trial);
int broken = 0;
foreach (var type in benchmarks)
{
    if (!args.Any(word => word == "all" || type.Name.Contains(word, StringComparison.OrdinalIgnoreCase)))
        continue;
    Console.WriteLine(type.Name);
    if (FindFault(type) is not { } fault)
        continue;
    Console.WriteLine("  broke off: " + fault);
    broken++;
}
return broken == 0 ? 0 : 1;

// What a benchmark threw or, in a trial, what the game caught and went on.
static Exception? FindFault(Type type)
{
    var faults = new List<Exception>();
    TextWriter console = Console.Out;
    if (Measure.IsTrial)
    {
        Console.SetOut(TextWriter.Null);
        Log.Written += Note;
    }
    // An exception that gets out of the benchmark takes precedence over those noted from the log,
    // of which only the first is returned.
    try
    {
        ((IBenchmark)Activator.CreateInstance(type)!).Run();
        return faults.FirstOrDefault();
    }
    catch (Exception fault)
    {
        return fault;
    }
    finally
    {
        // Removing a handler that was never added does nothing, so this needs no check for a
        // trial.
        Log.Written -= Note;
        Console.SetOut(console);
    }

    void Note(LogEntry entry)
    {
        if (entry.Exception != null)
            faults.Add(entry.Exception);
    }
}
