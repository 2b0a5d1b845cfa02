using Lockstep.Math;

/// <summary>
/// Moves 100 agents at random with a fixed seed, and prints a checksum of the result, which must be the same in every
/// run and on every machine.
/// </summary>
public class SeededWalk : IBenchmark
{
    private const int Agents = 100;
    private const int Steps = 1000;
    private const ulong Recorded = 0x97c9b30df3b05d82;

    private readonly LVector3[] places = new LVector3[Agents];
    private readonly LQuaternion[] facings = new LQuaternion[Agents];

    public void Run()
    {
        Measure.Report($"a step of {Agents} agents", Steps, Walk);
        ulong digest = Digest();
        Console.WriteLine($"  state {digest:x16}, {(digest == Recorded ? "as recorded" : $"not {Recorded:x16}")}");
    }

    private void Walk(int steps)
    {
        SimulationRandom.Seed = 1;
        Array.Clear(places);
        Array.Fill(facings, LQuaternion.identity);
        for (int step = 0; step < steps; step++)
        {
            for (int agent = 0; agent < Agents; agent++)
                Step(ref places[agent], ref facings[agent]);
        }
    }

    /// <summary>Moves an agent in a random direction, or back to the centre if it is too far away.</summary>
    private static void Step(ref LVector3 place, ref LQuaternion facing)
    {
        LVector3 goal = place.magnitude > 10 ? -place : MathHelper.LRandomForward();
        facing = LQuaternion.Slerp(facing, LQuaternion.LookRotation(goal), LFloat.half);
        place += facing * LVector3.forward * SimulationRandom.Range(LFloat.zero, LFloat.half);
    }

    private ulong Digest()
    {
        ulong digest = SimulationRandom.Seed;
        for (int agent = 0; agent < Agents; agent++)
        {
            foreach (long part in (long[])[places[agent]._x, places[agent]._z, facings[agent].y._val])
                digest = digest * 31 + (ulong)part;
        }
        return digest;
    }
}
