/*
 * Starts the game with installed updates that are locked, damaged, blocked by other files or
 * described oddly, and checks which content is then played. Install brings the game to an update
 * of day 1 through a real start; a test then spoils something and launches again. The text in one
 * pack tells where it came from: the build ("program") or a day's update. Often a second launch
 * follows, to show that the trouble doesn't last or doesn't grow.
 */
using Engine;
using KvPackSystem;

/// <summary>Whatever is wrong with an installed update, the game starts, and gets over it.</summary>
public class BadStateTests : UpdateTest
{
    private const string File0 = "android/ui/0.ab";

    /// <summary>
    /// This reads the pack from wherever the game would now take it, so its text names the version
    /// in use.
    /// </summary>
    private string Played => File.ReadAllText(ResourcePathUtil.GetResFullPath("ui/0.ab", ResourceType.UI));

    /// <summary>The game with an update of day 1, which the server still has, or a newer one.</summary>
    private void Install(int serverDay)
    {
        Describe("program", day: 0, new() { [File0] = "program" });
        Describe("server", day: 1, new() { [File0] = "day 1" });
        Launch();
        Assert.Equal("day 1", Played);
        // The newer update is only put on the server here, and the next launch has to fetch it.
        if (serverDay > 1)
            Describe("server", serverDay, new() { [File0] = $"day {serverDay}" });
        // The requests of the first start are dropped, so that tests count only those of later
        // ones.
        Server.Requests.Clear();
    }

    /// <summary>A virus scanner or a backup holds a file during a start, but not during the next one.</summary>
    [Theory]
    [InlineData(File0, 1, "program", "day 1")]
    [InlineData("version.xml", 1, "program", "day 1")]
    [InlineData("filelist.txt", 1, "program", "day 1")]
    [InlineData(File0, 2, "day 2", "day 2")]
    [InlineData("version.xml", 2, "day 2", "day 2")]
    public void What_cannot_be_read_now_is_kept(string held, int serverDay, string first, string next)
    {
        Install(serverDay);
        // FileShare.None makes every other attempt of the game to open the file fail until the
        // block ends.
        using (new FileStream(Path.Combine(Fetched, held), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            Launch();
            Assert.Equal(OperatingSystem.IsWindows() ? "program" : first, Played); // There, it can't be replaced either.
            // Packs are fetched only when the server has something newer. A file that can't be
            // read for now mustn't be taken for damaged and fetched again.
            Assert.Equal(serverDay > 1, Server.Requests.Any(static path => path.EndsWith(".ab")));
        }
        Server.Requests.Clear();
        Launch();
        Assert.Equal(next, Played);
        // The next start uses what is on the disk already, be it the old update or the one fetched
        // while the file was held.
        Assert.DoesNotContain(Server.Requests, static path => path.EndsWith(".ab"));
    }

    [Fact]
    public void The_builds_own_description_can_be_unreadable_as_well()
    {
        Install(serverDay: 1);
        using (
            new FileStream(
                Path.Combine(World.Paths.Program, "version.xml"),
                FileMode.Open,
                FileAccess.ReadWrite,
                FileShare.None
            )
        )
        {
            // Without the build's own description the update can't be compared with it, so the
            // build is played, but the update stays on the disk for the next start.
            Launch();
            Assert.Equal("program", Played);
        }
        Launch();
        Assert.Equal("day 1", Played);
        Assert.DoesNotContain(Server.Requests, static path => path.EndsWith(".ab"));
    }

    /// <summary>
    /// Each row has a file, its spoilt content and what must be played. Two contents are about
    /// size: a description followed by 1 MiB of spaces, and a list of 1,048,576 lines without
    /// names, 4 bytes each. The others can't be parsed or don't match the list.
    /// </summary>
    public static TheoryData<string, string, string> Spoilt =>
        new()
        {
            { "version.xml", "", "day 1" },
            { "version.xml", "<version />" + new string(' ', 1 << 20), "day 1" },
            { "version.xml", "<version><build TimeStamp=\"x\" /></version>", "day 1" },
            { "filelist.txt", "no list", "day 1" },
            { "filelist.txt", string.Concat(Enumerable.Repeat("|0|\n", 1 << 20)), "day 1" },
            { "android/scene/scene.txt", "no list", "day 1" },
            { File0, "damaged", "day 1" },
        };

    [Theory]
    [MemberData(nameof(Spoilt))]
    public void What_is_damaged_is_fetched_again(string file, string content, string played)
    {
        Install(serverDay: 1);
        // The content replaces the file of the installed update, and the server still has the same
        // day, so the game must notice the damage without a newer version.
        Write(Path.Combine(Fetched, file), content);
        Launch();
        Assert.Equal(played, Played);
    }

    /// <summary>
    /// A slash at the end asks for a folder where a file belongs; the others become empty files at
    /// places the update uses. Where the new update can't be prepared, day 1 must go on being
    /// played.
    /// </summary>
    [Theory]
    [InlineData("version.xml/", "day 2")] // A folder in its place.
    [InlineData("patch", "day 1")]
    [InlineData("tmp", "day 1")]
    [InlineData("tmp.txt/", "day 1")]
    [InlineData("old", "day 2")]
    public void What_stands_in_an_updates_way_bars_no_start(string place, string played)
    {
        Install(serverDay: 2);
        string path = Path.Combine(Fetched, place.TrimEnd('/'));
        File.Delete(path);
        if (place.EndsWith('/'))
            Directory.CreateDirectory(path);
        else
            Write(path, "");
        Launch();
        Assert.Equal(played, Played);
        // The second start meets what the first has left, and must come to the same result.
        Launch();
        Assert.Equal(played, Played);
    }

    /// <summary>Too long a path makes a folder unreadable for everybody, even for those who may read all.</summary>
    [Theory]
    [InlineData("tmp")]
    [InlineData("tmp/android")]
    [InlineData("old")]
    public void What_an_update_cannot_read_bars_no_start(string place)
    {
        if (!OperatingSystem.IsLinux())
            return;
        Install(serverDay: 2);
        string unreadable = Path.Combine(Fetched, place);
        // The endless path is written below a short folder and moved as a whole, because it would
        // exceed the limit if it were written in its final place.
        string shorter = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName());
        WriteEndless(shorter);
        Directory.CreateDirectory(Path.GetDirectoryName(unreadable)!);
        Directory.Move(shorter, unreadable);
        Launch();
        Assert.Equal("day 1", Played);

        // Only under the shorter name can the files be reached again and deleted.
        Directory.Move(unreadable, shorter);
        Directory.Delete(shorter, recursive: true);
        Launch();
        Assert.Equal("day 2", Played);
    }

