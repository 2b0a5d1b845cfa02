/*
 * Gives message tests a codec for one route and takes care of the static tables behind it. Learn
 * fills them and builds the codec, Encode and Hex make its output comparable, and Dispose empties
 * the tables so that no definition reaches the next test.
 */
using Korlink.Protobuf;

/// <summary>Messages of the route "a.b.c", whose fields each test defines.</summary>
public abstract class SchemaTest : WorldTest
{
    protected const string Route = "a.b.c";

    public override void Dispose()
    {
        ProtoManager.InitOrignalProtos([], [], []);
        base.Dispose();
    }

    protected static Protobuf Learn(string fields)
    {
        // The text is parsed twice, so the two directions don't share one tree.
        ProtoManager.InitOrignalProtos(
            new() { [Route] = JsonText.Parse(fields) },
            new() { [Route] = JsonText.Parse(fields) },
            []
        );
        return new(ProtoManager.clientProtos, ProtoManager.serverProtos);
    }

    protected static byte[] Encode(Protobuf codec, object? message, string route = Route)
    {
        var target = new MessageWriter();
        codec.Encode(route, message, ref target);
        return target.From(0).ToArray();
    }

    protected static string Hex(byte[] bytes) => BitConverter.ToString(bytes).Replace('-', ' ');
}
