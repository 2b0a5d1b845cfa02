/*
 * Runs the update of a small game against a web server of its own and checks the states it passes,
 * the files it leaves and the requests it makes. A test describes a build in the folder "program"
 * and mostly a newer one in "server", then calls Launch for a start with an update check or Start
 * for one without. Read looks at what was fetched, while ResourcePathUtil.GetResFullPath tells
 * which copy the game would play. Server.Requests collects over several starts, so a test clears
 * it before the start it wants to judge.
 */
using System.Net;
using System.Text;
using Engine;
using KvPackSystem;

/// <summary>Updates, from the version check to the installed files.</summary>
public class PatchTests : UpdateTest
{
    /// <summary>
    /// Numbers the files from 0 and ends each content with the number, so Files(2, "old") gives
    /// android/ui/0.ab with "old0" and android/ui/1.ab with "old1". A content thus tells both its
    /// version and its file.
    /// </summary>
    private static Dictionary<string, string> Files(int count, string content) =>
        Enumerable.Range(0, count).ToDictionary(number => $"android/ui/{number}.ab", number => content + number);

    [Fact]
    public void All_that_changed_arrives_before_anything_is_replaced()
    {
        Describe("program", day: 0, Files(25, "old"));
        // The 25 changed files and one that the build lacks make the 26 that are counted below.
        Describe("server", day: 1, new(Files(25, "new")) { ["android/scene/arena.ab"] = "walls" });
        Launch();
        // The states are compared as a whole, so one that is repeated, added or out of order fails
        // the test, too.
        Assert.Equal(
            [
                UpdateState.CheckVersionOK,
                UpdateState.Check,
                UpdateState.Prepare,
                UpdateState.Downloading,
                UpdateState.CheckFileSum,
                UpdateState.Completed,
            ],
            states
        );
        Assert.Equal("new24", Read("android/ui/24.ab"));
        Assert.Equal("walls", Read("android/scene/arena.ab"));
        foreach (string list in (string[])["version.xml", "filelist.txt", "android/scene/scene.txt"])
            Assert.Equal(File.ReadAllText(Path.Combine(Home, "server", list)), Read(list));
        // No temporary folder or other leftover of the download may stay beside the descriptions
        // and the packs.
        Assert.Equal(["filelist.txt", "version.xml"], Directory.GetFiles(Fetched).Select(Path.GetFileName).Order());
        Assert.Equal([Path.Combine(Fetched, "android")], Directory.GetDirectories(Fetched));
        Assert.Equal(
            (26, ResourceUpdater.totalAssetSize),
            (ResourceUpdater.totalAssetCount, ResourceUpdater.completedAssetSize)
        );
    }

    [Fact]
    public void Packs_may_have_names_that_mean_something_else_in_an_address()
    {
        // These go wrong when a name is decoded or put into an address unescaped: "#1" would be
        // cut off as a fragment, "f%C3%BCr" would become the same file as "für", and
        // "..%2F..%2F..%2Fevil" would climb from android/ui out of the folder for fetched files.
        string[] names = ["#1", "f%C3%BCr", "für", "100%", "a+b c&d=e;f", "..%2F..%2F..%2Fevil", "%2e%2e"];
        Describe("program", day: 0, Files(1, "old"));
        // Each pack contains its own name, so two that were mixed up would show.
        Describe("server", day: 1, names.ToDictionary(static name => $"android/ui/{name}.ab"));
        Launch();
        Assert.All(names, name => Assert.Equal(name, Read($"android/ui/{name}.ab")));
        // Two names that ended up as one file would make this count too low.
        Assert.Equal(names.Length, Directory.GetFiles(Fetched, "*.ab", SearchOption.AllDirectories).Length);
    }

