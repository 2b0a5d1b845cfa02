/*
 * Times writing and reading of one sample message in three forms: by a table of fields, the same
 * with a key, and as JSON. Run registers the fields for one route and gives Report a protocol for
 * each form. Report encodes the message once, to learn its size and to have bytes to read, and
 * then measures both directions apart.
 */
using Korlink;
using Korlink.Common;

/// <summary>
/// Encoding and decoding of messages. Goals: less than 2 µs each for 200 bytes, encoding without allocations, decoding
/// with those for the values only.
/// </summary>
public sealed class MessageBenchmark : IBenchmark
{
    private const string Route = "room.roomHandler.requestRoomCommand";

    /// <summary>
    /// The names have to match those in the field table in Run. Whole numbers are stored as long,
    /// hence the suffixes and the cast; the items run from 300 to 372 in steps of 3.
    /// </summary>
    private static readonly JsonObject message = new()
    {
        ["command"] =
            "an order of a hundred letters, as a chat or a room's name may have, with some more letters to fill it",
        ["roomID"] = 123_456L,
        ["hp"] = -2500L,
        ["speed"] = 4.5,
        ["hero"] = new JsonObject { ["name"] = "Knight of the morning", ["level"] = 17L },
        ["items"] = new JsonArray(Enumerable.Range(100, 25).Select(id => (object)(long)(id * 3))),
    };

    public void Run()
    {
        JsonObject fields = (JsonObject)
            JsonText.Parse(
                """
                {"required string command":1,"optional uInt32 roomID":2,"optional sInt32 hp":3,"optional float speed":4,
                 "message Hero":{"optional string name":1,"optional uInt32 level":2},"optional Hero hero":5,
                 "repeated uInt32 items":6}
                """
            )!;
        // Both directions get the same fields, so that a protocol can read what it has written
        // itself.
        ProtoManager.InitOrignalProtos(new() { [Route] = fields }, new() { [Route] = fields }, []);
        Report("by its fields", new(ProtoManager.dict, ProtoManager.serverProtos, ProtoManager.clientProtos));
        Report(
            "by its fields, enciphered",
            new(ProtoManager.dict, ProtoManager.serverProtos, ProtoManager.clientProtos, new("key"u8))
        );
        // Without field tables the protocol finds none for the route and falls back on JSON.
        Report("as JSON", new(ProtoManager.dict, [], []));
    }

    private static void Report(string how, MessageProtocol protocol)
    {
        MemoryPool pool = MemoryPool.Instance;
        // Takes a copy, since the loop below keeps using the pool.
        byte[] written = protocol.Encode(Route, 0, MessageType.MSG_PUSH, message).Span.ToArray();
        Measure.Report(
            $"writing {written.Length} bytes {how}",
            10_000,
            calls =>
            {
                for (int i = 0; i < calls; i++)
                {
                    // Each message gets a pool frame of its own, so that buffers can be used again
                    // instead of piling up over the calls.
                    pool.BeginFrame();
                    protocol.Encode(Route, 0, MessageType.MSG_PUSH, message);
                    pool.CollectFrame();
                }
            }
        );
        byte[] copy = new byte[written.Length];
        Measure.Report(
            $"reading {written.Length} bytes {how}",
            10_000,
            calls =>
            {
                for (int i = 0; i < calls; i++)
                {
                    // Decoding decrypts the array in place.
                    written.CopyTo(copy, 0);
                    protocol.Decode(copy);
                }
            }
        );
    }
}
