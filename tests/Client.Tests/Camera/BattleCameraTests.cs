/*
 * Drives the GameMainCamera, reached as View, by stepping the world, and compares the camera's
 * pose with worked values. The constructor joins a player at (3, 0, 4) and lets the camera follow;
 * Pass and PlaySlowly then move time on. View is static and would keep the camera of a finished
 * test, so Dispose takes it away. Further tests limit the camera to an area, fade what hides the
 * player, shade the picture and watch for a low frame rate.
 */
using Engine;
using Lockstep.Collision;

/// <summary>How the battle camera follows a player, moves elsewhere and returns.</summary>
public class BattleCameraTests : RoomTest
{
    private const float Frame = 0.05f;

    private readonly Player player;
    private readonly Camera camera;

    /// <summary>
    /// The extra scene entries provide the objects CameraInitPos and Gate, the latter at x = 10;
    /// the test of the way back looks Gate up by name.
    /// </summary>
    public BattleCameraTests()
        : base("", global: """{ "name": "CameraInitPos" }, { "name": "Gate", "position": [10, 0, 0] }""")
    {
        BaseRoom.SetSelfPlayerID(1);
        player = Join(1);
        player.GetComponent<KvTransform>()!.Enabled = false; // It would overwrite the displayed position.
        player.Transform.Position = new(3f, 0f, 4f);
        camera = new SceneObject("SceneCamera").AddComponent<Camera>();
        camera.SceneObject.AddComponent<CameraPositioner>();
        View.SetGameMainCamera(camera);
        View.SetFollowTarget(player.Transform);
        View.startFollow = true;
    }

    private static GameMainCamera View => GameMainCamera.Instance;

    /// <summary>The camera's distance from the player, who stands on the ground. It looks down at 45 degrees.</summary>
    private float Distance => camera.Transform.Position.y * MathF.Sqrt(2f);

    public override void Dispose()
    {
        View.SetGameMainCamera(null);
        base.Dispose();
    }

    /// <summary>
    /// Rounds the number of steps, so that an inexact quotient doesn't cost a frame: 1.5 seconds
    /// make 30 steps. Less than half a frame makes none.
    /// </summary>
    private void Pass(float seconds)
    {
        for (int i = 0; i < MathF.Round(seconds / Frame); i++)
            World.Step(Frame);
    }

    /// <summary>
    /// Plays at 25 frames a second, so 5 seconds are 125 steps.
    /// </summary>
    private void PlaySlowly(float seconds)
    {
        for (int frame = 0; frame < seconds * 25f; frame++)
            World.Step(0.04f);
    }

    private static void AssertNear(Vector3 expected, Vector3 actual) =>
        Assert.InRange((expected - actual).Magnitude, 0f, 0.01f);

    [Fact]
    public void It_looks_down_at_whom_it_follows()
    {
        Pass(Frame);
        // A distance of 10 at 45 degrees is 7.0711 up and 7.0711 back: z = 4 - 7.0711 = -3.0711,
        // while x stays that of the player.
        AssertNear(new(3f, 7.0711f, -3.0711f), camera.Transform.Position);
        AssertNear(new(45f, 0f, 0f), camera.Transform.EulerAngles);
    }

    [Fact]
    public void A_fight_is_seen_from_further_away_until_the_stage_ends()
    {
        View.StartBattleCamera(null);
        Pass(1.5f);
        // After 1.5 seconds the camera is about halfway from 10 to 40. The second
        // StartBattleCamera must not begin the way anew, or the next 1.6 seconds would not suffice
        // to reach 40.
        Assert.InRange(Distance, 24f, 26f);
        View.StartBattleCamera(null);
        Pass(1.6f);
        Assert.InRange(Distance, 39.99f, 40.01f);

        Run("ends = 0 GameMainCamera.Instance:StartStageEndCamera(function() ends = ends + 1 end)");
        // Once the stage has ended, a wish for the distance 20 has no effect: it is still 40 a
        // second later.
        View.UpdateDis(20f);
        Pass(1f);
        Run("assert(ends == 1)");
        Assert.InRange(Distance, 39.99f, 40.01f);
    }

