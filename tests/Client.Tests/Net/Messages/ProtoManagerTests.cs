/*
 * Checks how ProtoManager turns message definitions into numbered routes and field tables, and
 * which bytes a codec built from those tables writes. The tables and the route dictionary are
 * static, so a test fills them through LoadProtos or InitOrignalProtos before reading them. The
 * inherited Dispose puts empty ones in their place afterwards.
 */
using Engine;
using Korlink.Protobuf;
using KvPackSystem;

public class ProtoManagerTests : SchemaTest
{
    [Fact]
    public void They_come_with_the_games_content()
    {
        const string Command = "room.roomHandler.requestRoomCommand";
        new SceneObject("Config").AddComponent<ConfigLoader>();
        // With no pack added yet the load throws; the same call succeeds once the content is
        // there.
        Assert.Throws<InvalidDataException>(ProtoManager.LoadProtos);
        World.Types.Add(typeof(ConfigLoader).Assembly);
        World.Assets.AddPacks(World.Paths.Content);
        ProtoManager.LoadProtos();
        Assert.Equal(
            $$"""{"{{Command}}":1,"replicator.replicationHandler.uploadCharState":2}""",
            $"{ProtoManager.dict}"
        );

        // A codec encodes with its first table and decodes with its second, so the two sides get
        // them swapped.
        var server = new Protobuf(ProtoManager.serverProtos, ProtoManager.clientProtos);
        var client = new Protobuf(ProtoManager.clientProtos, ProtoManager.serverProtos);
        const string Answer = """{"code":200,"items":[{"itemID":7,"count":300},{"itemID":8}],"msgID":5}""";
        byte[] bytes = Encode(server, JsonText.Parse(Answer), Command);
        // 08 C8 01 is field 1 with 200. 12 opens field 2: the item count 02, then a length before
        // each item, with 300 as AC 02. 20 05 is msgID, field 4.
        Assert.Equal("08 C8 01 12 02 05 08 07 10 AC 02 02 08 08 20 05", Hex(bytes));
        Assert.Equal(Answer, $"{client.Decode(Command, bytes)}");
    }

    [Fact]
    public void Routes_are_numbered_by_the_codes_of_their_letters_then_by_the_dictionary()
    {
        // B (66) comes before b (98); a.b would sort between them but is numbered last, as it
        // comes from the dictionary.
        ProtoManager.InitOrignalProtos(new() { ["b"] = new JsonObject(), ["B"] = new JsonObject() }, [], ["a.b"]);
        Assert.Equal("""{"B":1,"b":2,"a.b":3}""", $"{ProtoManager.dict}");
        Assert.Throws<ArgumentException>(() => ProtoManager.InitOrignalProtos([], [], ["a", "a"]));
        // The call that threw has left the three entries of the earlier one in place.
        Assert.Equal(3, ProtoManager.dict.Count);
    }

    [Theory]
    [InlineData("onChat", "3")]
    [InlineData("chat.chatHandler.send", "3")]
    [InlineData("chat.send", null)]
    public void What_a_server_pushes_or_answers_may_carry_a_number(string route, string? tag)
    {
        // One field and one nested definition lead to tag 3, not 2, so the definition counts too.
        var fields = (JsonObject)JsonText.Parse("""{"optional string text":1,"message Item":{}}""")!;
        ProtoManager.InitOrignalProtos([], new() { [route] = fields }, []);
        var message = (JsonObject)ProtoManager.serverProtos[route]!;
        Assert.Equal(tag, (message.GetValueOrDefault("msgID") as JsonObject)?["tag"]?.ToString());
    }

    [Fact]
    public void The_first_field_keeps_its_number_and_malformed_ones_do_not_count()
    {
        // b repeats number 1, c has two spaces and d an unknown option, so only a remains.
        Learn("""{"optional uInt32 a":1,"optional string b":1,"optional  string c":2,"maybe string d":3}""");
        var message = (JsonObject)ProtoManager.clientProtos[Route]!;
        Assert.Equal(
            """{"a":{"option":"optional","type":"uInt32","tag":1},"__messages":{},"__tags":{"1":"a"}}""",
            $"{message}"
        );
    }
}
