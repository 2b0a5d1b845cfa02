/*
 * Checks that a client picks the right version, and can still take the next update, whatever the
 * player's folder or the server holds. A test describes versions in the folders program,
 * personal/data and server, each dated in days from built, then starts the client and looks at
 * what it uses. Files puts every version's content under one path, so Played names the winner.
 * DescribePack writes real packs where assets matter.
 */
using System.Text;
using Engine;
using KvPackSystem;

/// <summary>Updates that are wrong or hostile: whatever they hold, the next one arrives.</summary>
public class DistrustTests : UpdateTest
{
    /// <summary>
    /// About 7,600 years, which still ends before 9999, the last year that DateTimeOffset can hold.
    /// </summary>
    private const int Year9632 = 2_780_000; // In days from now.

    /// <summary>
    /// Whole days since built; the begun day is dropped, so a version of this day is dated slightly
    /// before now, not after it.
    /// </summary>
    private static int Today => (DateTimeOffset.UtcNow - built).Days;

    private string Played => File.ReadAllText(ResourcePathUtil.GetResFullPath("ui/0.ab", ResourceType.UI));

    private static Dictionary<string, string> Files(string content) => new() { ["android/ui/0.ab"] = content };

    /// <summary>A version with a pack, which is in the player's folder or on the server.</summary>
    private void DescribePack(string where, int day, params (string Kind, string Name, string Text)[] assets)
    {
        string folder = Path.Combine(Home, where, "android/ui");
        Directory.CreateDirectory(folder);
        Pack.Write(
            Path.Combine(folder, "some.ab"),
            $"{day}",
            [.. assets.Select(static asset => (asset.Kind, asset.Name, Encoding.UTF8.GetBytes(asset.Text)))]
        );
        Describe(where, day, []);
    }

    [Fact]
    public void The_launcher_is_the_programs_own_until_it_is_done()
    {
        World.Assets.AddPacks(GamePaths.Usual.Content);
        string texts = $"Loc/{GameConfig.language}/launcher";
        Describe("program", day: 0, []);
        DescribePack(
            "personal/data",
            day: 1,
            ("template", "UILauncher", """{ "active": false }"""),
            ("text", texts, "")
        );
        DescribePack("server", day: 2, ("template", "UILauncher", """{ "tag": "New" }"""), ("text", texts, "A = new"));
        Write(
            Path.Combine(World.Paths.Program, AppData.FileName),
            $"requestChannelAPIUrl: true\nchannelAPIUrls: [{Server.ConfigurationUrl}]"
        );
        bool isDone = false;
        Launcher.Init(() => isDone = true);
        WaitUntil(() => World.Find("UILauncher(Clone)") != null);
        // The fetched launcher texts are empty, so this key must come from the program's own. Once
        // isDone is set, the same names have to give the server's assets.
        Assert.True(World.Localization.Has("ButtonReCheck"));
        WaitUntil(() => isDone);
        Assert.Equal("New", World.Assets.Find<SceneObject>("UILauncher")!.Tag);
        Assert.Equal("A = new", World.Assets.Find<TextAsset>(texts)!.Text);
    }

    /// <summary>All times are in days from now.</summary>
    [Theory]
    [InlineData(-30, Year9632, -5, true)]
    [InlineData(-1, Year9632, -5, false)] // A newly installed program.
    [InlineData(-30, 150, -5, true)] // The clock is half a year behind.
    [InlineData(0, 150, 0, true)]
    [InlineData(1000, 1100, -5, true)] // The clock has forgotten the year.
    [InlineData(1000, 900, -5, false)]
    public void A_version_from_the_future_is_as_new_as_its_download(int program, int fetched, int download, bool isUsed)
    {
        // A fetched version dated after now is judged by its download: with -30, 150 and -5, the
        // download at -5 is later than the program at -30, so the fetched file is played; a
        // program of -1 would win. If the program itself is ahead of the clock, the dates are
        // compared as they stand: 1100 beats 1000, 900 does not.
        Describe("program", Today + program, Files("program"));
        Describe("personal/data", Today + fetched, Files("fetched"));
        // The write time of version.xml stands for the download. It is set after Describe, because
        // writing the file sets it to now.
        File.SetLastWriteTimeUtc(Path.Combine(Fetched, "version.xml"), DateTime.UtcNow.AddDays(download));
        Start();
        Assert.Equal(isUsed ? "fetched" : "program", Played);
    }

    /// <inheritdoc cref="A_version_from_the_future_is_as_new_as_its_download"/>
    [Theory]
    [InlineData(-30, Year9632, -1, "server")]
    [InlineData(-30, Year9632, -30, "server")] // It offers what the program came with.
    [InlineData(-30, -5, -10, "fetched")]
    [InlineData(-30, 150, 160, "server")] // The clock is half a year behind.
    [InlineData(-30, null, 150, "server")]
    [InlineData(1000, 1100, 1200, "server")] // The clock has forgotten the year.
    [InlineData(1000, null, 900, "program")]
    public void A_version_from_the_future_gives_way_to_the_servers(int program, int? fetched, int server, string played)
    {
        // A fetched version from the future loses even to an older server: -1 and -30 both win
        // over Year9632, though version.xml was written just now. One with a believable date stays
        // if it is newer, as -5 is against -10. With a program ahead of the clock plain dates
        // count again: 1200 beats 1100, but 900 does not beat 1000.
        Describe("program", Today + program, Files("program"));
        if (fetched is { } day)
            Describe("personal/data", Today + day, Files("fetched"));
        Describe("server", Today + server, Files("server"));
        Launch();
        Assert.Equal(played, Played);
        // The second launch must settle on the same version without fetching a pack, or such a
        // client would download at every start.
        Server.Requests.Clear();
        Launch();
        Assert.Equal(played, Played);
        Assert.DoesNotContain(Server.Requests, static path => path.EndsWith(".ab"));
    }

