/*
 * Checks how assets get from packs into the world: reading on demand, replacing and removing
 * packs, reporting bad files, and loading scenes. Tests write packs through the helpers of
 * PackTest, in which each entry is a text of the form "kind Name: content". They then ask
 * World.Assets or World for an asset by name and compare the result with the lines in Logged. The
 * constructor registers the types that data and templates name, which has to happen before any of
 * them is read.
 */
using Engine;

public class AssetsTests : PackTest
{
    /// <summary>
    /// NEXT is replaced by the name of the following template, so each file in a row doubles the
    /// number of objects.
    /// </summary>
    private const string Twice = """{ "children": [ { "template": "NEXT" }, { "template": "NEXT" } ] }""";
    private const string Down = """{ "children": [ { "children": [ { "children": [ { "children": [ """;
    private const string Up = " ] } ] } ] } ] }";
    /// <summary>
    /// Three times four nested levels, so each file adds 12 levels: 24 files reach 288, beyond the
    /// limit of 250, while staying below the limit of 25 files.
    /// </summary>
    private const string Deep = Down + Down + Down + """{ "template": "NEXT" }""" + Up + Up + Up;

    /// <summary>
    /// The fields are filled from the JSON keys of the same names; "sign" holds the name of a
    /// template and becomes a reference to it.
    /// </summary>
    public sealed class Prices : DataAsset
    {
        public int[] amounts = [];
        public SceneObject? sign;
    }

    /// <summary>
    /// Exists to be asked for where the file holds another type.
    /// </summary>
    public sealed class Other : DataAsset;

    public AssetsTests() => World.Types.Add(typeof(Walker).Assembly);

    [Fact]
    public void An_asset_is_read_when_first_wanted_and_then_kept()
    {
        int reads = 0;
        World.Assets.Register(
            "sign",
            file =>
            {
                reads++;
                return new TextAsset(file.Name, file.ReadBytes());
            }
        );
        AddPack("common/signs", "sign Exit: this way");

        // The tuple is evaluated from left to right, so the count is taken after both Has calls
        // and shows that they read nothing. Names are case-sensitive.
        Assert.Equal(
            (true, false, 0),
            (World.Assets.Has<TextAsset>("Exit"), World.Assets.Has<TextAsset>("exit"), reads)
        );
        Assert.Equal("this way", World.Assets.Find<TextAsset>("Exit")!.Text);
        Assert.Same(World.Assets.Find<TextAsset>("Exit"), World.Assets.Find<TextAsset>("Exit"));
        Assert.Equal(1, reads);
    }

    [Fact]
    public void A_later_folder_of_packs_wins_and_a_broken_pack_doesnt_hide_the_others()
    {
        // The later folder replaces only Title. "Only" must still come from the older pack of the
        // same name, and "Late" from its neighbour.
        WritePack("built/common/a", "text Title: old", "text Only: here");
        WritePack("built/common/b", "text Late: x");
        WritePack("loaded/common/a", "text Title: new");
        File.WriteAllText(Path.Combine(Folder, "built/common/broken.ab"), "no pack at all, but a long enough text");
        World.Assets.AddPacks(Path.Combine(Folder, "built"));
        World.Assets.AddPacks(Path.Combine(Folder, "loaded"));
        World.Assets.AddPacks(Path.Combine(Folder, "absent"));

        Assert.Equal(
            ["new", "here", "x"],
            new[] { "Title", "Only", "Late" }.Select(n => World.Assets.Find<TextAsset>(n)!.Text)
        );
        // A single entry also shows that the absent folder is accepted without a message.
        Assert.Contains("broken.ab can't be used: it is no pack", Assert.Single(Logged).Text);
    }

    [Fact]
    public void Packs_that_replace_others_in_the_running_game_also_change_what_refers_to_them()
    {
        AddPack("a", """data Shop: { "type": "Prices", "sign": "Sign" }""");
        AddPack("b", """template Sign: { "tag": "Old" }""");
        Prices before = World.Assets.Find<Prices>("Shop")!;
        // Only the pack with the sign is replaced. Shop lies in the other one, but has to be read
        // again because its reference would otherwise still lead to the old sign. An object
        // fetched earlier keeps what it had.
        WritePack("new/b", """template Sign: { "tag": "New" }""");
        World.RenewAssets(Path.Combine(Folder, "new"));
        Assert.Equal(("Old", "New"), (before.sign!.Tag, World.Assets.Find<Prices>("Shop")!.sign!.Tag));
    }

