using Engine;

public class TemplateTests : WorldTest
{
    public TemplateTests() => World.Types.Add(typeof(Walker).Assembly);

    private SceneObject Read(string json) => Template.Read(World, json);

    private Walker ReadWalker(string data) =>
        Read($$"""{ "components": { "Walker": { {{data}} } } }""").GetComponent<Walker>()!;

    [Fact]
    public void Fields_of_every_kind_are_set_by_name()
    {
        Walker walker = ReadWalker(
            """
            "lives": 7, "speed": 1.5, "flies": true, "title": "Sir", "gait": "Quick", "elements": ["Fire", "Ice"],
            "offset": [1, 2.5, -3], "turn": [0, 90, 0], "tint": "#FF000080", "sees": ["Default", "UI"],
            "weight": 1.2345, "place": [-0.5, 2], "scores": [3, 1, 2], "secret": 9, // Comments may stand here.
            "steps": [ { "time": 1, "sound": "a" }, {} ],
            "first": { "time": 2 },
            """
        );

        Assert.Equal(
            (7, 1.5f, true, "Sir", 9),
            (walker.lives, walker.speed, walker.flies, walker.title, walker.Secret)
        );
        Assert.Equal((Gait.Quick, Element.Fire | Element.Ice), (walker.gait, walker.elements));
        Assert.Equal(new Vector3(1f, 2.5f, -3f), walker.offset);
        Assert.True(walker.turn * Vector3.Forward == Vector3.Right);
        Assert.Equal(0x80 / 255f, walker.tint.a);
        Assert.Equal(1 << Layers.Default | 1 << Layers.UI, (int)walker.sees);
        Assert.Equal((12345, -5000, 20000), (walker.weight._val, walker.place._x, walker.place._y));
        Assert.Equal([3, 1, 2], walker.scores);
        Assert.Equal([(1f, "a"), (0.5f, "")], walker.steps.Select(step => (step.time, step.sound)));
        Assert.Equal((2f, "soft"), (walker.first.time, walker.first.sound));
    }

    [Fact]
    public void Fixed_point_numbers_can_be_given_as_stored()
    {
        Walker walker = ReadWalker(""" "weight": { "_val": 7 }, "place": { "_x": 3, "_y": -4 } """);
        Assert.Equal((7, 3, -4), (walker.weight._val, walker.place._x, walker.place._y));
    }

    [Fact]
    public void Objects_have_their_place_and_switches()
    {
        SceneObject top = Read(
            """
            { "name": "Top", "layer": "UI", "tag": "Player", "position": [1, 2, 3], "scale": 2,
              "children": [ { "name": "A", "active": false, "rotation": [0, 180, 0] }, { "name": "B", "layer": 9 } ] }
            """
        );
        SceneObject copy = top.Copy();

        Assert.Equal(("Top(Clone)", Layers.UI, "Player"), (copy.Name, copy.Layer, copy.Tag));
        Assert.Equal((new Vector3(1f, 2f, 3f), Vector3.One * 2f), (copy.Transform.Position, copy.Transform.LocalScale));
        Assert.Equal((false, Layers.UI), (copy.FindChild("A")!.ActiveSelf, copy.FindChild("A")!.Layer));
        Assert.True(copy.FindChild("A")!.Transform.Forward == Vector3.Back);
        Assert.Equal((true, 9), (copy.FindChild("B")!.ActiveInHierarchy, copy.FindChild("B")!.Layer));
    }

    [Fact]
    public void Copies_refer_to_their_own_parts_and_share_what_is_outside()
    {
        SceneObject fireball = Read("""{ "name": "Fireball" }""");
        World.Assets.Add("Fireball", fireball);
        SceneObject template = Read(
            """
            { "name": "Hero", "components": { "Walker": {
                "target": "/Body/Eye", "marker": "./Body:left", "friend": "/Pet", "projectile": "Fireball",
                "steps": [ { "mark": "/" } ] } },
              "children": [
                { "name": "Body", "components": { "Marker right": { "number": 1 }, "Marker left": { "number": 2 } },
                  "children": [ { "name": "Eye" } ] },
                { "name": "Pet", "components": { "Walker": { "marker": "../Body:Marker", "friend": ".." } } } ] }
            """
        );

        SceneObject[] copies = [template.Copy(), template.Copy()];

        foreach (SceneObject copy in copies)
        {
            Walker walker = copy.GetComponent<Walker>()!;
            Assert.Same(copy.FindDescendant("Eye"), walker.target);
            Assert.Equal((2, copy.FindChild("Body")), (walker.marker!.number, walker.marker.SceneObject));
            Assert.Same(copy.FindChild("Pet")!.GetComponent<Walker>(), walker.friend);
            Assert.Equal((1, walker), (walker.friend!.marker!.number, walker.friend.friend));
            Assert.Same(fireball, walker.projectile);
            Assert.Same(copy, walker.steps[0].mark);
        }
        Assert.NotSame(copies[0].GetComponent<Walker>()!.steps[0], copies[1].GetComponent<Walker>()!.steps[0]);
    }

