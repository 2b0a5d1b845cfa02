/*
 * Plays clips through a ClipPlayer on a Dancer figure and checks the result in the x of the hips,
 * the player's states and the messages heard. Steps moves the world on in equal frames, so an
 * expected x follows from the clip's range and the time played. The tests cover names, wrap modes,
 * the default clip, cross-fades, bones that lack keys or get replaced, and events whose listeners
 * change what plays.
 */
using Engine;

public class ClipPlayerTests : WorldTest
{
    private readonly Dancer dancer;
    private readonly ClipPlayer player;

    public ClipPlayerTests()
    {
        dancer = Dancer.Create();
        player = dancer.SceneObject.AddComponent<ClipPlayer>();
    }

    private void Steps(int count, float seconds = 0.1f)
    {
        for (int i = 0; i < count; i++)
            World.Step(seconds);
    }

    [Fact]
    public void Clips_play_by_the_name_that_they_were_added_under()
    {
        Assert.True(player.AddClip(Dancer.Clip("a", 1f, 0f, 10f), "walk"));
        // A name that is taken refuses the second clip and keeps the first, as GetClip shows
        // below.
        Assert.False(player.AddClip(Dancer.Clip("b", 1f, 0f, 20f), "walk"));
        Assert.True(player.AddClip(Dancer.Clip("c", 1f, 5f, 5f), "stand"));
        Assert.Equal(["walk", "stand"], player.States.Select(state => state.Name));
        Assert.Equal("a", player.GetClip("walk")!.Name);

        Assert.True(player.Play("walk"));
        Assert.False(player.Play("fly"));
        Steps(3);
        Assert.Equal(3f, dancer.X);
        Assert.True(player.IsPlaying("walk") && !player.IsPlaying("stand"));

        // Speed 0 freezes the state at 0.3 s, and the pose stays at 3.
        player["walk"]!.Speed = 0f;
        Steps(3);
        Assert.Equal(3f, dancer.X);

        // Removing the clip that plays also stops it and drops its state.
        player.RemoveClip("walk");
        Assert.False(player.IsPlaying());
        Assert.Null(player["walk"]);
    }

    [Theory]
    [InlineData(WrapMode.Default, 10f, false, 0f)]
    [InlineData(WrapMode.Once, 10f, false, 0f)]
    [InlineData(WrapMode.Hold, 10f, true, 1f)]
    [InlineData(WrapMode.Loop, 2f, true, 0.2f)]
    public void At_its_end_a_clip_stops_holds_or_begins_again(WrapMode mode, float x, bool plays, float time)
    {
        player.AddClip(Dancer.Clip("walk", 1f, 0f, 10f), "walk");
        // Dancer.Clip makes the clip with Once, so Default on the state ends the same way as Once.
        player["walk"]!.WrapMode = mode;
        player.Play("walk");
        // Plays 1.2 s of a 1 s clip. Once stops with its time back at 0 but leaves the last pose,
        // Hold stays at 1 and goes on counting as playing, and Loop is 0.2 s into its second
        // round, at x = 2.
        Steps(12);
        Assert.Equal((x, plays), (dancer.X, player.IsPlaying("walk")));
        Assert.Equal(time, player["walk"]!.Time, 1e-4f);
    }

    [Fact]
    public void The_default_clip_begins_by_itself_and_again_when_the_object_comes_back()
    {
        player.Clip = Dancer.Clip("walk", 10f, 0f, 100f);
        Steps(2);
        Assert.Equal(2f, dancer.X);

        player.Enabled = false;
        // A disabled player pauses: these steps don't count, and the next one continues from 2 to
        // 3.
        Steps(2);
        player.Enabled = true;
        Steps(1);
        Assert.Equal(3f, dancer.X);

        // Unlike disabling the component, switching the whole object off and on starts the clip
        // from its beginning, so one step gives 1.
        dancer.SceneObject.SetActive(false);
        dancer.SceneObject.SetActive(true);
        Steps(1);
        Assert.Equal(1f, dancer.X);
    }

