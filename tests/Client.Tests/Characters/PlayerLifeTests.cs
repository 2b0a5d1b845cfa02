/*
 * Checks the states a Player passes through: its start with and without data, death and return,
 * reuse from a pool, the things it carries or can use, and hiding in grass. Most tests add players
 * to the duel of the base class, then change them directly or run steps after Begin. Two of them
 * spawn from their own pool, because there the same object must serve several lives. The ID of the
 * own player is kept in BaseRoom and not in the player, so it has to be set before a test relies
 * on it.
 */
using Engine;
using KvPackSystem;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>How players start, die, revive, use objects and hide.</summary>
public class PlayerLifeTests : DuelTest
{
    [Fact]
    public void A_player_without_data_can_stand_and_walk()
    {
        Player player = new SceneObject("Figure").AddComponent<Player>();
        player.Initialize();
        Assert.Equal((100, 100, 0, 0), (player.curHP, player.maxHP, player.curSP, player.curTP));
        // Without data the name comes from the scene object, and a speed of 3 becomes 7.5, which
        // is 2.5 times as much.
        Assert.Equal((1, 7.5f, "Figure"), (player.faction, player.GetAdjustedMoveSpeed(3), player.playerData.name));
    }

    [Fact]
    public void A_dead_player_returns_when_its_dead_state_is_over()
    {
        Player player = Add(Self);
        player.RelivePlayer(false);
        player.Kill(ignoreDeadState: false);
        // While the dead state still runs, a call to revive has no effect: the player stays dead
        // with no health.
        player.RelivePlayer(false);
        Assert.Equal((true, 0, "Dead"), (player.isDead, player.curHP, player.GetCurrentStateName()));

        // The slow motion is set by hand to show that the end of the dead state brings the clock
        // back to 1. The same call hides the figure, and only after it can RelivePlayer succeed,
        // here even with the battle over.
        World.Clock.TimeScale = 0.2f;
        player.OnDeadStateEnd();
        Assert.Equal((1f, false), (World.Clock.TimeScale, player.SceneObject.ActiveSelf));
        RoomStatic.status.isBattleEnded = true;
        player.RelivePlayer(false);
        Assert.Equal((false, 100, "Idle"), (player.isDead, player.curHP, player.GetCurrentStateName()));
    }

    /// <summary>Those of a scene start before it is known whose they are.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_own_player_enters_the_scene_once_in_a_life(bool startsFirst)
    {
        Messenger.AddListener(MessengerEvents.ON_ENTER_SCENE, () => Calls.Add("entered"));
        RoomStatic.status.isMinimapEnabled = true;
        Settings.miniMapOptions.characterMark = new SceneObject("Mark").AddComponent<MeshRenderer>().SceneObject;
        SpawnPool pool = new SceneObject("PlayerPool").AddComponent<SpawnPool>();
        SceneObject template = Template.Read(
            World,
            """{ "components": { "KvTransform": {}, "Player": {} } }""",
            "Player"
        );
        for (int life = 0; life < 2; life++)
        {
            // With 0 as the own ID nobody is the own player yet, so a player that starts now can't
            // enter the scene. It has to make up for that when its data arrive.
            BaseRoom.SetSelfPlayerID(0); // As in a new process.
            Player player = pool.Spawn(template, Vector3.Zero, Quaternion.Identity)!.GetComponent<Player>()!;
            if (startsFirst)
                World.Step();
            Assert.Equal("", TakeCalls());
            BaseRoom.SetSelfPlayerID(Self);
            player.Initialize(Table("{ playerID = 1 }"), null);
            // The data are given twice on purpose: a second message or a second mark on the
            // minimap would fail below. The same check in the second life shows that the first
            // mark hasn't stayed on the reused object.
            player.Initialize(Table("{ playerID = 1 }"), null);
            World.Step();
            Assert.Equal("entered", TakeCalls());
            Assert.Single(player.SceneObject.GetComponentsInChildren<MeshRenderer>());
            pool.Despawn(player.SceneObject);
        }
    }

    /// <summary>
    /// The option counts when the other player is a robot, so that no second person's client has to
    /// know it. With a person on the other side the level stays 0.
    /// </summary>
    [Theory]
    [InlineData("true", 3)]
    [InlineData("false", 0)] // The clients of other people don't know this machine's options.
    public void Own_options_say_how_cleverly_the_own_player_fights_alone(string isOtherRobot, int level)
    {
        Settings.playerAIOptions.selfPlayerStrategyLevel = 3;
        Player self = Add(Self);
        Player other = Add(2, data: $"isRobot = {isOtherRobot}");
        Begin();
        Assert.Equal((level, 0), (self.strategyLevel, other.strategyLevel));
        // A level that is set directly takes precedence over the option from then on.
        self.strategyLevel = 2;
        Assert.Equal(2, self.strategyLevel);
    }