    [Fact]
    public void What_is_missing_or_damaged_is_logged_once_and_has_a_stand_in()
    {
        // The reader fails each time, and the last argument makes a substitute from the name. It
        // serves for damaged files and for names that don't exist.
        World.Assets.Register<TextAsset>(
            "note",
            _ => throw new InvalidDataException("torn"),
            name => new(name, "?"u8.ToArray())
        );
        AddPack("notes", "note Torn: x");

        // The second round must give the same results without new log entries.
        for (int i = 0; i < 2; i++)
        {
            Assert.Equal("?", World.Assets.Find<TextAsset>("Torn")!.Text);
            Assert.Equal("?", World.Assets.Find<TextAsset>("Lost")!.Text);
            // No substitute is registered for templates here, so the result is null.
            Assert.Null(World.Assets.Find<SceneObject>("Nobody"));
        }
        Assert.Equal(
            ["notes.ab/Torn.note: torn", "There is no note \"Lost\"", "There is no template \"Nobody\""],
            Logged.Select(entry => entry.Text)
        );
        // Handing out a substitute doesn't make the asset count as present.
        Assert.False(World.Assets.Has<TextAsset>("Lost"));
    }

    [Fact]
    public void A_pack_can_go_with_or_without_what_was_loaded_from_it()
    {
        AddPack("old", "text Title: old", "text Only: here");
        Pack pack = Pack.Open(WritePack("new", "text Title: new", "text Late: x", """template Box: {}"""));
        World.Assets.Add(pack);
        TextAsset title = World.Assets.Find<TextAsset>("Title")!;
        SceneObject box = World.Assets.Find<SceneObject>("Box")!;

        // Removing a pack hides its entries but leaves the objects already loaded from it alive.
        World.Assets.Remove(pack);
        Assert.True(title.IsAlive() && box.IsAlive() && World.Assets.Has<TextAsset>("Only"));
        Assert.False(World.Assets.Has<TextAsset>("Late") || World.Assets.Has<SceneObject>("Box"));

        World.Assets.Add(pack);
        // The pack remembers what was loaded from it, so adding it again gives the same object and
        // not a second one.
        Assert.Same(title, World.Assets.Find<TextAsset>("Title"));
        World.Assets.Remove(pack, destroyLoaded: true);
        Assert.False(title.IsAlive() || box.IsAlive());
    }

    [Fact]
    public void Data_files_hold_objects_of_the_games_own_types()
    {
        AddPack(
            "common",
            """data Shop: { "type": "Prices", "amounts": [5, 10], "sign": "Sign" }""",
            """template Sign: { "tag": "Sign" }"""
        );
        Prices prices = World.Assets.Find<Prices>("Shop")!;

        Assert.Equal(("Shop", 10, "Sign"), (prices.Name, prices.amounts[1], prices.sign!.Tag));
        // Asking for a data file as the wrong type gives null and doesn't throw.
        Assert.Null(World.Assets.Find<Other>("Shop"));
    }

    [Fact]
    public void Templates_may_refer_to_each_other_but_not_consist_of_themselves()
    {
        AddPack(
            "all",
            """template Egg: { "components": { "Walker": { "projectile": "Hen" } } }""",
            """template Hen: { "components": { "Walker": { "projectile": "Egg" } } }""",
            """template Box: { "children": [ { "template": "Lid" } ] }""",
            """template Lid: { "children": [ { "template": "Box" } ] }"""
        );
        SceneObject egg = World.Assets.Find<SceneObject>("Egg")!;
        // A reference in a component may close a circle, because it only points to the other
        // template. Both ends must be the same object, not a fresh copy for each turn.
        Assert.Same(egg, egg.GetComponent<Walker>()!.projectile!.GetComponent<Walker>()!.projectile);

        // Children are built into their parent, so Box and Lid would contain each other without
        // end.
        Assert.Null(World.Assets.Find<SceneObject>("Box"));
        Assert.Contains("the template \"Box\" would be made of itself", Assert.Single(Logged).Text);
    }

    /// <summary>
    /// Each row aims at one limit and keeps clear of the others. Doubling passes 100,000 objects at
    /// 2^17 = 131,072, within 24 files. With 15 files there are only 65,535 objects, but 32,768 of
    /// them carry 100,000 numbers each. The rows with 5000 files test chains, once through
    /// templates and once through references in components.
    /// </summary>
    [Theory]
    [InlineData(Twice, 24, 0, "it makes more than 100000 objects")]
    [InlineData(Twice, 15, 100_000, "it takes more than 512 MB of memory")]
    [InlineData(Deep, 24, 0, "more than 250 objects lie within each other")]
    [InlineData("""{ "template": "NEXT" }""", 5000, 0, "more than 25 files need each other")]
    [InlineData("""{ "components": { "Walker": { "projectile": "NEXT" } } }""", 5000, 0, "more than 25 files")]
    public void Small_files_cant_fill_the_memory_or_the_stack(string template, int row, int numbers, string problem)
    {
        string scores = string.Join(',', Enumerable.Repeat('0', numbers));
        // T0 to the last but one each refer to the next; the last template ends the row with a
        // Walker that holds the numbers.
        AddPack(
            "all",
            [
                .. Enumerable.Range(0, row).Select(i => $"template T{i}: {template.Replace("NEXT", $"T{i + 1}")}"),
                $$"""template T{{row}}: { "components": { "Walker": { "scores": [{{scores}}] } } }""",
            ]
        );
        Assert.Null(World.Assets.Find<SceneObject>("T0"));
        string message = Assert.Single(Logged).Text;
        // The message names the asset that was asked for, even though the limit is hit further
        // down the row.
        Assert.StartsWith("all.ab/T0.template: ", message);
        Assert.Contains(problem, message);
        // The failure must not spoil the templates that were fine: the last one can still be
        // loaded by itself.
        Assert.NotNull(World.Assets.Find<SceneObject>($"T{row}"));
    }

