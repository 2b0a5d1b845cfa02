/*
 * Exercises the sound manager with silent samples and reads the result from the voices that the
 * output is playing. The constructor registers the samples and the text of the bank but does not
 * load it, so each test decides when LoadBanks makes the events available. Time passes only
 * through World.Step, which also drives the fades. The expected numbers rest on a full music
 * volume of 0.6 and a fade of 1.2 seconds.
 */
using Engine;

/// <summary>
/// Music fades into other music. Sounds wait for their banks, and follow the player's volume settings.
/// </summary>
public class SoundTests : WorldTest
{
    private const float Frame = 0.02f;

    private readonly SoundManager sounds;
    private readonly SonantAudioListener listener;

    public SoundTests()
    {
        // The settings are initialised before the manager exists, since its volumes depend on
        // them.
        GameSettings.Init();
        // A minute outlasts each test, so a long sound that falls silent was stopped or turned
        // down. The short one can end by itself.
        World.Assets.Add("long", new SoundSample("long", SilentWav.Make(seconds: 60f)));
        World.Assets.Add("short", new SoundSample("short", SilentWav.Make(seconds: 0.5f)));
        World.Assets.AddText(
            "sonantbank_Master",
            """
            { "events": [
                { "path": "event:/A", "samples": ["long"] }, { "path": "event:/B", "samples": ["long"] },
                { "path": "event:/Long", "samples": ["long"] }, { "path": "event:/Hit", "samples": ["short"] },
                { "path": "event:/Shout", "samples": ["short"], "maxDistance": 20 }
            ] }
            """
        );
        World.Assets.AddText("sonantbank_Master.strings", "{}");
        listener = new SceneObject("Ear").AddComponent<SonantAudioListener>();
        sounds = new SceneObject("Sounds").AddComponent<SoundManager>();
    }

    /// <summary>
    /// One entry for each playing voice, so a muted voice shows as 0 and a stopped one is missing.
    /// Rounding to two places hides float noise from the fades.
    /// </summary>
    private float[] Volumes =>
        [.. ((SilentSoundOutput)World.Audio.Output).Playing.Select(static voice => MathF.Round(voice.Mix.Volume, 2))];

    private void Pass(float seconds)
    {
        for (int i = 0; i < MathF.Round(seconds / Frame); i++)
            World.Step(Frame);
    }

    [Fact]
    public void One_piece_of_music_gives_way_to_the_next()
    {
        SonantBankLoader.LoadBanks();
        sounds.PlayMusic("A");
        World.Step(0.5f); // The fade-in starts from silence, however long the first frame takes.
        Assert.InRange(Volumes.Single(), 0f, 0.03f);
        Pass(1.3f);
        Assert.Equal([0.6f], Volumes);
        sounds.PlayMusic("B");
        // Half of the 1.2 seconds: the old piece has fallen from 0.6 to 0.3 while the new one has
        // risen to the same value.
        Pass(0.6f);
        Assert.Equal([0.3f, 0.3f], Volumes);
        Pass(0.7f);
        Assert.Equal([0.6f], Volumes);

        Assert.Equal(1.2f, sounds.FadeOutMusicAndReturnTime(), 3);
        Pass(1.3f);
        Assert.False(sounds.currentHasMusic);
        Assert.Empty(Volumes);
    }

    [Fact]
    public void No_music_is_silence_until_the_next()
    {
        SonantBankLoader.LoadBanks();
        sounds.PlayMusic("A");
        Pass(1.3f);
        sounds.PlayMusic("");
        // The manager reports no music at once, although the old piece is still fading and is
        // heard at 0.3 after half the time.
        Assert.False(sounds.currentHasMusic);
        Pass(0.6f);
        Assert.Equal([0.3f], Volumes);
        Pass(0.7f);
        Assert.Empty(Volumes);
        sounds.PlayMusic("A");
        Pass(1.3f);
        Assert.Equal([0.6f], Volumes);
    }

    [Fact]
    public void A_slider_keeps_the_volumes_of_scripts_in_scenes_with_their_own_manager()
    {
        SonantBankLoader.LoadBanks();
        SoundManager.Instance!.globalMusicVolume = 0.2f;
        SoundManager.Instance.globalUISoundVolume = 0.4f;
        // The second manager appears after the volumes are set and must not put them back to their
        // defaults.
        new SceneObject("Scene").AddComponent<SoundManager>();
        sounds.PlayMusic("A");
        Pass(1.3f);
        Assert.Equal([0.2f], Volumes);
        GameSettings.SetMusicFactor(0.5f);
        GameSettings.SetSoundFactor(0.5f);
        Pass(0.1f);
        // The factor multiplies what the script chose: 0.2 × 0.5 for music, and 0.4 × 0.5 for the
        // interface below.
        Assert.Equal([0.1f], Volumes);
        Assert.Equal(0.2f, World.Ui.SoundVolume);
    }

