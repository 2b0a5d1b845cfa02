/// <summary>Reads frames from outside. Missing or wrong values throw instead of becoming defaults.</summary>
internal static class FrameJson
{
    /// <summary>
    /// A missing name yields null and ends in the throwing case, as do texts and fractions.
    /// </summary>
    public static long NeedLong(this JsonObject json, string name) =>
        json.GetValueOrDefault(name) switch
        {
            long number => number,
            int number => number,
            _ => throw new FormatException($"\"{name}\" is missing or no whole number"),
        };

    /// <summary>
    /// Checks the range before the cast, which could otherwise wrap: 2147483648 throws instead of
    /// becoming -2147483648.
    /// </summary>
    public static int NeedInt(this JsonObject json, string name) =>
        json.NeedLong(name) is >= int.MinValue and <= int.MaxValue and var number
            ? (int)number
            : throw new FormatException($"\"{name}\" is too large");

    /// <summary>
    /// Not an iterator itself, so a missing or overlong list throws at the call, before the caller
    /// handles any item. A count equal to the limit passes.
    /// </summary>
    public static IEnumerable<JsonObject> NeedObjects(this JsonObject json, string name, int most)
    {
        if (json.GetValueOrDefault(name) is not JsonArray array)
            throw new FormatException($"\"{name}\" is missing or no list");
        if (array.Count > most)
            throw new FormatException($"\"{name}\" holds {array.Count} objects, more than {most}");
        // Runs lazily: a wrong item throws only when the enumeration reaches it, after the earlier
        // ones were handed out.
        return array.Select(item =>
            item as JsonObject ?? throw new FormatException($"\"{name}\" holds more than objects")
        );
    }
}
