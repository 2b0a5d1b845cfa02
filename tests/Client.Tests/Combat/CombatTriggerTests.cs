/*
 * Puts two players close together and checks the triggers that decide on state changes, along with
 * attack states that kill their user, strike once more, or turn to a target. The constructor adds
 * three states to those of the base class, places the players and begins the fight, so each test
 * starts with a running duel. AddTrigger attaches a trigger to the first player, and tests call
 * Evaluate themselves instead of waiting for the state machine. Time moves on with Step, at 0.05
 * seconds a step.
 */
using Engine;
using Lockstep.Math;

/// <summary>Triggers that change the states of fighters, and special attacks.</summary>
public class CombatTriggerTests : DuelTest
{
    private readonly Player player;
    private readonly Player other;

    /// <summary>
    /// The text starts with a comma because it continues a list of states that the base class
    /// begins.
    /// </summary>
    public CombatTriggerTests()
        : base(
            states: """
            , "DeadAttackState LastBlow": { "name": "LastBlow", "animationStates": ["/Move"], "duration": 2.5 },
            "AttackStateDragon Dragon": { "name": "Dragon", "animationStates": ["/Move"],
                "dragonBaseAttack": { "startFrame": 2, "endFrame": 30, "boxSize": [4, 2, 3] } },
            "AttackStateEx Armed": { "name": "Armed", "animationStates": ["/Move"], "overrideLayer": true,
                "layerInfo": { "layer": "Float", "startFrame": 2 }, "autoLockTarget": true,
                "lockInfo": { "lockInDistance": 9, "lockingPreference": "Distance" },
                "faceToTarget": { "enabled": true, "startFrame": 1 } }
            """
        )
    {
        player = Add(Self);
        // About 1.4 away from the first player, well within the lock distance of 9 that Armed
        // uses.
        other = Add(2, x: 1f, z: 1f);
        Begin();
    }

    /// <summary>
    /// The settings are applied before Init, so a trigger that reads them there finds them in
    /// place.
    /// </summary>
    private T AddTrigger<T>(Action<T>? set = null)
        where T : BaseTrigger, new()
    {
        T trigger = player.SceneObject.AddComponent<T>();
        set?.Invoke(trigger);
        trigger.Init(player.fsm!);
        return trigger;
    }

    /// <summary>
    /// Delivers a hit directly, without an attack state or a hit box.
    /// </summary>
    private static void Strike(Player by, Player on) =>
        on.damageCom!.OnAttacked(new() { attacker = by, controller = by.attackController });

    [Theory]
    [InlineData(FightingTrigger.ListenMode.ListenAttacking, true, false)]
    [InlineData(FightingTrigger.ListenMode.ListenAttacked, false, true)]
    public void A_hit_is_noticed_once(FightingTrigger.ListenMode mode, bool whenHitting, bool whenHit)
    {
        var trigger = AddTrigger<FightingTrigger>(added => added.listenMode = mode);
        Strike(player, other);
        Strike(player, other);
        // Two hits before the first look count as one, and Evaluate uses the notice up, so the
        // second look finds nothing.
        Assert.Equal((whenHitting, false), (trigger.Evaluate(player.fsm!), trigger.Evaluate(player.fsm!)));
        Strike(other, player);
        Assert.Equal(whenHit, trigger.Evaluate(player.fsm!));
        // Changed after Init and still obeyed, so the type isn't fixed there. These hits aren't
        // fury attacks and go unnoticed in both directions.
        trigger.listenAttackType = AttackType.FuryAttack;
        Strike(player, other);
        Strike(other, player);
        Assert.False(trigger.Evaluate(player.fsm!));
    }

    [Fact]
    public void Full_SP_are_spent()
    {
        var trigger = AddTrigger<CheckSPTrigger>();
        player.curSP = 49;
        Assert.False(trigger.Evaluate(player.fsm!));
        player.curSP = 50;
        // Evaluate spends the SP itself, so it is no mere question: whoever calls it has paid,
        // even without changing the state afterwards.
        Assert.True(trigger.Evaluate(player.fsm!));
        Assert.Equal(0, player.curSP);
    }

