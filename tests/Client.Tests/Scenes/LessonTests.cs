/*
 * Opens the book of moves in "Duel" and goes through the lesson on "Strike" as a player would,
 * with clicks at fixed screen points and held keys. The constructor prepares the duel and keeps
 * the partner still. The long test is one chain: each tip appears only after the action before it,
 * so its steps cannot be reordered. Dispose clears static lockstep and physics state that would
 * reach into the next test.
 */
using Engine;
using Lockstep;
using Lockstep.Collision;

/// <summary>The book of moves in the scene "Duel", and the lesson that it gives.</summary>
public class LessonTests : WorldTest
{
    /// <summary>
    /// These points are screen positions, so they hold only for the present window size and layout.
    /// </summary>
    private static readonly Vector2 book = new(1218f, 662f);
    private static readonly Vector2 link = new(695f, 358f); // To "Strike".
    private static readonly Vector2 teach = new(770f, 210f);
    private static readonly Vector2 attack = new(1183f, 106f);

    private readonly Player player;

    public LessonTests()
    {
        World.Open("Duel");
        World.Run(seconds: 0.3f);
        player = RoomStatic.GetSelfPlayer()!;
        // The partner must not strike, as a hit would change the states that the lesson's checks
        // read.
        World.Find("Troll")!.GetComponent<Player>()!.LockCharacterAI(true);
    }

    public override void Dispose()
    {
        // The stage is completed while the manager still exists; the static room and the physics
        // are cleared once the world is gone.
        LockstepManager.Instance!.OnStageCompleted();
        base.Dispose();
        LockstepManager.Room = null;
        KvPhysicsManager.instance.Clear();
    }

    /// <summary>
    /// Null when there is no tip on the screen, by which the test knows that the lesson is over.
    /// </summary>
    private string? Tip => World.Find("Tip")?.GetComponent<Label>()!.Text;

    [Fact]
    public void The_back_key_closes_the_book()
    {
        World.Click(book);
        World.Run(seconds: 0.3f);
        Assert.NotNull(World.Find("Window"));
        World.Tap(Key.Escape);
        Assert.Null(World.Find("Window"));
    }

    [Fact]
    public void A_lesson_goes_on_with_what_the_player_does()
    {
        World.Tap(Key.K); // The skill still rests when the lesson asks for it.
        World.Run(seconds: 1f);
        World.Click(book);
        World.Run(seconds: 0.3f);
        World.Click(link);
        World.Run(seconds: 0.1f);
        Assert.Contains("the red button", World.FindFirst<RichText>()!.Html);
        World.Click(teach);
        World.Run(seconds: 0.1f);
        World.Click(teach);
        World.Run(seconds: 0.1f);
        Messenger.Broadcast(MessengerEvents.TUTORIAL_EVENT, "TeachMe");
        Assert.Null(World.Find("Window"));
        Assert.StartsWith("This is your health", Tip);
        // The game stands still while this tip is shown.
        Assert.Equal(0f, World.Clock.TimeScale);

        World.Click(attack); // A click anywhere continues the lesson.
        World.Run(seconds: 0.2f);
        Assert.StartsWith("Drag the stick", Tip);
        World.Click(attack);
        World.Run(seconds: 0.3f);
        // The click was on the attack button, but during this tip it must only lead on and not
        // strike.
        Assert.DoesNotContain("Attack", player.GetCurrentStateName());
        World.Input.Press(Key.D);
        World.Run(seconds: 0.2f);
        World.Input.Release(Key.D);
        World.Run(seconds: 0.3f);
        Assert.StartsWith("Now strike", Tip);

        World.Input.Press(Key.Mouse0); // The mouse is still over the attack button.
        World.Run(seconds: 0.2f);
        Assert.Equal("Attack01", player.GetCurrentStateName());
        Assert.StartsWith("And now your skill", Tip);
        // The button stays down after the tip has changed, to show that a held attack does not run
        // on into the next part.
        World.Run(seconds: 0.5f);
        World.Input.Release(Key.Mouse0);
        World.Run(seconds: 1f);
        Assert.DoesNotContain("Attack", player.GetCurrentStateName()); // The lesson has released the button.
        Vector3 feet = GameMainCamera.Instance.camera!.WorldToScreen(player.Transform.Position);
        World.Input.MoveMouse(new(feet.x, feet.y)); // Outside of lessons this cancels the skill.
        World.Input.Press(Key.K);
        World.Run(seconds: 0.6f);
        World.Input.Release(Key.K);
        World.Run(seconds: 0.3f);
        Assert.Null(Tip);
        Assert.False(RoomStatic.IsLockingCharactersAI());
        Assert.Equal(0.2f, PlayerController.Instance!.curSkillJoystick!.doSkillInterval.ToFloat(), 0.001f);
        Assert.Equal(RollingMessage.State.BeforeRolling, World.Find("News")!.GetComponent<RollingMessage>()!.state);
        Assert.DoesNotContain(Logged, entry => entry.Level != LogLevel.Info);
    }
}