    [Fact]
    public void Music_changes_behind_a_menu_that_stops_time()
    {
        SonantBankLoader.LoadBanks();
        sounds.PlayMusic("A");
        Pass(1.3f);
        sounds.PlayMusic("B");
        // Stops the clock in the middle of the change. The fade has to go on regardless, or both
        // pieces would still be heard afterwards.
        World.Clock.Hold(sounds, true);
        Pass(1.3f);
        Assert.Equal([0.6f], Volumes);
    }

    [Fact]
    public void Rising_music_follows_the_settings_and_the_first_target()
    {
        SonantBankLoader.LoadBanks();
        sounds.PlayMusic("A");
        Pass(0.4f);
        // Switching music off during the fade-in mutes the voice but does not end it, so the list
        // still holds one entry with 0.
        GameSettings.SetMusic(false);
        Pass(2f);
        Assert.Equal([0f], Volumes);
        GameSettings.SetMusic(true);
        sounds.FadeInMusic(0f);
        Pass(0.2f);
        // The second call comes while the volume is still rising. It has to aim for the full 0.6
        // and not for the level reached so far.
        sounds.FadeInMusic(0f);
        Pass(2f);
        Assert.Equal([0.6f], Volumes);
    }

    [Fact]
    public void Scripts_let_a_character_be_heard_from_where_it_stands()
    {
        SonantBankLoader.LoadBanks();
        Monster monster = new SceneObject("Monster").AddComponent<Monster>();
        monster.PlaySound("Shout", 0.5f);
        World.Step(Frame);
        float near = Volumes.Single();
        // The sample lasts half a second, so the first shout is over and the next one is the
        // single voice again.
        Pass(1f);
        // At 15 of at most 20 units the shout is weaker than at the listener's place, but not yet
        // silent.
        monster.Transform.Position = new(0f, 0f, 15f);
        monster.PlaySound("Shout", 0.5f);
        World.Step(Frame);
        Assert.InRange(Volumes.Single(), 0.01f, near - 0.01f);
    }

    [Fact]
    public void Every_sound_keeps_its_share_of_what_the_player_wants()
    {
        SonantBankLoader.LoadBanks();
        GameSettings.SetMusic(false); // Music that starts while it is off keeps its own volume.
        sounds.PlayMusic("A", volume: 0.5f);
        sounds.PlaySound("Long", volume: 0.4f);
        sounds.PlayVoice(new SceneObject("Hero"), new() { eventName = "Long" }, volume: 0.2f);
        sounds.PlayAudio(new SonantAudioClip { eventName = "Long" }, SonantAudioType.Sound, volume: 0.1f);
        Pass(0.1f);
        GameSettings.SetMusic(true);
        Pass(0.1f);
        // The music started while it was off, yet its share of 0.5 was kept: 0.5 × 0.6 = 0.3. The
        // other three have the volumes they were given.
        Assert.Equal([0.3f, 0.4f, 0.2f, 0.1f], Volumes);
        GameSettings.SetMusicFactor(0.9f);
        GameSettings.SetSoundFactor(0.5f);
        GameSettings.SetVoiceFactor(0.5f);
        Pass(0.1f);
        // Each factor reaches its own kind: 0.3 × 0.9 for music, half of 0.4 and 0.1 for sounds,
        // and half of 0.2 for the voice.
        Assert.Equal([0.27f, 0.2f, 0.1f, 0.05f], Volumes);

        // A factor of 0 must not wipe out the share, because nothing could be multiplied back from
        // it.
        GameSettings.SetMusicFactor(0f);
        GameSettings.SetMusicFactor(1f);
        sounds.FadeInMusic(0f);
        Pass(1f);
        Assert.Equal(0.3f, Volumes[0]);
        sounds.FadeOutMusicByTime(1f);
        Pass(0.5f);
        GameSettings.SetMusicFactor(0.9f);
        Pass(0.1f);
        // After 0.6 of 1 second, 0.4 of the volume is left: 0.3 × 0.4 × 0.9 is about 0.11. A
        // setting that broke off the fade would bring back 0.27.
        Assert.InRange(Volumes[0], 0.1f, 0.14f);
    }