    [Fact]
    public void A_template_never_runs_and_is_found_by_no_search()
    {
        World.Types.Add(typeof(Recorder));
        Recorder.Calls.Clear();
        SceneObject template = Read("""{ "name": "Quiet", "components": { "Recorder": {} } }""");
        World.Step();
        template.SetActive(true);

        Assert.Empty(Recorder.Calls);
        Assert.Null(World.Find("Quiet"));
        Assert.Null(World.FindFirst<Recorder>(includeInactive: true));

        template.Copy();
        Assert.Equal(["Quiet(Clone) created", "Quiet(Clone) enabled"], Recorder.Calls);
    }

    [Fact]
    public void A_living_object_can_be_copied_with_the_values_of_the_moment()
    {
        Walker original = Read("""{ "name": "One", "components": { "Walker": { "friend": "/" } } }""")
            .Copy()
            .GetComponent<Walker>()!;
        original.lives = 42;
        original.steps.Add(new() { time = 9f });
        original.WhenDone = () => { };

        var parent = new SceneObject("Parent");
        Walker copy = original.SceneObject.Copy(parent.Transform).GetComponent<Walker>()!;

        Assert.Equal((42, 9f), (copy.lives, copy.steps[0].time));
        Assert.Equal((copy, null), (copy.friend, copy.WhenDone));
        Assert.Equal((parent.Transform, "One(Clone)(Clone)"), (copy.Transform.Parent, copy.SceneObject.Name));
    }

    [Fact]
    public void A_template_can_be_made_of_others_with_changes()
    {
        World.Assets.Add(
            "Sword",
            Read(
                """
                { "name": "Sword", "tag": "Weapon", "components": { "Marker": { "number": 1 }, "Walker": { "target": "/Tip" } },
                  "children": [ { "name": "Tip" }, { "name": "Grip" } ] }
                """
            )
        );
        SceneObject hero = Read(
            """
            { "name": "Hero", "children": [ { "template": "Sword", "position": [1, 0, 0],
                "components": { "Marker": { "number": 5 }, "Marker extra": {} },
                "children": [ { "name": "Grip", "active": false }, { "name": "Jewel" } ] } ] }
            """
        );
        SceneObject sword = hero.Copy().FindChild("Sword")!;

        Assert.Equal(("Weapon", 1f), (sword.Tag, sword.Transform.Position.x));
        Assert.Equal([5, 0], sword.GetComponents<Marker>().Select(marker => marker.number));
        Assert.Same(sword.FindChild("Tip"), sword.GetComponent<Walker>()!.target);
        Assert.Equal((3, false), (sword.Transform.ChildCount, sword.FindChild("Grip")!.ActiveSelf));
    }

    public static readonly TheoryData<string, string> WrongData = new()
    {
        { """ "sped": 1 """, "sped: Walker has no such data" },
        { """ "double": 1 """, "double: Walker has no such data" },
        { """ "": 1 """, ": Walker has no such data" },
        { """ "speed": "fast" """, "speed: expected a number, found \"fast\"" },
        { """ "speed": 1e99 """, "speed: expected a number, found 1e99" },
        { """ "lives": 1.5 """, "lives: expected a whole number, found 1.5" },
        { """ "gait": "Lame" """, "gait: expected one of Slow, Quick, found \"Lame\"" },
        { """ "gait": 7 """, "gait: expected one of Slow, Quick, found 7" },
        { """ "tint": "red" """, "tint: expected a colour such as" },
        { """ "offset": [1, 2] """, "offset: expected 3 values (x, y, z), found [1, 2]" },
        { """ "steps": [ {}, { "time": [] } ] """, "steps[1].time: expected a number, found []" },
        { """ "rank": -1 """, "rank: a rank can't be negative" },
        { """ "target": "/Nowhere" """, "target: there is no SceneObject at \"/Nowhere\"" },
        { """ "marker": "/" """, "marker: there is no Marker at \"/\"" },
        { """ "projectile": "Ghost" """, "projectile: there is no template \"Ghost\"" },
    };

    [Theory]
    [MemberData(nameof(WrongData))]
    public void Wrong_data_fails_the_whole_file_and_names_the_field(string data, string message)
    {
        var error = Assert.Throws<DataException>(() => ReadWalker(data));
        Assert.StartsWith($"Template: Template, Walker.{message}", error.Message);
    }

    [Theory]
    [InlineData(""" "components": { "Wolker": {} } """, "Bad: Top, components: there is no type Wolker")]
    [InlineData(""" "components": { "Transform": {} } """, "Bad: Top, components: Engine.Transform is no component")]
    [InlineData(""" "children": [ { "name": "Low", "layer": "Sea" } ] """, "Bad: Top/Low, layer: expected the name of")]
    [InlineData(""" "colour": 1 """, "Bad: Top, colour: an object has no such part")]
    [InlineData(""" "name": "Top", "name": "Top" """, "Bad: not valid JSON")]
    [InlineData("\n\"layer\" 5", "Bad: not valid JSON: line 2, column 9: '5' is invalid")]
    public void A_wrong_object_fails_the_whole_file_and_is_named(string part, string message)
    {
        var error = Assert.Throws<DataException>(() =>
            Template.Read(World, $$"""{ "name": "Top", {{part}} }""", "Bad")
        );
        Assert.StartsWith(message, error.Message);
    }
}
