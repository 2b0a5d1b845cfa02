/*
 * Pins down the arithmetic of LFloat, a 64-bit integer that counts ten-thousandths. Its results
 * have to come out the same on every machine, so the tests compare raw values and include the cut
 * digits, the wrapped overflows and the divisions by zero. Anyone who changes an operator should
 * expect a difference of one raw unit to fail here.
 */
using System.Globalization;
using Lockstep.Math;

public class LFloatTests
{
    private static LFloat Raw(long raw) => LFloat.FromRaw(raw);

    /// <summary>
    /// A product is divided by 10000 and a dividend multiplied by it: 15000 * 22500 / 10000 =
    /// 33750, and 20000 * 10000 / 30000 = 6666. Negative results are cut the same way, so -3 * 5000
    /// / 10000 is -1, where a bit shift would give -2.
    /// </summary>
    [Fact]
    public void ProductsAndQuotientsAreCutTowardZero()
    {
        Assert.Equal(33750, (Raw(15000) * Raw(22500))._val);
        Assert.Equal(1, (Raw(3) * LFloat.half)._val);
        Assert.Equal(-1, (Raw(-3) * LFloat.half)._val);
        Assert.Equal(6666, (LFloat.two / LFloat.three)._val);
        Assert.Equal(-3333, (LFloat.negOne / LFloat.three)._val);
    }

    [Fact]
    public void WholeNumbersMixWithFixedPointNumbers()
    {
        LFloat five = 5;
        short small = 3;
        LFloat three = small;

        Assert.Equal(LFloat.five, five);
        Assert.Equal(LFloat.three, three);
        Assert.Equal(small, (short)three);
        Assert.Equal(60000, (three * 2)._val);
        Assert.Equal(15000, (1 + LFloat.half)._val);
        Assert.Equal(-5000, (LFloat.half - 1L)._val);
        // 1 becomes 10000 before the division: 10000 * 10000 / 3000 = 33333.
        Assert.Equal(33333, (1 / Raw(3000))._val);
        Assert.Equal(3750, (Raw(7500) / 2)._val);
        Assert.True(Raw(9999) < 1 && 1 <= LFloat.one && LFloat.one == 1);
        Assert.Equal(7000, new LFloat("", 7)._val);

        // An integer factor isn't scaled, so that the product doesn't overflow.
        Assert.Equal(long.MaxValue - 1, (Raw(long.MaxValue / 2) * 2)._val);
    }

    [Fact]
    public void OverflowWrapsAround()
    {
        Assert.Equal(LFloat.MinValue, LFloat.MaxValue + LFloat.EPSILON);
        Assert.Equal(LFloat.MinValue, -LFloat.MinValue);
        // The raw product is 4000000000 squared, 16 * 10^18; less 2^64 that is
        // -2446744073709551616, which is then divided by 10000.
        Assert.Equal(-2446744073709551616 / 10000, ((LFloat)400000 * (LFloat)400000)._val);
    }

    /// <summary>
    /// Integer division by zero throws in C#, and so does the smallest long divided by -1. Here the
    /// first gives zero and the second wraps to itself.
    /// </summary>
    [Fact]
    public void NoDivisorStopsAFrame()
    {
        Assert.Equal(LFloat.zero, LFloat.one / LFloat.zero);
        Assert.Equal(LFloat.zero, LFloat.one / 0);
        Assert.Equal(LFloat.zero, 1 / LFloat.zero);
        Assert.Equal(LFloat.MinValue, LFloat.MinValue / -1);
        Assert.Equal(LVector3.zero, LVector3.one / LFloat.zero);
        Assert.Equal(LVector2.zero, LVector2.one / 0);
    }

    /// <summary>
    /// The last row's raw value is beyond the int range, so it has to be divided as a long before
    /// it is narrowed.
    /// </summary>
    [Theory]
    [InlineData(-15000, -2, -1, -1)]
    [InlineData(-20000, -2, -2, -2)]
    [InlineData(-1, -1, 0, 0)]
    [InlineData(0, 0, 0, 0)]
    [InlineData(10001, 1, 2, 1)]
    [InlineData(29999, 2, 3, 2)]
    [InlineData(3000005000, 300000, 300001, 300000)]
    public void WholeParts(long raw, int floor, int ceiling, int cut)
    {
        Assert.Equal(floor, Raw(raw).Floor());
        Assert.Equal(floor, LMath.FloorToInt(Raw(raw)));
        Assert.Equal(ceiling, Raw(raw).Ceil());
        Assert.Equal(cut, Raw(raw).ToInt());
        Assert.Equal(cut, (int)Raw(raw));
    }

    /// <summary>
    /// The product is rounded to a float before it is cut. 2.3f is slightly below 2.3, so a double
    /// product of 22999.9995 would be cut to 22999, while the float product rounds to 23000.
    /// </summary>
    [Theory]
    [InlineData(0.1f, 1000)]
    [InlineData(2.3f, 23000)]
    [InlineData(-2.3f, -23000)]
    [InlineData(1234.5678f, 12345677)]
    [InlineData(0.00005f, 0)]
    [InlineData(0.00015f, 1)]
    [InlineData(-0.00015f, -1)]
    [InlineData(3.14159f, 31415)]
    [InlineData(float.NaN, 0)]
    [InlineData(float.PositiveInfinity, long.MaxValue)]
    public void FloatsEnterThroughASinglePrecisionProduct(float value, long raw)
    {
        Assert.Equal(raw, ((LFloat)value)._val);
        Assert.Equal(raw, value.ToLFloat()._val);
    }

    [Fact]
    public void DoublesKeepMoreDigits()
    {
        Assert.Equal(12345678, ((LFloat)1234.5678)._val);
        Assert.Equal(0.00029999998514540493, Raw(3).ToDouble());
        Assert.Equal(0.00029999999242136255, (double)Raw(3));

        // The nearest float, not the one nearest to the nearest double.
        Assert.Equal((float)((1L << 60) + (1L << 37)) * 0.0001f, Raw((1L << 60) + (1L << 36) + 1).ToFloat());
    }

    [Fact]
    public void TextHasSevenDigitsAndAPointInEveryCulture()
    {
        CultureInfo before = CultureInfo.CurrentCulture;
        // A decimal comma in the current culture would show in the text if the formatting depended
        // on it.
        CultureInfo.CurrentCulture = new CultureInfo("") { NumberFormat = { NumberDecimalSeparator = "," } };
        try
        {
            Assert.Equal("1234.568", Raw(12345678).ToString());
            Assert.Equal("(1,0.5,-2)", new LVector3(1, LFloat.half, -2).ToString());
        }
        finally
        {
            CultureInfo.CurrentCulture = before;
        }
    }
}