    [Fact]
    public void A_cross_fade_goes_smoothly_from_whatever_shows()
    {
        player.AddClip(Dancer.Clip("a", 1f, 0f, 0f, WrapMode.Loop), "a");
        player.AddClip(Dancer.Clip("b", 1f, 10f, 10f, WrapMode.Loop), "b");
        player.CrossFade("a", 1f); // Nothing shows yet, so there is nothing to fade from.
        Steps(1);

        player.CrossFade("b", 0.4f);
        Steps(2);
        // Two of the four steps of the fade are done, so x is midway between 0 and 10.
        Assert.Equal(5f, dancer.X);
        Assert.True(player.IsPlaying("a") && player.IsPlaying("b"));
        // Turns round in the middle of a fade. The new fade starts from the 5 that shows, and
        // after a quarter of its time 5 * 0.75 = 3.75 remains.
        player.CrossFade("a", 0.4f);
        Steps(1);
        Assert.Equal(3.75f, dancer.X);
        Steps(3);
        Assert.Equal(0f, dancer.X);
        Assert.False(player.IsPlaying("b"));

        player.Play("b");
        Steps(1);
        // Nothing plays after this, but the pose at 10 stays. The fade starts from that pose and
        // has covered a quarter of the way after one step: 7.5.
        player.Stop("b");
        player.CrossFade("a", 0.4f);
        Steps(1);
        Assert.Equal(7.5f, dancer.X);
    }

    [Fact]
    public void Bones_without_keys_rest_and_new_ones_join_in()
    {
        player.AddClip(Dancer.Clip("walk", 10f, 5f, 5f, WrapMode.Loop), "walk");
        var wave = new AnimationClip("wave", 1f)
        {
            Tracks = [new("Hips/Hand") { Rotations = new([0f], [Quaternion.Euler(90f, 0f, 0f)]) }],
        };
        player.AddClip(wave, "wave");
        player.Play("walk");
        Steps(1);
        player.Play("wave");
        Steps(1);
        // The wave has no keys for the hips, so they return to their rest position instead of
        // keeping the 5 from the walk.
        Assert.Equal(0f, dancer.X);
        Assert.Equal(90f, dancer.Hips.GetChild(0).LocalEulerAngles.x, 1e-2f);

        player.Play("walk");
        // The first step runs without the bone. The new one has only the same name and place, yet
        // the clip that is already playing must pick it up.
        dancer.Hips.SceneObject.Destroy();
        Steps(1);
        Dancer.AddBone(dancer.SceneObject, "Hips");
        Steps(1);
        Assert.Equal(5f, dancer.X);
    }

    /// <summary>
    /// The rows with 0.25 s end exactly at 2 s: the end of round two is heard, the start of round
    /// three isn't yet. With frames of 0.45 s, the one from 0.9 to 1.35 s crosses the seam and must
    /// deliver "end" before "start".
    /// </summary>
    [Theory]
    [InlineData(WrapMode.Once, 0.1f, 24, "start middle end")]
    [InlineData(WrapMode.Hold, 0.1f, 24, "start middle end")]
    [InlineData(WrapMode.Loop, 0.1f, 24, "start middle end start middle end start")]
    [InlineData(WrapMode.Loop, 0.25f, 8, "start middle end start middle end")]
    [InlineData(WrapMode.Loop, 0.45f, 5, "start middle end start middle end start")]
    public void Events_are_heard_once_a_round_the_very_end_included(
        WrapMode mode,
        float frame,
        int frames,
        string heard
    )
    {
        AnimationClip clip = Dancer.Clip("walk", 1f, 0f, 10f, mode);
        // Added out of order on purpose, as the events must be heard by time.
        clip.AddEvent("OnStepped", "end", 1f);
        clip.AddEvent("OnStepped", "start", 0f);
        clip.AddEvent("OnStepped", "middle", 0.5f);
        player.AddClip(clip, "walk");
        player.Play("walk");
        Steps(frames, frame);
        Assert.Equal(heard, string.Join(' ', dancer.Heard));
    }

    [Fact]
    public void Who_hears_an_event_may_play_something_else_or_destroy_the_figure()
    {
        // Both events lie at the very end, so the second is still due when the listener of the
        // first changes what plays.
        AnimationClip clip = Dancer.Clip("hit", 0.2f, 0f, 10f);
        clip.AddEvent("OnStepped", "hit", 0.2f);
        clip.AddEvent("OnPlain", "", 0.2f);
        player.AddClip(clip, "hit");
        player.AddClip(Dancer.Clip("idle", 1f, 3f, 3f, WrapMode.Loop), "idle");
        dancer.WhenHeard = () => player.Play("idle");
        player.Play("hit");
        Steps(4);
        // Playing another clip from the first event doesn't swallow the second one of the same
        // moment.
        Assert.Equal(["hit", "plain"], dancer.Heard);
        Assert.True(player.IsPlaying("idle"));
        Assert.Equal(3f, dancer.X);

        // Here the figure is gone after the first event, so "plain" must not follow, and the
        // remaining steps must log nothing.
        dancer.WhenHeard = dancer.SceneObject.Destroy;
        player.Play("hit");
        Steps(4);
        Assert.Equal(["hit", "plain", "hit"], dancer.Heard);
        Assert.Empty(Logged);
    }
}