    /// <summary>As a program on Windows may have saved them.</summary>
    [Fact]
    public void Lists_may_have_a_byte_order_mark_blank_lines_and_backslashes()
    {
        Describe("program", day: 0, Files(2, "old"));
        Describe("server", day: 1, Files(2, "new"));
        foreach (string list in (string[])["program/filelist.txt", "server/filelist.txt"])
        {
            string path = Path.Combine(Home, list);
            // Each line end becomes two, which leaves a blank line after every entry.
            // Encoding.UTF8 then makes WriteAllText begin the file with a byte order mark.
            string text = File.ReadAllText(path).ReplaceLineEndings("\r\n\r\n").Replace('/', '\\');
            File.WriteAllText(path, text, Encoding.UTF8);
        }
        Launch();
        // The second start has to recognise the installed files by these odd lists. A path or
        // checksum that was read wrongly would make it fetch them again.
        Server.Requests.Clear();
        Launch();
        Assert.DoesNotContain(Server.Requests, static path => path.EndsWith(".ab"));
        Assert.Equal(("new0", "new1"), (Read("android/ui/0.ab"), Read("android/ui/1.ab")));
        Assert.DoesNotContain("filelist.txt", InstalledFiles.FindDamaged(World.Paths.Program));
    }

    [Fact]
    public void One_damaged_file_spoils_the_update_and_is_fetched_again()
    {
        Describe("program", day: 0, Files(3, "old"));
        Describe("server", day: 1, Files(3, "new"));
        // "bad1" is as long as "new1" and is written after the list was made, so the length fits
        // and only the checksum gives it away.
        Write(Path.Combine(Home, "server/android/ui/1.ab"), "bad1");
        Launch(UpdateState.CheckSumFailed);
        // Nothing of a spoiled update is installed, not even 0.ab, which arrived intact.
        Assert.False(File.Exists(Path.Combine(Fetched, "filelist.txt")));
        Assert.False(File.Exists(Path.Combine(Fetched, "android/ui/0.ab")));

        Write(Path.Combine(Home, "server/android/ui/1.ab"), "new1");
        Server.Requests.Clear();
        Launch();
        Assert.Equal("new1", Read("android/ui/1.ab"));
        // What arrived intact at the first attempt is kept, so only the damaged file is asked for
        // again.
        Assert.Equal(["/files/android/ui/1.ab"], Server.Requests.Where(path => path.Contains("/ui/")));
    }

    [Fact]
    public void What_was_damaged_after_its_update_is_fetched_again_at_the_next_start()
    {
        Describe("program", day: 0, Files(3, "old"));
        Describe("server", day: 1, new(Files(3, "new")) { ["android/scene/arena.ab"] = "walls" });
        Launch();
        Write(Path.Combine(Fetched, "android/ui/1.ab"), "bad1");

        Start();
        // One damaged pack sends the game back to the build for the intact ones as well, since
        // new0 beside old1 would mix two versions. The intact ones stay on the disk, though, so
        // the Launch below has only 1.ab to fetch.
        Assert.Equal("old1", File.ReadAllText(ResourcePathUtil.GetResFullPath("ui/1.ab", ResourceType.UI)));
        Assert.Equal("old0", File.ReadAllText(ResourcePathUtil.GetResFullPath("ui/0.ab", ResourceType.UI)));

        Server.Requests.Clear();
        Launch();
        Assert.Equal(("new0", "new1"), (Read("android/ui/0.ab"), Read("android/ui/1.ab")));
        Assert.Equal(["/files/android/ui/1.ab"], Server.Requests.Where(path => path.EndsWith(".ab")));
    }

    [Fact]
    public void Where_a_fetched_file_is_gone_the_builds_old_one_does_not_stand_in_for_it()
    {
        // This pack is equal in both versions. Its absence from the requests at the end shows that
        // it isn't taken for a missing one.
        Describe("program", day: 0, new(Files(2, "old")) { ["android/ui/same.ab"] = "same" });
        Describe("server", day: 1, new(Files(2, "new")) { ["android/ui/same.ab"] = "same" });
        Launch();
        Start();
        Assert.False(Updater.streamingVersionNewer);

        // The build has an android/ui/1.ab as well, so a check that is content with any file of
        // this name would take old1 for the current one.
        File.Delete(Path.Combine(Fetched, "android/ui/1.ab"));
        Start();
        Assert.Equal("old0", File.ReadAllText(ResourcePathUtil.GetResFullPath("ui/0.ab", ResourceType.UI)));
        Server.Requests.Clear();
        Launch();
        Assert.Equal(("new0", "new1"), (Read("android/ui/0.ab"), Read("android/ui/1.ab")));
        Assert.Equal(["/files/android/ui/1.ab"], Server.Requests.Where(path => path.EndsWith(".ab")));
    }

