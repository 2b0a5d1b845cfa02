/*
 * Checks the bytes of messages and of the packages around them, and how a MessageProtocol reads
 * them back. A message is a flag byte, an ID if it has one, the route and then the body. A
 * protocol remembers the route of each request it encodes, because a response carries only the ID;
 * so the client that decodes a response must be the instance that wrote the request.
 */
using Korlink;
using Korlink.Common;

public class MessageProtocolTests : WorldTest
{
    private const string Route = "a.b.c";

    [Fact]
    public void Requests_and_notifications_have_these_bytes()
    {
        var client = new MessageProtocol([], [], []);
        byte[] request = Write(client, Route, 1);
        // Flag 00 is a request with its route as text, 01 the ID, 05 the length of the route; 7B
        // 7D is the body {}.
        Assert.Equal("00 01 05 61 2E 62 2E 63 7B 7D", Hex(request));
        // The package puts its type and a length of three bytes, highest first, before the
        // message: 00 00 0A for 10 bytes.
        Assert.Equal("04 00 00 0A " + Hex(request), Hex(PackageProtocol.Encode(PackageType.PKG_DATA, request).Span));
        // ID 0 makes it a notification: the flag changes to 06 and no ID is written.
        Assert.Equal("06 05 61 2E 62 2E 63 7B 7D", Hex(Write(client, Route, 0)));
        // IDs take seven bits a byte, lowest first: 300 is 2 * 128 + 44, so AC (44 + 128) and 02.
        Assert.StartsWith("00 AC 02 05 61", Hex(Write(client, Route, 300)));
        Assert.Equal("02 00 00 00", Hex(PackageProtocol.Encode(PackageType.PKG_HANDSHAKE_ACK).Span));

        var counting = new MessageProtocol(new() { [Route] = 3L }, [], []);
        // A route with a number sets the lowest bit of the flag, and two bytes, 00 03, replace its
        // length and text.
        Assert.Equal("01 01 00 03 7B 7D", Hex(Write(counting, Route, 1)));
        Assert.Equal("07 00 03 7B 7D", Hex(Write(counting, Route, 0)));
    }

    [Fact]
    public void A_response_finds_its_request_once()
    {
        var client = new MessageProtocol([], [], []);
        var server = new MessageProtocol([], [], []);
        Message request = server.Decode(Write(client, Route, 7));
        Assert.Equal((MessageType.MSG_REQUEST, Route, 7u), (request.Type, request.Route, request.ID));

        byte[] response = server
            .Encode(Route, 7, MessageType.MSG_RESPONSE, new JsonObject { ["n"] = 1 })
            .Span.ToArray();
        // Only flag 04 and ID 07 precede the body; the client has to supply the route itself.
        Assert.Equal("04 07 7B 22 6E 22 3A 31 7D", Hex(response));
        Message answer = client.Decode(response);
        Assert.Equal((Route, 7u, """{"n":1}"""), (answer.Route, answer.ID, $"{answer.Data}"));
        // The first decoding used up the remembered request, so the same ID is unknown now.
        Assert.Throws<FormatException>(() => client.Decode(response));
    }

    [Fact]
    public void A_route_has_up_to_255_bytes()
    {
        var client = new MessageProtocol([], [], []);
        // é takes two bytes in UTF-8, so this is 127 * 2 + 1 = 255 bytes in 128 characters, the
        // most that one length byte can state.
        string longest = new string('é', 127) + "e";
        Assert.Equal(longest, client.Decode(Write(client, longest, 1)).Route);
        Assert.Equal(
            "Route is too long!",
            Assert.Throws<ArgumentException>(() => Write(client, longest + "e", 2)).Message
        );
    }

    /// <summary>
    /// In turn: a route number that isn't in the dictionary, a request with ID 0, a response nobody
    /// asked for, a route shorter than its stated length, an unknown type, and no bytes.
    /// </summary>
    [Theory]
    [InlineData("07 00 02 7B 7D")]
    [InlineData("00 00 01 61 7B 7D")]
    [InlineData("04 09 7B 7D")]
    [InlineData("06 05 61")]
    [InlineData("0A 7B 7D")]
    [InlineData("")]
    public void What_is_no_message_is_refused(string bytes)
    {
        var client = new MessageProtocol(new() { [Route] = 1L }, [], []);
        Assert.Throws<FormatException>(() => client.Decode(Convert.FromHexString(bytes.Replace(" ", ""))));
    }

    [Fact]
    public void A_route_without_fields_is_told_once()
    {
        var client = new MessageProtocol([], [], []);
        client.Decode(Write(client, Route, 0));
        client.Decode(Write(client, Route, 0));
        Assert.Equal($"[Korlink] not registered in protocol file:{Route}", Assert.Single(Logged).Text);
    }

    [Fact]
    public void Only_bodies_are_enciphered_and_each_alike()
    {
        var sender = new MessageProtocol([], [], [], new([1, 2, 3]));
        var receiver = new MessageProtocol([], [], [], new([1, 2, 3]));
        byte[] message = Write(sender, Route, 0);
        Assert.StartsWith("06 05 61 2E 62 2E 63", Hex(message));
        Assert.NotEqual("7B 7D", Hex(message.AsSpan(7)));
        // The key stream starts anew with each message, so equal messages give equal bytes and can
        // be read independently of one another.
        Assert.Equal(message, Write(sender, Route, 0));
        Assert.Equal("{}", $"{receiver.Decode(message).Data}");
    }

    /// <summary>The servers' cipher differs from the published one, whose fifth byte would be 24.</summary>
    [Fact]
    public void The_cipher_is_the_one_of_the_servers()
    {
        // Zeros make the bare key stream visible, because the cipher combines it with the data by
        // exclusive or.
        byte[] zeros = new byte[8];
        new Rc4Encrypt("key"u8).Apply(zeros);
        Assert.Equal("0B 6C 34 ED 00 8F 7B 4A", Hex(zeros));
    }

    private static byte[] Write(MessageProtocol protocol, string route, uint id) =>
        protocol.Encode(route, id, MessageType.MSG_REQUEST, new JsonObject()).Span.ToArray();

    private static string Hex(ReadOnlySpan<byte> bytes) => BitConverter.ToString(bytes.ToArray()).Replace('-', ' ');
}
