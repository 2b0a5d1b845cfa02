/*
 * Puts a Lua function that raises an error wherever the game calls into scripts, and checks that
 * the error is logged while the game's own work goes on. The constructor builds a room with the
 * needed parts and defines fail, which counts its calls before it raises. Three theories cover
 * three kinds of caller: functions called from Lua, steps started from C#, and room behaviors that
 * run over several frames. The first two end in AssertFailed, which demands exactly one call and
 * one logged error.
 */
using Engine;

/// <summary>
/// Functions of scripts that fail when the game calls them. Each error is logged, and what called them goes on.
/// </summary>
public class FailingScriptTests : RoomTest
{
    /// <summary>
    /// The counter goes up before the error is raised, so it also proves a call whose error was
    /// lost. The names of the parts are what Find looks up in the tests.
    /// </summary>
    public FailingScriptTests()
        : base(
            """
            { "name": "Tip", "components": { "RoomShowGameTipBehavoir": {} } },
            { "name": "Monster", "components": { "RoomShowMonsterTipBehavior": {} } },
            { "name": "Hint", "components": { "RoomShowTipBehavoir": {} } },
            { "name": "Talk", "components": { "RoomDialogueBehavior": {} } },
            { "name": "Robot", "components": { "RoomRobotBehavior": {} } },
            { "name": "Film", "components": { "RoomPlayMonsterEnterCameraBehavoir": { "cameraAnimName": "Enter" } },
              "children": [{ "name": "Eye", "components": { "RoomCamera": {}, "Camera": {}, "ClipPlayer": {} } }] },
            { "name": "Crowd", "components": { "RoomCommandHandler": {} } }
            """
        ) => Run("function fail() failures = (failures or 0) + 1 error('broken script') end");

    public override void Dispose()
    {
        // One row leaves fail in this slot. It is emptied before the base class tears the room
        // down, so that nothing during the teardown can call it.
        Run("GameMainCamera.Instance.onGameMainCameraChanged = nil");
        base.Dispose();
    }

    private void AssertFailed()
    {
        // Both halves are needed: the counter catches a function called twice or not at all, the
        // log catches an error that was swallowed silently. Other log entries are allowed.
        Assert.Equal(1, Get<double>("failures"));
        Assert.Single(Logged, entry => entry is { Level: LogLevel.Error } && entry.Text.Contains("broken script"));
    }

    /// <summary>
    /// Rows come in two forms. Some put fail into a slot and pass go as the callback, so go runs
    /// only if the game's sequence gets past the failure. The others pass fail itself and call go
    /// in the next statement, which is reached only if the error did not come back into the calling
    /// script.
    /// </summary>
    [Theory]
    [InlineData("GameMainCamera.Instance.onGameMainCameraChanged = fail RoomStatic.FirstLoadBegin(go)")]
    [InlineData(
        "LuaFunctionHelper.GetCreatureFxs = fail CharacterHelper.ReceiveRoomPreloadData {} RoomStatic.Preload(go)"
    )]
    [InlineData(
        "LuaFunctionHelper.GetCreaturePreloadInfo = fail CharacterHelper.ReceiveRoomPreloadData {} RoomStatic.Preload(go)"
    )]
    [InlineData("RoomStatic.FirstLoadBegin(fail) go()")]
    [InlineData("RoomStatic.PlayWinCamera(fail) go()")]
    [InlineData("RoomStatic.WaitCutscene(fail) go()")]
    [InlineData("WebViewManager.Instance:LoadWebViewWithUrl('no address', fail) go()")]
    [InlineData("CharacterHelper.LoadExternalAI(nil, fail) go()")]
    [InlineData("CharacterHelper.SetupCustomization('Nobody', {}, fail) go()")]
    [InlineData("CharacterHelper.CreateCharacter('', fail) go()")]
    [InlineData("CharacterHelper.MoveToNPC('Nobody', 'Nowhere', fail) go()")]
    [InlineData("TimeInfoManager.StartTimer(0, 0, fail) go()")]
    [InlineData("UIDataManager.GetNPCText('NOBODY', fail) go()")]
    [InlineData(
        "UIDataManager.getNPCText = function(_, tell) tell('') end UIDataManager.GetNPCText('NOBODY', fail) go()"
    )]
    [InlineData("LobbyHelper.PlayLoginAnimation(fail) go()")]
    [InlineData("UILuaHelper.ListenAnimationEventOnce(stone, 'Over', fail) go()")]
    [InlineData("UILuaHelper.OnTweenFinished(stone, fail) go()")]
    [InlineData("UILuaHelper.SetShaderTexture(stone, 'Picture', 'Nothing', fail) go()")]
    [InlineData("UILuaHelper.PlayUIFX('', 1, stone, false, fail) go()")]
    [InlineData("UILuaHelper.GetCreatureTipUIRoot(1, 1, fail) go()")]
    public void A_fight_begins_and_goes_on(string script)
    {
        // Everything has to happen within this call, as no time passes before the checks. isFine
        // is set by go alone.
        Run($"function go() isFine = true end stone = Engine.SceneObject('Stone') {script}");
        Assert.True(Get<bool>("isFine"));
        AssertFailed();
    }

