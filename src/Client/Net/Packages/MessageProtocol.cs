/*
 * Turns messages into bytes and back: a head with type, id and route, then a body that is binary
 * if the route has a schema and JSON otherwise. Only the body is encrypted, because the receiver
 * needs the head to find where it starts. A response carries no route, so Encode notes the route
 * of each request in reqMap and Decode takes it out again by id. Requests and their responses must
 * therefore pass through the same instance.
 */
using System.Buffers;
using System.Globalization;
using System.Text;
using Engine;
using Korlink.Common;
using Korlink.Protobuf;

namespace Korlink;

/// <summary>
/// The numbers travel in the head, so their order is part of the format. Decode also relies on
/// MSG_PUSH being the highest.
/// </summary>
public enum MessageType
{
    MSG_REQUEST,
    MSG_NOTIFY,
    MSG_RESPONSE,
    MSG_PUSH,
}

/// <summary>A received message.</summary>
/// <param name="Route">The route; a response has that of its request.</param>
/// <param name="ID">The id of the request; 0 for messages without one.</param>
public readonly record struct Message(MessageType Type, string Route, uint ID, object Data);

/// <summary>Writes and reads the messages of one connection.</summary>
public sealed class MessageProtocol
{
    /// <summary>
    /// The head stores the length of a written-out route in a single byte.
    /// </summary>
    private const int RouteLimit = 255;
    private const int RouteMask = 1;
    private const int TypeMask = 7;
    private const int MaxWarnings = 100;

    private readonly Dictionary<string, ushort> dict = [];
    private readonly Dictionary<ushort, string> abbrs = [];
    /// <summary>
    /// Requests that wait for a response, by id. An id can be used again once its response has been
    /// taken.
    /// </summary>
    private readonly Dictionary<uint, string> reqMap = [];
    private readonly ArrayBufferWriter<byte> json = new();
    private readonly HashSet<string> routesWithoutSchema = [];
    private readonly Protobuf.Protobuf protobuf;
    private readonly Rc4Encrypt? cipher;

    /// <param name="dict">The numbers of routes.</param>
    /// <param name="receivedProtos">The schemas of received messages.</param>
    /// <param name="sentProtos">The schemas of sent messages.</param>
    /// <param name="cipher">Null for unencrypted messages.</param>
    public MessageProtocol(JsonObject dict, JsonObject receivedProtos, JsonObject sentProtos, Rc4Encrypt? cipher = null)
    {
        foreach ((string route, object? number) in dict)
        {
            // Numbers outside 0 to 65535 throw here. The two Add calls below refuse a repeated
            // route or number, so the mapping is unique in both directions.
            ushort code = Convert.ToUInt16(number, CultureInfo.InvariantCulture);
            this.dict.Add(route, code);
            abbrs.Add(code, route);
        }
        protobuf = new(sentProtos, receivedProtos);
        this.cipher = cipher;
    }

    /// <summary>The bytes belong to the thread's open frame of the memory pool.</summary>
    public Bytes Encode(string route, uint id, MessageType type, object? msg)
    {
        if (Encoding.UTF8.GetByteCount(route) > RouteLimit)
            throw new ArgumentException("Route is too long!");
        JsonText.RefuseTable(msg);
        // A notification has no id. Servers recognise it only if it is marked as a push.
        if (id == 0 && type == MessageType.MSG_REQUEST)
            type = MessageType.MSG_PUSH;

        var target = new MessageWriter();
        WriteHead(route, id, type, ref target);
        // Marks the end of the head, so that the cipher below leaves the head readable.
        int start = target.Length;
        if (protobuf.CanEncode(route))
            protobuf.Encode(route, msg, ref target);
        else
            WriteJson(msg ?? new JsonObject(), ref target);
        cipher?.Apply(target.From(start));

        // Registered only after the body has been written, so a message that fails to encode
        // leaves no open request behind.
        if (type == MessageType.MSG_REQUEST && !reqMap.TryAdd(id, route))
            throw new InvalidOperationException($"Request {id} still waits for its response");
        return target.Finish();
    }

