/*
 * Plays the Shrine scene with key presses and checks its fires, its light and the room that a fire
 * takes up. Each test opens the scene and lets it run briefly before it looks anything up. RunTo
 * chases a fire by calling Steer, which sets the four keys and then steps the world once. Keys
 * stay as the last Steer left them, also while World.Run passes time.
 */
using Engine;
using Tarvex;

public class ShrineTests : WorldTest
{
    private static readonly (Key Key, Vector3 Way)[] Steering =
    [
        (Key.W, Vector3.Forward),
        (Key.S, Vector3.Back),
        (Key.A, Vector3.Left),
        (Key.D, Vector3.Right),
    ];

    [Fact]
    public void Whoever_runs_from_fire_to_fire_brings_the_morning()
    {
        World.Open("Shrine");
        World.Run(2f);
        Assert.Equal("Knight", World.Find("Visitor")!.GetComponentInChildren<ClipPlayer>()!.SceneObject.Name); // The guest's hero.
        float night = GroundLight();
        Assert.True(night < 0.6f);

        FireKeeper keeper = World.FindFirst<FireKeeper>()!;
        foreach (SceneObject fire in keeper.fires)
        {
            RunTo(fire);
            Assert.True(fire.ActiveSelf);
        }
        // A zero way gives a dot product of 0 for all four directions, so every key is let go.
        // Otherwise he would run on during the next seconds.
        Steer(default);
        World.Run(2f);
        Assert.StartsWith("Morning", keeper.sign!.Text);
        Assert.True(GroundLight() > 0.9f);

        World.Run(13f);
        // The fire lit last is exempt, though the light must already be back at its value from the
        // start.
        Assert.All(keeper.fires[..^1], fire => Assert.False(fire.ActiveSelf));
        Assert.Equal(night, GroundLight(), 0.05f);
        Assert.DoesNotContain(Logged, static entry => entry.Level != LogLevel.Info);
    }

    [Fact]
    public void Fires_wait_while_nobody_can_tend_them()
    {
        World.Open("Shrine");
        World.Run(1f);
        FireKeeper keeper = World.FindFirst<FireKeeper>()!;
        RunTo(keeper.fires[0]);
        keeper.visitor = null; // He doesn't come back.

        // Pause, trouble box and menu each last twice the burn time, enough to put the fire out if
        // any of them let it burn. Each begins before the one before it ends, so no time slips
        // through between them.
        World.IsPaused = true; // The window is minimised.
        World.Run(2f * keeper.burnTime);
        TroubleBox box = TroubleBox.Open(World, [new(TroubleKind.Game, "On purpose")]);
        World.IsPaused = false;
        World.Run(2f * keeper.burnTime);
        LuaHelper.PauseForMenu(true);
        box.GoOn();
        World.Run(2f * keeper.burnTime);
        LuaHelper.PauseForMenu(false);
        // Only from here does burning count: the fire is lit one second before its time is up and
        // out one second after.
        World.Run(keeper.burnTime - 1f);
        Assert.True(keeper.fires[0].ActiveSelf);
        World.Run(2f);
        Assert.False(keeper.fires[0].ActiveSelf);
    }

    [Fact]
    public void Nobody_runs_through_a_fire()
    {
        World.Open("Shrine");
        World.Run(1f);
        Transform visitor = World.Find("Visitor")!.Transform;
        Vector3 fire = World.FindFirst<FireKeeper>()!.fires[0].Transform.Position with { y = 0f };
        float nearest = float.MaxValue;
        for (int frame = 0; frame < 240; frame++)
        {
            Steer(Vector3.Forward);
            nearest = MathF.Min(nearest, Vector3.Distance(visitor.Position, fire));
        }
        // The upper limit shows that he got to the fire at all, the lower one that it stopped him.
        Assert.InRange(nearest, 0.6f, 1.2f);
    }

    /// <summary>
    /// Gives up silently after 300 frames, so the caller has to check that the fire burns.
    /// </summary>
    private void RunTo(SceneObject fire)
    {
        Transform visitor = World.Find("Visitor")!.Transform;
        for (int frame = 0; frame < 300 && !fire.ActiveSelf; frame++)
            Steer(fire.Transform.Position - visitor.Position);
    }

    /// <summary>
    /// The way isn't normalised, so the threshold is half a unit on each axis: (3, 0, 0.4) presses
    /// only D.
    /// </summary>
    private void Steer(Vector3 way)
    {
        foreach ((Key key, Vector3 direction) in Steering)
        {
            if (Vector3.Dot(way, direction) > 0.5f)
                World.Input.Press(key);
            else
                World.Input.Release(key);
        }
        World.Step();
    }

    private float GroundLight()
    {
        World.RenderSettings.GlobalValues.TryGet("_GroundColor", out ShaderValue value);
        return value.Numbers.x;
    }
}
