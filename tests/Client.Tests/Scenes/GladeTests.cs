/*
 * Plays the stage "Glade" and checks its waves, shrine, jars, chests, tips and camera, along with
 * how its Lua scripts are loaded. The tests act on Self and the World of the base class: they put
 * the player somewhere, give input or call Lua, let the world run for a while and then read states
 * and labels. The times matter, since several checks look at a moment between two events. Some
 * tests end by making sure that nothing but information was logged.
 */
using System.Text;
using Engine;
using KvPackSystem;
using Lockstep.Math;
using StatusEffectNameSpace;

/// <summary>The first stage.</summary>
public sealed class GladeTests() : StageTest("Glade")
{
    /// <summary>Also makes sure that the stage stays easy enough for beginners.</summary>
    [Theory]
    [InlineData("Knight")]
    [InlineData("Mage")]
    [InlineData("Ranger")]
    public void A_beginner_beats_all_waves_and_may_cheer(string hero)
    {
        // The steps build on each other: choose the hero, start anew, win, watch the cheering to
        // its end, compare the gold and begin again with a click.
        Player = new(World, Practice.Beginner);
        // Has to be set before PlayAgain, which begins the round with the hero that the script
        // then finds.
        LuaManager.Instance!.DoString($"require('Server').player().hero = '{hero}'", "test.lua");
        World.FindFirst<ScriptedStage>()!.PlayAgain();
        World.Run(seconds: 0.5f);
        // Kept for the end, where the stage that is played again must bring a first wave of the
        // same size.
        int first = World.FindAll<Monster>().Length;
        Assert.Equal((1, true), (World.FindFirst<WaveBehavior>()!.Number, first > 0));
        // Returns when the battle has ended; a beginner has 300 seconds for it.
        Play(static () => RoomStatic.status.isBattleEnded, longest: 300f);
        World.Run(seconds: 0.5f);
        Assert.Equal("Win", Self.GetCurrentStateName());
        Assert.True(Self.SceneObject.GetComponentInChildren<ClipPlayer>()!.IsPlaying("Win"));
        Assert.True(World.FindFirst<RoomWinCamera>()!.SceneObject.ActiveInHierarchy);
        Assert.True(Self.SceneObject.GetComponentInChildren<SkinnedMeshRenderer>()!.CastsShadows);
        Assert.False(Self.factionEffect!.GetComponent<ParticleSystem>()!.Enabled);
        World.Run(seconds: 9f);
        Assert.True(RoomStatic.status.isWinCameraCompleted);
        // The gold of all monsters, and of the locked chest if the key was found by chance.
        int gold = LuaManager.Instance.DoString<int>("return (require('stages.Purse').settle())", "test.lua");
        // The label is compared with what the script itself settles, as the sum depends on chance.
        Assert.Equal($"{gold}", World.FindFirst<Purse>(includeInactive: true)!.amount!.Text);

        // The button is clicked through the camera of the interface, at its own place, as a player
        // would.
        World.Click(World.FindFirst<UiCamera>()!.GetComponent<Camera>()!, World.Find("Again")!.Transform.Position);
        World.Run(seconds: 1f);
        Assert.False(RoomStatic.status.isBattleEnded);
        Assert.Equal((1, first), (World.FindFirst<WaveBehavior>()!.Number, World.FindAll<Monster>().Length));
        Assert.DoesNotContain(Logged, static entry => entry.Level != LogLevel.Info);
    }

    /// <summary>The texts, from the same pack, are read before there are scripts.</summary>
    [Fact]
    public void Scripts_find_tables_in_a_scene_that_is_opened_by_itself() =>
        Assert.NotNull(
            LuaManager.Instance!.DoString<object>(
                """
                KvPackSystem.ResourceManager.Instance:LoadCSVFileInLua('gameVersion', function(rows) version = rows end)
                return version
                """,
                "test.lua"
            )
        );

    /// <summary>
    /// Lua's require runs a module once and then remembers it, so a second round would lack
    /// whatever only the module defines. Two ways of sharing the work are covered: a module that
    /// makes the whole table, and one that fills a table made by the stage's script.
    /// </summary>
    [Fact]
    public void A_stage_can_be_played_again_with_functions_of_a_module()
    {
        Add("Own", "require 'stages.OwnParts'");
        Add("OwnParts", "Own = { begin = print }");
        // The second run empties the table again, so begin exists in it only if the module runs
        // again, too.
        Add("Split", "Split = {} require 'stages.SplitParts'");
        Add("SplitParts", "Split.begin = print");
        for (int i = 0; i < 2; i++)
        {
            LuaManager.Instance!.DoFile("stages/MoonGate.lua", "MoonGate", "darken");
            LuaManager.Instance.DoFile("stages/Own.lua", "Own", "begin");
            LuaManager.Instance.DoFile("stages/Split.lua", "Split", "begin");
        }

        // Registers a script under its name without the ending .lua, which the calls of DoFile do
        // give.
        void Add(string name, string script) =>
            World.Assets.Add($"stages/{name}", new TextAsset(name, Encoding.UTF8.GetBytes(script)));
    }

