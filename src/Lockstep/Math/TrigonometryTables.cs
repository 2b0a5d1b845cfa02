namespace Lockstep.Math;

/// <summary>
/// The samples behind the trigonometry of <see cref="LMath"/>: raw values, cut toward zero. Some differ from the
/// mathematical value. Peers compute with the same ones, so they must stay as they are.
/// </summary>
public static class TrigonometryTables
{
    /// <summary>Samples of a full turn.</summary>
    public const int TurnSteps = 7200;

    /// <summary>Samples on either side of zero, for the values from -1 to 1.</summary>
    public const int ArcSteps = 2000;

    /// <summary>Rows that the lookup of an arc tangent reaches; one more has always followed them.</summary>
    public const int ArcTangentRows = 1000;

    public static readonly int[] Sine = Build(
        TurnSteps + 1,
        i => System.Math.Sin(System.Math.Tau * i / TurnSteps),
        [(3999, -3412), (6381, -6553), (6600, -4999)]
    );

    public static readonly int[] Cosine = Build(
        TurnSteps + 1,
        i => System.Math.Cos(System.Math.Tau * i / TurnSteps),
        [(1200, 4999), (4800, -4999), (5948, 4602), (6000, 4999), (6757, 9262)]
    );

    public static readonly int[] ArcSine = Build(
        2 * ArcSteps + 1,
        i => System.Math.Asin((i - ArcSteps) / (double)ArcSteps),
        []
    );

    public static readonly int[] ArcCosine = Build(
        2 * ArcSteps + 1,
        i => System.Math.Acos((i - ArcSteps) / (double)ArcSteps),
        [(728, 22600), (981, 21054), (2760, 11809)]
    );

    /// <summary>
    /// Row r samples the arc tangents of the ratios from r + 1 to r + 2, once for every thousandth of a degree that
    /// they cover.
    /// </summary>
    public static readonly int[] ArcTangentRowSize = BuildRowSizes();

    /// <summary>Where each row begins in <see cref="ArcTangent"/>.</summary>
    public static readonly int[] ArcTangentRowStart = BuildRowStarts();

    public static readonly int[] ArcTangent = BuildArcTangents();

    private static int[] Build(int count, Func<int, double> function, (int Index, int Value)[] deviations)
    {
        var table = new int[count];
        for (int i = 0; i < count; i++)
            table[i] = ToRaw(function(i));
        return Replace(table, deviations);
    }

    /// <summary>
    /// Every sample lies more than 1e-7 away from a whole number or is one. The nudge keeps the latter whole where
    /// double precision ends up just short of them.
    /// </summary>
    private static int ToRaw(double value)
    {
        double scaled = value * LFloat.Precision;
        return (int)(scaled + System.Math.CopySign(1e-8, scaled));
    }

    private static int[] Replace(int[] table, (int Index, int Value)[] deviations)
    {
        foreach ((int index, int value) in deviations)
            table[index] = value;
        return table;
    }

    private static int[] BuildRowSizes()
    {
        var sizes = new int[ArcTangentRows + 1];
        for (int row = 0; row < sizes.Length; row++)
        {
            double degrees = (System.Math.Atan(row + 2) - System.Math.Atan(row + 1)) * 180 / System.Math.PI;
            sizes[row] = System.Math.Max(1, (int)(1000 * degrees));
        }
        return Replace(sizes, [(21, 112)]);
    }

    private static int[] BuildRowStarts()
    {
        var starts = new int[ArcTangentRows + 1];
        for (int row = 1; row < starts.Length; row++)
            starts[row] = starts[row - 1] + ArcTangentRowSize[row - 1];
        return Replace(starts, [(1000, 45413)]);
    }

    private static int[] BuildArcTangents()
    {
        var table = new int[45413];
        for (int row = 0; row < ArcTangentRows; row++)
        {
            int size = ArcTangentRowSize[row];
            for (int sample = 0; sample < size; sample++)
                table[ArcTangentRowStart[row] + sample] = ToRaw(System.Math.Atan(row + 1 + (double)sample / size));
        }
        return Replace(
            table,
            [
                (10118, 9975),
                (14093, 10551),
                (14646, 10623),
                (17157, 10929),
                (21149, 11660),
                (23572, 12077),
                (27618, 12713),
                (32283, 13514),
                (32742, 13590),
                (33169, 13658),
                (33410, 13694),
                (42558, 15283),
                (45412, 7853),
            ]
        );
    }
}
