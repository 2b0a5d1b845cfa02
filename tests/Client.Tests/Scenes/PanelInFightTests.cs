/*
 * Checks what menus, dialogues, pauses and restarts do to a free-for-all, both over a relay and
 * alone. The constructor opens the scene "Melee" and sets up a relay server with a battle in the
 * same process. A fight begun with PlayAlone moves when the world runs. One begun with
 * PlayTogether also needs the server to be updated and the battle to make frames, as the helper
 * Play does.
 */
using Engine;
using Korvane;
using KvPackSystem;
using Lockstep;
using Relay;
using Tarvex;

/// <summary>Menus and dialogues over the free-for-all, alone and with others.</summary>
public sealed class PanelInFightTests : WorldTest
{
    private readonly RelayServer server = new();
    private readonly Battle battle;
    private readonly MeleeRoom room;

    public PanelInFightTests()
    {
        World.Open("Melee");
        battle = new(server, playerCount: 2);
        room = World.FindFirst<MeleeRoom>()!;
    }

    /// <summary>
    /// Static fields outlive the world of a test, so the room and the number of the own player are
    /// reset by hand. The server goes last, after the world whose client may still be connected to
    /// it.
    /// </summary>
    public override void Dispose()
    {
        Room.current?.SceneObject.Destroy();
        LockstepManager.Room = null;
        BaseRoom.SetSelfPlayerID(0);
        base.Dispose();
        server.Dispose();
    }

    private static Player Self => RoomStatic.GetSelfPlayer()!;

    [Fact]
    public void With_others_a_menu_holds_the_players_own_hands_only()
    {
        World.Run(seconds: 0.1f);
        LuaHelper.PauseForMenu(true); // A menu opens while the client joins the battle.
        var trouble = TroubleBox.Open(World, [new(TroubleKind.Game, "On purpose")]);
        World.IsPaused = true; // The window is minimised.
        PlayTogether();
        WaitUntil(() =>
        {
            server.Update();
            return LockstepManager.Instance!.isStarted;
        });
        Self.SetInvincibleStatusMaskAlways(InvincibleStatusMask.Invincible); // Others may strike him at any time.
        Play(steps: 20);
        // Menu, trouble box and minimised window all hold at once, yet only the hands are locked.
        // The clock and the characters' AI go on, because a fight with others can't wait for one
        // player.
        Assert.Equal((true, false), (PlayerController.current!.locked, RoomStatic.IsLockingCharactersAI()));
        Assert.Equal(1f, World.Clock.TimeScale);
        // Closing the box must not free the hands while the menu is open, so the held D gives no
        // run yet.
        trouble.GoOn();
        World.Input.Press(Key.D);
        Play(steps: 10);
        Assert.Equal("Idle", Self.GetCurrentStateName());
        LuaHelper.PauseForMenu(false);
        Play(steps: 10);
        Assert.Equal("Run", Self.GetCurrentStateName());

        World.Input.MoveMouse(new(900f, 300f));
        World.Input.Press(Key.K);
        Play(steps: 10);
        LuaHelper.PauseForMenu(true);
        Play(steps: 10);
        Assert.Equal(("Idle", false), (Self.GetCurrentStateName(), RoomStatic.IsLockingCharactersAI()));
        LockstepInput[] skills =
        [
            .. from frame in LockstepManager.Instance!.allFrames
            from player in frame.playerInputs
            from input in player.inputs
            where input.key == BattleKeyType.Skill
            select input,
        ];
        // K went down before the menu opened and is still held. The frames show what was sent to
        // the battle: the press, but no release made up by the menu.
        Assert.Contains(skills, static input => input.state == BattleKeyState.KeyDown);
        Assert.DoesNotContain(skills, static input => input.state == BattleKeyState.KeyUp); // It would cast the skill.
        LuaHelper.PauseForMenu(false);
        World.Input.Release(Key.K);
        World.Input.Release(Key.D);
        World.Input.Press(Key.J);
        Play(steps: 12);
        Assert.StartsWith("Attack", Self.GetCurrentStateName());
        LuaHelper.PauseForMenu(true);
        Play(steps: 40);
        Assert.Equal("Idle", Self.GetCurrentStateName());

        World.FindFirst<MeleeStage>()!.Restart(); // Leaves the fight with the panel open.
        World.Run(seconds: 0.1f);
        // This call comes after the fight in which the menu was opened has been left. It must
        // neither lock the new fight nor log an error.
        LuaHelper.PauseForMenu(false);
        Assert.False(RoomStatic.IsLockingCharactersAI());
        Assert.DoesNotContain(Logged, static entry => entry.Level == LogLevel.Error);
    }

