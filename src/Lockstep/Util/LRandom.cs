/*
 * Passes each call to one static generator, so all callers advance the same sequence, and its
 * numbers depend on the seed and the order of calls.
 */
namespace Lockstep.Util;

/// <summary>One shared <see cref="Random"/>.</summary>
public class LRandom
{
    private static Random _i = new(3274);

    public static void SetSeed(uint seed) => _i = new Random(seed);

    public static uint Next() => _i.Next();

    public static uint Next(uint max) => _i.Next(max);

    public static int Next(int max) => _i.Next(max);

    public static uint Range(uint min, uint max) => _i.Range(min, max);

    public static int Range(int min, int max) => _i.Range(min, max);
}
