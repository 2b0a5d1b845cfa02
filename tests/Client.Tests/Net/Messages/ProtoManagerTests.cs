using System.Text;
using Engine;
using KvPackSystem;

public class ProtoManagerTests : SchemaTest
{
    [Fact]
    public void They_come_from_the_configuration()
    {
        new SceneObject("Config").AddComponent<ConfigLoader>();
        Assert.Throws<InvalidDataException>(ProtoManager.LoadProtos);
        AddFile("proto.clientProtos", """{"a.b.c":{"required string command":1}}""");
        AddFile("proto.serverProtos", """{"onNews":{"required string text":1}}""");
        AddFile("proto.dictionary", """["a.b.d"]""");
        ProtoManager.LoadProtos();
        Assert.Equal("""{"a.b.c":1,"a.b.d":2}""", $"{ProtoManager.dict}");
        Assert.True(ProtoManager.clientProtos.ContainsKey("a.b.c") && ProtoManager.serverProtos.ContainsKey("onNews"));
    }

    [Fact]
    public void Routes_are_numbered_by_the_codes_of_their_letters_then_by_the_dictionary()
    {
        ProtoManager.InitOrignalProtos(new() { ["b"] = new JsonObject(), ["B"] = new JsonObject() }, [], ["a.b"]);
        Assert.Equal("""{"B":1,"b":2,"a.b":3}""", $"{ProtoManager.dict}");
        Assert.Throws<ArgumentException>(() => ProtoManager.InitOrignalProtos([], [], ["a", "a"]));
        Assert.Equal(3, ProtoManager.dict.Count);
    }

    [Theory]
    [InlineData("onChat", "3")]
    [InlineData("chat.chatHandler.send", "3")]
    [InlineData("chat.send", null)]
    public void What_a_server_pushes_or_answers_may_carry_a_number(string route, string? tag)
    {
        var fields = (JsonObject)JsonText.Parse("""{"optional string text":1,"message Item":{}}""")!;
        ProtoManager.InitOrignalProtos([], new() { [route] = fields }, []);
        var message = (JsonObject)ProtoManager.serverProtos[route]!;
        Assert.Equal(tag, (message.GetValueOrDefault("msgID") as JsonObject)?["tag"]?.ToString());
    }

    private void AddFile(string name, string text) =>
        World.Assets.Add(name, new TextAsset(name, Encoding.UTF8.GetBytes(text)));

    [Fact]
    public void The_first_field_keeps_its_number_and_malformed_ones_do_not_count()
    {
        Learn("""{"optional uInt32 a":1,"optional string b":1,"optional  string c":2,"maybe string d":3}""");
        var message = (JsonObject)ProtoManager.clientProtos[Route]!;
        Assert.Equal(
            """{"a":{"option":"optional","type":"uInt32","tag":1},"__messages":{},"__tags":{"1":"a"}}""",
            $"{message}"
        );
    }
}
