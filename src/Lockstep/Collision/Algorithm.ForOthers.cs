using System.Runtime.InteropServices;

namespace Lockstep;

// The same for lists, for other rooms: from one index up to, but without, another. Results are indices of the list.
public static partial class Algorithm
{
    public static void Swap<T>(IList<T> data, int a, int b) => (data[a], data[b]) = (data[b], data[a]);

    public static int Partition<T>(List<T> data, int first, int last, Comparison<T> comp) =>
        first + Partition(Part(data, first, last), comp);

    public static int Partition<T>(List<T> data, int first, int last, Predicate<T> pred) =>
        first + Partition(Part(data, first, last), pred);

    public static T NthElement<T>(List<T> data, int first, int nth, int last, Comparison<T> comp) =>
        NthElement(Part(data, first, last), nth - first, comp);

    private static Span<T> Part<T>(List<T> data, int first, int last) => CollectionsMarshal.AsSpan(data)[first..last];
}
