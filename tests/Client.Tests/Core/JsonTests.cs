/*
 * Checks how JSON text becomes JsonObject and JsonArray trees and how these are written, copied,
 * read by key and logged. Results are largely compared as whole texts, so the order of keys and
 * the form of numbers are part of what is tested. Warnings and printed lines are read from the
 * inherited Logged list, in the order they were written.
 */
using System.Text.Json;
using Engine;
using Lockstep.Math;

public class JsonTests : WorldTest
{
    [Fact]
    public void A_clone_changes_alone()
    {
        var json = (JsonObject)JsonText.Parse("""{"b":[{"c":1}],"a":2}""")!;
        JsonObject copy = JsonHelper.DeepClone(json);
        ((JsonObject)((JsonArray)copy["b"]!)[0]!)["c"] = 3L;
        Assert.Equal("""{"b":[{"c":1}],"a":2}""", json.ToString());
        Assert.Equal("""{"b":[{"c":3}],"a":2}""", copy.ToString());
    }

    [Fact]
    public void Text_and_objects_turn_into_each_other()
    {
        // The id is 2^53 + 1, which a double cannot hold, so it survives only when whole numbers
        // are read as long.
        const string Text = """{"id":9007199254740993,"share":0.25,"list":[true,null,{"名":"a\"b"}],"last":{}}""";
        var json = (JsonObject)JsonText.Parse(Text)!;
        Assert.Equal(9007199254740993L, json["id"]);
        Assert.Equal(Text, json.ToString());

        // A fixed-point number is written as its raw value, 10000 for one, and an enum by its
        // name. One object may stand twice in an array, since that is no circle.
        var shared = new JsonObject { ["raw"] = LFloat.one };
        Assert.Equal(
            """[{"raw":10000},{"raw":10000},"Info"]""",
            new JsonArray([shared, shared, LogLevel.Info]).ToString()
        );
    }

    [Theory]
    [InlineData("")]
    [InlineData("{\"a\":1")]
    [InlineData("[1] 2")]
    [InlineData("{'a':1}")]
    public void Broken_text_is_refused(string text) => Assert.ThrowsAny<JsonException>(() => JsonText.Parse(text));

    [Fact]
    public void Deep_nesting_is_refused() =>
        Assert.ThrowsAny<JsonException>(() => JsonText.Parse(new string('[', 100_000)));

    [Fact]
    public void Objects_that_stand_for_an_endless_text_are_refused()
    {
        var circle = new JsonArray();
        circle.Add(circle);
        Assert.Throws<InvalidOperationException>(circle.ToString);

        // No circle here: 40 doublings need few objects but stand for 2^40 empty arrays, so a
        // search for circles alone would not stop the writing.
        var doubled = new JsonArray();
        for (int i = 0; i < 40; i++)
            doubled = new([doubled, doubled]);
        Assert.Throws<InvalidOperationException>(doubled.ToString);
    }

    [Fact]
    public void An_absent_key_is_reported_unless_read_loosely()
    {
        var json = new JsonObject { ["full"] = 12L, ["none"] = null };
        Assert.Equal((0, 0f, 12), (json.GetIntLoosely("main"), json.GetFloatLoosely("main"), json.GetInt("full")));
        Assert.Equal("", json.GetString("none"));
        Assert.Empty(Logged);

        Assert.Equal("", json.GetString("main"));
        // Setting an absent key warns and adds nothing, so the second message shows the same two
        // keys as the first.
        json.SetInt("main", 1);
        const string Missing = """Cannot find the key [main] in the json object [{"full":12,"none":null}]""";
        Assert.Equal([new(LogLevel.Warning, Missing), new(LogLevel.Warning, Missing)], Logged);

        json.SetInt("full", 13);
        Assert.Equal("""{"full":13,"none":null}""", json.ToString());
    }

    [Fact]
    public void Lists_convert_element_by_element()
    {
        JsonArray array = CommonExtern.ToJsonArray([1, 2], number => $"n{number}");
        Assert.Equal("""["n1","n2"]""", array.ToString());
        Assert.Equal([2, 2], CommonExtern.ToList(array, text => ((string)text!).Length));
    }

    [Fact]
    public void A_long_object_is_logged_in_pieces()
    {
        // The wrapping takes 8 characters, so 24992 times x makes a text of exactly 25000.
        var json = new JsonObject { ["t"] = new string('x', 25000 - """{"t":""}""".Length) };
        Texts.PrintJson("reply", json);
        Assert.Equal("reply, too large, split 3 parts:", Logged[0].Text);
        Assert.Equal(
            ["----[PART01]:", "----[PART02]:", "----[PART03]:"],
            Logged.Skip(1).Select(entry => entry.Text[..13])
        );
        // Each heading, such as "----[PART01]:", is 13 characters long; what follows must join up
        // without loss.
        Assert.Equal(json.ToString(), string.Concat(Logged.Skip(1).Select(entry => entry.Text[13..])));

        Texts.PrintJson("short", new() { ["a"] = 1L });
        Texts.PrintJson("none", null);
        Assert.Equal(["""short:{"a":1}""", "none"], Logged.Skip(4).Select(entry => entry.Text));
    }
}
