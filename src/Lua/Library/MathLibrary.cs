/*
 * Fills the script table "math", mostly with thin wrappers that read numbers from the call and
 * hand them to System.Math. Functions with several results, a variable number of arguments or edge
 * cases have methods of their own. The one piece of state is the random generator, a local of Open
 * that the closures behind "random" and "randomseed" share, so each opened library has its own
 * sequence.
 */
namespace Lua;

internal static class MathLibrary
{
    private const double RadiansPerDegree = Math.PI / 180;

    public static void Open(LuaState state)
    {
        // The lambda for "random" captures the variable, not the object, so SetSeed only has to
        // assign a new generator for later draws to use it.
        var random = new Random(0); // the same numbers in every run until a script sets a seed
        var library = state.AddLibrary(
            "math",
            ("abs", call => call.Return(Math.Abs(call.Number(0)))),
            ("acos", call => call.Return(Math.Acos(call.Number(0)))),
            ("asin", call => call.Return(Math.Asin(call.Number(0)))),
            ("atan", call => call.Return(Math.Atan(call.Number(0)))),
            ("atan2", call => call.Return(Math.Atan2(call.Number(0), call.Number(1)))),
            ("ceil", call => call.Return(Math.Ceiling(call.Number(0)))),
            ("cos", call => call.Return(Math.Cos(call.Number(0)))),
            ("cosh", call => call.Return(Math.Cosh(call.Number(0)))),
            ("deg", call => call.Return(call.Number(0) / RadiansPerDegree)),
            ("exp", call => call.Return(Math.Exp(call.Number(0)))),
            ("floor", call => call.Return(Math.Floor(call.Number(0)))),
            ("fmod", call => call.Return(call.Number(0) % call.Number(1))),
            ("frexp", SplitExponent),
            ("ldexp", call => call.Return(Math.ScaleB(call.Number(0), call.Integer(1)))),
            ("log", call => call.Return(Math.Log(call.Number(0)))),
            ("log10", call => call.Return(Math.Log10(call.Number(0)))),
            ("max", Largest),
            ("min", Smallest),
            ("modf", SplitFraction),
            ("pow", call => call.Return(LuaThread.Calculate(Opcode.Power, call.Number(0), call.Number(1)))),
            ("rad", call => call.Return(call.Number(0) * RadiansPerDegree)),
            ("random", call => call.Return(Draw(call, random.NextDouble()))),
            ("randomseed", SetSeed),
            ("sin", call => call.Return(Math.Sin(call.Number(0)))),
            ("sinh", call => call.Return(Math.Sinh(call.Number(0)))),
            ("sqrt", call => call.Return(Math.Sqrt(call.Number(0)))),
            ("tan", call => call.Return(Math.Tan(call.Number(0)))),
            ("tanh", call => call.Return(Math.Tanh(call.Number(0))))
        );
        // A second name for the same function value. It has to come after AddLibrary, which fills
        // in "fmod".
        library["mod"] = library["fmod"];
        library["pi"] = Math.PI;
        library["huge"] = double.PositiveInfinity;

        int SetSeed(LuaCall call)
        {
            random = new Random((int)NumberText.ToInt64(call.Number(0)));
            return call.Return();
        }
    }

    /// <summary>
    /// Turns a share from 0 up to but not including 1 into the result: the share itself without
    /// arguments, else a whole number from low to high, both included. With 3 and 5, a share of 0.5
    /// gives floor(0.5 * 3) + 3 = 4.
    /// </summary>
    private static double Draw(LuaCall call, double share)
    {
        if (call.Count == 0)
            return share;
        if (call.Count > 2)
            throw new LuaException("wrong number of arguments");
        int low = call.Count == 1 ? 1 : call.Integer(0);
        int high = call.Integer(call.Count - 1);
        if (low > high)
            throw call.ArgumentError(call.Count - 1, "interval is empty");
        // The cast makes the subtraction run in double, since the width of a range such as
        // -2000000000 to 2000000000 doesn't fit in an int.
        return Math.Floor(share * ((double)high - low + 1)) + low;
    }

    private static int Largest(LuaCall call)
    {
        double largest = call.Number(0);
        for (int i = 1; i < call.Count; i++)
        {
            // Comparisons with NaN are false, so a NaN in first place stays the result and a later
            // one is passed over. Smallest behaves alike.
            if (call.Number(i) > largest)
                largest = call.Number(i);
        }
        return call.Return(largest);
    }

    private static int Smallest(LuaCall call)
    {
        double smallest = call.Number(0);
        for (int i = 1; i < call.Count; i++)
        {
            if (call.Number(i) < smallest)
                smallest = call.Number(i);
        }
        return call.Return(smallest);
    }

    private static int SplitFraction(LuaCall call)
    {
        double value = call.Number(0);
        double whole = Math.Truncate(value);
        // Infinity minus infinity would be NaN, hence the fixed 0. Both parts keep the sign: -3.75
        // gives -3 and -0.75.
        return call.Return(whole, double.IsInfinity(value) ? 0 : value - whole);
    }

    private static int SplitExponent(LuaCall call)
    {
        double value = call.Number(0);
        // These values have no usable binary exponent, so they are returned unchanged with 0.
        if (value == 0 || !double.IsFinite(value))
            return call.Return(value, 0);
        // ILogB gives the exponent for a fraction from 1 to 2; one more moves it to the range from
        // 0.5 to 1. For 8 that is 3 + 1 = 4, and 8 / 16 = 0.5.
        int exponent = Math.ILogB(value) + 1;
        return call.Return(Math.ScaleB(value, -exponent), exponent);
    }
}
