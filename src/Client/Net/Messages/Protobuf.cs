namespace Korlink.Protobuf;

/// <summary>The compact binary form of messages, for routes whose schemas both sides know.</summary>
/// <param name="encodeProtos">The schemas of the messages that this side sends, by route.</param>
/// <param name="decodeProtos">The schemas of the messages that it receives.</param>
public sealed class Protobuf(JsonObject encodeProtos, JsonObject decodeProtos)
{
    /// <summary>Makes the messages of routes that have a class of their own.</summary>
    public static readonly Dictionary<string, Func<StaticProtoBase>> StaticTypes = [];

    private readonly MsgEncoder encoder = new(encodeProtos);
    private readonly MsgDecoder decoder = new(decodeProtos);

    public bool CanEncode(string route) => encoder.Knows(route);

    public bool CanDecode(string route) => decoder.Knows(route);

    public void Encode(string route, object? msg, ref MessageWriter target)
    {
        if (msg is StaticProtoBase message)
            message.EncodeFields(ref target);
        else
            encoder.Encode(route, (JsonObject?)msg ?? [], ref target);
    }

    /// <summary>A <see cref="JsonObject"/>, or the route's own class.</summary>
    /// <exception cref="FormatException">The bytes don't follow the schema.</exception>
    public object Decode(string route, ReadOnlySpan<byte> bytes)
    {
        if (!StaticTypes.TryGetValue(route, out Func<StaticProtoBase>? make))
            return decoder.Decode(route, bytes);
        StaticProtoBase message = make();
        message.Decode(new(bytes));
        return message;
    }
}
