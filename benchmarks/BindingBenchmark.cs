/*
 * Times calls in both directions between Lua scripts and C#, and the registration of types. The
 * constructor registers Target and puts one instance into the script global target, which the
 * measured snippets use through the shared state. MeasureScript wraps a snippet in a Lua loop,
 * while Run loops in C# for the opposite direction.
 */
using Lua;

/// <summary>
/// Calls between scripts and C# through the binder. Goals: 500 ns for a call in either direction, 20 ms for registering
/// 300 classes.
/// </summary>
public sealed class BindingBenchmark : IBenchmark
{
    public sealed class Target
    {
        public static Func<double, double>? Next;

        public int number;

        public int Add(int a, int b) => a + b;

        public string Pick(int value) => "int";

        public string Pick(string value) => "string";

        public string Pick(Target value) => "target";
    }

    private readonly LuaState state = new();
    private readonly Binder binder;

    public BindingBenchmark()
    {
        binder = new Binder(state);
        binder.Register<Target>("Target");
        state["target"] = binder.ToScript(new Target());
    }

    public void Run()
    {
        MeasureScript("script calls a method", "x = target:Add(x, 1)");
        MeasureScript("script calls one of three overloads", "target:Pick(i)");
        MeasureScript("script sets a field and gets it", "target.number = i x = target.number");
        MeasureScript("script makes an object", "x = Target()");

        // Assigning a script function to the static field of the registered type gives C# a
        // delegate, so Next is null until this chunk has run.
        state.Run("function Target.Next(x) return x + 1 end", "=benchmark");
        var next = Target.Next!;
        Measure.Report(
            "C# calls a script function as a delegate",
            1_000_000,
            calls =>
            {
                double x = 0;
                for (int i = 0; i < calls; i++)
                    x = next(x);
            }
        );
        var handle = binder.ToObject(state.Run("return function(x) return x + 1 end", "=benchmark")) as FunctionHandle;
        Measure.Report(
            "C# calls a script function by its handle",
            1_000_000,
            calls =>
            {
                for (int i = 0; i < calls; i++)
                    handle!.Call(1);
            }
        );

        // ToArray runs the reflection query here, outside the measured call.
        var types = typeof(object).Assembly.GetExportedTypes().Where(type => type.IsClass).Take(300).ToArray();
        Measure.Report(
            "register 300 classes",
            1,
            _ =>
            {
                // Starts with an empty binder on each call, or later rounds would meet types that
                // earlier ones registered. The time includes making the state.
                var fresh = new Binder(new LuaState());
                foreach (var type in types)
                    fresh.Register(type);
            }
        );
    }

    private void MeasureScript(string what, string step)
    {
        // The loop count arrives as the chunk's argument, so one compiled chunk serves all rounds.
        // The locals keep lookups of globals out of the loop.
        var loop = state.Load(
            $"local target, Target, x = target, Target, 0 for i = 1, ... do {step} end",
            "=benchmark"
        );
        Measure.Report(what, 1_000_000, calls => state.Call(loop, calls));
    }
}