    [Fact]
    public void Alone_a_menu_stops_whatever_time_moves_and_a_run_ends_there()
    {
        World.Run(seconds: 0.1f);
        World.FindFirst<MeleeStage>()!.PlayAlone();
        World.Run(seconds: 0.5f);
        World.Input.Press(Key.D);
        World.Run(seconds: 0.5f);
        Assert.Equal("Run", Self.GetCurrentStateName());
        LuaHelper.PauseForMenu(true);
        World.Run(seconds: 0.1f);
        World.Input.Release(Key.D);
        (int step, float time) = (LockstepManager.Instance!.frameID, World.Clock.Time);
        World.Run(seconds: 5f);
        Assert.Equal((step, time), (LockstepManager.Instance.frameID, World.Clock.Time));
        // He stands although no step has run since D was let go, so the opening of the menu ended
        // the run, not the release.
        Assert.Equal((true, "Idle"), (RoomStatic.IsLockingCharactersAI(), Self.GetCurrentStateName()));

        LuaHelper.PauseForMenu(true); // A second menu over the first.
        LuaHelper.PauseForMenu(false);
        // Open menus are counted: two opened and one closed leave one, so step and lock stay as
        // they are.
        World.Run(seconds: 0.5f);
        Assert.Equal((step, true), (LockstepManager.Instance.frameID, PlayerController.current!.locked));
        LuaHelper.PauseForMenu(false);
        World.Run(seconds: 0.5f);
        // Half a second makes about 10 steps, thus 20 in a second. One step more or less is
        // allowed.
        Assert.InRange(LockstepManager.Instance.frameID, step + 9, step + 11);
        Assert.Equal((false, "Idle"), (RoomStatic.IsLockingCharactersAI(), Self.GetCurrentStateName()));

        World.IsPaused = true;
        World.Run(seconds: 0.1f);
        step = LockstepManager.Instance.frameID;
        World.Run(seconds: 1f);
        Assert.Equal(step, LockstepManager.Instance.frameID);
        LuaHelper.PauseForMenu(true);
        World.FindFirst<MeleeStage>()!.Restart(); // Leaves the fight from its menu.
        World.IsPaused = false;
        World.Run(seconds: 0.1f);
        // This last menu is never closed by a call, so leaving the fight has to set time going
        // again.
        Assert.Equal(1f, World.Clock.TimeScale);
    }

    /// <summary>Panels of scripts close with the place that they belong to.</summary>
    [Theory]
    [InlineData(true, "left, entered Melee")]
    [InlineData(false, "left")] // It was opened by itself.
    public void A_fight_that_begins_anew_is_left_and_entered_like_any_place(bool isPlace, string told)
    {
        // Tells of the place as if it had been opened by name. Only then does a restart have a
        // name to enter again; otherwise just the leaving is told.
        if (isPlace)
            Messenger.Broadcast(MessengerEvents.ON_VIEW_LOADED, "Melee");
        // The listeners come after the first broadcast, so the list holds only what the restart
        // tells, in its order.
        List<string> calls = [];
        Messenger.AddListener<object?>(MessengerEvents.ON_VIEW_UNLOADED, _ => calls.Add("left"));
        Messenger.AddListener<string>(MessengerEvents.ON_VIEW_LOADED, place => calls.Add($"entered {place}"));
        World.FindFirst<MeleeStage>()!.Restart();
        World.Run(seconds: 0.1f);
        Assert.Equal(told, string.Join(", ", calls));
    }

    [Fact]
    public void A_menu_is_seen_while_the_camera_of_a_state_hides_the_panels()
    {
        World.Run(seconds: 0.1f);
        SceneObject panels = World.FindFirst<UiCamera>()!.SceneObject;
        GameManager gui = GameManager.Instance!;
        // An open menu outweighs the wish to hide the panels, but doesn't cancel it: once the menu
        // closes, they are hidden again until EnableGUI(true).
        gui.EnableGUI(false);
        Assert.False(panels.ActiveSelf);
        LuaHelper.PauseForMenu(true);
        Assert.True(panels.ActiveSelf);
        LuaHelper.PauseForMenu(false);
        Assert.False(panels.ActiveSelf);
        gui.EnableGUI(true);

        LuaHelper.PauseForMenu(true); // The state begins in the very step that stops time.
        gui.EnableGUI(false);
        Assert.True(panels.ActiveSelf);
        LuaHelper.PauseForMenu(false);
        Assert.False(panels.ActiveSelf);
        gui.EnableGUI(true);
        Assert.True(panels.ActiveSelf);
    }

