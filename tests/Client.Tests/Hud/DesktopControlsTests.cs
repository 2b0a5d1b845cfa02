/*
 * Plays the scene "Duel" with simulated keys and a mouse and checks the state that the player ends
 * up in. The constructor opens the scene and lets it run until the own player exists; each test
 * then points the mouse at a place in the world, presses or taps a key and runs the world. How
 * long a key is down matters: a held skill is aimed by the mouse, while a tap casts without
 * aiming.
 */
using Engine;
using Lockstep;
using Lockstep.Math;

/// <summary>Keys and the mouse in the scene "Duel".</summary>
public class DesktopControlsTests : WorldTest
{
    private readonly Player player;
    private readonly Camera camera;

    public DesktopControlsTests()
    {
        World.Open("Duel");
        World.Run(seconds: 0.2f);
        player = RoomStatic.GetSelfPlayer()!;
        camera = GameMainCamera.Instance.camera!;
        // The opponent stands still, so the player's state results from the input alone.
        World.Find("Troll")!.GetComponent<Player>()!.LockCharacterAI(true);
    }

    public override void Dispose()
    {
        // The lockstep manager and its room are static, so they are ended and cleared here, or the
        // next test would find the old battle.
        LockstepManager.Instance!.OnStageCompleted();
        LockstepManager.Room = null;
        base.Dispose();
    }

    private void Point(Vector3 place)
    {
        Vector3 pixel = camera.WorldToScreen(place);
        World.Input.MoveMouse(new(pixel.x, pixel.y));
    }

    private bool Complains => World.FindAll<Label>().Any(static label => label.Text.StartsWith("At myself?"));

    /// <summary>
    /// The mouse 3 units away aims the skill, while 0.3 units still count as the player himself.
    /// After a cancelled skill he stays in Idle.
    /// </summary>
    [Theory]
    [InlineData(0f, -3f, true)]
    [InlineData(0f, 0f, false)] // On the player himself: the skill is cancelled, and he says so.
    [InlineData(0.3f, 0f, false)]
    public void A_held_skill_goes_where_the_mouse_points(float x, float z, bool isCast)
    {
        Point(player.Transform.Position + new Vector3(x, 0f, z));
        World.Input.Press(Key.Mouse1);
        World.Run(0.5f);
        World.Input.Release(Key.Mouse1);
        World.Run(0.2f);
        string state = isCast ? KnownSkills.On(0, player).stateName : "Idle";
        Assert.Equal((state, !isCast), (player.GetCurrentStateName(), Complains));
        // The player has turned towards the mouse, which lies in the direction of -z.
        if (isCast)
            Assert.True(player.Transform.Forward.z < -0.95f);
    }

    [Fact]
    public void A_held_skill_is_let_go_without_a_word_when_its_player_is_gone()
    {
        Point(player.Transform.Position);
        World.Input.Press(Key.Mouse1);
        World.Run(0.5f);
        // The player disappears between press and release, so the release has to cope with a skill
        // that has nobody to cast it.
        player.SceneObject.Destroy();
        World.Input.Release(Key.Mouse1);
        World.Run(0.1f);
        Assert.DoesNotContain(Logged, static entry => entry.Level == LogLevel.Error);
    }

    /// <summary>
    /// The mouse rests on the player, which would cancel a held skill. A tap must cast all the
    /// same, even if one frame of 0.3 s makes the key seem held for long.
    /// </summary>
    [Theory]
    [InlineData(1f / 60f)]
    [InlineData(0.3f)] // A slow picture lasts longer than a tap.
    public void A_tap_casts_wherever_the_mouse_is(float frame)
    {
        Point(player.Transform.Position);
        World.Tap(Key.K, frame);
        World.Run(0.2f);
        Assert.Equal((KnownSkills.On(0, player).stateName, false), (player.GetCurrentStateName(), Complains));
    }

    [Fact]
    public void Whoever_holds_a_key_through_a_pause_runs_on_after_it()
    {
        // The key is pressed once and stays down, so after the lock no new press arrives: the
        // controls have to look at keys that are still held.
        World.Input.Press(Key.A);
        World.Run(0.2f);
        PlayerController.Instance!.Lock(true);
        World.Run(0.3f);
        Assert.Equal("Idle", player.GetCurrentStateName());
        PlayerController.Instance.Lock(false);
        World.Run(0.2f);
        Assert.Equal("Run", player.GetCurrentStateName());
    }

    [Fact]
    public void A_click_beside_the_panels_strikes()
    {
        Point(player.Transform.Position + new Vector3(0f, 0f, 2f));
        World.Tap(Key.Mouse0);
        World.Run(0.1f);
        Assert.Equal("Attack01", player.GetCurrentStateName());
    }
}