    [Fact]
    public void A_scene_is_loaded_by_name_beside_the_others()
    {
        // The list is static, so entries from other tests would otherwise mix in.
        Recorder.Calls.Clear();
        AddPack(
            "scene/yard",
            """
            scene Yard: { "render": { "fogEnd": 50, "fogColor": "#000000" }, "objects": [
                { "name": "Cat", "components": { "Recorder": {}, "Walker": { "target": "/Mat", "marker": "../Mat/Ball" } } },
                { "name": "Mat", "components": { "Recorder": {} }, "children": [ { "name": "Ball", "components": { "Marker": {} } } ] } ] }
            """
        );
        Scene yard = World.LoadScene("Yard");

        // All objects are created before the first is enabled, so a component can already find
        // objects that come later in the file.
        Assert.Equal(["Cat created", "Mat created", "Cat enabled", "Mat enabled"], Recorder.Calls);
        Walker cat = World.Find("Cat")!.GetComponent<Walker>()!;
        // "/Mat" is looked up from the top of the scene, "../Mat/Ball" from the cat itself.
        Assert.Equal((World.Find("Mat"), "Ball"), (cat.target, cat.marker!.SceneObject.Name));
        Assert.Equal((yard, 50f), (World.Scenes[^1], World.RenderSettings.FogEnd));

        World.Unload(yard);
        Assert.Null(World.Find("Mat"));
        AddPack("scene/field", """scene Field: { "render": { "fogStart": 5 }, "objects": [] }""");
        World.LoadScene("Field");
        // Field sets only fogStart. Its fogEnd must be the default, not the 50 left from Yard.
        Assert.Equal((5f, new RenderSettings().FogEnd), (World.RenderSettings.FogStart, World.RenderSettings.FogEnd));
    }

    [Fact]
    public async Task A_scene_loads_while_the_game_goes_on()
    {
        AddPack(
            "scene/yard",
            """scene Yard: { "objects": [ { "name": "Cat", "template": "Cat" } ] }""",
            """template Cat: { "components": { "Walker": { "projectile": "Ball" } } }""",
            """template Ball: { "tag": "Toy" }"""
        );
        var progress = new List<float>();
        Task<Scene> loading = World.LoadSceneAsync("Yard", progress.Add);
        // The call returns before any object of the scene exists.
        Assert.Null(World.Find("Cat"));
        WaitUntil(() => loading.IsCompleted);

        World.ActiveScene = await loading;
        Assert.Equal("Toy", World.Find("Cat")!.GetComponent<Walker>()!.projectile!.Tag);
        // Progress never goes back, and its last report is exactly 1.
        Assert.Equal((3, 1f), (progress.Count, progress[^1]));
        Assert.Equal(progress.Order(), progress);

        float before = World.SceneTime;
        World.Step(0.25f);
        Assert.Equal(before + 0.25f, World.SceneTime, 1e-5f);
        // The time of the scene lags behind the clock, which was already running before the scene
        // was loaded.
        Assert.True(World.SceneTime < World.Clock.Time);
        // An unknown name doesn't throw at the call; the error comes out when the task is awaited.
        Task<Scene> missing = World.LoadSceneAsync("Nowhere");
        await Assert.ThrowsAsync<DataException>(() => missing);
    }

    [Theory]
    [InlineData("Nowhere", "there is no scene \"Nowhere\"")]
    [InlineData("Bad", "bad.ab/Bad.scene: Second, Walker.target: there is no SceneObject at \"/Third\"")]
    [InlineData("Dark", "bad.ab/Dark.scene: shadows: expected true or false, found 5")]
    public void A_scene_that_cant_be_loaded_leaves_nothing(string name, string message)
    {
        // Both scenes fail late: Bad at a reference, after its first object was described, and
        // Dark at a setting that follows a valid fogEnd. Neither the object nor the fogEnd of 1
        // may remain.
        AddPack(
            "scene/bad",
            """
            scene Bad: { "objects": [ { "name": "First" }, { "name": "Second", "components": { "Walker": { "target": "/Third" } } } ] }
            """,
            """scene Dark: { "objects": [ { "name": "First" } ], "render": { "fogEnd": 1, "shadows": 5 } }"""
        );
        float fogEnd = World.RenderSettings.FogEnd;
        var error = Assert.Throws<DataException>(() => World.LoadScene(name));
        Assert.Equal(fogEnd, World.RenderSettings.FogEnd);

        // The one scene left is the one the world had before the attempt.
        Assert.Equal((message, 1, null), (error.Message, World.Scenes.Count, World.Find("First")));
    }
}
