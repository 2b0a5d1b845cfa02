/*
 * Checks the fixed-point trigonometry of LMath, whose raw values count ten-thousandths, against
 * fixed expected numbers. The lookup tables are compared first by length, sum and hash; the
 * theories after them feed raw angles and ratios to the functions and compare raw results. A last
 * test sweeps the circle against System.Math within a small tolerance.
 */
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using Lockstep.Math;

public class TrigonometryTests
{
    /// <summary>
    /// Each row holds a table, its length, its sum and the first 16 hex digits of its SHA-256. The
    /// sum of ArcTangentRowSize, 45413, is also the length of ArcTangent, so the row sizes together
    /// cover that table exactly.
    /// </summary>
    public static TheoryData<int[], int, int, string> Tables =>
        new()
        {
            { TrigonometryTables.Sine, 7201, 1, "03b079a4ed2e1be3" },
            { TrigonometryTables.Cosine, 7201, 10001, "4639dc32b846b426" },
            { TrigonometryTables.ArcSine, 4001, 0, "179775f51b4a885a" },
            { TrigonometryTables.ArcCosine, 4001, 62845513, "d73af8a63107cc96" },
            { TrigonometryTables.ArcTangentRowSize, 1001, 45413, "e39cdc8d910cdc03" },
            { TrigonometryTables.ArcTangentRowStart, 1001, 44723557, "180bc6e075c9bbce" },
            { TrigonometryTables.ArcTangent, 45413, 542021715, "b152f6c1e4550c55" },
        };

    [Theory]
    [MemberData(nameof(Tables))]
    public void TablesEqualThoseOfEveryClient(int[] table, int count, int sum, string digest)
    {
        Assert.Equal(count, table.Length);
        Assert.Equal(sum, table.Sum());
        byte[] hash = SHA256.HashData(MemoryMarshal.AsBytes(table.AsSpan())); // little-endian
        Assert.Equal(digest, Convert.ToHexStringLower(hash)[..16]);
    }

    /// <summary>
    /// 4992 and 8664 are the sine and cosine of 29.95 degrees, although 5236 stands for 30: the
    /// result is a table sample, not an interpolation. Raw -1 likewise drops to a sample below zero
    /// and gives -8.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 10000)]
    [InlineData(5236, 4992, 8664)]
    [InlineData(10000, 8410, 5409)]
    [InlineData(15708, 10000, 0)]
    [InlineData(31416, 0, -10000)]
    [InlineData(-15708, -10000, 0)]
    [InlineData(62832, 0, 10000)]
    [InlineData(-1, -8, 9999)]
    public void SineAndCosineTakeTheSampleAtOrBeforeTheAngle(long radians, long sine, long cosine)
    {
        LFloat angle = LFloat.FromRaw(radians);
        LMath.SinCos(out LFloat sin, out LFloat cos, angle);
        Assert.Equal((sine, cosine), (sin._val, cos._val));
        Assert.Equal((sin, cos), (LMath.Sin(angle), LMath.Cos(angle)));
    }

    /// <summary>
    /// Results are cut, not rounded: a quarter turn is 15707.96 and gives 15707. Inputs between
    /// samples take the lower one, so 4 acts like 0, and 20000 is held at one.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 15707)]
    [InlineData(4, 0, 15707)]
    [InlineData(5, 5, 15702)]
    [InlineData(5000, 5235, 10471)]
    [InlineData(10000, 15707, 0)]
    [InlineData(20000, 15707, 0)]
    [InlineData(-10000, -15707, 31415)]
    public void ArcFunctionsEndAtOne(long value, long arcSine, long arcCosine)
    {
        Assert.Equal(arcSine, LMath.Asin(LFloat.FromRaw(value))._val);
        Assert.Equal(arcCosine, LMath.Acos(LFloat.FromRaw(value))._val);
    }

    /// <summary>
    /// Both arguments are plain longs of which the ratio and the signs count. The last two rows
    /// hold the extremes, where negating long.MinValue or multiplying carelessly would overflow.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(0, 1, 0)]
    [InlineData(0, -1, 31416)]
    [InlineData(1, 0, 15708)]
    [InlineData(-1, 0, -15708)]
    [InlineData(1, 1, 7854)]
    [InlineData(1, -1, 23562)]
    [InlineData(-1, -1, -23562)]
    [InlineData(1, 2, 4637)]
    [InlineData(2, 1, 11071)]
    [InlineData(-2, -1, -20345)]
    [InlineData(1, -2, 26779)]
    [InlineData(3, 4, 6436)]
    [InlineData(1, 999, 11)]
    [InlineData(1, 1000, 0)]
    [InlineData(100000, 100001, 7855)]
    [InlineData(long.MinValue, 1, -15708)]
    [InlineData(long.MaxValue, long.MinValue, 23561)]
    public void ArcTangentOfTwo(long y, long x, long angle) => Assert.Equal(angle, LMath.Atan2(y, x)._val);

    [Fact]
    public void ArcTangentStaysNearTheTruthAllRound()
    {
        // Half a turn is left out because its sign is ambiguous: at -180 degrees y is cut to 0,
        // and Atan2 answers +31416 for that.
        for (int degree = -179; degree < 180; degree++)
        {
            double truth = degree * System.Math.PI / 180;
            long angle = LMath.Atan2((long)(1e8 * System.Math.Sin(truth)), (long)(1e8 * System.Math.Cos(truth)))._val;
            Assert.InRange(angle - truth * 10000, -2, 2);
        }
    }
}
