using System.Globalization;

namespace Korlink.Protobuf;

/// <summary>How a field's value is encoded.</summary>
internal enum ValueKind
{
    Message,
    UInt32,
    SInt32,
    Float,
    Double,
    String,
    Byte,
}

/// <summary>One field of a message.</summary>
internal sealed class Field
{
    // The second number, the wire type, is part of a field's key. The decoder doesn't need it.
    private static readonly Dictionary<string, (ValueKind Kind, uint WireType)> types = new()
    {
        ["uInt32"] = (ValueKind.UInt32, 0),
        ["sInt32"] = (ValueKind.SInt32, 0),
        ["int32"] = (ValueKind.SInt32, 0),
        ["double"] = (ValueKind.Double, 1),
        ["float"] = (ValueKind.Float, 5),
        ["string"] = (ValueKind.String, 2),
        ["byte"] = (ValueKind.Byte, 2),
    };

    public Field(string name, JsonObject info)
    {
        Name = name;
        Type = (string)info["type"]!;
        IsRequired = Equals(info["option"], "required");
        IsRepeated = Equals(info["option"], "repeated");
        (Kind, uint wireType) = types.GetValueOrDefault(Type, (ValueKind.Message, 2u));
        Key = Convert.ToUInt32(info["tag"], CultureInfo.InvariantCulture) << 3 | wireType;
    }

    public string Name { get; }
    public string Type { get; }
    public bool IsRequired { get; }
    public bool IsRepeated { get; }
    public ValueKind Kind { get; }

    /// <summary>The number that precedes the value in a message.</summary>
    public uint Key { get; }

    /// <summary>The schema of the message that the field holds; null if its type is unknown.</summary>
    public MessageSchema? Message { get; set; }
}
