using System.Runtime.InteropServices;

namespace Lockstep;

// For the code of other rooms: the same in a part of a list, from the index "first" up to the one before "last". Indices
// are those of the whole list.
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
