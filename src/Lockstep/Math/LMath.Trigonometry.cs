namespace Lockstep.Math;

public static partial class LMath
{
    public static LFloat Sin(LFloat radians) => LFloat.FromRaw(TrigonometryTables.Sine[TurnIndex(radians)]);

    public static LFloat Cos(LFloat radians) => LFloat.FromRaw(TrigonometryTables.Cosine[TurnIndex(radians)]);

    public static void SinCos(out LFloat s, out LFloat c, LFloat radians)
    {
        int index = TurnIndex(radians);
        s = LFloat.FromRaw(TrigonometryTables.Sine[index]);
        c = LFloat.FromRaw(TrigonometryTables.Cosine[index]);
    }

    public static LFloat Asin(LFloat val) => LFloat.FromRaw(TrigonometryTables.ArcSine[ArcIndex(val)]);

    public static LFloat Acos(LFloat val) => LFloat.FromRaw(TrigonometryTables.ArcCosine[ArcIndex(val)]);

    public static LFloat Atan2(LFloat y, LFloat x) => Atan2(y._val, x._val);

    /// <summary>Takes raw values, and whole-number literals end up here; only their ratio counts.</summary>
    public static LFloat Atan2(long y, long x)
    {
        if (x == 0 && y == 0)
            return LFloat.zero;

        // The angle in the first quarter, reflected to the others. The tables begin at a ratio of one.
        var height = (ulong)Abs(y);
        var width = (ulong)Abs(x);
        long angle =
            height == width ? LPIQuad
            : height > width ? ArcTangent(height, width)
            : LPIHalf - ArcTangent(width, height);
        if (x < 0)
            angle = LPI - angle;
        return LFloat.FromRaw(y < 0 ? -angle : angle);
    }

    /// <summary>The sample at or before an angle. The turn is cut to ten-thousandths first, as on every client.</summary>
    private static int TurnIndex(LFloat radians)
    {
        long angle = radians._val % LPI2;
        if (angle < 0)
            angle += LPI2;
        long turn = angle * LFloat.Precision / LPI2;
        return (int)(turn * TrigonometryTables.TurnSteps / LFloat.Precision);
    }

    /// <summary>The sample for a value from -1 to 1; beyond these, the first or the last.</summary>
    private static int ArcIndex(LFloat val)
    {
        int step = (int)(val._val * TrigonometryTables.ArcSteps / LFloat.Precision);
        return Clamp(TrigonometryTables.ArcSteps + step, 0, 2 * TrigonometryTables.ArcSteps);
    }

    /// <summary>The arc tangent of large / small; from 1000 on, a right angle.</summary>
    private static long ArcTangent(ulong large, ulong small)
    {
        const ulong scale = LFloat.Precision;
        if (large > ulong.MaxValue / scale)
            (large, small) = (large / scale, small / scale);
        if (small == 0)
            return LPIHalf;

        ulong ratio = large * scale / small;
        if (ratio >= TrigonometryTables.ArcTangentRows * scale)
            return LPIHalf;

        int row = (int)(ratio / scale) - 1;
        int sample = (int)(ratio % scale) * TrigonometryTables.ArcTangentRowSize[row] / (int)scale;
        return TrigonometryTables.ArcTangent[TrigonometryTables.ArcTangentRowStart[row] + sample];
    }
}
