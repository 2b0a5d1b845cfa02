/// <summary>Deep copies of free-form JSON, for other rooms.</summary>
public static class JsonHelper
{
    /// <summary>Copies nested objects and arrays as well; all other values are shared.</summary>
    public static JsonObject DeepClone(JsonObject json)
    {
        var copy = new JsonObject();
        foreach ((string key, object? value) in json)
            copy.Add(key, CloneItem(value));
        return copy;
    }

    /// <inheritdoc cref="DeepClone(JsonObject)"/>
    public static JsonArray DeepClone(JsonArray array) => new(array.Select(CloneItem));

    private static object? CloneItem(object? value) =>
        value switch
        {
            JsonObject json => DeepClone(json),
            JsonArray array => DeepClone(array),
            _ => value,
        };
}
