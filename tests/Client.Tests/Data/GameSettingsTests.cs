/*
 * Checks that GameSettings keeps its static values, the stored preferences and the messages to
 * listeners in step. The constructor runs Init on the world's preferences and then listens to five
 * messages; Note records both the live and the stored values whenever one arrives. Later calls of
 * Init play the next start of the game.
 */
using Engine;

public class GameSettingsTests : WorldTest
{
    private readonly List<string> events = [];

    public GameSettingsTests()
    {
        GameSettings.Init();
        foreach (string message in Messages)
            Messenger.AddListener(message, Note);
    }

    private static string[] Messages =>
        ["OnApplyMusic", "OnApplySound", "OnApplyVoice", "OnApplyQuality", "OnApplyPinJoystick"];

    public override void Dispose()
    {
        // Messenger is static and would go on calling this object after the test.
        foreach (string message in Messages)
            Messenger.RemoveListener(message, Note);
        base.Dispose();
    }

    /// <summary>Records the settings that listeners see, and their stored values, at the time of an event.</summary>
    private void Note() =>
        events.Add(
            $"{GameSettings.enableMusic} {GameSettings.musicFactor} {GameSettings.quality} {GameSettings.joystickMode}: "
                + string.Join(' ', "EnableMusic MusicFactor QualityMode JoystickMode".Split(' ').Select(Stored))
        );

    private string Stored(string name) => World.Preferences.GetText(GameSettings.MakeKey(name));

    /// <summary>
    /// The keys are spelled out in full, odd spelling included: values that players have already
    /// stored are found only under exactly these names.
    /// </summary>
    [Theory]
    [InlineData("kva-EnableMusic-1", "1")]
    [InlineData("kva-EnableSound-1", "1")]
    [InlineData("kva-EnableVoice-1", "1")]
    [InlineData("kva-SoundFacotr-1", "1")]
    [InlineData("kva-MusicFactor-1", "1")]
    [InlineData("kva-VoiceFactor-1", "1")]
    [InlineData("kva-JoystickMode-1", "0")]
    [InlineData("kva-QualityMode-1", "2")]
    [InlineData("kva-MapIndicator-1", "1")]
    [InlineData("kva-IgnoreLowFPSTip-1", "0")]
    public void The_first_run_writes_the_usual_settings(string key, string value) =>
        Assert.Equal(value, World.Preferences.GetText(key));

    [Fact]
    public void Values_that_can_not_be_are_brought_into_their_range()
    {
        World.Preferences.SetText(GameSettings.MUSIC_FACTOR, "1e9");
        // No comparison with NaN holds, so limiting a number to a range does not catch it. It has
        // to be handled on its own and gives 1.
        World.Preferences.SetText(GameSettings.SOUND_FACTOR, "NaN");
        World.Preferences.SetText(GameSettings.JOYSTICK_KEY, "-5");
        World.Preferences.SetText(GameSettings.QUALITY_KEY, "99");
        GameSettings.Init();
        Assert.Equal((1f, 1f), (GameSettings.musicFactor, GameSettings.soundFactor));
        Assert.Equal((0, 2), (GameSettings.joystickMode, GameSettings.quality));
    }

    [Fact]
    public void Listeners_hear_of_a_change_once_it_is_kept()
    {
        GameSettings.SetMusic(false);
        // Factors are brought into the range from 0 to 1, so this one becomes 0.
        GameSettings.SetMusicFactor(-0.2f);
        GameSettings.SetQuality(0);
        GameSettings.SetJoystickMode(1); // Lasts for this run only.
        // Live values stand left of the colon, stored ones right of it. That they agree shows that
        // a setting is stored before its message is sent. In the last entry the joystick mode is 1
        // live but still 0 in the store.
        Assert.Equal(
            ["False 1 2 0: 0 1 2 0", "False 0 2 0: 0 0 2 0", "False 0 0 0: 0 0 0 0", "False 0 0 1: 0 0 0 0"],
            events
        );
    }

    [Fact]
    public void What_changes_nothing_is_silent()
    {
        GameSettings.SetMusic(true);
        // 1.7 is limited to 1, which is the current value, so no message is sent.
        GameSettings.SetMusicFactor(1.7f);
        GameSettings.SetQuality(3);
        // Ignored rather than raised to 0, which would be a change from 2 and would send a
        // message.
        GameSettings.SetQuality(-1);
        GameSettings.SetJoystickMode(3);
        // This setting does change and is stored, but none of the five messages goes with it.
        GameSettings.SetMapIndicator(false);
        Assert.Empty(events);
        Assert.Equal("0", Stored("MapIndicator"));
    }

    [Fact]
    public void The_next_run_takes_over_what_is_stored()
    {
        // Only 1 counts as on, so a stored 2 turns the sound off.
        World.Preferences.SetInt(GameSettings.SOUND_KEY, 2);
        World.Preferences.SetFloat(GameSettings.SOUND_FACTOR, 0.25f);
        World.Preferences.SetInt(GameSettings.JOYSTICK_KEY, 2);
        World.Preferences.SetText(GameSettings.MUSIC_FACTOR, "NaN");
        World.Preferences.SetText(GameSettings.QUALITY_KEY, "best");
        GameSettings.Init();
        Assert.Equal(
            (false, 0.25f, 2),
            (GameSettings.enableSound, GameSettings.soundFactor, GameSettings.joystickMode)
        );
        // Text that is no usable number gives the usual value: 1 for the factor, 2 for the
        // quality.
        Assert.Equal((1f, 2), (GameSettings.musicFactor, GameSettings.quality));
        // Init takes values over without telling the listeners.
        Assert.Empty(events);
    }
}
