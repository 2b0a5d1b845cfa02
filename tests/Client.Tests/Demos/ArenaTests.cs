/*
 * Plays the scene "Arena" through simulated keys and pointers and judges it by where the figure
 * stands and which clips play. The constructor opens the scene, finds the figure and the camera by
 * their components and lets a second pass, so each test starts from a settled scene. The Run
 * defined here also demands an empty log; World.Run is called directly where a fraction of a
 * second is needed.
 */
using Engine;

/// <summary>The scene that the game begins with.</summary>
public class ArenaTests : WorldTest
{
    private readonly Transform figure;
    private readonly Transform camera;

    public ArenaTests()
    {
        World.Open("Arena");
        figure = World.FindFirst<Stroller>()!.Transform;
        camera = World.FindFirst<FollowCamera>()!.Transform;
        Run(seconds: 1);
    }

    private void Run(int seconds)
    {
        World.Run(seconds);
        Assert.Empty(Logged);
    }

    /// <summary>
    /// Joins the names of all states that are playing. During a blend there can be more than one,
    /// so comparing for equality also says that nothing else plays.
    /// </summary>
    private string Playing =>
        figure.GetComponent<ClipPlayer>() is { } clips
            ? string.Join(' ', clips.States.Select(state => state.Name).Where(clips.IsPlaying))
            : "";

    [Fact]
    public void Keys_make_the_figure_run_and_the_camera_comes_along()
    {
        Vector3 start = figure.Position;
        // The camera's offset at rest, which it must regain after the run.
        Vector3 distance = camera.Position - start;
        Assert.Equal("Idle", Playing);
        Assert.True(World.Find("Troll")!.GetComponent<ClipPlayer>()!.IsPlaying("Idle"));

        World.Input.Press(Key.D);
        Run(seconds: 1);
        Vector3 way = figure.Position - start;
        Assert.InRange(way.x, 3f, 6f);
        Assert.InRange(MathF.Abs(way.z) + MathF.Abs(way.y), 0f, 0.1f);
        Assert.Equal("Run", Playing);
        Assert.InRange(Vector3.Angle(figure.Forward, Vector3.Right), 0f, 20f);

        World.Input.Release(Key.D);
        // Two seconds give the figure time to stop and the camera time to catch up. The tolerances
        // allow for a short run-out and a small remaining lag.
        Run(seconds: 2);
        Assert.Equal(start.x + way.x, figure.Position.x, 0.5f);
        Assert.Equal("Idle", Playing);
        Assert.InRange((camera.Position - figure.Position - distance).Magnitude, 0f, 0.3f);
    }

    [Theory]
    [InlineData(Key.W, 4f, 13f)]
    [InlineData(Key.A, -14f, -2f)]
    [InlineData(Key.S, -3f, -10f)]
    [InlineData(Key.D, 15f, 2f)]
    public void Who_runs_on_against_the_border_stands(Key key, float x, float z)
    {
        // Starts the figure on its way to the border, so that five seconds suffice to reach it.
        figure.Position = new(x, 0f, z);
        World.Input.Press(key);
        Run(seconds: 5);
        Vector3 place = figure.Position;
        Assert.InRange(place.Magnitude, 16f, 19f);
        // The key is still held down: the figure must show "Idle" because it gets no further, not
        // because the input ended.
        Assert.Equal("Idle", Playing);
        // Half a second more shows that it doesn't slide along the border either.
        World.Run(seconds: 0.5f);
        Assert.InRange(Vector3.Distance(place, figure.Position), 0f, 0.1f);
    }

    /// <summary>
    /// The finger goes down at a fraction of the screen's width. At 0.2 it steers the figure; at
    /// 0.7, on the right half, the range of 0 to 0 allows no movement at all.
    /// </summary>
    [Theory]
    [InlineData(0.2f, 3f, 6f)]
    [InlineData(0.7f, 0f, 0f)]
    public void A_drag_on_the_left_half_does_too(float place, float least, float most)
    {
        Vector3 start = figure.Position;
        var finger = new Vector2(World.Screen.Width * place, 200f);
        World.Input.PressPointer(1, finger);
        // Lowering the finger's y by 100 sends the figure towards smaller z, hence start minus end
        // below.
        World.Input.MovePointer(1, finger - new Vector2(0f, 100f));
        Run(seconds: 1);
        Assert.InRange(start.z - figure.Position.z, least, most);
    }

    [Fact]
    public void A_blow_interrupts_the_run_and_another_follows_it()
    {
        // D stays pressed for the whole test, which is why the run resumes by itself after the
        // blows.
        World.Input.Press(Key.D);
        Run(seconds: 1);
        World.Tap(Key.Space);
        World.Run(seconds: 0.2f);
        Assert.Equal("Attack1", Playing);
        float place = figure.Position.x;
        World.Tap(Key.Space);
        World.Run(seconds: 0.3f);
        // The first blow may still be fading out, so "Attack2" need not be the only clip. The
        // place is compared because the figure must not run on while it strikes.
        Assert.Contains("Attack2", Playing);
        Assert.Equal(place, figure.Position.x, 0.2f);
        Run(seconds: 1);
        Assert.Equal("Run", Playing);
    }

    [Fact]
    public void Friends_greet_whoever_comes_near_and_food_is_gone_for_a_while()
    {
        ClipPlayer ranger = World.Find("Ranger")!.GetComponent<ClipPlayer>()!;
        Transform meat = World.Find("Meat")!.Transform;
        figure.Position = ranger.Transform.Position + Vector3.Back;
        Run(seconds: 1);
        Assert.True(ranger.IsPlaying("Win"));

        figure.Position = meat.Position;
        Run(seconds: 1);
        Assert.False(ranger.IsPlaying("Win"));
        Assert.Equal(Vector3.Zero, meat.LocalScale);
        // The figure leaves before the wait, so that it doesn't take the meat again as soon as it
        // returns. A scale of zero is how the meat is hidden.
        figure.Position = Vector3.Zero;
        Run(seconds: 7);
        Assert.Equal(Vector3.One, meat.LocalScale);
    }
}
