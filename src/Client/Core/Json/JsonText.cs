/*
 * Turns JSON text into free-form values and back, in one recursive pass each way. Parsing moves a
 * single reader forward through the UTF-8 bytes, and objects and arrays call back into the general
 * read for their members. Writing picks a JSON form by each value's runtime type and sends the
 * bytes to a buffer, under limits on depth and length. The two directions aren't exact mirrors:
 * types without a JSON form of their own come back as texts or plain numbers.
 */
using System.Buffers;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using Lockstep.Math;
using Lua;

/// <summary>JSON text to and from <see cref="JsonObject"/>, <see cref="JsonArray"/> and plain values.</summary>
public static class JsonText
{
    /// <summary>
    /// Holds for writing only. It also ends an object graph that contains itself: the writer throws
    /// an InvalidOperationException on opening level 257.
    /// </summary>
    private const int MaxNesting = 256;

    // An object that is referenced many times is written each time, so a small object graph could give an endless text.
    private const int LongestText = 1 << 26;

    /// <summary>
    /// The relaxed encoder leaves letters beyond ASCII and characters such as &lt; and &amp; as
    /// they are; quotes and backslashes are still escaped.
    /// </summary>
    private static readonly JsonWriterOptions writing = new()
    {
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        MaxDepth = MaxNesting,
    };

    /// <exception cref="JsonException">The text isn't JSON, or is nested more than 64 deep.</exception>
    public static object? Parse(string text) => Parse(Encoding.UTF8.GetBytes(text));

    /// <inheritdoc cref="Parse(string)"/>
    public static object? Parse(ReadOnlySpan<byte> utf8)
    {
        var reader = new Utf8JsonReader(utf8);
        try
        {
            reader.Read();
            object? value = Read(ref reader);
            reader.Read(); // Throws if anything follows the value.
            return value;
        }
        catch (InvalidOperationException exception)
        {
            throw new JsonException("A text in it holds no valid characters", exception);
        }
    }

    public static string Write(object? value)
    {
        var bytes = new ArrayBufferWriter<byte>();
        Write(value, bytes);
        return Encoding.UTF8.GetString(bytes.WrittenSpan);
    }

    /// <summary>Writes a value as JSON, in UTF-8.</summary>
    public static void Write(object? value, IBufferWriter<byte> target)
    {
        // Disposal flushes the last bytes into the target, so they are complete only after this
        // method returns. If a value throws midway, the target may already hold part of the text.
        using var writer = new Utf8JsonWriter(target, writing);
        Write(writer, value);
    }

    /// <summary>The value itself. A script's table is refused, since no server could read what became of it.</summary>
    /// <exception cref="ArgumentException">It is a table.</exception>
    public static object? RefuseTable(object? value) =>
        value is TableHandle
            ? throw new ArgumentException("A table isn't JSON: put its values into a JsonObject or a JsonArray")
            : value;

    /// <summary>
    /// Expects the reader on the value's first token and leaves it on the last one, which the loops
    /// for objects and arrays rely on. The cast to object keeps 5 a long; without it, both branches
    /// would become double. 5.0 and 9223372036854775808 don't fit TryGetInt64 and become double.
    /// </summary>
    private static object? Read(ref Utf8JsonReader reader) =>
        reader.TokenType switch
        {
            JsonTokenType.StartObject => ReadObject(ref reader),
            JsonTokenType.StartArray => ReadArray(ref reader),
            JsonTokenType.String => reader.GetString(),
            JsonTokenType.Number => reader.TryGetInt64(out long whole) ? (object)whole : reader.GetDouble(),
            JsonTokenType.True => true,
            JsonTokenType.False => false,
            _ => null,
        };

    private static JsonObject ReadObject(ref Utf8JsonReader reader)
    {
        var result = new JsonObject();
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            string key = reader.GetString()!;
            reader.Read();
            // The indexer accepts a repeated key, where Add would throw: {"a":1,"b":2,"a":3} gives
            // a = 3, still before b.
            result[key] = Read(ref reader);
        }
        return result;
    }

    private static JsonArray ReadArray(ref Utf8JsonReader reader)
    {
        var result = new JsonArray();
        while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
            result.Add(Read(ref reader));
        return result;
    }

    private static void Write(Utf8JsonWriter writer, object? value)
    {
        // Checked before each value, at every level, so the text can pass the limit by no more
        // than what is written between two checks.
        if (writer.BytesCommitted + writer.BytesPending > LongestText)
            throw new InvalidOperationException("The JSON text gets too long");
        RefuseTable(value);
        switch (value)
        {
            case null:
                writer.WriteNullValue();
                break;
            case bool truth:
                writer.WriteBooleanValue(truth);
                break;
            case double number when double.IsFinite(number):
                writer.WriteNumberValue(number);
                break;
            case float number when float.IsFinite(number):
                writer.WriteNumberValue(number);
                break;
            case decimal number:
                writer.WriteNumberValue(number);
                break;
            // Must come before the integer case, because Convert.ToInt64 overflows above
            // long.MaxValue.
            case ulong number:
                writer.WriteNumberValue(number);
                break;
            // Only the raw value is written, so reading it back gives a plain number.
            case LFloat number:
                writer.WriteNumberValue(number.RawValue);
                break;
            case var number when Cells.IsInteger(number):
                writer.WriteNumberValue(Convert.ToInt64(number));
                break;
            case JsonObject members:
                writer.WriteStartObject();
                foreach ((string key, object? member) in members)
                {
                    writer.WritePropertyName(key);
                    Write(writer, member);
                }
                writer.WriteEndObject();
                break;
            case JsonArray elements:
                writer.WriteStartArray();
                foreach (object? element in elements)
                    Write(writer, element);
                writer.WriteEndArray();
                break;
            default:
                // Takes strings and whatever no case above matched, as the text of its ToString.
                writer.WriteStringValue(value.ToString());
                break;
        }
    }
}
