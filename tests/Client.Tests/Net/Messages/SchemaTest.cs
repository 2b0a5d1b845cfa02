using Korlink.Protobuf;

/// <summary>Messages of one route, "a.b.c", whose fields each case tells.</summary>
public abstract class SchemaTest : WorldTest
{
    protected const string Route = "a.b.c";

    protected static Protobuf Learn(string fields)
    {
        ProtoManager.InitOrignalProtos(
            new() { [Route] = JsonText.Parse(fields) },
            new() { [Route] = JsonText.Parse(fields) },
            []
        );
        return new(ProtoManager.clientProtos, ProtoManager.serverProtos);
    }

    protected static byte[] Encode(Protobuf codec, object? message)
    {
        var target = new MessageWriter();
        codec.Encode(Route, message, ref target);
        return target.From(0).ToArray();
    }

    protected static string Hex(byte[] bytes) => BitConverter.ToString(bytes).Replace('-', ' ');
}