    /// <summary>
    /// In the first case scene.txt goes together with the pack it lists, in the second the whole
    /// android folder and filelist.txt go. version.xml stays in both, so its date alone would call
    /// the game up to date.
    /// </summary>
    [Theory]
    [InlineData("android/scene", "scene/arena.ab")]
    [InlineData("android", "ui/0.ab")]
    public void Files_that_are_gone_together_with_their_list_are_missed_as_well(string folder, string file)
    {
        Describe("program", day: 0, new(Files(1, "old")) { ["android/scene/arena.ab"] = "old0" });
        Describe("server", day: 1, new(Files(1, "new")) { ["android/scene/arena.ab"] = "new0" });
        Launch();
        Directory.Delete(Path.Combine(Fetched, folder), recursive: true);
        // This list lies beside the android folder and isn't deleted with it.
        if (folder == "android")
            File.Delete(Path.Combine(Fetched, "filelist.txt"));
        Launch();
        Assert.Equal("new0", Read("android/" + file));
    }

    [Fact]
    public void A_server_without_scenes_leaves_the_builds()
    {
        Describe("program", day: 0, new(Files(1, "old")) { ["android/scene/arena.ab"] = "walls" });
        Describe("server", day: 1, Files(1, "new"));
        Launch();
        // The build's arena isn't on the server's list. That mustn't look like a difference at the
        // second start and cause another download.
        Server.Requests.Clear();
        Launch();
        Assert.Equal("new0", File.ReadAllText(ResourcePathUtil.GetResFullPath("ui/0.ab", ResourceType.UI)));
        Assert.DoesNotContain(Server.Requests, static path => path.EndsWith(".ab"));
    }

    [Fact]
    public void What_was_fetched_is_played_where_nothing_can_be_changed_any_more()
    {
        Describe("program", day: 0, Files(2, "old"));
        Describe("server", day: 1, Files(2, "new"));
        Launch();
        // The file has to go first, as no folder can be created where a file of the same name
        // lies.
        File.Delete(Fetched + ".lock");
        Directory.CreateDirectory(Fetched + ".lock"); // The lock can't be taken, as on a read-only disk.

        Launch();
        Assert.Equal("new0", File.ReadAllText(ResourcePathUtil.GetResFullPath("ui/0.ab", ResourceType.UI)));
        Describe("server", day: 2, Files(2, "newer"));
        Launch(); // An update that can't be installed isn't offered.
        Assert.DoesNotContain(UpdateState.Prepare, states);
        Assert.Contains(Logged, static entry => entry.Text.Contains("it can't be installed"));
        Assert.Equal("new0", File.ReadAllText(ResourcePathUtil.GetResFullPath("ui/0.ab", ResourceType.UI)));

        // The fetched packs are checked without the lock, too, and a damaged one sends the game
        // back to the build's.
        Write(Path.Combine(Fetched, "android/ui/1.ab"), "bad1");
        Start();
        Assert.Equal("old0", File.ReadAllText(ResourcePathUtil.GetResFullPath("ui/0.ab", ResourceType.UI)));
    }

    [Fact]
    public void Files_of_a_version_that_was_given_up_do_not_count()
    {
        Describe("program", day: 0, Files(1, "old"));
        Write(Path.Combine(Fetched, "android/ui/0.ab"), "bad0"); // Left behind when the game ended too early.
        // There is no version.xml or filelist.txt beside the file, so nothing says which version
        // it belongs to, and the build's copy is used.
        Start();
        Assert.Equal("old0", File.ReadAllText(ResourcePathUtil.GetResFullPath("ui/0.ab", ResourceType.UI)));
    }

