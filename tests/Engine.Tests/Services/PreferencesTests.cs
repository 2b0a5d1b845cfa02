/*
 * Tests Preferences, which keeps named values in a JSON file and writes changes at once. Beside
 * the file lie a .draft, the .former version, a .damaged copy of what could not be read, and a
 * .lock by which several instances take turns. Most tests save with one instance, disturb the
 * files and read with a new one, as that shows what is really on disk. Several instances on one
 * path act as windows of the same game. Trouble is reported in the log, so an empty Logged means
 * that nothing was lost or put aside.
 */
using Engine;

public class PreferencesTests : WorldTest
{
    private readonly string folder = Directory.CreateTempSubdirectory("preferences").FullName;

    /// <summary>
    /// The folder "new" isn't there at first, so the first save has to make it.
    /// </summary>
    private string FilePath => Path.Combine(folder, "new", "preferences.json");

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Values_are_on_disk_as_soon_as_they_are_set()
    {
        var first = new Preferences(FilePath);
        first.SetInt("level", -5);
        first.SetFloat("volume", 0.1f);
        first.SetText("AppLang", "grün \"1\"");
        first.SetInt("gone", 1);
        first.Delete("gone");

        var next = new Preferences(FilePath);
        Assert.Equal(
            (-5, 0.1f, "grün \"1\""),
            (next.GetInt("level"), next.GetFloat("volume"), next.GetText("AppLang"))
        );
        Assert.Equal((true, false), (next.Has("level"), next.Has("gone")));
        // Text that is no number gives the caller's default, as a missing name does, while a whole
        // number can be read as a float.
        Assert.Equal((7, -5f, "x"), (next.GetInt("AppLang", 7), next.GetFloat("level"), next.GetText("gone", "x")));
        Assert.False(File.Exists(FilePath + ".draft"));
        // The owner alone may read and write the file. Windows has no such mode, and asking for it
        // there throws.
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(FilePath));
    }

    [Theory]
    [InlineData("{ \"level\": ")]
    [InlineData("null")]
    [InlineData("")]
    [InlineData("[5]")]
    public void A_damaged_file_is_put_aside_and_what_it_held_before_counts(string content)
    {
        var before = new Preferences(FilePath);
        before.SetInt("level", 1);
        // This second save turns the version with just the level into the former one. "last" is
        // thus known to the damaged file alone, and it is gone after the recovery.
        before.SetInt("last", 1);
        File.WriteAllText(FilePath, content);

        var preferences = new Preferences(FilePath);
        preferences.SetInt("coins", 2);

        Assert.Contains("now lie at", Assert.Single(Logged).Text);
        // The save after the recovery must not cost the player the damaged content, which stays as
        // it was under another name.
        Assert.Equal(content, File.ReadAllText(FilePath + ".damaged"));
        Assert.Equal(
            (1, false, 2),
            (preferences.GetInt("level"), preferences.Has("last"), new Preferences(FilePath).GetInt("coins"))
        );
    }

    /// <summary>What is on the disk when the game ends while it saves level 3 over level 2, after level 1.</summary>
    [Theory]
    [InlineData("2", "1", "{", 2)]
    [InlineData("2", "1", "3", 2)]
    [InlineData(null, "2", "3", 2)]
    [InlineData("3", "2", null, 3)]
    [InlineData(null, null, "1", 0)]
    public void Wherever_saving_stops_the_player_goes_on(string? file, string? former, string? draft, int level)
    {
        // The rows follow a save step by step. With file 2, a cut or a whole draft doesn't count
        // yet. With no file, the former 2 counts even though draft 3 is whole. Once the file holds
        // 3, the save is done. A draft alone, from the very first save, counts as nothing and
        // gives 0.
        Directory.CreateDirectory(Path.GetDirectoryName(FilePath)!);
        Write(FilePath, file);
        Write(FilePath + ".former", former);
        Write(FilePath + ".draft", draft);

        var preferences = new Preferences(FilePath);
        Assert.Equal(level, preferences.GetInt("level"));
        preferences.SetInt("coins", 5);
        // Two saves in a row show that leftovers of the broken one hinder neither the next save
        // nor the one after it.
        preferences.SetInt("coins", 6);
        var next = new Preferences(FilePath);
        Assert.Equal((level, 6), (next.GetInt("level"), next.GetInt("coins")));
        Assert.Empty(Logged);

        static void Write(string path, string? level)
        {
            // Null leaves the file out, and the lone brace is written as it is, like a save cut
            // short.
            if (level != null)
                File.WriteAllText(path, level == "{" ? level : $$"""{ "level": "{{level}}" }""");
        }
    }

    /// <summary>
    /// The first is cut short. The next two are proper JSON but hold half a surrogate pair, in a
    /// value and in a name, which is no valid text. The last is too long, with more than nine
    /// million digits.
    /// </summary>
    public static TheoryData<string> Unusable =>
        [
            "{",
            """{ "level": "\ud800" }""",
            """{ "\ud800": "1" }""",
            $$"""{ "level": "{{new string('1', 9 << 20)}}" }""",
        ];

    [Theory]
    [MemberData(nameof(Unusable))]
    public void Where_nothing_whole_is_left_the_player_is_told_and_begins_anew(string content)
    {
        new Preferences(FilePath).SetInt("level", 1);
        File.WriteAllText(FilePath, content);
        // With the former version spoilt too, there is nothing to fall back on.
        File.WriteAllText(FilePath + ".former", content);

        var preferences = new Preferences(FilePath);
        Assert.IsType<LostPreferencesException>(Assert.Single(Logged).Exception);
        preferences.SetInt("level", 2);
        Assert.Equal(2, new Preferences(FilePath).GetInt("level"));
        // Both versions are put aside, so the former one is kept as well.
        Assert.Equal(content, File.ReadAllText(FilePath + ".former.damaged"));
    }

    [Fact]
    public void What_makes_the_file_too_long_is_refused_and_all_else_is_kept()
    {
        Preferences[] windows = [new(FilePath), new(FilePath)];
        // Each character takes at least three bytes in the file, so this text needs 3 MiB or more.
        // One such text fits, but two don't.
        string big = new('世', 1 << 20);
        windows[0].SetText("big", big);
        windows[0].SetText("level", "1");
        windows[1].SetText("huge", big + big);
        // This window never set "big", but the other one did. The value is refused because the
        // shared file would become too long, and the level keeps its old 1.
        windows[1].SetText("level", big);
        windows[1].SetInt("coins", 1);
        // Each entry ends with the name that was refused.
        Assert.Equal(["huge", "level"], Logged.Select(static entry => entry.Text.Split(' ')[^1]));
        var next = new Preferences(FilePath);
        Assert.Equal(
            (big, false, 1, 1),
            (next.GetText("big"), next.Has("huge"), next.GetInt("level"), next.GetInt("coins"))
        );
    }

    [Fact]
    public void Half_a_million_small_values_are_refused_soon_and_replace_no_progress()
    {
        var preferences = new Preferences(FilePath);
        preferences.SetText("progress", "longer than each of them");
        double seconds = WorkTime.Of(() =>
            preferences.Change(
                "last",
                _ =>
                {
                    // The values are set inside the function that Change calls, so they come up
                    // while that one change is still under way.
                    for (int i = 0; i < 500_000; i++)
                        preferences.SetInt($"{i}", i);
                    return "x";
                }
            )
        );
        Assert.InRange(seconds, 0.0, 60.0);
        // The log gets one entry for the lot, not one for each value.
        Assert.Contains("no room", Assert.Single(Logged).Text);
        // The many short values must not push out the long one that was saved before.
        Assert.Equal("longer than each of them", new Preferences(FilePath).GetText("progress"));
    }

    [Fact]
    public void Numbers_that_somebody_wrote_by_hand_are_understood()
    {
        new Preferences(FilePath).SetInt("level", 1);
        // Numbers, true and null stand here without quotes. They must not make the file count as
        // damaged, and null reads as empty text.
        File.WriteAllText(FilePath, """{ "level": 7, "volume": 0.5, "on": true, "gone": null }""");
        var preferences = new Preferences(FilePath);
        Assert.Equal(
            (7, 0.5f, ""),
            (preferences.GetInt("level"), preferences.GetFloat("volume"), preferences.GetText("gone"))
        );
        Assert.Empty(Logged);
    }

    [Fact]
    public void Windows_that_share_a_file_keep_each_others_changes()
    {
        Preferences[] windows = [new(FilePath), new(FilePath), new(FilePath), new(FilePath)];
        Parallel.For(
            0,
            windows.Length,
            window =>
            {
                // Each window has a name of its own but writes the shared file. Saving just what
                // it knows itself would wipe out the others' values.
                for (int i = 0; i < 50; i++)
                    windows[window].SetInt($"{window}", i);
            }
        );
        var next = new Preferences(FilePath);
        Assert.All(windows, (_, window) => Assert.Equal(49, next.GetInt($"{window}")));
        Assert.Empty(Logged);
    }

    [Fact]
    public void Windows_that_change_one_value_lose_no_change()
    {
        // The last one has no file, so it shares nothing and ends at 50 on its own.
        Preferences[] windows = [new(FilePath), new(FilePath), new(FilePath), new()];
        Parallel.ForEach(
            windows,
            static window =>
            {
                for (int i = 0; i < 50; i++)
                    window.Change("gold", static gold => $"{gold}o");
            }
        );
        // Three windows with 50 changes each make 150. Reading the old value and writing the new
        // one must therefore be one step for all windows, or some letters would be lost.
        Assert.Equal((150, 50), (new Preferences(FilePath).GetText("gold").Length, windows[^1].GetText("gold").Length));
        Assert.Empty(Logged);
    }

    [Fact]
    public void What_could_not_be_written_is_written_as_soon_as_that_works()
    {
        string home = Path.GetDirectoryName(FilePath)!;
        // A file with the folder's name keeps the folder from being made, so no save can work.
        File.WriteAllText(home, "It stands in the way");
        var preferences = new Preferences(FilePath);
        preferences.SetInt("first", 1);
        preferences.SetInt("second", 2);
        // Two saves failed, but the player is told once.
        Assert.Contains("can't be saved", Assert.Single(Logged).Text);

        File.Delete(home);
        // One Save writes both values that were waiting.
        preferences.Save();
        var next = new Preferences(FilePath);
        Assert.Equal((1, 2), (next.GetInt("first"), next.GetInt("second")));
    }

    [Fact]
    public void A_file_that_cant_be_read_for_a_while_is_neither_damaged_nor_overwritten()
    {
        var first = new Preferences(FilePath);
        first.SetInt("level", 1);
        first.SetInt("coins", 1);
        Preferences second;
        // Opened without sharing, the file can't be read or replaced by the instances until the
        // block ends.
        using (new FileStream(FilePath, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            second = new(FilePath);
            first.SetInt("level", 2);
            second.SetInt("lives", 3);
        }
        Assert.False(File.Exists(FilePath + ".damaged"));
        // The value is still on disk, so the second window, which knew nothing of it, has not
        // written its own view over it.
        Assert.Equal(1, new Preferences(FilePath).GetInt("coins"));

        // Each Save adds the window's own waiting changes to what the file holds by then. So the
        // level of one and the lives of the other both arrive, and the coins stay.
        second.Save();
        first.Save();
        var next = new Preferences(FilePath);
        Assert.Equal((2, 1, 3), (next.GetInt("level"), next.GetInt("coins"), next.GetInt("lives")));
    }

    [Fact]
    public void Who_begins_anew_while_nothing_can_be_read_loses_nothing()
    {
        new Preferences(FilePath).SetInt("level", 7);
        Preferences late;
        using (new FileStream(FilePath, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            late = new(FilePath);
            late.SetInt("level", 1);
            late.SetInt("coins", 1);
        }
        late.Save();
        var next = new Preferences(FilePath);
        // The late window set its level without having read the file, so the saved 7 wins and the
        // window takes it over. The coins were not in the file and are added. A window that has
        // read the file does replace a level, as the test above shows.
        Assert.Equal((7, 7, 1), (late.GetInt("level"), next.GetInt("level"), next.GetInt("coins")));
    }

    [Fact]
    public void A_window_that_starts_while_another_writes_waits_for_it()
    {
        new Preferences(FilePath).SetInt("level", 1);
        byte[] whole = File.ReadAllBytes(FilePath);
        // The test takes the turn itself, as a window that writes would, and leaves half a file in
        // place.
        FileStream turn = FileTurn.TryTake(FilePath + ".lock")!;
        File.WriteAllText(FilePath, "{");
        Preferences? late = null;
        Parallel.Invoke(Write, () => late = new(FilePath));
        // Without waiting for the turn, the new window would have read the lone brace and reported
        // damage.
        Assert.Equal(1, late!.GetInt("level"));
        Assert.Empty(Logged);

        void Write()
        {
            // The pause gives the other side time to arrive while the file is still broken. The
            // turn may be given back only after the whole content is there again.
            Thread.Sleep(50);
            File.WriteAllBytes(FilePath, whole);
            turn.Dispose();
        }
    }

    [Fact]
    public void A_damaged_file_that_cant_be_moved_stays_as_it_is()
    {
        new Preferences(FilePath).SetInt("level", 1);
        File.WriteAllText(FilePath, "{");
        // A folder in this place makes it impossible to put the damaged file aside.
        Directory.CreateDirectory(FilePath + ".damaged");

        var preferences = new Preferences(FilePath);
        preferences.SetInt("coins", 2);
        // The new value is then kept in memory, and the file is left alone so that its content
        // isn't lost.
        Assert.Equal((2, "{"), (preferences.GetInt("coins"), File.ReadAllText(FilePath)));
    }

    [Fact]
    public void The_device_keeps_its_id_with_the_preferences()
    {
        string id = new Device(new Preferences(FilePath)).Id;
        Assert.Equal(id, new Device(new Preferences(FilePath)).Id);
        // Preferences without a file remember nothing, so that device gets a new id.
        Assert.NotEqual(id, new Device(new Preferences()).Id);
    }

    [Fact]
    public void Windows_that_start_together_for_the_first_time_agree_on_the_devices_id()
    {
        // Both are opened before there is an id. The second must take the one that the first has
        // saved in the meantime instead of keeping its own.
        var windows = new[] { new Preferences(FilePath), new Preferences(FilePath) };
        Assert.Single(windows.Select(static preferences => new Device(preferences).Id).Distinct());
    }

    /// <summary>
    /// The language is the part before the first mark, so "de_DE.UTF-8" gives "de". "C" names no
    /// language and falls back to English, as a missing locale does.
    /// </summary>
    [Theory]
    [InlineData("de_DE.UTF-8", "de")]
    [InlineData("zh-CN", "zh")]
    [InlineData("C.UTF-8", "en")]
    [InlineData(null, "en")]
    public void The_language_comes_from_the_systems_locale(string? locale, string language) =>
        Assert.Equal(language, Device.LanguageOf(locale));
}