    [Theory]
    [InlineData("RewardManager.LuaRequestPotReward")]
    [InlineData("RewardManager.LuaRequestPickingReward")]
    [InlineData("MonsterDataManager.setupMonsterPlayer")]
    [InlineData("LuaFunctionHelper.StrictlyMonitorNetRequest")]
    [InlineData("LuaFunctionHelper.GetFormattedLevel")]
    public void A_step_is_finished(string slot)
    {
        // The slot is replaced before the matching C# code runs. Each name in the rows needs its
        // own case below; without one nothing would call fail, and AssertFailed would report it.
        Run($"{slot} = fail");
        Player player = Join(1);
        switch (slot)
        {
            case "RewardManager.LuaRequestPotReward":
                // The calls in these cases stand unguarded, so an exception that gets out of the
                // game's code fails the test at once.
                RewardManager.RequestPotReward(new SceneObject("Pot").AddComponent<Pot>(), player);
                break;
            case "RewardManager.LuaRequestPickingReward":
                RewardManager.PickReward(new());
                break;
            case "MonsterDataManager.setupMonsterPlayer":
                MonsterDataManager.SetupMonsterPlayer(player.SceneObject, Table("{}"));
                break;
            case "LuaFunctionHelper.StrictlyMonitorNetRequest":
                Room.RequestRoomCommand(Find<RoomCommandHandler>("Crowd"));
                break;
            case "LuaFunctionHelper.GetFormattedLevel":
                // Here the result counts as well: ShowLevel expects the plain number when the
                // formatting function fails.
                ShowLevel(7);
                break;
        }
        AssertFailed();
    }

    [Theory]
    [InlineData("Tip", "LuaFunctionHelper.OpenGameTipUI")]
    [InlineData("Monster", "LuaFunctionHelper.OpenMonsterTipUI")]
    [InlineData("Hint", "DialogueManager.showTipAction")]
    [InlineData("Talk", "DialogueManager.showDialogueAction")]
    [InlineData("Robot", "LuaFunctionHelper.CreateLocalRobot")]
    [InlineData("Film", "LuaFunctionHelper.EnableBattleUIs")]
    [InlineData("Film", "LuaFunctionHelper.FadeInBlackScreen")]
    public void A_stage_does_not_wait_for_what_nobody_sees(string part, string slot)
    {
        // The slot is assigned last, so in the row for FadeInBlackScreen it replaces the version
        // just defined. Its done is then never called, and the behavior has to go on without it.
        Run(
            $"""
            function LuaFunctionHelper.FadeInBlackScreen(done) done() end
            function LuaFunctionHelper.FadeOutBlackScreen() end
            {slot} = fail
            """
        );
        // The clip has the name given in cameraAnimName and lasts one second. It must be there
        // before the behavior starts.
        Find<ClipPlayer>("Eye").AddClip(new AnimationClip("Enter", 1f), "Enter");
        Begin();
        RoomBehavior behavior = Find<RoomBehavior>(part);
        behavior.SetActivated(true);
        // The room's frames and the world's time advance separately, so they take turns. Three
        // rounds make 1.8 seconds, more than the clip needs, and the frame after the loop lets the
        // behavior notice the end.
        for (int i = 0; i < 3; i++)
        {
            Loop.ExecuteOneDefaultFrame();
            World.Run(seconds: 0.6f);
        }
        Loop.ExecuteOneDefaultFrame();
        Assert.False(behavior.isRunning);
        // A behavior that never started would not be running either; the counter proves that it
        // got as far as the slot. More than one call is allowed here, unlike in AssertFailed.
        Assert.NotEqual(0, Get<double>("failures"));
    }

    private void ShowLevel(int level)
    {
        SceneObject head = Template
            .Read(
                World,
                """{ "components": { "CharacterHeadInfo": {} }, "children": [{ "name": "Level", "components": { "Label": {} } }] }""",
                "Head"
            )
            .Copy();
        // Load comes before SetLevel, and the label is looked up in the children of the copied
        // template.
        CharacterHeadInfo info = head.GetComponent<CharacterHeadInfo>()!;
        info.Load();
        info.SetLevel(level);
        Assert.Equal($"{level}", head.GetComponentInChildren<Label>()!.Text);
    }
}