    /// <summary>The disk holds an update of 1 MB, and another one comes.</summary>
    [Theory]
    [InlineData(2_500_000, true, 'c')]
    [InlineData(1_500_000, false, 'c')] // The old one makes room.
    [InlineData(1_100_000, true, 'b')]
    public void An_update_needs_room_on_the_disk(int disk, bool keepsOld, char end)
    {
        // Each version takes 1,000,000 bytes. On a disk of 2,500,000 there are 1,500,000 free
        // beside the old one, so both fit. On 1,500,000 only 500,000 are free, and the old pack is
        // deleted before the download. On 1,100,000 even that would free just 1,100,000, which is
        // refused although it exceeds the update's size, and the old pack stays.
        Dictionary<string, string> Letters(char letter) => new() { ["android/ui/0.ab"] = new(letter, 1_000_000) };
        Describe("program", day: 0, Letters('a'));
        Describe("server", day: 1, Letters('b'));
        Launch();
        // Set after the first update, which therefore isn't bound by it. The packs are summed up
        // anew at each call, so the free space grows as soon as the old one is deleted.
        World.Device.FreeSpace = folder =>
            disk - Directory.GetFiles(folder, "*.ab", SearchOption.AllDirectories).Sum(FilePathUtil.GetFileLen);
        Describe("server", day: 2, Letters('c'));
        // Keeps this value where the update is refused before a pack is requested.
        bool hasOld = true;
        Server.Interfere = context =>
        {
            if (context.Request.Url!.AbsolutePath.EndsWith(".ab"))
                hasOld = File.Exists(Path.Combine(Fetched, "android/ui/0.ab"));
            // The hook only looks; false leaves the answer to the server.
            return false;
        };
        Launch(end == 'c' ? UpdateState.Completed : UpdateState.CheckSumFailed);
        Assert.Equal((keepsOld, end), (hasOld, Read("android/ui/0.ab")[0]));
        // Holds the texts of both starts, so only the last one belongs to this result.
        Assert.Equal(end == 'c' ? null : World.Localization.Get("DiskFailed"), texts[^1]);
    }

    [Fact]
    public void A_disk_that_takes_no_more_during_the_download_is_named()
    {
        Describe("program", day: 0, Files(1, "old"));
        Describe("server", day: 1, Files(1, "new"));
        Server.Interfere = context =>
        {
            if (context.Request.Url!.AbsolutePath.EndsWith(".ab"))
                Directory.CreateDirectory(Path.Combine(Fetched, "tmp/android/ui/0.ab")); // No file can be written there.
            return false;
        };
        Launch(UpdateState.CheckSumFailed);
        Assert.Equal(World.Localization.Get("DiskFailed"), texts[^1]);
        Server.Interfere = null;
        // The test doesn't remove the folder that blocked the pack, so this start also shows that
        // such an obstacle in tmp doesn't stop the download for good.
        Launch();
        Assert.Equal("new0", Read("android/ui/0.ab"));
    }

    [Fact]
    public void A_version_that_only_lacks_a_file_is_installed_without_a_question()
    {
        Describe("program", day: 0, Files(1, "old"));
        Describe("server", day: 1, Files(2, "new"));
        Launch();
        File.Delete(Path.Combine(Home, "server/android/ui/1.ab"));
        // Writes no file, but makes the description anew from what the folder still holds, which
        // is 0.ab alone.
        Describe("server", day: 2, []);
        Launch();
        // There is nothing to download, so Prepare is skipped, and the pack that is no longer
        // listed is deleted.
        Assert.DoesNotContain(UpdateState.Prepare, states);
        Assert.Equal(
            [Path.Combine(Fetched, "android/ui/0.ab")],
            Directory.GetFiles(Path.Combine(Fetched, "android/ui"))
        );
        // The new version counts as installed although no pack had to come. Day 2 is three days
        // after the epoch, since built is one day after it, which makes 259,200 seconds.
        Assert.Equal(built.AddDays(2).ToUnixTimeSeconds(), Updater.localBuildVersion!.TimeStamp);
    }

