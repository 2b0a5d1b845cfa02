using Engine;

// Reading free-form JSON. An absent key gives the type's default, and logs a warning except in the "Loosely" getters.
public static partial class CommonExtern
{
    public static string GetString(this JsonObject json, string key) => Read(json, key, ToText);

    public static int GetInt(this JsonObject json, string key) => Read(json, key, ToInt);

    public static bool GetBoolean(this JsonObject json, string key) => Read(json, key, ToBoolean);

    public static float GetFloat(this JsonObject json, string key) => Read(json, key, ToFloat);

    public static int GetIntLoosely(this JsonObject json, string key) => As(key, json.GetValueOrDefault(key), ToInt);

    public static float GetFloatLoosely(this JsonObject json, string key) =>
        As(key, json.GetValueOrDefault(key), ToFloat);

    public static void SetString(this JsonObject json, string key, string value) => Replace(json, key, value);

    public static void SetInt(this JsonObject json, string key, int value) => Replace(json, key, (long)value);

    public static void SetFloat(this JsonObject json, string key, float value) => Replace(json, key, (double)value);

    public static JsonArray ToJsonArray<T>(IEnumerable<T> list, Func<T, object?> converter) =>
        new(list.Select(converter));

    public static List<T> ToList<T>(JsonArray array, Func<object?, T> converter) => array.ConvertAll(converter.Invoke);

    private static T Read<T>(JsonObject json, string key, Func<object?, T> convert)
    {
        WarnIfAbsent(json, key);
        return As(key, json.GetValueOrDefault(key), convert);
    }

    private static void Replace(JsonObject json, string key, object value)
    {
        if (!WarnIfAbsent(json, key))
            json[key] = value;
    }

    private static bool WarnIfAbsent(JsonObject json, string key)
    {
        bool isAbsent = !json.ContainsKey(key);
        if (isAbsent)
            Log.Warning($"Cannot find the key [{key}] in the json object [{json}]");
        return isAbsent;
    }
}