    [Fact]
    public void A_finished_attack_ends_and_its_frames_count_while_the_picture_stands()
    {
        var end = AddTrigger<PlayerAttackEndTrigger>();
        var frames = AddTrigger<AttackAnmFrameTrigger>(added => added.changeFrame = 5);
        player.ChangeStateByName("Attack01");
        // Holds the picture for longer than the test lasts; the frames of the attack must count on
        // regardless.
        player.PuaseFrame(100);
        Step(4);
        Assert.Equal((false, false), (frames.Evaluate(player.fsm!), end.Evaluate(player.fsm!)));
        Step(1);
        Assert.True(frames.Evaluate(player.fsm!));
        Step(40);
        // The frame trigger stays true after frame 5, so it asks for that frame or a later one.
        Assert.Equal((true, true), (frames.Evaluate(player.fsm!), end.Evaluate(player.fsm!)));
        end.ChangeToTransitionState(player.fsm!);
        Assert.Equal("Idle", player.GetCurrentStateName());
    }

    /// <summary>
    /// The rest is 1 second times the factor, and fury multiplies by its own 2: 0.5 * 2 gives 1. A
    /// factor of 0 counts as not set and leaves the full second.
    /// </summary>
    [Theory]
    [InlineData(0.5f, false, 0.5f)]
    [InlineData(0.5f, true, 1f)]
    [InlineData(0f, false, 1f)]
    public void A_furious_monster_rests_as_its_fury_says(float factor, bool isFurious, float seconds)
    {
        Monster monster = new SceneObject("Monster").AddComponent<Monster>();
        monster.attackIdleTimeFactor = factor;
        monster.furyInfo.timeFactor = 2f;
        // The status has to be there before Init, which works out the end of the rest.
        if (isFurious)
            monster.AddStatus(CharacterStatusMask.Furious);
        var rest = monster.SceneObject.AddComponent<AttackIdleTimerTrigger>();
        rest.Init(monster.SceneObject.AddComponent<Vantrels>());
        Assert.Equal(seconds, (rest.timerExpiration - Lockstep.LockstepManager.Time).ToFloat());
    }

    [Fact]
    public void A_last_blow_costs_its_own_life_and_lasts()
    {
        player.onDeadStateEnd += () => Calls.Add("over");
        player.ChangeStateByName("LastBlow");
        // The life is lost on entering the state, but the end of death is reported after its 2.5
        // seconds, in step 50.
        Assert.Equal((0, true), (player.curHP, player.isDead));
        Step(49);
        Assert.Equal("", TakeCalls());
        Step();
        Assert.Equal("over", TakeCalls());
    }

    [Fact]
    public void One_more_blow_counts_for_its_state_and_closes_with_it()
    {
        Load(SkillDataManager.InitBasicData, "{ { skillID = 5, stateName = 'Dragon' } }");
        Load(SkillDataManager.InitInitiativeData, "{ { skillID = 5, level = 1, efficiencies = { 20000 } } }");
        SkillDataManager.InitPlayerSkillCache(Self, Table("{ skillIDs = { { skillID = 5, level = 1 } } }"));
        // Each round must cost the other player 20 HP. Three steps get past startFrame 2, and
        // going to Idle long before endFrame 30 has to close the blow, so that the next Dragon can
        // hit the same target again.
        for (int hp = 80; hp >= 60; hp -= 20)
        {
            player.ChangeStateByName("Dragon");
            Step(3);
            player.ChangeStateByName("Idle");
            Assert.Equal(hp, other.curHP);
        }
    }

    [Fact]
    public void An_attack_turns_to_its_target_and_follows_it()
    {
        int layer = player.SceneObject.Layer;
        player.ChangeStateByName("Armed");
        Assert.Same(other, player.lockedOpponent);
        // Moves the target after it was locked, so the turn below shows that the attack follows
        // it. Three steps are past the start frames of both the turn and the layer.
        other.moveAgent!.TeleportSimple(new(-3, 0, 0));
        Step(3);
        // The target now lies towards negative x, which is a yaw of 270 degrees.
        Assert.Equal(270f, player.transform3D.eulerAngles.y.ToFloat(), 0.1f);
        Assert.Equal(GameLayer.ID.Float, player.SceneObject.Layer);
        player.ChangeStateByName("Idle");
        Assert.Equal(layer, player.SceneObject.Layer);
    }

    [Fact]
    public void A_person_aims_before_the_attack_looks_for_anybody()
    {
        player.InputManager.SetSkillAxis(LVector3.back * 3);
        player.ChangeStateByName("Armed");
        // The opponent is within reach but isn't locked, because the aim comes first. The axis has
        // length 3, and the direction taken from it has length 1.
        Assert.Equal((null, LVector3.back), (player.lockedOpponent, player.transform3D.forward));
        player.ChangeStateByName("Idle");
        // Leaving the attack clears the aim, so it can't steer the next one.
        Assert.Equal(LVector3.zero, player.InputManager.SkillAxis);
    }
}