    [Fact]
    public void A_part_of_an_older_update_is_no_part_of_this_one()
    {
        Describe("program", day: 0, Files(1, "old"));
        Describe("server", day: 1, Files(1, "first"));
        // "fir" is the beginning of "first0" and could pass for a part of it, while 9.ab is on no
        // list. Appending the download to the first would give "firfirst0", and moving the whole
        // tmp folder into place would install the second.
        Write(Path.Combine(Fetched, "tmp/android/ui/0.ab"), "fir");
        Write(Path.Combine(Fetched, "tmp/android/ui/9.ab"), "left over");
        Launch();
        Assert.Equal("first0", Read("android/ui/0.ab"));
        Assert.False(File.Exists(Path.Combine(Fetched, "android/ui/9.ab")));
    }

    [Fact]
    public void An_update_that_broke_off_while_it_was_put_in_place_is_finished_at_the_next_start()
    {
        Describe("program", day: 0, Files(2, "old"));
        // Builds by hand what an update leaves when it stops during the installation: the
        // described set in the folder patch, one pack of it already moved to its place, and an
        // unlisted pack not yet deleted.
        Describe("personal/data/patch", day: 1, Files(2, "new"));
        FilePathUtil.MoveFile(Path.Combine(Fetched, "patch/android/ui/0.ab"), Path.Combine(Fetched, "android/ui/0.ab"));
        Write(Path.Combine(Fetched, "android/ui/former.ab"), "left over");
        Start();
        // Start asks no server, so the folder patch has to be enough to finish the update.
        Assert.Equal(("new0", "new1"), (Read("android/ui/0.ab"), Read("android/ui/1.ab")));
        Assert.False(File.Exists(Path.Combine(Fetched, "android/ui/former.ab")));
        Assert.Equal(built.AddDays(1).ToUnixTimeSeconds().ToString(), Updater.localBuildVersion!.versionInfo.TimeStamp);
        Assert.False(Directory.Exists(Path.Combine(Fetched, "patch")));
    }

    /// <summary>
    /// On 8 cores the batch is as large as MaxDownloadCount, which UpdateTest sets to 10. On a
    /// single core it is only 2.
    /// </summary>
    [Theory]
    [InlineData(8, 25, 10)]
    [InlineData(1, 3, 2)]
    public void Files_come_in_batches(int cores, int count, int batch)
    {
        Describe("program", day: 0, Files(1, "old"));
        Describe("server", day: 1, Files(count, "new"));
        World.Device.Cores = cores;
        int begun = 0;
        var running = new List<int>();
        var held = new List<HttpListenerContext>();
        // Answers the requests of a batch only when all of them have arrived.
        Server.Interfere = context =>
        {
            if (!context.Request.Url!.AbsolutePath.Contains("/ui/"))
                return false;
            // Requests may come in on several threads, and they share the counter and both lists.
            lock (held)
            {
                // The number of files under way, with this one. In batches of 10 the tenth request
                // gives 10 - 0 = 10 and the eleventh 11 - 10 = 1. A client that began another file
                // before its batch was done would give a higher number.
                running.Add(++begun - ResourceUpdater.completedAssetCount);
                held.Add(context);
                // True tells the server that the answer is given here, now or later. Batches that
                // are too small would wait for it in vain, so they fail the test, too. The
                // comparison with count lets the last batch through, which has just 5 of the 25
                // files.
                if (begun % batch != 0 && begun != count)
                    return true;
                foreach (HttpListenerContext each in held)
                {
                    // The address /files/android/ui/0.ab stands for server/android/ui/0.ab below
                    // Home.
                    string file = each.Request.Url!.AbsolutePath.Replace("/files/", "server/");
                    each.Response.Close(File.ReadAllBytes(Path.Combine(Home, file)), willBlock: true);
                }
                held.Clear();
            }
            return true;
        };
        Launch();
        // For 3 files in batches of 2 this is 1, 2, 1.
        Assert.Equal(Enumerable.Range(0, count).Select(number => number % batch + 1), running);
    }

