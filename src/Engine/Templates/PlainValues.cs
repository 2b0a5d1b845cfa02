using System.Text.Json;

namespace Engine;

/// <summary>How a value is written in a file.</summary>
/// <param name="Expected">For the message about any other way of writing it.</param>
/// <param name="Read">Gives null for what it can't read.</param>
internal sealed record PlainValue(string Expected, Func<JsonElement, object?> Read);

/// <summary>The types with a short form of their own. Every other struct is written as a record or a list of its values.</summary>
internal static class PlainValues
{
    private const string WholeNumber = "a whole number";
    private const string Number = "a number";

    private static readonly Dictionary<Type, PlainValue> Known = new()
    {
        [typeof(bool)] = new("true or false", json => json.ValueKind is JsonValueKind.True or JsonValueKind.False ? json.GetBoolean() : null),
        [typeof(string)] = new("a text in quotes", json => json.ValueKind == JsonValueKind.String ? json.GetString() : null),
        [typeof(int)] = new(WholeNumber, json => IsNumber(json) && json.TryGetInt32(out int value) ? value : null),
        [typeof(long)] = new(WholeNumber, json => IsNumber(json) && json.TryGetInt64(out long value) ? value : null),
        [typeof(uint)] = new(WholeNumber, json => IsNumber(json) && json.TryGetUInt32(out uint value) ? value : null),
        [typeof(ulong)] = new(WholeNumber, json => IsNumber(json) && json.TryGetUInt64(out ulong value) ? value : null),
        [typeof(short)] = new(WholeNumber, json => IsNumber(json) && json.TryGetInt16(out short value) ? value : null),
        [typeof(ushort)] = new(WholeNumber, json => IsNumber(json) && json.TryGetUInt16(out ushort value) ? value : null),
        [typeof(byte)] = new(WholeNumber, json => IsNumber(json) && json.TryGetByte(out byte value) ? value : null),
        [typeof(sbyte)] = new(WholeNumber, json => IsNumber(json) && json.TryGetSByte(out sbyte value) ? value : null),
        [typeof(float)] = new(Number, json => IsNumber(json) && float.IsFinite(json.GetSingle()) ? json.GetSingle() : null),
        [typeof(double)] = new(Number, json => IsNumber(json) && double.IsFinite(json.GetDouble()) ? json.GetDouble() : null),
        [typeof(Color)] = new("a colour such as \"#FF8000\"", ReadColor),
        [typeof(Quaternion)] = new("a rotation as three angles in degrees", ReadRotation),
        [typeof(ValueCurve)] = new("a number, or two to choose between", ReadValueCurve),
        [typeof(ColorRange)] = new("a colour such as \"#FF8000\", or two to choose between", json => ReadColor(json) is Color one ? (ColorRange)one : null),
        [typeof(LayerMask)] = new("a list of layer names", ReadLayers),
    };

    public static PlainValue? Find(Type type) => Known.GetValueOrDefault(type);

    public static float[]? ReadFloats(JsonElement json, int count) =>
        json.ValueKind == JsonValueKind.Array && json.GetArrayLength() == count && json.EnumerateArray().All(IsNumber)
            ? [.. json.EnumerateArray().Select(item => item.GetSingle())]
            : null;

    private static bool IsNumber(JsonElement json) => json.ValueKind == JsonValueKind.Number;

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

    private static object? ReadLayers(JsonElement json)
    {
        if (json.ValueKind != JsonValueKind.Array)
            return IsNumber(json) && json.TryGetInt32(out int bits) ? new LayerMask(bits) : null;
        int mask = 0;
        foreach (JsonElement item in json.EnumerateArray())
        {
            if (item.ValueKind != JsonValueKind.String || Layers.Find(item.GetString()!) is not (>= 0 and var layer))
                return null;
            mask |= 1 << layer;
        }
        return new LayerMask(mask);
    }
}