    [Fact]
    public void A_reused_player_has_nothing_of_its_last_life()
    {
        SpawnPool pool = new SceneObject("PlayerPool").AddComponent<SpawnPool>();
        SceneObject template = Template.Read(
            World,
            """{ "components": { "KvTransform": {}, "Player": { "lockingDegreeThreshold": 60 } } }""",
            "Player"
        );
        Player first = pool.Spawn(template, Vector3.Zero, Quaternion.Identity)!.GetComponent<Player>()!;
        // Everything set from here to the despawn differs from its default, so any value that
        // survives the pool shows up in the checks of the second life.
        first.Initialize(Table("{ playerID = 3, faction = 4, skillIDs = { 1 } }"), null);
        first.playerData.maxTP = 9;
        first.curPropFoodID = 5;
        first.OtherPlayerInEyeSight(8);
        first.InputManager.SetRawMoveDir(LVector3.forward);
        pool.Despawn(first.SceneObject);

        Player again = pool.Spawn(template, Vector3.Zero, Quaternion.Identity)!.GetComponent<Player>()!;
        Assert.Same(first, again);
        Assert.Equal((0, 0, 0, 1), (again.playerID, again.maxTP, again.curPropFoodID, again.faction));
        Assert.False(again.IsOtherInEyesight(8));
        Assert.Equal(LVector3.zero, again.InputManager.MoveDir);
        // The template gives 60 degrees, and the player keeps the cosine, 0.5. A second start must
        // not take the cosine of a value that has already been converted.
        Assert.Equal(MathHelper.CosDegree((LFloat)60), again.lockingDegreeThreshold);
    }

    [Fact]
    public void A_player_holds_one_thing_and_uses_it()
    {
        Load(FoodDataManager.InitFoodDataMap, "{ { foodID = 5, foodType = 6, effectIDs = { 'Haste' } } }");
        Player player = Add(Self);
        Food prop = new SceneObject("Bomb").AddComponent<Food>();
        prop.foodType = EFoodType.Pickable;
        // A pickable thing needs an empty hand, which is an ID of 0. Food is not held, so it can
        // be taken even while the hand is full.
        Assert.True(player.CheckCanGetFood(prop));
        player.curPropFoodID = 5;
        Assert.False(player.CheckCanGetFood(prop));
        prop.foodType = EFoodType.Food;
        Assert.True(player.CheckCanGetFood(prop));

        player.isDead = true;
        // A dead player can't use what it holds, and the thing must not be lost by trying.
        player.UsePropSkill();
        Assert.Equal(5, player.curPropFoodID);
        player.isDead = false;

        Begin();
        // The key works through a simulated step: the first uses up the thing, and in the second
        // the key no longer counts as down.
        Hold(player, BattleKeyType.PropSkill);
        Step();
        Assert.Equal(0, player.curPropFoodID);
        Step();
        Assert.False(player.InputManager.IsBattleKeyDown(BattleKeyType.PropSkill));
    }

    [Fact]
    public void The_last_thing_reached_is_the_one_to_use()
    {
        Player player = Add(Self);
        var (chest, lever) = (Make("Chest"), Make("Lever"));
        player.RegisterInteractiveObject(chest);
        player.RegisterInteractiveObject(lever);
        // Registering the chest again must not move it behind the lever, so the lever is still the
        // last. When the lever goes, the chest is next.
        player.RegisterInteractiveObject(chest);
        Assert.Same(lever, player.GetCurrentInteractiveObject());
        player.UnregisterInteractiveObject(lever);
        Assert.Same(chest, player.GetCurrentInteractiveObject());

        static InteractiveObject Make(string name) => new SceneObject(name).AddComponent<InteractiveObject>();
    }

    [Fact]
    public void Grass_hides_players_from_those_outside()
    {
        Player self = Add(Self, x: -5f);
        Player hidden = Add(2);
        var grass = new SceneObject("Grass").AddComponent<KvColliderProxy>();
        grass.IsTrigger = true;
        // The grass is 4 wide around the origin and so reaches from -2 to 2. The watcher at -5 is
        // outside.
        grass.allColliderInfos.Add(new() { colType = EColType.AABB, size = new(4, 2, 4) });
        hidden.SceneObject.Layer = GameLayer.ID.Player;
        CloakGrass cloak = grass.SceneObject.AddComponent<CloakGrass>();
        KvPhysicsManager.instance.AddCollider(grass);
        Begin();
        hidden.moveAgent!.Move(LVector3.forward * LFloat.half);
        Step();
        Assert.True(cloak.IsPlayerInThere(2));
        Assert.Equal((true, 0), (hidden.IsInCloakGrass(), FactionManager.Instance.GetOpponentCount(self)));

        // This takes the watcher from -5 to -1, into the same grass, where it sees the hidden
        // player again and finds one opponent.
        self.moveAgent!.Move(LVector3.right * 4);
        Step();
        Assert.Equal((2, 1), (cloak.enterPlayers.Count, FactionManager.Instance.GetOpponentCount(self)));
        self.moveAgent!.Move(LVector3.left * 4);
        // The hidden player is destroyed while it is still in the grass, so it doesn't walk out.
        // The grass has to forget it anyway, along with the one that does walk out.
        hidden.SceneObject.Destroy();
        Step();
        Assert.Empty(cloak.enterPlayers);
    }
}
