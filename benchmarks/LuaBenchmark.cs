/*
 * Runs the same Lua work on this project's VM and on the LuaCSharp package and prints the best
 * time of each. Every workload has one method per VM, which makes a fresh state, prepares it and
 * hands only the run to Time; Compare calls the two in turn. Both libraries use the namespace Lua,
 * so the package is reached through an extern alias, which C# wants ahead of the usings.
 */
extern alias LuaCSharp;

using System.Diagnostics;
using Lua;
using Other = LuaCSharp::Lua;
using OtherLibraries = LuaCSharp::Lua.Standard.OpenLibsExtensions;

/// <summary>Compares our Lua VM with the fastest managed package, in the same run.</summary>
public sealed class LuaBenchmark : IBenchmark
{
    /// <summary>
    /// The labels that say 5M hold for full runs; a trial makes 1,000 calls.
    /// </summary>
    private static readonly int calls = Measure.IsTrial ? 1000 : 5_000_000;

    public void Run()
    {
        Console.WriteLine($"  {"", -36} {"ours", 8} {"LuaCSharp", 10}");
        foreach (var (name, source) in LuaPrograms.All)
            Compare(name, () => Ours(source), () => Theirs(source));
        string table = LuaPrograms.LargeTable();
        Compare("load and run a 5 MB table", () => Ours(table), () => Theirs(table));
        Compare("script calls C#, 5M", OurCallsOut, TheirCallsOut);
        Compare("C# calls script, 5M", OurCallsIn, TheirCallsIn);
    }

    private static void Compare(string name, Func<double> ours, Func<double> theirs)
    {
        // Other work on the machine can only add time, so the least of five rounds is the fairest
        // figure. Taking turns lets both VMs meet similar conditions.
        int rounds = Measure.IsTrial ? 1 : 5;
        double ourBest = double.MaxValue;
        double theirBest = double.MaxValue;
        for (int i = 0; i < rounds; i++)
        {
            ourBest = Math.Min(ourBest, ours());
            theirBest = Math.Min(theirBest, theirs());
        }
        string remark = ourBest <= theirBest ? "" : "  slower";
        // Widths 5 and 7 plus " ms" make 8 and 10, the widths of the headings.
        Console.WriteLine($"  {name, -36} {ourBest, 5:F0} ms {theirBest, 7:F0} ms{remark}");
    }

    private static double Ours(string source)
    {
        var state = new LuaState();
        // The source is compiled inside the timed action, so loading counts too.
        return Time(() => state.Run(source, "program.lua"));
    }

    private static double OurCallsOut()
    {
        var state = new LuaState();
        state.Define("add", call => call.Return(call.Number(0) + call.Number(1)));
        // The local copy of add spares the loop a lookup of the global in each round.
        return Time(() => state.Run($"local add, x = add, 0 for i = 1, {calls} do x = add(x, 1) end", "out.lua"));
    }

    private static double OurCallsIn()
    {
        var state = new LuaState();
        var add = state.Run("return function(a, b) return a + b end", "in.lua");
        return Time(() =>
        {
            double x = 0;
            // Each result is the next argument, so x counts the calls and no call can be left out.
            for (int i = 0; i < calls; i++)
                state.Call(add, x, 1).TryGetNumber(out x);
        });
    }

    private static Other.LuaState NewOther()
    {
        var state = Other.LuaState.Create();
        OtherLibraries.OpenStandardLibraries(state);
        return state;
    }

    /// <summary>
    /// The package offers asynchronous calls only in this form, so the thread waits here for the
    /// result.
    /// </summary>
    private static Other.LuaValue[] RunOther(Other.LuaState state, string source) =>
        Other.LuaStateExtensions.DoStringAsync(state, source, "program.lua").GetAwaiter().GetResult();

    private static double Theirs(string source)
    {
        var state = NewOther();
        return Time(() => RunOther(state, source));
    }

    private static double TheirCallsOut()
    {
        var state = NewOther();
        state.Environment["add"] = new Other.LuaFunction(
            (context, _) => new(context.Return(context.GetArgument<double>(0) + context.GetArgument<double>(1)))
        );
        return Time(() => RunOther(state, $"local add, x = add, 0 for i = 1, {calls} do x = add(x, 1) end"));
    }

    private static double TheirCallsIn()
    {
        var state = NewOther();
        var add = RunOther(state, "return function(a, b) return a + b end")[0];
        return Time(() =>
        {
            Other.LuaValue x = 0;
            for (int i = 0; i < calls; i++)
            {
                state.Stack.Push(add);
                state.Stack.Push(x);
                state.Stack.Push(1);
                // The function lies below its two arguments, so its index is the count less 3: on
                // an empty stack, 3 - 3 = 0.
                int count = Other.LuaStateExtensions.CallAsync(state, state.Stack.Count - 3).GetAwaiter().GetResult();
                x = state.Stack.Pop();
                // Removes the other results, if there are any, or the stack would grow with each
                // call.
                state.Stack.Pop(count - 1);
            }
        });
    }

    private static double Time(Action action)
    {
        // Collects the garbage of earlier runs first, so that its cost doesn't fall into this one.
        GC.Collect();
        long start = Stopwatch.GetTimestamp();
        action();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
