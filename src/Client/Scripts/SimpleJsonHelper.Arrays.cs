using Lua;

public static partial class SimpleJsonHelper
{
    public static JsonArray NewJsonArray() => [];

    public static void ArrayInsert(JsonArray a, object? o) => a.Add(o);

    public static void ArrayRemove(JsonArray a, object? o)
    {
        int index = ArrayIndexOf(a, o);
        if (index >= 0)
            a.RemoveAt(index);
    }

    /// <summary>The index of a value in the array, or -1.</summary>
    public static int ArrayIndexOf(JsonArray a, object? o) => a.FindIndex(element => AreEqual(element, o));

    /// <summary>The first element that a function accepts; null if that isn't an object.</summary>
    /// <param name="f">Gets [element].</param>
    public static JsonObject? ArrayFindIf(JsonArray a, FunctionHandle f)
    {
        foreach (object? element in a)
        {
            if (Ask<bool>(f, element))
                return element as JsonObject;
        }
        return null;
    }

    /// <summary>Removes what <see cref="ArrayFindIf"/> finds.</summary>
    public static void ArrayRemoveIf(JsonArray a, FunctionHandle f)
    {
        if (ArrayFindIf(a, f) is { } found)
            a.Remove(found);
    }

    /// <summary>The function may change the array: elements that it appends are visited as well.</summary>
    /// <param name="f">Gets the element and its index.</param>
    public static void ArrayEach(JsonArray a, FunctionHandle f)
    {
        for (int i = 0; i < a.Count; i++)
            f.Call(a[i], i);
    }

    /// <param name="f">Gets [element].</param>
    public static bool ArrayAllOf(JsonArray a, FunctionHandle f) => a.All(element => Ask<bool>(f, element));

    /// <inheritdoc cref="ArrayAllOf"/>
    public static bool ArrayAnyOf(JsonArray a, FunctionHandle f) => a.Any(element => Ask<bool>(f, element));

    /// <summary>The function's result for each element, without nil.</summary>
    /// <param name="f">Gets [element, index].</param>
    public static JsonArray ArrayMap(JsonArray a, FunctionHandle f) =>
        new(a.Select((element, index) => CallLua<object>(f, element, index)).Where(IsThere));

    /// <summary>Stops and returns nil when the function returns nil.</summary>
    /// <param name="f">Gets [memo, element], and gives the next memo.</param>
    public static object? ArrayReduce(JsonArray a, object? memo, FunctionHandle f)
    {
        foreach (object? element in a)
        {
            memo = CallLua<object>(f, memo, element);
            if (memo == null)
                return null;
        }
        return memo;
    }

    /// <param name="f">Gets [left, right]; -1 or less puts left first, 1 or more right.</param>
    public static void ArraySortBy(JsonArray a, FunctionHandle f)
    {
        object?[] sorted = Sort([.. a], (left, right) => (int)Ask<double>(f, left, right));
        a.Clear();
        a.AddRange(sorted);
    }

    /// <summary>A merge sort, since the framework's own may throw if a script's comparisons are inconsistent.</summary>
    private static object?[] Sort(ReadOnlySpan<object?> items, Comparison<object?> compare)
    {
        if (items.Length < 2)
            return items.ToArray();
        object?[] left = Sort(items[..(items.Length / 2)], compare);
        object?[] right = Sort(items[(items.Length / 2)..], compare);
        var merged = new object?[items.Length];
        for (int i = 0, l = 0, r = 0; i < merged.Length; i++)
        {
            bool isLeft = r == right.Length || l < left.Length && compare(left[l], right[r]) <= 0;
            merged[i] = isLeft ? left[l++] : right[r++];
        }
        return merged;
    }

    /// <summary>Compares numbers by value, since those of scripts and of JSON texts differ in type.</summary>
    private static bool AreEqual(object? a, object? b) =>
        Cells.IsNumeric(a) && Cells.IsNumeric(b) ? Convert.ToDouble(a) == Convert.ToDouble(b) : Equals(a, b);
}
