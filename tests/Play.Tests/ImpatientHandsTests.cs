using Engine;
using KvPackSystem;

/// <summary>Players who click twice, go on while something loads, or leave in the middle of it.</summary>
public sealed class ImpatientHandsTests : RoadTest
{
    private static void Do(string script) => LuaManager.Instance!.DoString(script, "test.lua");

    [Fact]
    public void Whoever_leaves_while_a_stage_fades_the_screen_arrives_all_the_same()
    {
        SkipLesson();
        Enter("Glade");
        World.Tap(Key.Escape);
        WaitFor("LeavePlace(Clone)");
        LuaFunctionHelper.FadeInBlackScreen!(static () => Assert.Fail("The film begins behind the curtain"));
        World.Run(seconds: 0.1f);
        Click("LeavePlace(Clone)/Window/Leave");
        LuaFunctionHelper.FadeInBlackScreen!(static () => Assert.Fail("The film begins behind the curtain"));
        LuaFunctionHelper.FadeOutBlackScreen!(null);
        WaitFor("MapPanel");
        Assert.Equal(0f, World.Find("Curtain")!.GetComponent<Box>()!.Alpha);
        AssertQuiet();
    }

    [Fact]
    public void A_place_that_is_being_left_costs_nothing_more()
    {
        Do("require('Server').earn(200)");
        Enter("Inn");
        Leave();
        for (int click = 0; click < 4; click++)
            World.Click(World.Ui.FindUiCamera(Layers.UI)!.Camera!, World.Find("GUI/Inn/Round")!.Transform.Position);
        WaitFor("Lobby");
        Assert.Equal("200", Text("Lobby/LobbyPanel/Plate/Gold"));
    }

    [Fact]
    public void A_stages_tips_end_with_it()
    {
        SkipLesson();
        Enter("Glade");
        LuaFunctionHelper.OpenGameTipUI!("savings", 3f, null);
        Messenger.Broadcast("TutorialEvent", "Hungry"); // Its advice waits for the end of the tip.
        Enter("WorldMap");
        World.Run(seconds: 4f);
        AssertQuiet();

        Enter("Glade");
        LuaFunctionHelper.OpenGameTipUI!("savings", 3f, null);
        Enter("WorldMap");
        Enter("Glade");
        LuaFunctionHelper.OpenGameTipUI!("savings", 20f, null);
        World.Run(seconds: 4f);
        Assert.Equal(1f, World.Find("Tip")!.GetComponent<AlphaTween>()!.Value);
    }
}