    /// <summary>The same functions of the stage that was played before mustn't answer for them.</summary>
    [Fact]
    public void A_copied_scene_tells_which_functions_its_script_lacks()
    {
        ScriptedStage stage = World.FindFirst<ScriptedStage>()!;
        // The copy keeps the stage's name, Glade, but has the script of another. The scene's own
        // stage has already loaded functions under that name, so they could wrongly be taken for
        // the copy's.
        var copy = new SceneObject("Copy").AddComponent<ScriptedStage>();
        (copy.script, copy.stage, copy.panel) = ("stages/MoonGate.lua", stage.stage, stage.panel);
        World.Run(seconds: 0.1f);
        string[] errors = [.. Logged.Where(static entry => entry.Level == LogLevel.Error).Select(static e => e.Text)];
        // Single also demands that there is just this one error.
        Assert.Contains("stages/MoonGate.lua has no function Glade.begin", Assert.Single(errors));
    }

    [Fact]
    public void A_wave_comes_again_if_its_command_repeats()
    {
        // Has to be set before the monsters die, as their death finishes the command.
        World.Find("Wave1")!.GetComponent<RoomCommandHandler>()!.repeatMode = RoomCommandHandler
            .RepeatMode
            .RepeatOnFinish;
        Monster[] first = World.FindAll<Monster>();
        foreach (Monster monster in first)
            monster.Kill(ignoreDeadState: false);
        World.Run(seconds: 4f);
        Assert.Equal(first.Length, World.FindAll<Monster>().Count(static monster => !monster.isDead));
        // The same wave came again, so it must not count as the second.
        Assert.Equal(1, World.FindFirst<WaveBehavior>()!.Number);
        Assert.DoesNotContain(first, static monster => monster.IsDestroyed); // They came out of their pool again.
    }

    /// <summary>
    /// Checked at two moments: after 2.5 seconds the fallen player is hidden and the tip tells the
    /// lives left, and 2 seconds later he is alive again near the origin.
    /// </summary>
    [Fact]
    public void Whoever_falls_returns_to_where_the_stage_began()
    {
        // Away from the start, or his return couldn't be told from staying where he fell.
        Self.transform3D.position = new(3, 0, 0);
        Self.Kill(ignoreDeadState: false);
        World.Run(seconds: 2.5f);
        Assert.False(Self.SceneObject.ActiveSelf);
        Assert.EndsWith("Lives left: 2", World.Find("Room/GUI/Tip/Text")!.GetComponent<Label>()!.Text);
        World.Run(seconds: 2f);
        Assert.False(Self.isDead);
        Assert.InRange(Self.Transform.Position.Magnitude, 0f, 0.8f);
        Assert.DoesNotContain(Logged, static entry => entry.Level != LogLevel.Info);
    }

    [Fact]
    public void Advice_follows_the_tip_that_is_shown()
    {
        // Looks up the label at each call, so it gives the text of that moment.
        string Tip() => World.Find("Room/GUI/Tip/Text")!.GetComponent<Label>()!.Text;
        Self.Kill(ignoreDeadState: false);
        World.Run(seconds: 2.5f);
        // Sent while the tip about the lives is on show. The advice must wait for its turn: half a
        // second later the old text is still there, and 4 seconds after that the advice is.
        Messenger.Broadcast(MessengerEvents.TUTORIAL_EVENT, "Spirit");
        World.Run(seconds: 0.5f);
        Assert.EndsWith("Lives left: 2", Tip());
        World.Run(seconds: 4f);
        Assert.StartsWith("Blue drops", Tip());
    }

    [Fact]
    public void Whoever_falls_together_with_the_last_monster_has_won_and_cheers()
    {
        Self.Kill(ignoreDeadState: false);
        World.Run(seconds: 2.5f);
        // The battle is won while the player is still hidden after his fall, so he has to be
        // brought back before he can cheer.
        RoomStatic.Finish();
        World.Run(seconds: 3f);
        Assert.Equal((true, "Win"), (Self.SceneObject.ActiveInHierarchy, Self.GetCurrentStateName()));
    }

