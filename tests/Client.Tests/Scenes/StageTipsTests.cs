/*
 * Sends several tips to the stage "Glade" through Lua helper delegates, messenger events and a
 * scene command, and checks which one can be read at which moment. Say asks for a tip by its key
 * for 6 seconds, World.Run or World.Step lets simulated time pass, and the property Tip reads the
 * result from the GUI. An empty string means that nothing is to be read.
 */
using Engine;

/// <summary>The tips of a stage, when several come at once.</summary>
public sealed class StageTipsTests() : StageTest("Glade")
{
    private const string Golem = "The golem!";
    private const string Savings = "Somebody saved";

    /// <summary>
    /// Empty when the tip is missing or inactive, and also once its fade aims at alpha 0, so a tip
    /// that is still fading out no longer counts.
    /// </summary>
    private string Tip =>
        World.Find("Room/GUI/Tip") is { ActiveInHierarchy: true } tip && tip.GetComponent<AlphaTween>()!.To > 0f
            ? World.Find("Room/GUI/Tip/Text")!.GetComponent<Label>()!.Text
            : "";

    private static void Say(string tip) => LuaFunctionHelper.OpenGameTipUI!(tip, 6f, null);

    [Fact]
    public void Each_can_be_read_before_the_next_one_comes()
    {
        // A part of the stage, which closes the tip that is shown when its own is over.
        World.Find("Tip golem")!.GetComponent<RoomShowGameTipBehavoir>()!.SetActivated(true);
        World.Run(seconds: 0.5f);
        // Asked for at 0.5 s, this tip still waits at 2.5 s, is there at 4 s and 9 s, and is gone
        // at 10 s: its 6 seconds run from its appearance, not from the request.
        Say("savings");
        World.Run(seconds: 2f);
        Assert.StartsWith(Golem, Tip);
        World.Run(seconds: 1.5f);
        Assert.StartsWith(Savings, Tip);
        World.Run(seconds: 5f);
        Assert.StartsWith(Savings, Tip);
        World.Run(seconds: 1f);
        Assert.Equal("", Tip);
    }

    [Fact]
    public void What_is_no_longer_true_is_not_said()
    {
        Say("golem");
        Say("key"); // Nobody has it any more.
        Messenger.Broadcast("TutorialEvent", "Hungry"); // The hero has eaten.
        LuaFunctionHelper.OpenMonsterTipUI!(8, 6f, null); // None is left.
        Say("savings");
        World.Run(seconds: 3.2f);
        // Looks at single frames, because an outdated tip could flash up and vanish within a
        // longer run.
        for (int frame = 0; frame < 120; frame++)
        {
            Assert.True(Tip == "" || Tip.StartsWith(Savings), Tip);
            World.Step();
        }
        Assert.StartsWith(Savings, Tip);
    }

    [Fact]
    public void What_has_been_read_goes_with_its_truth()
    {
        Self.curPropFoodID = 5;
        LuaFunctionHelper.OpenGameTipUI!("flask", 8f, null);
        World.Run(seconds: 4f);
        Assert.StartsWith("A potion for later!", Tip);
        // Half of the 8 seconds are left, so the tip goes because the food is gone and not because
        // its time is up.
        Self.curPropFoodID = 0;
        World.Run(seconds: 0.5f);
        Assert.Equal("", Tip);
    }

    [Fact]
    public void A_film_is_shown_without_them()
    {
        Say("golem");
        World.Run(seconds: 0.5f);
        bool isOver = false;
        RoomCamera film = World.FindFirst<RoomCamera>(includeInactive: true)!;
        film.Play("Film", () => isOver = true);
        WaitUntil(() => film.SceneObject.ActiveSelf);
        World.Run(seconds: 0.1f);
        Say("savings");
        while (film.SceneObject.ActiveSelf)
        {
            Assert.Equal("", Tip);
            World.Step();
        }
        World.Run(seconds: 0.5f);
        Assert.True(isOver);
        // The first tip had been on screen for just 0.5 s, so it comes back ahead of the one asked
        // for during the film.
        Assert.StartsWith(Golem, Tip);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_the_film_of_a_state_covers_is_said_after_it(bool isSaidBefore)
    {
        var film = new StateCamera();
        if (isSaidBefore)
            Say("golem");
        World.Run(seconds: 0.5f);
        film.Show(World.Assets.Find<SceneObject>("Monsters/CaptainView"));
        if (!isSaidBefore)
            Say("golem");
        World.Run(seconds: 3f);
        film.End();
        World.Run(seconds: 4f);
        Assert.StartsWith(Golem, Tip);
    }

    [Fact]
    public void A_fall_is_told_at_once_and_then_the_tip_that_it_covered()
    {
        Messenger.Broadcast("TutorialEvent", "Spirit"); // Advice that is given only once.
        World.Run(seconds: 0.5f);
        Self.Kill(ignoreDeadState: false);
        World.Run(seconds: 0.2f);
        Assert.StartsWith("You fell!", Tip);
        // The advice was broadcast once, so it can reappear only if it was kept while the fall was
        // told.
        World.Run(seconds: 4.5f);
        Assert.StartsWith("Blue drops", Tip);
    }
}