    /// <summary>Decrypts the body in place.</summary>
    /// <exception cref="FormatException">The bytes are no valid message, or answer no open request.</exception>
    /// <exception cref="System.Text.Json.JsonException">The body isn't JSON, though it should be.</exception>
    public Message Decode(Span<byte> bytes)
    {
        var source = new MessageReader(bytes);
        byte flag = source.ReadByte();
        // Bit 0 tells whether the route is a number, and the next three bits are the type. A push
        // with a numbered route has the flag 3 << 1 | 1 = 7, and 7 >> 1 & 7 gives 3 again. Values
        // 4 to 7 end in the exception below.
        var type = (MessageType)(flag >> 1 & TypeMask);
        uint id = type is MessageType.MSG_REQUEST or MessageType.MSG_RESPONSE ? source.ReadUInt32() : 0;
        string route = type switch
        {
            MessageType.MSG_RESPONSE => TakeRequest(id),
            MessageType.MSG_REQUEST when id == 0 => throw new FormatException("request does not have request id"),
            <= MessageType.MSG_PUSH => ReadRoute((flag & RouteMask) != 0, ref source),
            _ => throw new FormatException($"there are no messages of type {type}"),
        };
        // Counting back from the end yields a writable slice of the caller's buffer: with 10 bytes
        // and 7 unread, the body is bytes[3..]. The cipher XORs, so the call that encrypts also
        // decrypts.
        Span<byte> body = bytes[^source.Rest.Length..];
        cipher?.Apply(body);
        return new(type, route, id, ReadBody(route, body));
    }

    private void WriteHead(string route, uint id, MessageType type, ref MessageWriter target)
    {
        bool hasRoute = type != MessageType.MSG_RESPONSE;
        // A response leaves the bit clear even if its route has a number, since no route follows.
        bool isShort = dict.TryGetValue(route, out ushort code) && hasRoute;
        target.WriteByte((byte)((int)type << 1 | (isShort ? RouteMask : 0)));
        if (id != 0)
            target.WriteUInt32(id);
        if (isShort)
            target.WriteUInt16BigEndian(code);
        else if (hasRoute)
        {
            // The cast can't overflow, because Encode has already refused routes above RouteLimit.
            target.WriteByte((byte)Encoding.UTF8.GetByteCount(route));
            target.WriteText(route);
        }
    }

    private void WriteJson(object msg, ref MessageWriter target)
    {
        // Anything but an object goes out as its plain text, so a string gets no quotes.
        if (msg is not JsonObject)
        {
            target.WriteText($"{msg}");
            return;
        }
        // The buffer serves all JSON bodies; without the reset, the previous one would be sent
        // again in front of this one.
        json.ResetWrittenCount();
        JsonText.Write(msg, json);
        target.WriteBytes(json.WrittenSpan);
    }

    /// <summary>
    /// Removing the entry makes a second response with the same id fail.
    /// </summary>
    private string TakeRequest(uint id) =>
        reqMap.Remove(id, out string? route) ? route : throw new FormatException("response does not have request id");

    private string ReadRoute(bool isShort, ref MessageReader source)
    {
        if (!isShort)
            return Encoding.UTF8.GetString(source.ReadBytes(source.ReadByte()));
        return abbrs.GetValueOrDefault(source.ReadUInt16BigEndian())
            ?? throw new FormatException("Invalid routeId. \nDo you forget to update the dictionary.json?");
    }

    private object ReadBody(string route, ReadOnlySpan<byte> body)
    {
        if (protobuf.CanDecode(route))
            return protobuf.Decode(route, body);
        // The count is checked first, so both the set and the log stop growing after 100 routes.
        // Add returns false for a route already reported.
        if (routesWithoutSchema.Count < MaxWarnings && routesWithoutSchema.Add(route))
            Log.Warning($"[Korlink] not registered in protocol file:{route}");
        return JsonText.Parse(body) as JsonObject ?? throw new FormatException($"the body of {route} is no object");
    }
}