    [Fact]
    public void A_whole_package_stays_one()
    {
        Describe("program", day: 0, Files("program"));
        Describe("personal/data", day: 1, Files("fetched"), "1.0", ("PackageMode", 2));
        Describe("server", day: 2, Files("server"));
        Launch();
        Assert.Equal("server", Played);
    }

    [Fact]
    public void Packs_that_the_next_update_lacks_are_gone()
    {
        Describe("program", day: 0, Files("program"));
        // The server's version has no such pack. If the old one stayed in use, its text would
        // still be found.
        DescribePack("personal/data", day: 1, ("text", "Rules", "wrong"));
        Describe("server", day: 2, Files("server"));
        Launch();
        Assert.False(World.Assets.Has<TextAsset>("Rules"));
    }

    [Theory]
    [InlineData("<version>")]
    [InlineData("""<version><build TimeStamp="99999999999999999999" /></version>""")]
    public void A_damaged_description_is_fetched_again(string damaged)
    {
        Describe("program", day: 0, Files("program"), version: "");
        Describe("server", day: 1, Files("server"), version: "");
        Launch();
        // The damage comes after an update, so fetched files exist while their description is
        // unreadable: one is cut off, the other has a 20-digit TimeStamp, more than 64 bits hold.
        Write(Path.Combine(Fetched, "version.xml"), damaged);
        Describe("server", day: 2, Files("newer"), version: "");
        Launch();
        Assert.Equal("newer", Played);
    }

    /// <summary>An update brings a file whose path the next one needs for something else.</summary>
    [Theory]
    [InlineData("android/ui")]
    [InlineData("android/ui/0.ab/x")]
    [InlineData("android/scene/scene.txt/x")]
    [InlineData("filelist.txt/x")]
    [InlineData("tmp.txt/x")]
    [InlineData("patch/version.xml")]
    public void No_file_stands_in_the_next_updates_way(string file)
    {
        const string Content = """<version><build MainVersion="9" UpdateZipName="version.xml" /></version>""";
        Describe("program", day: 0, Files("program"));
        Describe("server", day: 1, new() { ["android/scene/arena.ab"] = "walls" });
        // The extra entry gives a needed name the wrong kind: android/ui as a file blocks a
        // folder, android/ui/0.ab/x makes a folder where a file belongs. Its length must match
        // what Interfere sends; the text is ASCII, so characters equal bytes.
        File.AppendAllText(Path.Combine(Home, "server/filelist.txt"), $"{file}|{Content.Length}|");
        Server.Interfere = context =>
        {
            if (context.Request.Url!.AbsolutePath != "/files/" + file)
                return false;
            context.Response.Close(Encoding.UTF8.GetBytes(Content), willBlock: true);
            return true;
        };
        Launch();

        Server.Interfere = null;
        Describe("server", day: 2, Files("server"));
        Launch();
        Assert.Equal("server", Played);
    }

    [Theory]
    [InlineData("9.0")]
    [InlineData("1.9")]
    [InlineData("1")]
    public void A_program_of_the_latest_version_is_not_to_be_replaced(string fetched)
    {
        Configure(
            """{ "code": 200, "enableUpdate": true, "extraInfo": "enableGotoUpdate", "fileServerUrl": "FILES" }"""
        );
        // Program and server share the default version and only the fetched one differs, so its
        // number must not make the client ask for a new program.
        Describe("program", day: 0, Files("program"));
        Describe("personal/data", day: 1, Files("fetched"), fetched);
        Describe("server", day: 2, Files("server"));
        Launch();
        Assert.Equal("server", Played);
    }

    [Fact]
    public void The_question_for_the_next_update_stays_short()
    {
        // Escaping turns each & into %26, so the two texts alone would take 60,000 characters. The
        // limit applies to the escaped query.
        string endless = new('&', 10_000);
        Describe("program", day: 0, Files("program"));
        Describe("personal/data", day: 1, Files("fetched"), "1.0", ("FullVersion", endless));
        World.Preferences.SetText("LastPlayingServer", "1#" + endless);
        Start();
        Assert.InRange(ServerConfigRequest.BuildUrlParams().Length, 0, 2000);
    }

    [Fact]
    public void Letters_are_drawn_with_the_programs_own_fonts_only()
    {
        World.Assets.AddPacks(GamePaths.Usual.Content);
        FontFile own = World.Assets.Find<FontFile>("NotoSansSC")!;
        Describe("program", day: 0, []);
        DescribePack(
            "server",
            day: 1,
            ("font", "NotoSansSC", "crafted"),
            ("font", "New", "crafted"),
            ("data", "Default", """{ "type": "Font", "file": "New" }""")
        );
        Launch();
        Assert.Equal(own.Bytes, World.Assets.Find<FontFile>("NotoSansSC")!.Bytes);
        Assert.True(World.Ui.DefaultFont.Tables.Has('A'));
        Assert.Equal(2, Logged.Count(static entry => entry.Text.Contains("only fonts of the program itself")));

        // Opened by hand, past the search by name, a file of the fetched pack is still refused.
        AssetFile crafted = Pack.Open(Path.Combine(Fetched, "android/ui/some.ab")).Files[0];
        Assert.Null(World.Assets.Load(crafted));
    }
}