    [Fact]
    public void The_camera_stays_behind_near_the_border()
    {
        GameMainCamera.Instance.SetFollowTarget(Self);
        World.Run(seconds: 0.5f);
        Transform camera = GameMainCamera.Instance.camera!.Transform;
        // How far the camera is behind the player along z, in the open.
        float distance = Self.Transform.Position.z - camera.Position.z;
        RunTo(new(0f, 0f, -17f), static () => Self.Transform.Position.z < -16.5f, longest: 20f);
        // At the border the camera comes closer by 1.5 to 3, but no more: if it was 10 behind, it
        // must now be 7 to 8.5 behind.
        Assert.InRange(Self.Transform.Position.z - camera.Position.z, distance - 3f, distance - 1.5f);
    }

    [Fact]
    public void Whoever_stands_in_the_shrine_may_choose_an_effect()
    {
        Self.transform3D.position = World.Find("Shrine")!.Transform.Position.ToLVector3();
        World.Run(seconds: 0.5f);
        SceneObject choice = World.Find("Choice 2")!;
        // Read before the click, because the choice is hidden by it.
        string icon = choice.FindChild("Icon")!.GetComponent<Sprite>()!.SpriteName;
        World.Click(World.FindFirst<UiCamera>()!.GetComponent<Camera>()!, choice.Transform.Position);
        World.Run(seconds: 0.2f);
        // The newest effect is the last of the list, and its icon must be the one that was on the
        // chosen button.
        StatusEffect given = Self.statusController!.GetAllStatuses()[^1];
        Assert.Equal(icon, StatusEffectDataManager.GetStatusEffectShowData(given.name)!.icon);
        Assert.False(choice.ActiveInHierarchy);
        Assert.DoesNotContain(Logged, static entry => entry.Level != LogLevel.Info);
    }

    /// <summary>
    /// Compares the public LFloat fields of levels 1 and 5 by reflection and demands that at least
    /// one differs. A gift whose levels were all alike would be no better at a higher one.
    /// </summary>
    [Fact]
    public void Each_gift_of_the_shrine_grows_with_its_level()
    {
        foreach (string gift in World.FindFirst<Shrine>()!.gifts.Select(static gift => gift.Name))
        {
            StatusEffectData first = StatusEffectDataManager.GetStatusEffectData(gift, 1)!;
            StatusEffectData best = StatusEffectDataManager.GetStatusEffectData(gift, 5)!;
            Assert.Contains(
                typeof(StatusEffectData).GetFields().Where(static field => field.FieldType == typeof(LFloat)),
                field => !Equals(field.GetValue(first), field.GetValue(best))
            );
        }
    }

    [Fact]
    public void A_troll_is_harder_to_hurt_while_it_swings_its_club()
    {
        var wave = new RoomCommandData { commandType = RoomCommandType.SpawnMonster };
        wave.monsterData.monsterInfos.Add(
            new()
            {
                monsterID = 2,
                level = 1,
                networkID = 900,
                faction = 100,
            }
        );
        RoomCommandImplementerManager.Instance!.AssignImplementer(wave, World.FindFirst<RoomCommandHandler>()!);
        Monster? troll = null;
        // The condition also stores the troll that it finds, so troll is set once the wait is
        // over.
        Patience.Until(
            () => (troll = World.FindAll<Monster>().FirstOrDefault(static monster => monster.monsterID == 2)) != null,
            () => World.Step()
        );
        World.Run(seconds: 0.2f);
        // Gives the HP lost by one blow, read at once, so the three blows can be compared with
        // each other.
        int Strike()
        {
            int before = troll!.curHP;
            troll.GetComponent<Damage>()!.OnAttacked(new() { attacker = Self, stateName = "Attack01" });
            return before - troll.curHP;
        }
        int usual = Strike();
        troll!.ChangeStateByName("ClubSwing");
        World.Run(seconds: 0.5f);
        // Less than usual, but not nothing: if a usual blow takes 20, this one must take 1 to 19.
        Assert.InRange(Strike(), 1, usual - 1);
        World.Run(seconds: 0.2f);
        // The protection belongs to a part of the swing only, so 0.2 seconds later a blow must
        // take as much as before.
        Assert.Equal(usual, Strike());
    }

    [Fact]
    public void Splinters_hit_the_smallest_monsters_too()
    {
        Monster? shroom = null;
        Patience.Until(
            () => (shroom = World.FindAll<Monster>().FirstOrDefault(static monster => monster.monsterID == 1)) != null,
            () => World.Step()
        );
        // Locked, so that it stays where it is put and any harm comes from the splinters.
        shroom!.LockCharacterAI(true);
        Self.AddBuff("Splinters", 1, BuffType.None, null, null, loosely: false);
        Self.transform3D.position = LVector3.zero;
        Self.moveAgent!.LookTo(LVector3.forward);
        shroom.transform3D.position = new(0, 0, 2);
        World.Run(seconds: 0.1f);
        // The blow is dealt by hand, as if the shroom had struck, because the splinters answer a
        // blow that the player receives. He looks along z, with the shroom 2 ahead of him.
        Self.GetComponent<Damage>()!.OnAttacked(new() { attacker = shroom, stateName = "Headbutt" });
        World.Run(seconds: 0.5f);
        Assert.True(shroom.curHP < shroom.maxHP);
    }

