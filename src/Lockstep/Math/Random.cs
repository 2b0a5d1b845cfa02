namespace Lockstep.Math;

/// <summary>A small seeded generator. The battle draws its numbers elsewhere.</summary>
public class Random(uint seed)
{
    public ulong randSeed = seed;

    /// <summary>A random number from 0 to 0.0999, not to 1.</summary>
    public LFloat value => LFloat.FromRaw(Next() % 1000);

    public uint Next()
    {
        randSeed = randSeed * 1103515245 + 36153;
        return (uint)(randSeed >> 16);
    }

    /// <summary>From 0 to below <paramref name="max"/>; 0 if that is 0.</summary>
    public uint Next(uint max) => (uint)Below(max);

    /// <summary>From 0 to below the size of <paramref name="max"/>, whatever its sign.</summary>
    public int Next(int max) => (int)Below(max);

    public uint Range(uint min, uint max)
    {
        CheckBounds(min, max);
        return min + (uint)Below(max - min);
    }

    /// <summary>From <paramref name="min"/> to below <paramref name="max"/>. A single choice uses up no number.</summary>
    public int Range(int min, int max) => max - 1 <= min ? min : min + (int)Below(max - min);

    /// <summary>From <paramref name="min"/> to below <paramref name="max"/>, which lie less than 429496.7296 apart.</summary>
    public LFloat Range(LFloat min, LFloat max)
    {
        CheckBounds(min, max);
        return LFloat.FromRaw(min._val + Below((uint)(max._val - min._val)));
    }

    private long Below(long limit)
    {
        uint number = Next();
        return limit == 0 ? 0 : number % limit;
    }

    private static void CheckBounds<T>(T min, T max)
        where T : IComparable<T>
    {
        if (max.CompareTo(min) < 0)
            throw new ArgumentOutOfRangeException("minValue", $"'{min}' cannot be greater than {max}.");
    }
}