    [Fact]
    public void A_newer_build_gives_up_what_was_fetched()
    {
        Describe("program", day: 0, Files(1, "old"));
        Describe("server", day: 1, Files(1, "new"));
        World.Preferences.SetText("Volume", "3");
        Launch();
        Assert.StartsWith(Fetched, ResourcePathUtil.GetResFullPath("ui/0.ab", ResourceType.UI));

        string photo = Path.Combine(Fetched, "ScreenShot.png");
        Write(photo, "The player's own");
        // Day 2 is later than day 1 of the fetched version, so the build wins.
        Describe("program", day: 2, Files(1, "newest"));
        Start();
        Assert.True(Updater.streamingVersionNewer);
        // The packs, their lists and version.xml are all deleted, but the photo didn't come from
        // an update and stays.
        Assert.Equal([photo], Directory.GetFileSystemEntries(Fetched));
        Assert.StartsWith(World.Paths.Content, ResourcePathUtil.GetResFullPath("ui/0.ab", ResourceType.UI));
        Assert.Equal("3", World.Preferences.GetText("Volume"));
    }

    /// <summary>
    /// A higher first number calls for a new main version even where the local build is five days
    /// newer. A higher second number does so only with enableGotoUpdate; without it, and with equal
    /// days, there is nothing to do. A version without a second number can't be compared in that
    /// mode, so the check fails.
    /// </summary>
    [Theory]
    [InlineData("1.4.2", 0, "2.0.0", 0, false, UpdateState.HasNewMainVersion)]
    [InlineData("1.4", 5, "2.0", 0, false, UpdateState.HasNewMainVersion)]
    [InlineData("1.4", 0, "1.5", 0, false, UpdateState.Completed)]
    [InlineData("1.4", 0, "1.5", 0, true, UpdateState.HasNewMainVersion)]
    [InlineData("1", 0, "1", 0, true, UpdateState.CheckVersionFailed)]
    public void The_versions_decide_before_any_list_is_asked_for(
        string local,
        int localDay,
        string remote,
        int remoteDay,
        bool comparesSecond,
        UpdateState end
    )
    {
        Describe("program", localDay, Files(1, "old"), local);
        Describe("server", remoteDay, Files(1, "new"), remote);
        // Replaces the answer set in the constructor, and has to do so before Launch asks for it.
        if (comparesSecond)
            Configure(
                """{ "code": 200, "enableUpdate": true, "extraInfo": "enableGotoUpdate", "fileServerUrl": "FILES" }"""
            );
        Launch(end);
        Assert.DoesNotContain(Server.Requests, path => path.Contains("list"));
    }

    [Theory]
    [InlineData("version.xml")]
    [InlineData("filelist.txt")]
    public void A_server_that_lacks_a_description_may_be_asked_again(string missing)
    {
        Describe("program", day: 0, Files(1, "old"));
        Describe("server", day: 1, Files(1, "new"));
        File.Delete(Path.Combine(Home, "server", missing));
        Launch(UpdateState.CheckVersionFailed);
        // This failure comes without a text, unlike that of a full disk.
        Assert.Null(texts[^1]);
    }

    [Fact]
    public void A_version_that_would_end_all_later_checks_is_refused()
    {
        Describe("program", day: 0, Files(1, "old"));
        // PackageMode is a number elsewhere, such as 2 for the minimal package below, and "whole"
        // can't be read as one.
        Describe("server", day: 1, Files(1, "new"), "1.0", ("PackageMode", "whole"));
        Launch(UpdateState.CheckVersionFailed);
        // If it were saved here, the next start would read it as the description of the installed
        // version.
        Assert.False(File.Exists(Path.Combine(Fetched, "version.xml")));
    }

    [Fact]
    public void A_description_of_endless_depth_does_not_stop_the_game()
    {
        Describe("program", day: 0, Files(1, "old"));
        // 64,000 nested elements make 192,000 characters of opening tags and 256,000 of closing
        // ones. A reader that calls itself for each level could run out of stack, which no catch
        // block can handle in .NET, so the length has to be refused before the text is parsed.
        string deep = string.Concat(Enumerable.Repeat("<a>", 64_000));
        Write(Path.Combine(Home, "server/version.xml"), deep + deep.Replace("<", "</"));
        Launch(UpdateState.CheckVersionFailed);
        Assert.Contains(Logged, static entry => entry.Text.Contains("it is too long"));
    }

