/*
 * Compares Mathf with the functions of the platform and searches the sources for calls that bypass
 * it. Functions feeds the first test with pairs of a float function and its double counterpart,
 * each with a range to walk through. The second test covers infinity, NaN and extreme sizes. The
 * last one reads source files as text and calls nothing in them.
 */
using System.Text.RegularExpressions;
using Engine;

/// <summary>Functions that give the same bits on every system.</summary>
public class MathfTests
{
    /// <summary>
    /// Constants such as 2.4f are floats on both sides, so both functions compute with the same
    /// value.
    /// </summary>
    public static TheoryData<string, Func<float, float>, Func<double, double>, float, float> Functions =>
        new()
        {
            { "Sin", Mathf.Sin, System.Math.Sin, -10f, 10f },
            { "Sin", Mathf.Sin, System.Math.Sin, -1e6f, 1e6f },
            { "Cos", Mathf.Cos, System.Math.Cos, -10f, 10f },
            { "Tan", Mathf.Tan, System.Math.Tan, -10f, 10f },
            { "Asin", Mathf.Asin, System.Math.Asin, -1f, 1f },
            { "Acos", Mathf.Acos, System.Math.Acos, -1f, 1f },
            { "Atan2 above", y => Mathf.Atan2(y, 0.7f), y => System.Math.Atan2(y, 0.7f), -3f, 3f },
            { "Atan2 beside", x => Mathf.Atan2(-0.7f, x), x => System.Math.Atan2(-0.7f, x), -3f, 3f },
            { "Exp", Mathf.Exp, System.Math.Exp, -90f, 90f },
            { "Log", Mathf.Log, System.Math.Log, 0f, 20f },
            { "Pow", x => Mathf.Pow(x, 2.4f), x => System.Math.Pow(x, 2.4f), 0f, 3f },
            { "Tanh", Mathf.Tanh, System.Math.Tanh, -5f, 5f },
        };

    [Theory]
    [MemberData(nameof(Functions))]
    public void Results_are_the_nearest_floats(
        string name,
        Func<float, float> function,
        Func<double, double> exact,
        float from,
        float to
    )
    {
        const int Samples = 10_000;
        // Includes both ends of the range, which makes 10,001 places.
        for (int i = 0; i <= Samples; i++)
        {
            float at = from + (to - from) * i / Samples;
            // The double result rounded to a float is taken as the nearest one, and there is no
            // tolerance. NaN equals nothing, so a range must stay where the function is defined.
            Assert.True((float)exact(at) == function(at), $"{name}({at:R}) is {function(at):R}");
        }
    }

    [Fact]
    public void Special_values_are_those_of_the_system()
    {
        float[] values = [0f, 1f, -1f, 0.5f, 3f, -3f, 1e-30f, 1e30f, float.PositiveInfinity, float.NaN];
        Assert.All(
            from a in values
            from b in values
            select (a, b),
            static pair =>
            {
                (float a, float b) = pair;
                // A tolerance is given for Atan2 alone. In the other comparisons NaN counts as
                // equal to NaN.
                Assert.Equal(MathF.Atan2(a, b), Mathf.Atan2(a, b), tolerance: 1e-6f);
                Assert.Equal((MathF.Exp(a), MathF.Log(a)), (Mathf.Exp(a), Mathf.Log(a)));
                if (float.IsFinite(b))
                    Assert.Equal(MathF.Pow(a, b), Mathf.Pow(a, b));
            }
        );
    }

    /// <summary>Otherwise friends who build the game themselves have other packs, or see another fight.</summary>
    [Fact]
    public void Nothing_that_players_share_uses_the_systems_functions()
    {
        // Mathf with a small f doesn't match. The names match as beginnings, so Atan2, Sinh and
        // SinCos are found too.
        var systems = new Regex(@"\bMathF?\.(Sin|Cos|Tan|Asin|Acos|Atan|Exp|Log|Pow|Cbrt)");
        string[] folders = ["content/art", "tools/Packer", "src/Engine", "src/Lockstep", "src/Client", "src/Demos"];
        // Goes line by line, so a mention in a comment counts as a call.
        Assert.DoesNotContain(
            folders
                .SelectMany(static folder =>
                    Directory.GetFiles(Sources.PathOf(folder), "*.cs", SearchOption.AllDirectories)
                )
                .Where(static file => Path.GetFileName(file) != "TrigonometryTables.cs") // Needs a few digits only.
                .SelectMany(File.ReadLines),
            systems.IsMatch
        );
    }
}
