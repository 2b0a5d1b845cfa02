/*
 * Turns received bytes into a JsonObject by walking keys and values until the bytes run out. Read
 * handles one message and calls ReadValue or ReadArray for each field; ReadValue calls Read again
 * for a nested message, on a slice that holds just that message. The schemas are built once, at
 * construction, and are only looked up afterwards.
 */
namespace Korlink.Protobuf;

/// <summary>Reads messages by their schemas.</summary>
public sealed class MsgDecoder(JsonObject protos)
{
    private const int MaxDepth = 64;

    private readonly Dictionary<string, MessageSchema> schemas = MessageSchema.ReadAll(protos);

    public bool Knows(string route) => schemas.ContainsKey(route);

    /// <exception cref="FormatException">The bytes don't follow the schema.</exception>
    public JsonObject Decode(string route, ReadOnlySpan<byte> bytes) => Read(new(bytes), schemas[route], depth: 0);

    private static JsonObject Read(MessageReader source, MessageSchema schema, int depth)
    {
        // A type may contain itself, so the bytes decide how deep the recursion goes; this keeps
        // it from exhausting the stack.
        if (depth > MaxDepth)
            throw new FormatException($"messages lie more than {MaxDepth} deep in each other");
        var message = new JsonObject();
        // A field takes two bytes or more, so many tiny messages can't make us reserve much memory.
        message.EnsureCapacity(Math.Min(schema.FieldCount, source.Rest.Length / 2));
        while (!source.IsAtEnd)
        {
            // The lowest three bits are the wire type: key 26 gives tag 3.
            uint tag = source.ReadUInt32() >> 3;
            Field field = schema.Find(tag) ?? throw new FormatException($"there is no field {tag}");
            // If a field comes twice, the later value replaces the earlier one.
            message[field.Name] = field.IsRepeated
                ? ReadArray(ref source, field, depth)
                : ReadValue(ref source, field, depth);
        }
        return message;
    }

    private static JsonArray ReadArray(ref MessageReader source, Field field, int depth)
    {
        // ReadCount rejects a count above the number of bytes left, which also bounds the capacity
        // reserved below.
        int count = source.ReadCount();
        var values = new JsonArray();
        values.EnsureCapacity(count);
        for (int i = 0; i < count; i++)
            values.Add(ReadValue(ref source, field, depth));
        return values;
    }

    private static object ReadValue(ref MessageReader source, Field field, int depth) =>
        field.Kind switch
        {
            ValueKind.UInt32 => (long)source.ReadUInt32(),
            ValueKind.SInt32 => (long)source.ReadSInt32(),
            ValueKind.Float => (double)source.ReadFloat(),
            ValueKind.Double => source.ReadDouble(),
            ValueKind.String => source.ReadString(),
            ValueKind.Byte => (long)source.ReadByte(),
            _ when field.Message != null => Read(new(source.ReadBytes(source.ReadUInt32())), field.Message, depth + 1),
            _ => throw new FormatException($"{field.Name} has the unknown type {field.Type}"),
        };
}
