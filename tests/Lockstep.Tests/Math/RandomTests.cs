/*
 * Fixes the number sequence of Random and of the static LRandom, which must be the same wherever
 * the same seed is set. It also fixes which calls draw a number, since one draw more or less would
 * shift all later ones.
 */
using Lockstep.Math;
using Lockstep.Util;
using Random = Lockstep.Math.Random;

public class RandomTests
{
    [Fact]
    public void TheSeedDecidesTheNumbers()
    {
        var random = new Random(1);
        Assert.Equal(
            [16838u, 1907990780u, 2766160919u, 1253084815u],
            Enumerable.Range(0, 4).Select(_ => random.Next())
        );

        LRandom.SetSeed(3274);
        Assert.Equal([55128615u, 2288128484u], [LRandom.Next(), LRandom.Next()]);
    }

    [Fact]
    public void ASingleChoiceUsesUpNoNumber()
    {
        var random = new Random(1);
        Assert.Equal((5, 5), (random.Range(5, 6), random.Range(5, 3)));
        // 16838 is the first number of seed 1, so neither call above has drawn one.
        Assert.Equal(16838u, random.Next());
    }

    /// <summary>
    /// Unlike int bounds, which yield the lower one, these throw before the seed moves.
    /// </summary>
    [Fact]
    public void BoundsInTheWrongOrderAreAnErrorThatUsesUpNoNumber()
    {
        var random = new Random(1);
        Assert.Throws<ArgumentOutOfRangeException>(() => random.Range(2u, 1u));
        Assert.Throws<ArgumentOutOfRangeException>(() => random.Range(LFloat.two, LFloat.one));
        Assert.Equal(1ul, random.randSeed);
    }

    [Fact]
    public void NumbersStayInTheirRange()
    {
        var random = new Random(7);
        for (int i = 0; i < 1000; i++)
        {
            Assert.InRange(random.Range(-3, 4), -3, 3);
            // A negative limit counts by its size, so -5 gives 0 to 4.
            Assert.InRange(random.Next(-5), 0, 4);
            Assert.InRange(random.Range(LFloat.negOne, LFloat.one)._val, -10000, 9999);
            Assert.InRange(random.value._val, 0, 999);
        }
        Assert.Equal(0u, random.Next(0u));
    }
}
