namespace Lockstep;

/// <summary>Partial sorting, the same on every client. A comparison below 0 puts the first value first.</summary>
public static partial class Algorithm
{
    public static T Median<T>(T a, T b, T c, Comparison<T> comp)
    {
        if (comp(a, b) >= 0)
            (a, b) = (b, a);
        return comp(b, c) < 0 ? b
            : comp(a, c) < 0 ? c
            : a;
    }

    /// <summary>Partitions by the middle value; returns the index from which on none is smaller.</summary>
    public static int Partition<T>(Span<T> data, Comparison<T> comp)
    {
        T pivot = Median(data[0], data[^1], data[data.Length / 2], comp);
        int first = 0;
        int last = data.Length;
        while (true)
        {
            while (comp(data[first], pivot) < 0)
                first++;
            do last--;
            while (comp(pivot, data[last]) < 0);
            if (first >= last)
                return first;
            (data[first], data[last]) = (data[last], data[first]);
            first++;
        }
    }

    /// <summary>Brings the values for which <paramref name="pred"/> holds to the front and gives their number.</summary>
    public static int Partition<T>(Span<T> data, Predicate<T> pred)
    {
        int first = 0;
        int last = data.Length;
        while (true)
        {
            while (first < last && pred(data[first]))
                first++;
            do last--;
            while (last > first && !pred(data[last]));
            if (first >= last)
                return first;
            (data[first], data[last]) = (data[last], data[first]);
            first++;
        }
    }

    /// <summary>Puts the value at an index that a full sort would, none greater before or smaller after it.</summary>
    public static T NthElement<T>(Span<T> data, int nth, Comparison<T> comp)
    {
        while (data.Length > 3)
        {
            int cut = Partition(data, comp);
            if (cut > nth)
            {
                data = data[..cut];
                continue;
            }
            data = data[cut..];
            nth -= cut;
        }
        InsertionSort(data, comp);
        return data[nth];
    }

    private static void InsertionSort<T>(Span<T> data, Comparison<T> comp)
    {
        for (int i = 1; i < data.Length; i++)
        {
            for (int j = i; j > 0 && comp(data[j], data[j - 1]) < 0; j--)
                (data[j], data[j - 1]) = (data[j - 1], data[j]);
        }
    }
}