    [Fact]
    public void Nothing_is_written_outside_of_the_games_folder()
    {
        Describe("program", day: 0, Files(1, "old"));
        Describe("server", day: 1, Files(1, "new"));
        string evil = Path.Combine(Home, "server/evil.ab");
        Write(evil, "evil");
        // The added line has the true length and checksum of evil.ab, so only its path, which
        // leads out of the folder, is a reason to skip it. It is added after Describe, which
        // writes the list.
        File.AppendAllText(
            Path.Combine(Home, "server/filelist.txt"),
            BuildDescription.LineOf(Path.Combine(Home, "server"), evil).Replace("evil.ab", "../evil.ab")
        );
        Launch();
        Assert.Equal([evil], Directory.GetFiles(Home, "evil.ab", SearchOption.AllDirectories));
    }

    [Fact]
    public void An_update_leaves_the_players_photos_alone()
    {
        string[] photos = [Path.Combine(Fetched, "ScreenShot.jpg"), Path.Combine(Fetched, "ScreenShot.png")];
        foreach (string photo in photos)
            Write(photo, "The player's own");
        Describe("program", day: 0, Files(1, "old"));
        Describe("server", day: 1, Files(1, "new"));
        // Three ways to name a photo: by a detour through android, in another letter case, which
        // means the same file on a disk that ignores case, and as a folder that would have to take
        // the photo's place.
        foreach (string name in new[] { "android/../ScreenShot.jpg", "screenshot.JPG", "ScreenShot.png/x" })
        {
            Write(Path.Combine(Home, "server", name), "evil");
            File.AppendAllText(Path.Combine(Home, "server/filelist.txt"), $"{name}|4|\n");
        }
        Launch();
        // The skipped entries don't keep the rest of the update from being installed.
        Assert.Equal("new0", Read("android/ui/0.ab"));
        Assert.Equal(photos, Directory.GetFileSystemEntries(Fetched, "*.?*g").Order());
        Assert.All(photos, static photo => Assert.Equal("The player's own", File.ReadAllText(photo)));
    }

    [Fact]
    public void A_minimal_package_unpacks_its_archive_once()
    {
        string archive = Path.Combine(Home, "server/android/rest.zip");
        Write(Path.Combine(Home, "rest/voice/a.ab"), "hello");
        Describe("program", day: 0, Files(1, "old"), "1.0", ("PackageMode", 2), ("UpdateZipFolders", "voice"));
        // The archive is made before Describe creates the server's folder, so the folder has to be
        // created here.
        Directory.CreateDirectory(Path.GetDirectoryName(archive)!);
        ResourceUtil.ZipFolder(Path.Combine(Home, "rest"), archive);
        // A line holds name, length and checksum between bars, with the name relative to the given
        // folder, so it is "rest.zip" here. The archive has to be finished by now, as the other
        // two values depend on its bytes.
        string[] line = BuildDescription.LineOf(Path.GetDirectoryName(archive)!, archive).Split('|');
        Describe(
            "server",
            day: 1,
            Files(1, "new"),
            "1.0",
            ("PackageMode", 2),
            ("UpdateZipName", line[0]),
            ("UpdateZipLen", line[1]),
            ("UpdateZipMD5", line[2]),
            ("UpdateZipFolders", "voice")
        );
        string list = Path.Combine(Home, "server/filelist.txt");
        // Describe lists the archive relative to the server's folder. This shortens the entry to
        // the name that UpdateZipName has.
        File.WriteAllText(list, File.ReadAllText(list).Replace("android/rest.zip", "rest.zip"));

        Launch();
        Assert.Contains(UpdateState.UnzipUpdateZip, states);
        // The path voice/a.ab inside the archive continues below android.
        Assert.Equal(("hello", "new0"), (Read("android/voice/a.ab"), Read("android/ui/0.ab")));
        Assert.False(File.Exists(Path.Combine(Fetched, "android/rest.zip")));

        // The archive is deleted once it is unpacked, and the next start mustn't take it for a
        // missing file.
        Server.Requests.Clear();
        Launch();
        Assert.DoesNotContain(Server.Requests, path => path.Contains("rest.zip"));
    }
}