    [Fact]
    public void A_picture_of_one_battle_does_not_stop_the_camera_of_the_next()
    {
        View.SetRenderTarget(new("Background", 64, 64));
        // Giving the camera up and taking it again must clear the render target and leave the
        // camera enabled.
        View.SetGameMainCamera(null);
        View.SetGameMainCamera(camera);
        Pass(3 * Frame);
        Assert.Equal((true, null), (camera.Enabled, camera.Target));
    }

    [Fact]
    public void The_end_of_one_way_may_begin_the_next()
    {
        var calls = new List<string>();
        var first = new GameMainCamera.FreeMoveInfo { moveDuration = 0.5f, targetPos = new(0f, 5f, 0f) };
        var second = new GameMainCamera.FreeMoveInfo { moveDuration = 0.5f, targetPos = new(0f, 9f, 0f) };
        View.FreeMoveToTarget(
            first,
            () =>
            {
                // Starts the second flight from within the callback of the first, so ending a
                // flight must not wipe out the one just begun.
                calls.Add("first");
                View.FreeMoveToTarget(second, () => calls.Add("second"));
            }
        );
        Assert.False(View.isValid);
        Pass(0.5f);
        AssertNear(first.targetPos, camera.Transform.Position);
        Pass(0.25f);
        // Half of the second flight's 0.5 seconds has passed, so the height is midway between 5
        // and 9.
        AssertNear(new(0f, 7f, 0f), camera.Transform.Position);
        Pass(0.25f);
        Assert.Equal(["first", "second"], calls);
        // One frame after the last flight the camera is back at its place behind the player.
        Pass(Frame);
        Assert.True(View.isValid);
        AssertNear(new(3f, 7.0711f, -3.0711f), camera.Transform.Position);
    }

    [Fact]
    public void Whoever_waits_for_the_way_back_hears_of_its_end_whatever_ends_it()
    {
        int ends = 0;
        Transform gate = Room.FindSceneObject("Gate", activeOnly: false)!.Transform;
        View.RecoverFrom(gate, () => ends++);
        // The camera stands at the gate at once, before any frame has passed.
        AssertNear(gate.Position, camera.Transform.Position);
        Pass(GameMainCamera.RECOVER_TIME);
        Assert.Equal(1, ends);

        View.RecoverFrom(gate, () => ends++);
        // A new flight cuts the way back short, and the waiting callback is called immediately.
        // Adding 100 would reveal a call of the wrong callback, so 2 proves that only the first
        // was called.
        View.FreeMoveToTarget(new() { moveDuration = 9f }, () => ends += 100);
        Assert.Equal(2, ends);
        View.SetGameMainCamera(null);
        // Without a camera there is no way to fly, so the callback comes straight away.
        View.RecoverFrom(gate, () => ends++);
        Assert.Equal(3, ends);
    }

    /// <summary>Gives the camera an area of ten by ten units around the origin.</summary>
    private void Limit()
    {
        var area = camera.SceneObject.AddComponent<CameraBonus>();
        (area.leftUpCorner, area.rightUpCorner) = (new(-5f, 0f, 5f), new(5f, 0f, 5f));
        (area.leftDownCorner, area.rightDownCorner) = (new(-5f, 0f, -5f), new(5f, 0f, -5f));
        area.yMin = 3f;
        area.ResetBonus();
        // Hands the camera over again now that the area component exists and has its corners, then
        // turns following back on.
        View.SetGameMainCamera(camera);
        View.startFollow = true;
    }

    [Fact]
    public void It_waits_at_the_edge_of_its_area()
    {
        Limit();
        player.Transform.Position = new(6f, 0f, 2f);
        Pass(Frame);
        player.Transform.Position = new(9f, 0f, 3f);
        Pass(Frame);
        // The player was first seen at x = 6, already beyond the edge at 5, so the camera does not
        // go along to 9.
        Assert.Equal(6f, camera.Transform.Position.x);
        var other = new SceneObject("Other");
        other.Transform.Position = new(-7f, 0f, 3f);
        // A new target is shown even where it stands outside: x = -7 although the edge is at -5.
        // Once it is inside again, at 4, the camera follows it as usual.
        View.SetFollowTarget(other.Transform);
        Pass(Frame);
        Assert.Equal(-7f, camera.Transform.Position.x);
        other.Transform.Position = new(4f, 0f, 3f);
        Pass(Frame);
        Assert.Equal(4f, camera.Transform.Position.x);
    }

