/*
 * Pins down the exact sequence of SimulationRandom and of the MathHelper methods that draw from
 * it. The generator is static, with a seed, a count of draws and an optional dump, so each test
 * starts and ends with a reset. Expected values are literal because a changed formula, or one draw
 * more or less, shifts all later numbers and would set clients apart.
 */
using System.Runtime.CompilerServices;
using Engine;
using Lockstep.Math;

/// <summary>The random numbers of the simulation, which are the same on all clients of a room.</summary>
public class RandomNumbersTests : IDisposable
{
    public RandomNumbersTests() => Reset();

    public void Dispose() => Reset();

    private static void Reset()
    {
        // Assigning the seed also sets the count of draws back to zero.
        SimulationRandom.Seed = 1;
        SimulationRandom.Dump = null;
    }

    [Fact]
    public void The_seed_decides_the_numbers()
    {
        int[] numbers = Enumerable.Range(0, 10).Select(_ => SimulationRandom.Range(0, 100)).ToArray();
        Assert.Equal([41, 67, 34, 0, 69, 24, 78, 58, 62, 64], numbers);
        Assert.Equal(4647606190884287019ul, SimulationRandom.Seed);
        Assert.Equal(10, SimulationRandom.Draws);

        SimulationRandom.Seed = 1;
        Assert.Equal(41, SimulationRandom.Range(0, 100));
        Assert.Equal(1, SimulationRandom.Draws);
    }

    [Fact]
    public void Equal_bounds_use_up_a_number_as_integers_only()
    {
        // Five calls make four draws: the whole-number range 5 to 5 uses one up, while the
        // fixed-point range 5 to 5 returns its bound without drawing.
        Assert.Equal(2, SimulationRandom.Range(0, 3));
        Assert.Equal(5, SimulationRandom.Range(5, 5));
        Assert.Equal(5, SimulationRandom.Range((LFloat)5, 5));
        Assert.Equal(-6134, SimulationRandom.Range(LFloat.negOne, LFloat.one)._val);
        Assert.Equal(6500, SimulationRandom.Range(0, 10000));
        Assert.Equal(4, SimulationRandom.Draws);
    }

    [Fact]
    public void Bounds_in_the_wrong_order_reach_upwards()
    {
        // Only the distance between the bounds counts, and it is laid upwards from the first: 10
        // and 0 give ten choices, 10 to 19.
        Assert.Equal(11, SimulationRandom.Range(10, 0));
        for (int i = 0; i < 100; i++)
            Assert.InRange(SimulationRandom.Range(10, 0), 10, 19);
        Assert.Equal(3, SimulationRandom.Range(3, 2)); // one choice
        Assert.Equal(0, SimulationRandom.RangeInclusive(0, 0));
    }

    [Fact]
    public void Only_a_real_chance_uses_up_a_number()
    {
        // Both sides of each "or" run because the left one is false. The seed is still 1
        // afterwards, so a chance of zero or less draws nothing.
        Assert.False(SimulationRandom.TestRatio(0) || SimulationRandom.TestRatio(-1));
        Assert.False(MathHelper.TestRatio(0f) || MathHelper.TestRatio(-1f));
        Assert.Equal(1ul, SimulationRandom.Seed);

        // A chance of one is certain to succeed, yet each of the two calls still costs a draw.
        Assert.True(SimulationRandom.TestRatio(1) && MathHelper.TestRatio(1f));
        Assert.Equal(2, SimulationRandom.Draws);
    }

    [Fact]
    public void A_walk_ends_at_the_same_place_everywhere()
    {
        LVector3 place = LVector3.zero;
        // A raw value of 500 is a stride of 0.05. Rounding errors add up over a thousand steps, so
        // a small change in the arithmetic would show in the end point.
        LFloat stride = LFloat.FromRaw(500);
        for (int step = 0; step < 1000; step++)
            place += MathHelper.LRandomForward() * stride;
        Assert.Equal(LVector3.FromRaw(-19926, 0, 960), place);
        Assert.Equal(10222979141978374345ul, SimulationRandom.Seed);
    }

    [Fact]
    public void A_direction_for_display_costs_the_same_draw()
    {
        LVector3 simulated = MathHelper.LRandomForward();
        ulong seed = SimulationRandom.Seed;
        // Both versions start from the same seed. They may differ a little in value but must leave
        // the same seed, so that using either one keeps the sequence in step.
        SimulationRandom.Seed = 1;
        Vector3 shown = MathHelper.RandomForward();
        Assert.Equal(seed, SimulationRandom.Seed);
        Assert.Equal(simulated.ToVector3().x, shown.x, 0.02f);
        Assert.Equal(simulated.ToVector3().z, shown.z, 0.02f);
    }

    [Theory]
    [InlineData(0, 10000)]
    [InlineData(45, 7058)]
    [InlineData(60, 4977)]
    [InlineData(90, -34)]
    [InlineData(180, -9999)]
    public void Cosines_of_degrees_are_coarse(int degrees, long cosine) =>
        Assert.Equal(cosine, MathHelper.CosDegree((LFloat)degrees)._val);

    private class Dump : IRandomDump
    {
        public int closed;

        public bool dumpRndDetails => true;

        public void CloseLogFile() => closed++;
    }

    [Fact]
    public void A_dump_names_the_callers_of_each_draw()
    {
        var dump = new Dump();
        SimulationRandom.Dump = dump;
        DrawTwice();

        Assert.Equal(1, dump.closed);
        string[] lines = SimulationRandom.CallStacks.ToString().Split(Environment.NewLine);
        // Each line ends with the number of the draw and the seed before it, here 1 and 1. It
        // begins with the test, which is the caller of DrawTwice.
        Assert.Matches(
            $@"^{nameof(RandomNumbersTests)}::{nameof(A_dump_names_the_callers_of_each_draw)}:\d+:1:1$",
            lines[0]
        );
        Assert.Contains(lines, line => line.EndsWith(":2:2745024")); // the second draw and the seed before it
    }

    /// <summary>
    /// If this were inlined, its frame would vanish from the call stack and the dump would name
    /// other callers.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static void DrawTwice()
    {
        SimulationRandom.Range(0, 10);
        SimulationRandom.Range(0, 10);
    }
}
