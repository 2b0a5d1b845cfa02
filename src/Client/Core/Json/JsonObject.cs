/// <summary>
/// Free-form JSON for messages and scripts: values by key, in the order in which they came. Holds texts, booleans, whole
/// numbers as long, others as double, <see cref="JsonObject"/>, <see cref="JsonArray"/>, null, and whatever else is put in.
/// </summary>
public sealed class JsonObject : OrderedDictionary<string, object?>
{
    public override string ToString() => JsonText.Write(this);
}

/// <summary>A list in free-form JSON, of the same values as a <see cref="JsonObject"/>.</summary>
public sealed class JsonArray : List<object?>
{
    public JsonArray() { }

    public JsonArray(IEnumerable<object?> values)
        : base(values) { }

    public override string ToString() => JsonText.Write(this);
}