    /// <summary>Its files fitted into the folder of the download, but the name of the next one is longer.</summary>
    [Fact]
    public void An_update_with_endless_paths_gives_way_to_the_next()
    {
        if (!OperatingSystem.IsLinux())
            return;
        Install(serverDay: 1);
        string collected = Path.Combine(Fetched, "tmp");
        WriteEndless(collected);
        File.Copy(Path.Combine(Home, "server/version.xml"), Path.Combine(collected, "version.xml"));
        // "patch" is two letters longer than "tmp", so the path of 4094 or 4095 characters now
        // exceeds the limit and the file can't be reached.
        Directory.Move(collected, Path.Combine(Fetched, "patch"));

        Launch();
        // The update in "patch" can't be put in place, and the start must fall back on the build.
        Assert.Equal("program", Played);
        Describe("server", day: 2, new() { [File0] = "day 2" });
        Launch();
        Assert.Equal("day 2", Played);
        // The newer update has also cleared away the folders of the unusable one.
        Assert.Equal(["android"], Directory.GetDirectories(Fetched).Select(Path.GetFileName));
    }

    /// <summary>A file whose path can't be longer.</summary>
    private static void WriteEndless(string folder)
    {
        const int LongestOnLinux = 4095;
        string path = folder;
        // Each turn adds a slash and up to 200 letters, as a single name has a limit of its own.
        // From 4000 characters it adds 1 + 94 and ends at 4095; at 4094 it stops, since a slash
        // would leave no room for a letter.
        while (path.Length < LongestOnLinux - 1)
            path = Path.Combine(path, new string('a', Math.Min(200, LongestOnLinux - 1 - path.Length)));
        Write(path, "");
    }

    [Fact]
    public void A_file_counts_once_and_strange_names_are_told_once()
    {
        // The second and third lead to ui/0.ab again, by a detour and by other case, and count as
        // repeats. The three after them leave the folder, lie in the update's own tmp folder or
        // are too long.
        string[] names = ["ui/0.ab", "1/../ui/0.ab", "UI/0.ab", "../evil.ab", "tmp/a.ab", new('a', 4000), "ui/1.ab"];
        Write(Path.Combine(Fetched, "filelist.txt"), string.Concat(names.Select(static name => $"{name}|1|\n")));
        var list = new VersionFileList("filelist.txt");
        Wait(list.WaitAsync());
        Assert.Equal(["ui/0.ab", "ui/1.ab"], list.versionFileInfoList.Select(static file => file.name));
        Assert.Single(Logged, static entry => entry.Text.Contains("names 3 files that aren't the game's"));
    }

    /// <summary>
    /// An installed "1" counts as "1.0", so only a server with "1.1" has a new main version. A
    /// server that itself names no second part makes the check fail.
    /// </summary>
    [Theory]
    [InlineData("1", "1.1", UpdateState.HasNewMainVersion)]
    [InlineData("1", "1.0", UpdateState.Completed)]
    [InlineData("1.0", "1", UpdateState.CheckVersionFailed)]
    public void A_version_without_a_second_part_differs_from_the_servers(string fetched, string server, UpdateState end)
    {
        Configure(
            """{ "code": 200, "enableUpdate": true, "extraInfo": "enableGotoUpdate", "fileServerUrl": "FILES" }"""
        );
        // The files are the same everywhere, so only the version numbers can decide how the launch
        // ends.
        Dictionary<string, string> files = new() { [File0] = "same" };
        Describe("program", day: 0, files, "1.0");
        Describe("personal/data", day: 1, files, fetched);
        Describe("server", day: 2, files, server);
        Launch(end);
    }

    [Fact]
    public void No_update_decides_what_the_next_archive_of_a_minimal_package_brings()
    {
        (string, object)[] minimal = [("PackageMode", 2), ("UpdateZipFolders", "voice")];
        Describe("program", day: 0, new() { [File0] = "program" }, "1.0", minimal);
        // The installed update has the package mode but no UpdateZipFolders, which the build and
        // the server both have. The start must still complete and reach day 2.
        Describe("personal/data", day: 1, new() { [File0] = "day 1" }, "1.0", ("PackageMode", 2));
        Describe("server", day: 2, new() { [File0] = "day 2" }, "1.0", minimal);
        Launch();
        Assert.Equal("day 2", Played);
    }
}