    [Fact]
    public void Settings_also_reach_the_sounds_of_hidden_objects()
    {
        SonantBankLoader.LoadBanks();
        var hero = new SceneObject("Hero");
        sounds.PlayVoice(hero, new() { eventName = "Long" });
        Pass(0.1f);
        // Hiding the object does not end its voice, so the changed setting still has to find it.
        hero.SetActive(false);
        GameSettings.SetVoice(false);
        Pass(0.1f);
        Assert.Equal([0f], Volumes);
    }

    /// <summary>
    /// Requests made before the bank is loaded are kept, and stopping or replacing one has to
    /// remove it from those that wait. Of four requests, only B and the hit of the second object
    /// are left.
    /// </summary>
    [Fact]
    public void What_is_stopped_before_its_bank_is_there_never_sounds()
    {
        sounds.PlayMusic("A");
        sounds.PlayMusic("B");
        SonantAudioSource source = sounds.PlaySound(new SceneObject("Hero"), new() { eventName = "Hit" })!;
        sounds.StopAudio(source, "Hit", remove: false);
        sounds.PlaySound(new SceneObject("Foe"), new() { eventName = "Hit" });
        Pass(2f);
        Assert.Empty(Volumes);
        // The master bank is loaded besides the listed ones, and a bank that cannot be found costs
        // one log entry without holding up the rest.
        World.Audio.Settings.Banks = ["Missing"];
        SonantBankLoader.LoadBanks();
        Pass(0.1f);
        Assert.Equal(2, Volumes.Length); // B, which fades in, and one hit.
        // The hit of half a second is over by now, counted from the loading of the bank, and
        // leaves only B.
        Pass(0.6f);
        Assert.Single(Volumes);
        Assert.Equal("There is no text \"sonantbank_Missing\"", Assert.Single(Logged).Text);
    }

    [Fact]
    public void Music_moves_on_with_the_listener_and_back()
    {
        SonantBankLoader.LoadBanks();
        sounds.PlayMusic("A");
        Pass(1.3f);
        var camera = new SceneObject("Camera");
        var second = camera.AddComponent<SonantAudioListener>();
        Assert.Equal((false, second), (listener.Enabled, SonantAudioListener.instance));
        camera.Destroy();
        Pass(0.1f);
        Assert.Equal((true, listener), (listener.Enabled, SonantAudioListener.instance));
        // Music that began anew after the move would only have reached about 0.05 in this time, so
        // 0.6 shows that it went on.
        Assert.Equal([0.6f], Volumes);
    }

    [Fact]
    public void Music_waits_for_the_next_listener_when_one_goes_first()
    {
        SonantBankLoader.LoadBanks();
        sounds.PlayMusic("A");
        Pass(1.3f);
        SceneObject[] places = [listener.SceneObject, new("Shop"), new("Meadow")];
        foreach (SceneObject place in places[1..])
        {
            // Hidden before the listener is added, so that it does not take over until its place
            // is shown.
            place.SetActive(false);
            place.AddComponent<SonantAudioListener>();
        }
        // Places are switched in the order of the array. A step to a higher index therefore hides
        // the old listener first and leaves a moment without one, while a step to a lower index
        // shows the new one first. The sequence has three of each.
        foreach (int next in new[] { 1, 0, 2, 1, 2, 0 })
        {
            foreach (SceneObject place in places)
                place.SetActive(place == places[next]);
            Pass(0.1f);
            Assert.Equal(places[next], SonantAudioListener.instance!.SceneObject);
            Assert.Single(World.FindAll<SonantAudioListener>(), static one => one.IsRunning);
            // The factors 1, 0.5 and 0 for the indexes 0, 1 and 2 should give 0.6, 0.3 and 0,
            // which shows that the music still obeys the settings after each move.
            GameSettings.SetMusicFactor(1f - next * 0.5f);
            Pass(0.1f);
            Assert.Equal([0.6f - next * 0.3f], Volumes);
        }
    }

    [Fact]
    public void Music_finds_its_way_back_through_several_listeners()
    {
        SonantBankLoader.LoadBanks();
        sounds.PlayMusic("A");
        Pass(1.3f);
        var second = new SceneObject("Camera").AddComponent<SonantAudioListener>();
        var third = new SceneObject("Film").AddComponent<SonantAudioListener>();
        Assert.Equal((false, false, third), (listener.Enabled, second.Enabled, SonantAudioListener.instance));
        third.SceneObject.Destroy();
        Pass(0.1f);
        // The way back leads to the listener that was replaced last, not to the first one, which
        // stays disabled until its turn.
        Assert.Equal((false, second), (listener.Enabled, SonantAudioListener.instance));
        second.SceneObject.Destroy();
        Pass(0.1f);
        Assert.Equal((true, listener), (listener.Enabled, SonantAudioListener.instance));
        Assert.Equal([0.6f], Volumes);
    }
}
