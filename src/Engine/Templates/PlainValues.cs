/*
 * Turns short JSON values into C# values by way of one table that pairs a type with a reader and a
 * description of the form it accepts. Find looks up the pair, and its Read function checks the
 * JSON kind before converting. JSON of the wrong form yields null instead of an exception, so the
 * description can go into the caller's error message. Nothing here changes after the table is
 * built.
 */
using System.Globalization;
using System.Text.Json;

namespace Engine;

/// <summary>The short JSON form of a type.</summary>
/// <param name="Expected">Describes the form, for error messages.</param>
/// <param name="Read">Returns null for JSON of any other form.</param>
internal sealed record PlainValue(string Expected, Func<JsonElement, object?> Read);

/// <summary>The types with a short JSON form. All other structs are written as an object or a list of values.</summary>
internal static class PlainValues
{
    /// <summary>
    /// Each reader must box exactly the type it is listed under. That is why a single colour is
    /// cast to ColorRange before it is returned.
    /// </summary>
    private static readonly Dictionary<Type, PlainValue> Known = new()
    {
        [typeof(bool)] = new("true or false", ReadSwitch),
        [typeof(string)] = new("a text in quotes", ReadText),
        [typeof(int)] = Whole<int>(),
        [typeof(long)] = Whole<long>(),
        [typeof(uint)] = Whole<uint>(),
        [typeof(ulong)] = Whole<ulong>(),
        [typeof(short)] = Whole<short>(),
        [typeof(ushort)] = Whole<ushort>(),
        [typeof(byte)] = Whole<byte>(),
        [typeof(sbyte)] = Whole<sbyte>(),
        [typeof(float)] = Real<float>(),
        [typeof(double)] = Real<double>(),
        [typeof(Color)] = new("a colour such as \"#FF8000\"", ReadColor),
        [typeof(Quaternion)] = new("a rotation as three angles in degrees", ReadRotation),
        [typeof(ValueCurve)] = new("a number, or two to choose between", ReadValueCurve),
        [typeof(ColorRange)] = new(
            "a colour such as \"#FF8000\", or two to choose between",
            json => ReadColor(json) is Color one ? (ColorRange)one : null
        ),
        [typeof(LayerMask)] = new("a list of layer names", ReadLayers),
    };

    /// <summary>
    /// Null here means that the type has no short form, whereas null from Read means that the JSON
    /// doesn't fit.
    /// </summary>
    public static PlainValue? Find(Type type) => Known.GetValueOrDefault(type);

    /// <summary>
    /// The length must match exactly, so a result that isn't null always fits the list pattern of
    /// the caller.
    /// </summary>
    public static float[]? ReadFloats(JsonElement json, int count) =>
        json.ValueKind == JsonValueKind.Array && json.GetArrayLength() == count && json.EnumerateArray().All(IsNumber)
            ? [.. json.EnumerateArray().Select(item => item.GetSingle())]
            : null;

    private static bool IsNumber(JsonElement json) => json.ValueKind == JsonValueKind.Number;

    /// <summary>
    /// Fractions, exponents and values outside the range of T give null: for a byte, 255 is read,
    /// but 256, -1 and 1.5 are not.
    /// </summary>
    private static PlainValue Whole<T>()
        where T : struct, System.Numerics.IBinaryInteger<T> =>
        new("a whole number", json => Parse(json, NumberStyles.Integer, out T value) ? value : null);

    /// <summary>
    /// Parsing a number too large for T gives infinity instead of failing, so 1e39 as a float is
    /// only turned away by IsFinite.
    /// </summary>
    private static PlainValue Real<T>()
        where T : struct, System.Numerics.IFloatingPoint<T> =>
        new("a number", json => Parse(json, NumberStyles.Float, out T value) && T.IsFinite(value) ? value : null);

    /// <summary>
    /// Parses the digits as they stand in the file, with the invariant culture, so a point is the
    /// decimal separator on every machine.
    /// </summary>
    private static bool Parse<T>(JsonElement json, NumberStyles style, out T value)
        where T : struct, System.Numerics.INumber<T>
    {
        value = default;
        return IsNumber(json) && T.TryParse(json.GetRawText(), style, CultureInfo.InvariantCulture, out value);
    }

    private static object? ReadSwitch(JsonElement json) =>
        json.ValueKind is JsonValueKind.True or JsonValueKind.False ? json.GetBoolean() : null;

    private static object? ReadText(JsonElement json) =>
        json.ValueKind == JsonValueKind.String ? json.GetString() : null;

    private static object? ReadColor(JsonElement json)
    {
        if (json.ValueKind == JsonValueKind.String)
            return Color.TryParseHex(json.GetString(), out Color color) ? color : null;
        return ReadFloats(json, 3) is [var r, var g, var b] ? new Color(r, g, b) : null;
    }

    private static object? ReadValueCurve(JsonElement json)
    {
        if (IsNumber(json))
            return (ValueCurve)json.GetSingle();
        return ReadFloats(json, 2) is [var low, var high] ? new ValueCurve(low, high) : null;
    }

    private static object? ReadRotation(JsonElement json) =>
        ReadFloats(json, 3) is [var x, var y, var z] ? Quaternion.Euler(x, y, z) : null;

    /// <summary>
    /// A whole number is taken as the finished bit mask; a list sets one bit for each name. Layers
    /// 0 and 3 give 1 | 8 = 9, a repeated name changes nothing, and an empty list gives 0.
    /// </summary>
    private static object? ReadLayers(JsonElement json)
    {
        if (json.ValueKind != JsonValueKind.Array)
            return IsNumber(json) && json.TryGetInt32(out int bits) ? new LayerMask(bits) : null;
        int mask = 0;
        foreach (JsonElement item in json.EnumerateArray())
        {
            // One entry that is no text or names no layer makes the whole list unreadable, rather
            // than leaving out a bit unnoticed.
            if (item.ValueKind != JsonValueKind.String || Layers.Find(item.GetString()!) is not (>= 0 and var layer))
                return null;
            mask |= 1 << layer;
        }
        return new LayerMask(mask);
    }
}
