/*
 * Checks the integer and fixed-point helpers of LMath and the prime table. The square roots get
 * the most work: RootCases yields about 800,000 numbers, PlainRoot works out each answer with
 * shifts and subtractions alone, and all the overloads that can take the number are compared with
 * it. The other tests fix the answers at the edges, such as halves, reversed bounds, empty lists
 * and zero.
 */
using Lockstep.Math;

public class LMathTests
{
    private static LFloat Raw(long raw) => LFloat.FromRaw(raw);

    /// <summary>The integer square root, calculated bit by bit, which the result must equal on every client.</summary>
    private static ulong PlainRoot(ulong number)
    {
        ulong remainder = 0;
        ulong root = 0;
        // Each pass takes in the next two bits of the number and finds one bit of the root.
        // Appending a 1 to root r raises its square by 4r + 1, which is the trial. For 10, binary
        // 1010, the last two passes give remainder 2 against trial 1, then 6 against 5, so the
        // root is 3 with 1 left over.
        for (int bit = 62; bit >= 0; bit -= 2)
        {
            remainder = (remainder << 2) | ((number >> bit) & 3);
            ulong trial = root * 4 + 1;
            root *= 2;
            if (remainder >= trial)
            {
                remainder -= trial;
                root++;
            }
        }
        return root;
    }

    private static IEnumerable<ulong> RootCases()
    {
        // Both sides of squares, where a rounded root goes wrong, over the whole range.
        var random = new System.Random(1);
        for (int i = 0; i < 200_000; i++)
        {
            // The root lies between 1 and 2^32 - 1, so neither root * root - 1 nor root * root + 1
            // leaves the ulong range. Drawing the bit length first gives small roots as much
            // weight as large ones.
            ulong root = (ulong)random.NextInt64(1, 1L << random.Next(1, 33));
            yield return root * root - 1;
            yield return root * root;
            yield return root * root + 1;
            // The shift is unsigned and spreads the numbers over all sizes.
            yield return (ulong)random.NextInt64(long.MinValue, long.MaxValue) >> random.Next(64);
        }
        for (int bit = 0; bit < 64; bit++)
        {
            yield return 1UL << bit;
            yield return (1UL << bit) - 1;
        }
        // 3037000499 is the largest root whose square fits a long, as 4294967295 is for a ulong.
        yield return 3037000499UL * 3037000499UL;
        yield return 3037000499UL * 3037000499UL - 1;
        yield return long.MaxValue;
        yield return ulong.MaxValue;
        yield return ulong.MaxValue - 1;
        yield return 4294967295UL * 4294967295UL;
        yield return 4294967295UL * 4294967295UL - 1;
    }

    [Fact]
    public void SquareRootsEqualThePlainRule()
    {
        foreach (ulong number in RootCases())
        {
            ulong root = PlainRoot(number);
            // Comparing before Assert.Fail saves building a message for each number that is right.
            if (root != LMath.Sqrt64(number))
                Assert.Fail($"Sqrt64({number}) is {LMath.Sqrt64(number)}, not {root}");
            if (number <= long.MaxValue && root != (ulong)LMath.Sqrt((long)number))
                Assert.Fail($"Sqrt({number}) is {LMath.Sqrt((long)number)}, not {root}");
            if (number <= uint.MaxValue && root != LMath.Sqrt32((uint)number))
                Assert.Fail($"Sqrt32({number}) is {LMath.Sqrt32((uint)number)}, not {root}");
            if (number <= int.MaxValue && root != (ulong)LMath.Sqrt((int)number))
                Assert.Fail($"Sqrt({number}) is {LMath.Sqrt((int)number)}, not {root}");
        }
    }

    /// <summary>
    /// The raw value is scaled up before the root is taken: the root of 20000 * 10000 is 14142.
    /// Negative numbers give 0.
    /// </summary>
    [Theory]
    [InlineData(-20000, 0)]
    [InlineData(0, 0)]
    [InlineData(10000, 10000)]
    [InlineData(20000, 14142)]
    public void RootsOfFixedPointNumbers(long raw, long root) => Assert.Equal(root, LMath.Sqrt(Raw(raw))._val);

    [Theory]
    [InlineData(5000, 0)]
    [InlineData(-5000, 0)]
    [InlineData(5001, 1)]
    [InlineData(15000, 1)]
    [InlineData(24999, 2)]
    [InlineData(-25001, -3)]
    [InlineData(-75000, -7)]
    public void RoundingTakesHalvesTowardZero(long raw, long whole) => Assert.Equal(whole, LMath.Round(Raw(raw)));

    /// <summary>
    /// The lower bound is tested first and ends the matter: 5 is below 10, so 10 is returned though
    /// the upper bound is 0. 15 passes that test and falls to 0.
    /// </summary>
    [Fact]
    public void BoundsInTheWrongOrderStillGiveAnAnswer()
    {
        Assert.Equal(10, LMath.Clamp(5, 10, 0));
        Assert.Equal(10, LMath.Clamp(-5, 10, 0));
        Assert.Equal(0, LMath.Clamp((LFloat)15, 10, 0));
    }

    [Fact]
    public void SmallestAndLargestOfManyOrNone()
    {
        Assert.Equal(-3, LMath.Min(4, -3, 7));
        Assert.Equal(7, LMath.Max((LFloat)4, -3, 7));
        Assert.Equal(0, LMath.Min(Array.Empty<int>()));
        Assert.Equal(LFloat.zero, LMath.Max(Array.Empty<LFloat>()));
    }

    [Fact]
    public void Interpolation()
    {
        Assert.Equal(25000, LMath.Lerp(2, 3, LFloat.half)._val);
        // 300000 is raw 3000000000, and less 2^32 that leaves -1294967296.
        Assert.Equal(-1294967296, LMath.Lerp(0, 300000, 1)._val); // the difference is cut to 32 bits
        Assert.Equal(LFloat.half, LMath.InverseLerp(2, 4, 3));
        Assert.Equal(LFloat.one, LMath.InverseLerp(0, 2, 3));
        // Equal bounds would mean a division by zero; the answer is 0.
        Assert.Equal(LFloat.zero, LMath.InverseLerp(2, 2, 7));
        Assert.Equal(3, LMath.MoveTowardsAngle(5, 3, 1));
        Assert.Equal(2, LMath.MoveTowardsAngle(1, 3, 1));
    }

    /// <summary>
    /// The functions part at zero, where RoundPowOfTwo gives 1 and CeilPowerOfTwo gives 0.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 0)]
    [InlineData(1, 1, 1)]
    [InlineData(5, 8, 8)]
    [InlineData(8, 8, 8)]
    public void PowersOfTwo(int number, int rounded, int ceiling)
    {
        Assert.Equal((uint)rounded, LMath.RoundPowOfTwo((uint)number));
        Assert.Equal((ulong)rounded, LMath.RoundPowOfTwo((ulong)number));
        Assert.Equal(ceiling, LMath.CeilPowerOfTwo(number));
    }

    [Fact]
    public void PrimesAreCountedRoundTheTable()
    {
        Assert.Equal(1229, PrimerLUT.primers.Length);
        Assert.Equal(9973, PrimerLUT.GetPrimer(-1));
        Assert.Equal(2, PrimerLUT.GetPrimer(1229));
        // The index is cut to 32 bits before it is wrapped, which leaves 1, the second prime. The
        // remainder of the full number by 1229 would be 661.
        Assert.Equal(3, PrimerLUT.GetPrimer((1L << 32) + 1));
    }
}
