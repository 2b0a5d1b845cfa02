/*
 * Follows a room from its preload and first load through pauses, dialogues and replays to its end.
 * Two kinds of hold are kept apart: controls.locked stops the touches of the own player, while
 * IsLockingCharactersAI and the locked flag of a character stop the figures. Before
 * Loop.OnStageStart a hold shows at once; in a running stage the tests call Loop.DoUpdate before
 * they look at the characters. Whether a panel may stop the simulation depends on the other
 * players: robots, marked by isRobot, don't count as such. Scripts are imitated with Run,
 * dialogues with Messenger events.
 */
using Engine;
using Lockstep;
using StatusEffectNameSpace;

/// <summary>How a stage goes from its load to its end.</summary>
public class RoomLifeTests()
    : RoomTest(
        """
        { "name": "Places", "position": [10, 0, 0], "components": { "RoomPlayerPlacer": { "limitedFaction": "PlayerB" } },
          "children": [
            { "name": "P0", "components": { "KvTransform": {} } }, { "name": "P1", "components": { "KvTransform": {} } },
            { "name": "P2", "position": [0, 5, 0], "components": { "KvTransform": {} } }
          ] },
        { "name": "Wave1", "components": { "RoomCommandHandler": { "commandID": 5 } } },
        { "name": "Wave2", "components": { "RoomCommandHandler": { "commandID": 3 } } },
        { "name": "Wave3", "components": { "RoomCommandHandler": { "commandID": 5 } } }
        """
    )
{
    [Fact]
    public void One_configuration_is_in_play()
    {
        Assert.True(Room.FindSceneObject("Cave", false)!.ActiveInHierarchy);
        Assert.False(Room.FindSceneObject("Wood", false)!.ActiveInHierarchy);
        Run("RoomStatic.InitRoom { battleConfig = 'cave' }");
        // Names of configurations are compared with regard to case. After the failure
        // Configuration can still be used, but it has no handlers, although "Cave" contains three.
        Assert.Contains("Cannot find battle config [cave]", Messages);
        Assert.Empty(Room.Configuration.roomCommandHandlers);
    }

    [Fact]
    public void The_first_load_brings_everybody_into_the_order_of_the_simulation()
    {
        foreach (int id in (int[])[7, 3, 5])
            Join(id, networkID: id);
        foreach (string name in (string[])["Grass2", "Grass10", "grass1"])
            Room.AddGrass(new SceneObject(name).AddComponent<CloakGrass>());
        Begin();
        Assert.Equal([3, 5, 7], RoomStatic.GetFightableCharacters().Select(fighter => fighter.networkID));
        // The order is ordinal: '1' comes before '2', so "Grass10" precedes "Grass2", and capitals
        // precede small letters. Such an order doesn't depend on the language of a device, which
        // clients that simulate the same stage rely on.
        Assert.Equal(["Grass10", "Grass2", "grass1"], Room.GetGrasses().Select(grass => grass.SceneObject.Name));
        Assert.True(Loop.running);
    }

    [Fact]
    public void Pauses_add_up_for_thinking_and_not_for_touches()
    {
        RoomStatic.SetSelfPlayerID(1);
        Player self = Join(1);
        Player other = Join(2);
        other.playerData.isRobot = true;
        var controls = new SceneObject("Controls").AddComponent<PlayerController>();
        Room.Pause(); // Everybody waits for the stage already.
        Assert.Equal((true, true, true), (self.locked, other.locked, controls.locked));

        Room.Resume();
        Player late = Join(3);
        late.playerData.isRobot = true;
        // Resume takes away the pause but not the wait for the stage, so the robots stay locked,
        // even the one that joined just now. The controls know only the pause and are free.
        Assert.Equal((true, true, false), (other.locked, late.locked, controls.locked));
        Begin();
        Assert.Equal((false, false, false), (self.locked, other.locked, late.locked));

        Messenger.Broadcast(MessengerEvents.ON_START_DIALOGUE, "hello");
        RoomStatic.OnStageEnded();
        // The end of the dialogue releases just its own hold. The end of the stage came in between
        // and still holds the characters, but not the controls.
        Messenger.Broadcast(MessengerEvents.ON_FINISH_DIALOGUE, "hello");
        Assert.Equal((true, false), (other.locked, controls.locked));
    }

    [Fact]
    public void A_dialogue_that_follows_another_holds_the_player_as_well()
    {
        RoomStatic.SetSelfPlayerID(1);
        Join(1);
        var controls = new SceneObject("Controls").AddComponent<PlayerController>();
        Begin();
        Loop.OnStageStart();
        Messenger.Broadcast(MessengerEvents.ON_START_DIALOGUE, "hello");
        Loop.DoUpdate();
        Messenger.Broadcast(MessengerEvents.ON_FINISH_DIALOGUE, "hello");
        // The second dialogue begins before any update has followed the end of the first. If that
        // late release took away both holds, the player could move during the second dialogue; the
        // two updates below give it time to show.
        Messenger.Broadcast(MessengerEvents.ON_START_DIALOGUE, "one thing more");
        Loop.DoUpdate();
        Loop.DoUpdate();
        Assert.Equal((true, true), (controls.locked, RoomStatic.IsLockingCharactersAI()));
        Messenger.Broadcast(MessengerEvents.ON_FINISH_DIALOGUE, "one thing more");
        Loop.DoUpdate();
        Assert.Equal((false, false), (controls.locked, RoomStatic.IsLockingCharactersAI()));
    }

    [Fact]
    public void What_was_open_before_a_stage_without_other_players_pauses_it_until_all_is_closed()
    {
        RoomStatic.SetSelfPlayerID(1);
        Player self = Join(1);
        Player robot = Join(2);
        // With a robot as the only companion, nobody else is disturbed by a pause, so what is open
        // may stop the simulation.
        robot.playerData.isRobot = true;
        var controls = new SceneObject("Controls").AddComponent<PlayerController>();
        Room.Pause();
        Room.HoldOthers(true); // A lesson.
        Begin();
        Loop.OnStageStart();
        Assert.True(controls.locked);
        Room.Pause(); // A second panel, before the simulation has heard of the first.
        for (int i = 0; i < 4; i++)
        {
            Loop.DoUpdate();
            // The own player isn't locked as a character; only the robot is. The hold must neither
            // run out nor pile up over the updates.
            Assert.Equal((false, true), (self.locked, robot.locked));
        }
        // Three things are open: two panels and a lesson. The check at the head of the loop shows
        // that the robot is still locked after the first and the second close, and only the third
        // sets it free.
        foreach (Action close in (Action[])[Room.Resume, Room.Resume, () => Room.HoldOthers(false)])
        {
            Assert.True(robot.locked);
            close();
            Loop.DoUpdate();
        }
        Assert.Equal((false, false), (robot.locked, RoomStatic.IsLockingCharactersAI()));
    }

    /// <summary>Some dialogues are only shown to players who don't know them yet.</summary>
    [Fact]
    public void A_replay_pauses_for_a_dialogue_that_it_does_not_show()
    {
        RoomStatic.SetSelfPlayerID(1);
        Join(1);
        Begin();
        Loop.replayFile = Path.GetTempFileName();
        void Speak()
        {
            // Broadcasts in the played run only. In the replay the pause can therefore come from
            // nothing but the recording.
            if (!Loop.isReplay && Loop.frameID is (2 or 5))
                Messenger.Broadcast(
                    Loop.frameID == 2 ? MessengerEvents.ON_START_DIALOGUE : MessengerEvents.ON_FINISH_DIALOGUE,
                    "hello"
                );
        }
        // Plays nine steps and writes one letter for each: "-" if the characters were held after
        // it, "x" if not. Both runs start and complete the stage in the same way, so their strings
        // can be compared.
        string Play()
        {
            Loop.OnStageStart();
            string steps = "";
            for (int i = 0; i < 9; i++)
            {
                Loop.DoUpdate();
                steps += RoomStatic.IsLockingCharactersAI() ? "-" : "x";
            }
            Loop.OnStageCompleted();
            return steps;
        }
        // Stepped is static, so the handler must be taken off again below, or it would go on
        // broadcasting in other tests.
        LockstepManager.Stepped += Speak;
        Loop.saveInputsToLog = true;
        string played = Play();
        Loop.isReplay = true;
        string replayed = Play();
        LockstepManager.Stepped -= Speak;
        File.Delete(Loop.replayFile);
        // The broadcasts at frames 2 and 5 lie three frames apart, which gives three held steps.
        // The replay must hold the very same ones, or its simulation would drift away from the
        // recorded one.
        Assert.Equal(("xxx---xxx", "xxx---xxx"), (played, replayed));
    }

    [Fact]
    public void What_was_open_before_a_shared_stage_holds_only_the_players_own_hands()
    {
        RoomStatic.SetSelfPlayerID(1);
        Join(1);
        Join(2);
        var controls = new SceneObject("Controls").AddComponent<PlayerController>();
        Begin();
        Messenger.Broadcast(MessengerEvents.ON_START_DIALOGUE, "hello");
        Room.HoldOthers(true); // As a lesson does.
        Assert.True(RoomStatic.IsLockingCharactersAI());
        Loop.OnStageStart();
        // Neither of the two players is a robot, so the start of the stage lifts the hold from the
        // characters and leaves it on the controls.
        Assert.Equal((true, false), (controls.locked, RoomStatic.IsLockingCharactersAI()));
        Room.LockAllCharactersAI(); // The stage itself does so on every client.
        Room.HoldOthers(false);
        Messenger.Broadcast(MessengerEvents.ON_FINISH_DIALOGUE, "hello");
        Loop.OnStageCompleted();
        // Closing the lesson and the dialogue, and even a second HoldOthers(false) after the end,
        // must not undo the lock that the stage set itself with LockAllCharactersAI.
        Room.HoldOthers(false);
        Assert.Equal((false, true), (controls.locked, RoomStatic.IsLockingCharactersAI()));
    }

    [Fact]
    public void Players_begin_at_their_own_place_and_return_to_it()
    {
        // "Places" admits only the faction PlayerB, so this player goes to "Born" at x = 0 and not
        // to x = 10.
        Player first = Join(1, slotIndex: 5);
        Assert.Equal(0f, first.transform3D.position.x.ToFloat());

        Player second = new SceneObject("Other side").AddComponent<Player>();
        second.faction = (int)FactionEnum.PlayerB;
        Assert.True(Find<RoomPlayerPlacer>("Places").Execute(second, out var born));
        Assert.Equal(0f, born.y.ToFloat());
        second.playerData.slotIndex = 5;
        Assert.True(Find<RoomPlayerPlacer>("Places").Execute(second, out born));
        // Slot 5 wraps around the three places: 5 % 3 = 2 gives "P2", which lies 5 above the
        // parent at x = 10. Slot 0 gave "P0" before.
        Assert.Equal((10f, 5f), (born.x.ToFloat(), born.y.ToFloat()));

        first.playerData.playerID = 1;
        // Puts a foreign point, x = 10, into the list for this player. PlacePlayer must
        // nevertheless leave the player at x = 0.
        Room.playersBornPoints[1] = born;
        Room.PlacePlayer(first);
        Assert.Equal(0f, first.transform3D.position.x.ToFloat());
        Messenger.Broadcast(MessengerEvents.ON_PLAYER_RELIVE, 1);
        Assert.Equal(1f, first.transform3D.forward.x.ToFloat(), 0.001f);
    }

    [Fact]
    public void Preloading_asks_for_each_command_once_and_fills_the_pools()
    {
        Run(
            """
            FoodDataManager.InitFoodDataMap { { foodID = 4, prefab = 'Meat', foodType = 2 } }
            LuaFunctionHelper.PreloadRoomData = function(route, message) asked = tostring(message) end
            answers = 0
            RoomStatic.Preload(function() answers = answers + 1 end)
            """
        );
        // The template must exist before the server's answer arrives, because that is when the
        // pools are filled.
        AddTemplate("Meat", "\"KvTransform\": {}");
        // The handlers have the command IDs 5, 3 and 5. Each is asked for once, in the order of
        // first appearance.
        Assert.Equal("{\"commandIDs\":[5,3]}", Get<string>("asked"));
        Assert.Equal(0, Get<double>("answers"));

        Run("CharacterHelper.ReceiveRoomPreloadData { preloadMonsterInfos = { { monsterID = 1, count = 20 } } }");
        Assert.Equal(1, Get<double>("answers"));
        // The answer wants 20 wolves, but the pool gets 6, so the count is limited. The copies are
        // inactive and not among the fighters, as the checks below show.
        Assert.Equal(6, World.FindAll<Monster>(includeInactive: true).Length);
        Assert.Equal(50, World.Pools.Find(PoolKey.FOOD)!.Transform.ChildCount);
        Assert.Empty(World.FindAll<Monster>());
        Assert.Empty(RoomStatic.GetFightableCharacters());

        Run("asked = nil RoomStatic.Preload(function() answers = answers + 1 end)");
        // The second preload calls back at once and sends no request, so asked stays nil.
        Assert.Equal((2, null), (Get<double>("answers"), Get<string>("asked")));
    }

    [Fact]
    public void Sounds_and_the_music_of_its_course_are_read_before_a_stage_begins()
    {
        World.Audio.LoadBank(
            "Test",
            """
            { "events": [
                { "path": "event:/Boss", "samples": ["song"], "loop": true }, { "path": "event:/Home", "samples": ["tune"], "loop": true },
                { "path": "event:/Hit", "samples": ["blow"] }
            ] }
            """u8.ToArray()
        );
        new SceneObject("Dark music").AddComponent<RoomPlayAudioBehavoir>().clip.eventName = "Boss";
        Run("CharacterHelper.ReceiveRoomPreloadData {}");
        // The bank has no data for its samples, so an attempt to read one leaves its name in the
        // log. "song" is read because the stage names its event and "blow" because it isn't a
        // loop. "tune" is a loop that nothing in this stage plays, so it is left alone.
        Assert.Equal([true, false, true], new[] { "song", "tune", "blow" }.Select(IsMissing));

        bool IsMissing(string sample) => Logged.Exists(entry => entry.Text.Contains(sample));
    }

    [Fact]
    public void Effects_that_may_show_in_a_stage_are_loaded_before_it_begins()
    {
        // Each effect is reached by another way: from a component of the room, from a status
        // effect below the room, and from the table of status effects, where 'Stun' has a headFX.
        string[] effects = ["FxMeal", "FxStunned", "Stars"];
        Array.ForEach(effects, name => AddTemplate(name, ""));
        Run("StatusEffectDataManager.InitShow { { name = 'Stun', visOnHeadInfo = 1, headFX = 'Stars' } }");
        Room.SceneObject.AddComponent<EatingSparks>().fx.stateFXName = "FxMeal";
        var stun = new SceneObject("Stun").AddComponent<StatusEffectEx>();
        stun.Transform.SetParent(Room.Transform);
        (stun.name, stun.statusFX.stateFXName) = ("Stun", "FxStunned");
        Run("CharacterHelper.ReceiveRoomPreloadData {}");
        SceneObject pool = World.Pools.Find(PoolKey.FX)!.SceneObject;
        string copies = string.Join(
            ' ',
            pool.GetComponentsInChildren<Transform>(true).Select(copy => copy.SceneObject.Name)
        );
        Assert.All(effects, name => Assert.Contains(name, copies));
    }

    [Fact]
    public void A_player_returns_to_how_it_was_saved()
    {
        Player player = Join(1);
        player.playerData.maxHP = 200;
        player.curHP = 50;
        player.transform3D.position = new(2, 0, 3);
        player.InputManager.OnBattleKeyLocal(BattleKeyType.Attack, BattleKeyState.KeyDown);
        // There is no player 9. Saving and resetting it must pass without an error and leave
        // player 1 as it is.
        Run("RoomStatic.SavePlayerState(1) RoomStatic.SavePlayerState(9)");

        player.curHP = 200;
        player.transform3D.position = default;
        player.InputManager.ClearBattleKeys();
        Run("RoomStatic.ResetPlayerState(1) RoomStatic.ResetPlayerState(9)");
        Assert.Equal((50, 3f), (player.curHP, player.transform3D.position.z.ToFloat()));
        Assert.True(player.InputManager.IsBattleKeyDown(BattleKeyType.Attack));
    }

    [Fact]
    public void Without_a_win_camera_the_stage_goes_on_at_once()
    {
        Run("RoomStatic.PlayWinCamera(function() seen = true end)");
        // The callback has run before Run returns, without a step. A script that waits for the
        // camera would otherwise stand still.
        Assert.True(Get<bool>("seen") && RoomStatic.status.isWinCameraCompleted);
    }
}