    /// <summary>In a dialogue, whose time goes on, he would run on the spot.</summary>
    [Fact]
    public void A_dialogue_ends_a_run()
    {
        World.Run(seconds: 0.1f);
        World.FindFirst<MeleeStage>()!.PlayAlone();
        World.Run(seconds: 0.5f);
        World.Input.Press(Key.D);
        World.Run(seconds: 0.5f);
        // D stays down from before the dialogue until the end, so both changes of state come from
        // the dialogue alone.
        Messenger.Broadcast(MessengerEvents.ON_START_DIALOGUE, "hello");
        World.Run(seconds: 0.2f);
        Assert.Equal("Idle", Self.GetCurrentStateName());
        Messenger.Broadcast(MessengerEvents.ON_FINISH_DIALOGUE, "hello");
        World.Run(seconds: 0.2f);
        Assert.Equal("Run", Self.GetCurrentStateName()); // The key is still held.
    }

    [Fact]
    public void Whose_scripts_have_opened_half_a_room_stays_out_and_reads_why()
    {
        World.Run(seconds: 0.1f);
        // Wraps the script's function: the old one runs first and the error follows, so the room
        // is already partly open when it fails. This has to be in place before the client joins.
        LuaManager.Instance!.DoString(
            "local begin = Melee.beginTogether  function Melee.beginTogether(...) begin(...) error('On purpose') end",
            "test.lua"
        );
        PlayTogether();
        Label notice = World.FindFirst<MeleeStage>()!.notice!;
        WaitUntil(() =>
        {
            server.Update();
            return notice.Text.Contains("did not open");
        });
        // The client has to give up its place by itself. An empty list of sessions counts as well,
        // since Any is then false.
        WaitUntil(() =>
        {
            server.Update();
            return !server.Sessions.Any(static session => session.IsOpen);
        });
        Assert.True(notice.SceneObject.ActiveInHierarchy);
        Assert.Contains(Logged, static entry => entry.Text.Contains("On purpose"));
    }

    [Fact]
    public void A_place_that_comes_when_the_player_has_just_begun_alone_is_ignored()
    {
        World.Run(seconds: 0.1f);
        PlayTogether();
        // Waits until the relay has given a place. The sleep then lets the answer arrive without a
        // step of the world, so PlayAlone comes before the client reads it.
        WaitUntil(() =>
        {
            server.Update();
            return server.Sessions.Any(static session => session.PlayerID > 0);
        });
        Thread.Sleep(100); // The answer arrives, and is read in the next frame.
        World.FindFirst<MeleeStage>()!.PlayAlone();
        World.Run(seconds: 0.5f);
        Assert.True(LockstepManager.Instance is { isStarted: true, isLocalPlaying: true });
        Assert.DoesNotContain(Logged, static entry => entry.Level == LogLevel.Error);
    }

    [Fact]
    public void A_pause_at_the_end_of_a_round_holds_up_nobody_in_the_next()
    {
        // Has to be set before the fight begins. The pause comes about one second into the round,
        // and the next two seconds carry it past its end, so this kind of pause doesn't stop the
        // round's time.
        room.seconds = 2;
        World.Run(seconds: 0.1f);
        World.FindFirst<MeleeStage>()!.PlayAlone();
        World.Run(seconds: 1f);
        LuaHelper.PauseGame(true);
        World.Run(seconds: 0.1f);
        Assert.True(room.players[5].locked);
        World.Run(seconds: 2f);
        Assert.True(room.status.isBattleEnded);
        LuaHelper.PauseGame(false);
        // Ending the pause frees nobody yet, because the end of the round still holds the players.
        Assert.True(room.players[5].locked);
        World.FindFirst<MeleeStage>()!.PlayAgain();
        World.Run(seconds: 0.5f);
        Assert.DoesNotContain(room.players, static player => player.locked);
    }

    private void PlayTogether()
    {
        MeleeStage stage = World.FindFirst<MeleeStage>()!;
        stage.address = $"127.0.0.1:{server.Port}";
        stage.PlayTogether();
    }

    /// <summary>
    /// Needs a fight that has begun, since it counts from the current step: from step 100, 20 steps
    /// end at 120 or slightly later. This loop both makes the battle's frames and updates the
    /// server; without it the client would get no new ones.
    /// </summary>
    private void Play(int steps)
    {
        int end = LockstepManager.Instance!.frameID + steps;
        WaitUntil(() =>
        {
            battle.MakeFrameInTime();
            server.Update();
            return LockstepManager.Instance.frameID >= end;
        });
    }
}