    [Theory]
    [InlineData(-1f, -1f)]
    [InlineData(-1f, 1f)]
    [InlineData(1f, -1f)]
    [InlineData(1f, 1f)]
    public void Moved_freely_it_shows_every_corner_of_its_area_and_no_more(float x, float z)
    {
        Limit();
        // The height is changed and changed back, to show that the limits are worked out anew for
        // each distance.
        foreach (float closer in (float[])[0f, 4f, 0f])
        {
            View.startFollow = true;
            player.Transform.Position = new(6f, 0f, 2f); // Outside.
            Pass(Frame);
            View.startFollow = false;
            Vector3 start = camera.Transform.Position;
            // From outside the area a small step to the right must not move the camera at all.
            View.MoveDirectly(new(0.1f, 0f, 0f), Space.World, moveBonus: true);
            AssertNear(start, camera.Transform.Position);
            View.MoveDirectly(new(0f, 0f, closer), Space.Self, moveBonus: true);
            // Sixty steps of 0.3 make 18 units, more than the whole width of the area, so the edge
            // is reached from any start within it.
            for (int i = 0; i < 60; i++)
                View.MoveDirectly(new(0.3f * x, 0f, 0.3f * z), Space.World, moveBonus: true);
            Vector3 ahead = camera.Transform.Forward;
            // Finds the point on the ground in the middle of the picture. At height 7.0711 and 45
            // degrees, ahead.y is -0.7071 and the quotient -10, so the point lies ten units along
            // the view.
            Vector3 shown = camera.Transform.Position - ahead * (camera.Transform.Position.y / ahead.y);
            // Multiplying by the direction turns -5 into 5, so one range serves opposite corners.
            // The lower bound of 4.6 leaves room for a remainder shorter than one step, and on the
            // right 6 is allowed because the player stands there at the start.
            Assert.InRange(shown.x * x, 4.6f, x > 0f ? 6f : 5.01f);
            Assert.InRange(shown.z * z, 4.6f, 5.01f);
        }
    }

    [Fact]
    public void During_a_flight_its_area_stays_where_it_is()
    {
        Limit();
        // Begins a flight, during which moving back must not alter the area: z = 4 remains inside.
        View.RecoverFrom(camera.Transform);
        View.MoveDirectly(new(0f, 0f, -9f), Space.Self, moveBonus: true);
        Assert.True(View.IsInVertical(new(0f, 0f, 4f)));
    }

    [Fact]
    public void Back_at_its_start_it_has_the_area_that_belongs_there()
    {
        Limit();
        View.startFollow = false;
        View.FreeMoveToInitPos(0f);
        Pass(Frame);
        View.MoveDirectly(new(0f, 4f, 0f), Space.World, moveBonus: true);
        View.MoveDirectly(new(0f, 0f, -9f), Space.Self, moveBonus: true);
        // Rising by 4 and moving back by 9 has changed the area so that z = 4 lies outside. Only
        // the return to the start, which needs a frame even with a duration of 0, brings the first
        // area back.
        Assert.False(View.IsInVertical(new(0f, 0f, 4f)));
        View.FreeMoveToInitPos(0f);
        Pass(Frame);
        Assert.True(View.IsInVertical(new(0f, 0f, 4f)));
    }