    [Fact]
    public void Whoever_breaks_jars_and_opens_the_chest_gets_what_is_in_them()
    {
        // Puts the player at the named object, moved by z: 0 is right on it, and -1.2 just before
        // it.
        void StandAt(string name, float z)
        {
            Self.transform3D.position =
                World.Find(name)!.Transform.Position.ToLVector3() + new LVector3(0, 0, (LFloat)z);
            World.Run(seconds: 0.5f);
        }
        int eaten = 0;
        // Registered before the first jar, so that nothing that is eaten is missed.
        Messenger.AddListener<int, int, int>(MessengerEvents.ON_CREATURE_EAT_FOOD, (_, _, _) => eaten++);
        StandAt("Jar 3", 0f);
        World.Run(seconds: 2f);
        // Remembered so that the food from the chest can be told from that of the jar.
        int found = eaten;
        Assert.True(found > 0);
        Assert.True(Self.ContainsStatusEffect("Regen"));

        StandAt("Treasure", -1.2f);
        World.Input.Press(Key.J);
        World.Run(seconds: 0.2f);
        World.Input.Release(Key.J);
        Assert.Equal("Open", Self.GetCurrentStateName());
        World.Run(seconds: 4f);
        Assert.True(eaten > found);

        SceneObject potion = World.Find("Carried")!.FindChild("Button")!;
        Assert.True(potion.ActiveInHierarchy);
        // The effect of the food has to run out first, or the check after the key Q would prove
        // nothing about the potion.
        World.Run(seconds: 4f);
        Assert.False(Self.ContainsStatusEffect("Regen"));
        World.Tap(Key.Q);
        World.Run(seconds: 0.2f);
        Assert.True(Self.ContainsStatusEffect("Regen"));
        // The potion is used up, so its button is gone.
        Assert.False(potion.ActiveInHierarchy);
        Assert.DoesNotContain(Logged, static entry => entry.Level != LogLevel.Info);
    }

    [Fact]
    public void The_locked_chest_needs_the_key_from_a_jar()
    {
        SceneObject chest = World.Find("Locked chest")!.GetComponentInChildren<TreasureBox>()!.SceneObject;
        // Stands before the chest, presses J and gives the state that follows: "Attack01" as long
        // as the key is missing, "Open" once he has it.
        string Strike()
        {
            Self.transform3D.position = chest.Transform.Position.ToLVector3() + new LVector3(0, 0, (LFloat)(-1.2f));
            World.Run(seconds: 0.5f);
            World.Tap(Key.J);
            World.Run(seconds: 0.2f);
            return Self.GetCurrentStateName();
        }
        Assert.Equal("Attack01", Strike());
        // Walks against the chest for a second from 1.2 before it; he must be stopped more than
        // 0.5 before its middle.
        World.Input.Press(Key.W);
        World.Run(seconds: 1f);
        World.Input.Release(Key.W);
        Assert.True(Self.Transform.Position.z < chest.Transform.Position.z - 0.5f); // It is solid.
        // Standing on the jar is enough to get the key, and the sign for it must then be shown.
        Self.transform3D.position = World.Find("Jar 2")!.Transform.Position.ToLVector3();
        World.Run(seconds: 2f);
        Assert.True(World.Find("Room/GUI/Play/Key sign")!.ActiveInHierarchy);
        Assert.Equal("Open", Strike());
        World.Run(seconds: 2f);
        Assert.Equal("15", World.FindFirst<Purse>()!.amount!.Text);
        Assert.DoesNotContain(Logged, static entry => entry.Level != LogLevel.Info);
    }

    [Fact]
    public void A_blue_drop_fills_the_power_and_lets_skills_rest_for_less_time()
    {
        // At most 50 at first, so that a full bar afterwards must come from the drop.
        Assert.InRange(Self.curSP, 0, 50);
        // The drop is made by a call in Lua, so the test depends on no jar or monster. The player
        // doesn't move and must still have it within 2 seconds.
        LuaManager.Instance!.DoString(
            "RoomStatic.PlayerDropFood { playerID = 1, foodInfos = { { foodID = 13, networkID = 99 } } }",
            "test.lua"
        );
        World.Run(seconds: 2f);
        Assert.Equal(Self.maxSP, Self.curSP);
        Assert.Equal((LFloat)0.5f, Self.enhancement.skillCDRecEnh);
    }
}
