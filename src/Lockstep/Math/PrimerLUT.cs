namespace Lockstep.Math;

/// <summary>The primes below 10000, from which hashes of fixed-point values are mixed.</summary>
public static class PrimerLUT
{
    public static readonly int[] primers = Enumerable.Range(2, 9998).Where(IsPrime).ToArray();

    /// <summary>The prime at an index of any size or sign, counted round and round the table.</summary>
    public static int GetPrimer(int idx)
    {
        int index = idx % primers.Length;
        return primers[index < 0 ? index + primers.Length : index];
    }

    /// <summary>Counts the low 32 bits.</summary>
    public static int GetPrimer(long idx) => GetPrimer((int)idx);

    private static bool IsPrime(int number)
    {
        for (int divisor = 2; divisor * divisor <= number; divisor++)
        {
            if (number % divisor == 0)
                return false;
        }
        return true;
    }
}
