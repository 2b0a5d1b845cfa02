using Engine;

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
        Transform visitor = World.Find("Visitor")!.Transform;
        World.Run(2f);
        Assert.Equal("Knight", visitor.SceneObject.GetComponentInChildren<ClipPlayer>()!.SceneObject.Name); // The guest's hero.
        float night = GroundLight();
        Assert.True(night < 0.6f);

        FireKeeper keeper = World.FindFirst<FireKeeper>()!;
        foreach (SceneObject fire in keeper.fires)
        {
            for (int frame = 0; frame < 300 && !fire.ActiveSelf; frame++)
                Steer(fire.Transform.Position - visitor.Position);
            Assert.True(fire.ActiveSelf);
        }
        Steer(default);
        World.Run(2f);
        Assert.StartsWith("Morning", keeper.sign!.Text);
        Assert.True(GroundLight() > 0.9f);

        World.Run(13f);
        Assert.All(keeper.fires[..^1], fire => Assert.False(fire.ActiveSelf));
        Assert.Equal(night, GroundLight(), 0.05f);
        Assert.DoesNotContain(Logged, static entry => entry.Level != LogLevel.Info);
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
        Assert.InRange(nearest, 0.6f, 1.2f);
    }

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