    [Fact]
    public void What_stands_in_the_way_fades_and_looks_as_before_afterwards()
    {
        var wall = new SceneObject("Wall");
        // This is nearly the middle of the line from the camera at (3, 7.07, -3.07) to the player
        // at (3, 0, 4), so the wall hides the player.
        wall.Transform.Position = new(3f, 3.5f, 0.5f);
        wall.AddComponent<BoxCollider>().Size = Vector3.One * 2f;
        var renderer = wall.AddComponent<MeshRenderer>();
        Material own = new(Shader.Missing);
        renderer.SharedMaterials = [own];
        var handler = camera.SceneObject.AddComponent<CameraOcclusionHandler>();
        (handler.handleLayer, handler.smoothTime) = (LayerMask.All, 0.1f);
        handler.SetTarget(player.Transform);
        wall.AddComponent<RendererHolder>();
        own = renderer.Material!; // A copy that only this wall has.
        Pass(2f);
        Material faded = renderer.SharedMaterials[0]!;
        Assert.Equal(0.5f, faded.Color.a);

        wall.Transform.Position = new(30f, 0f, 0f);
        Pass(2f);
        Assert.Same(own, renderer.SharedMaterials[0]);
        // The half-transparent material was made for the fading and must be destroyed once the
        // wall has its own again.
        Assert.False(faded.IsAlive());

        wall.Transform.Position = new(3f, 3.5f, 0.5f);
        Pass(2f);
        Assert.NotSame(own, renderer.SharedMaterials[0]);
        // Turning the camera off must restore the material at once, as no further frame would do
        // it.
        camera.SceneObject.SetActive(false); // Another camera shows the winner.
        Assert.Same(own, renderer.SharedMaterials[0]);
    }

    [Fact]
    public void A_shade_covers_the_picture_for_a_while()
    {
        var cover = new SceneObject("Shade");
        cover.Transform.SetParent(camera.Transform);
        var renderer = cover.AddComponent<MeshRenderer>();
        renderer.SharedMaterials = [new Material(Shader.Missing)];
        cover.AddComponent<CameraShade>().fadeInTime = 0.2f;
        View.SetGameMainCamera(camera);
        Pass(Frame);
        Assert.False(cover.ActiveSelf);

        View.StartShade(0.5f);
        Pass(0.1f);
        // A second shade during the first is ignored: 0.1 of 0.2 seconds gives an alpha of 0.5,
        // and the cover is gone after 0.55 seconds in all, not after 9.
        View.StartShade(9f);
        Assert.Equal(0.5f, renderer.Material!.GetFloat("_Alpha"), 3);
        Pass(0.2f);
        Assert.Equal(1f, renderer.Material.GetFloat("_Alpha"), 3);
        Pass(0.25f);
        Assert.False(cover.ActiveSelf);
    }

    [Fact]
    public void A_slow_battle_is_told_once()
    {
        int told = 0;
        Callback tell = () => told++;
        Messenger.AddListener("LowFPSDetected", tell);
        GameSettings.quality = GameQuality.High;
        Messenger.Broadcast(MessengerEvents.ON_VIEW_LOADED, "Battle");
        new SceneObject("Quality").AddComponent<QualityManager>().enabledQualityAutoLow = true;
        // Thirty seconds at 29.2 frames a second do not count as slow.
        for (int frame = 0; frame < 29.2f * 30f; frame++)
            World.Step(1f / 29.2f);
        World.IsPaused = true; // A minimised window may get few frames.
        Korvane.GameManager.Instance!.Enabled = false; // It would stop time, but not in a fight with others.
        PlaySlowly(15f);
        World.IsPaused = false;
        Assert.Equal(0, told);

        // Starts the count afresh. Five slow seconds, ten held ones and five more slow ones make
        // only ten that count, which is not enough; two more bring the message. Held time must
        // therefore neither count nor clear what was counted.
        QualityManager.Instance!.ResetAutoLowDetection();
        PlaySlowly(5f);
        World.Clock.Hold(camera, true); // A menu needs frames, but no time.
        PlaySlowly(10f);
        World.Clock.Hold(camera, false);
        PlaySlowly(5f);
        Assert.Equal(0, told);
        PlaySlowly(2f);
        Assert.Equal(1, told);
        // The message is not repeated, however long the battle stays slow.
        PlaySlowly(20f);
        Assert.Equal(1, told);
        Messenger.RemoveListener("LowFPSDetected", tell);
    }
}
