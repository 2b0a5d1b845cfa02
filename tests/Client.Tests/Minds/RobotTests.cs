/*
 * Tests how a robot, which is a player with a RobotAI, picks food, grass, opponents, states and
 * skills. The constructor defines the states as text, fills the skill tables through a script, and
 * adds robot 2 with its AI enabled and 50 SP. Some tests build a trigger with Make and evaluate it
 * directly, while others enter a state and let Step run it. Results are read from the current
 * state, from lockedOpponent or from the food target that the RobotAI holds. RigDraw must come
 * before the step whose choice it is to decide.
 */
using Engine;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>How robots choose their targets, states and skills.</summary>
public class RobotTests : MindTest
{
    private readonly Player robot;
    private readonly RobotAI mind;

    public RobotTests()
        : base(
            """
            "PlaceholderState RobotIdle": { "name": "RobotIdle" }, "PlaceholderState AttackIdle": { "name": "AttackIdle", "triggers": [".:Keys"] },
            "SkillTrigger Keys": {},
            "AttackStateEx Attack01": { "name": "Attack01", "animationStates": ["/Move"] },
            "AttackStateEx Skill01": { "name": "Skill01", "animationStates": ["/Move"] },
            "PatrolStateEx Patrol": { "name": "Patrol", "animationStates": ["/Walk"] },
            "RobotActionAIState Decide": { "name": "Decide" }, "PlaceholderState RunAway": { "name": "RunAway" },
            "RobotAttackState AttackAI": { "name": "AttackAI", "animationStates": ["/Move"] },
            "RobotFollowState Go": { "name": "Go", "animationStates": ["/Walk"] },
            "RobotFollowRuneState Eat": { "name": "Eat", "animationStates": ["/Walk"] },
            "RobotUsePropState Use": { "name": "Use", "animationStates": ["/Move"] }
            """
        )
    {
        // Skill 9 is in the cache without an entry in the tables, and skill 3 names a state that
        // the robot lacks. Both come before skill 2, so Skill01 can be reached only if they are
        // passed over. An attackDistance of 30000 means 3 units.
        Run(
            """
            SkillDataManager.InitBasicData { { skillID = 1, stateName = 'Attack01' }, { skillID = 2, stateName = 'Skill01' }, { skillID = 3, stateName = 'Nowhere' } }
            SkillDataManager.InitInitiativeData {
                { skillID = 1, level = 1, efficiencies = {}, attackDistance = 30000, spRequirement = 10, cdTime = 5000 },
                { skillID = 2, level = 1, efficiencies = {}, spRequirement = 20 }, { skillID = 3, level = 1, efficiencies = {} },
            }
            SkillDataManager.InitAIData {
                { skillID = 1, distanceByStrategyLevels = '2;4' },
                { skillID = 2, needTarget = true, hpLessThan = '0.5', noBuffs = 'Ice', distanceByStrategyLevels = '3~6' },
            }
            SkillDataManager.InitPlayerSkillCache(2, {
                skillIDs = { { skillID = 9, level = 1 }, { skillID = 3, level = 1 }, { skillID = 2, level = 1 } }, attackIDs = { { skillID = 1, level = 1, isAttack = true } },
            })
            """
        );
        robot = Add<Player>(id: 2);
        // The field and the robot share one component, so what a trigger or state stores in the
        // robot's AI can be read through mind.
        mind = robot.robotAI = robot.SceneObject.AddComponent<RobotAI>();
        Begin();
        robot.EnableAI(true);
        // Enough for both Attack01, which needs 10, and Skill01, which needs 20. A test about a
        // lack of SP lowers it.
        robot.curSP = 50;
    }

    /// <summary>
    /// The id becomes the network ID, by which the tests recognise a food, whereas foodID is the
    /// same for all of them.
    /// </summary>
    private static Food AddFood(int id, float x, EFoodType type = EFoodType.Food)
    {
        Food food = new SceneObject($"Food{id}").AddComponent<Food>();
        food.foodType = type;
        food.transform3D.position = new(x, 0, 0);
        food.Init(new SceneObject("Spawner").AddComponent<FoodSpawner>(), foodID: 1, networkID: id);
        return food;
    }

    /// <summary>
    /// The grass is registered with RoomStatic after its position is set. Its name matters, because
    /// leaving and excluding grass both work by name.
    /// </summary>
    private static void AddGrass(string name, float x)
    {
        var place = new SceneObject(name);
        place.AddComponent<KvTransform>().position = new(x, 0, 0);
        RoomStatic.AddGrass(place.AddComponent<CloakGrass>());
    }

    /// <summary>
    /// Applies the settings before Init, so that Init already sees them. The trigger is not added
    /// to a state, so the caller has to evaluate it.
    /// </summary>
    private T Make<T>(Action<T>? set = null)
        where T : BaseTrigger, new()
    {
        T trigger = robot.SceneObject.AddComponent<T>();
        set?.Invoke(trigger);
        trigger.Init(robot.fsm!);
        return trigger;
    }

    /// <summary>
    /// Returns the state that the robot is really in afterwards. This may differ from the one asked
    /// for: Idle turns into RobotIdle while the AI is on, and a locked or dead robot refuses
    /// Patrol.
    /// </summary>
    private string Enter(string state)
    {
        robot.ChangeStateByName(state);
        return robot.GetCurrentStateName();
    }

    [Fact]
    public void Whoever_rests_thinks_unless_it_is_locked_or_dead()
    {
        Assert.Equal("RobotIdle", robot.GetCurrentStateName());
        Assert.Equal("RobotIdle", Enter("Idle"));
        // The lock itself moves the robot from RobotIdle to Idle, and unlocking brings it back
        // without another change of state.
        robot.LockCharacter(true);
        Assert.Equal("Idle", Enter("Patrol"));
        robot.LockCharacter(false);
        Assert.Equal("RobotIdle", robot.GetCurrentStateName());

        robot.EnableAI(false);
        Assert.Equal("Idle", Enter("Idle"));
        robot.EnableAI(true);
        // Switching the AI off leaves the robot in Idle. As a dead robot refuses Patrol, Idle is
        // also what the last check sees.
        robot.EnableAI(false);
        robot.isDead = true;
        Assert.Equal("Idle", Enter("Patrol"));
    }

    /// <summary>Only a player whose state of death has finished can be revived.</summary>
    [Theory]
    [InlineData("fallen:EnableAI(false)", "Idle")]
    [InlineData("fallen:EnableAI(false) fallen:EnableAI(true)", "RobotIdle")]
    [InlineData("CharacterHelper.ChangePlayerStateByID(2, 'Idle')", "RobotIdle")]
    [InlineData("CharacterHelper.ChangePlayerStateByID(2, 'RunAway')", "RobotIdle")]
    [InlineData("RoomStatic.ResetPlayerState(2)", "RobotIdle")]
    public void Who_has_fallen_returns_whatever_scripts_ask_of_him_meanwhile(string script, string state)
    {
        // Saved while the robot is still alive, so that the case with ResetPlayerState has a state
        // to return to.
        Run("RoomStatic.SavePlayerState(2)");
        Enter("Dead");
        Step(times: 3);
        // The script runs three steps into the death, and the robot must stay in Dead. Of what the
        // scripts ask, only the switch of the AI has an effect later: off leads to Idle, while a
        // wish for RunAway is not kept and the robot returns in RobotIdle.
        Run($"local fallen = RoomStatic.GetPlayer(2) {script}");
        Assert.Equal("Dead", robot.GetCurrentStateName());
        // The end of the death shows in the object becoming inactive, and the robot is revived
        // only then.
        StepUntil(() => !robot.SceneObject.ActiveSelf);
        robot.RelivePlayer(force: false);
        Assert.Equal((false, 100, state), (robot.isDead, robot.curHP, robot.GetCurrentStateName()));
    }

    [Fact]
    public void A_robot_begins_with_the_state_that_a_script_chose_for_it()
    {
        Player fresh = Add<Player>(id: 3);
        fresh.robotAI = fresh.SceneObject.AddComponent<RobotAI>();
        fresh.EnableAI(true);
        // The name is set before the first step, which puts it into effect. It counts once: a
        // later change to Idle leads to RobotIdle again.
        CharacterHelper.SetInitialStateName(fresh.SceneObject.Name, "RunAway");
        Step(times: 1);
        Assert.Equal("RunAway", fresh.GetCurrentStateName());
        fresh.ChangeStateByName("Idle");
        Assert.Equal("RobotIdle", fresh.GetCurrentStateName());
    }

    [Fact]
    public void The_own_player_rests_unless_others_see_it_think()
    {
        Player self = Add<Player>(id: Self);
        self.robotAI = self.SceneObject.AddComponent<RobotAI>();
        self.EnableAI(true);
        self.ChangeStateByName("Idle");
        Assert.Equal("Idle", self.GetCurrentStateName());
        // The same change to Idle has a different result before and after this call, although the
        // AI was on both times.
        Loop.OnStageStart();
        self.ChangeStateByName("Idle");
        Assert.Equal("RobotIdle", self.GetCurrentStateName());
    }

    [Fact]
    public void Without_a_thinking_state_a_robot_rests()
    {
        // Removes just RobotIdle, so the change to Idle finds no thinking state to go to and stays
        // where it is.
        robot.fsm!.ReplaceAllStates([.. robot.fsm.states.Where(static state => state.name != "RobotIdle")]);
        Assert.Equal("Idle", Enter("Idle"));
    }

    [Theory]
    [InlineData(CharacterFindMode.Closest, null, 2)]
    [InlineData(CharacterFindMode.Farthest, null, 4)]
    [InlineData(CharacterFindMode.Farthest, 3f, 2)]
    [InlineData(CharacterFindMode.Random, null, 0)]
    public void Food_is_looked_for_and_left_to_whoever_goes_for_it(CharacterFindMode mode, float? radius, int id)
    {
        AddFood(1, x: 2f);
        AddFood(2, x: -2f); // The last of equally distant ones is chosen.
        // It would be the closest, but it is already somebody's target. Food 5 is as close and has
        // the wrong type, so the choice for Closest is between 1 and 2, both 2 units away.
        AddFood(3, x: 1f).isAITarget = true;
        AddFood(4, x: 5f);
        AddFood(5, x: 1f, EFoodType.Crown);
        // Null means no limit. A reach of 3 leaves out food 4, so even Farthest has to choose
        // between the two at distance 2.
        LFloat? reach = radius == null ? null : (LFloat)radius.Value;
        // Zero stands for no food found, which is the expected result of Random.
        Assert.Equal(id, RobotAIUtils.FindFood(robot, EFoodType.Food, reach, mode)?.GetNetWorkID() ?? 0);
    }

    [Fact]
    public void A_robot_goes_to_its_food_and_frees_it_at_the_end()
    {
        Food food = AddFood(1, x: 3f);
        // Evaluating the trigger is what claims the food: it sets the target of the AI and marks
        // the food as taken, so that other robots leave it alone. Both are undone when the robot
        // leaves Eat.
        Make<RobotFindFoodTrigger>(made =>
                (made.compareMode, made.distance) = (DistanceToTargetTrigger.CompareMode.LessThan, 5)
            )
            .Evaluate(robot.fsm!);
        Assert.Equal((food, true), (mind.CurFoodTarget, food.isAITarget));
        Enter("Eat");
        StepUntil(() => robot.GetCurrentState() is GameObjectBaseState { isFinished: true });
        // The walk ends within 0.6 of the food at 3.
        Assert.InRange(robot.transform3D.position.x.ToFloat(), 2.4f, 3f);
        Enter("RobotIdle");
        Assert.Equal((null, false), (mind.CurFoodTarget, food.isAITarget));
    }

    [Fact]
    public void A_robot_hides_in_the_nearest_grass_that_it_has_not_just_left()
    {
        AddGrass("near", 2f);
        AddGrass("also near", -2f);
        AddGrass("far", 5f);
        // Of two places at the same distance the one added first wins here, unlike with food,
        // where the last does.
        Assert.Equal("near", RobotAIUtils.FindGrass(robot)?.SceneObject.Name);
        mind.OnPlayExitGrass("near");
        // "near" is out because the robot has just left it, and "also near" because this call
        // excludes it. The exclusion holds for this call alone, so the walk below goes to "also
        // near" at -2.
        Assert.Equal("far", RobotAIUtils.FindGrass(robot, ["also near"])?.SceneObject.Name);
        ((RobotFollowState)robot.GetStateByName("Go")!).targetType = RobotFollowState.TargetType.Grass;
        Enter("Go");
        StepUntil(() => robot.transform3D.position.x < -1.4f);
    }

    /// <summary>
    /// For HP the two sides differ by 10 of 100, a share of 0.1. This lies on the edge of -0.1 to
    /// 0.1, which is inclusive, and outside -0.05 to 0.05.
    /// </summary>
    [Theory]
    [InlineData("Level", "GreaterThanOrEquals", 0f, true)]
    [InlineData("Level", "GreaterThan", 0f, false)]
    [InlineData("Hp", "BetweenInclusive", 0.1f, true)] // The robot has lost 10 of 100 HP.
    [InlineData("Hp", "BetweenInclusive", 0.05f, false)]
    [InlineData("Hp", "BetweenInclusiveLeft", 0.2f, true)]
    public void A_robot_looks_for_somebody_whom_it_can_take_on(string what, string how, float value, bool holds)
    {
        Monster monster = Add<Monster>(id: 10, x: 3f);
        monster.level = robot.level;
        robot.curHP = 90;
        var trigger = Make<RobotFindOppoTrigger>(made =>
        {
            (made.compareMode, made.distance) = (DistanceToTargetTrigger.CompareMode.LessThan, 5);
            made.compareValueInfos =
            [
                new()
                {
                    // The names are parsed at run time, so renaming a member of these enums breaks
                    // the test when it runs and not when it is built.
                    compareValueType = Enum.Parse<RobotFindOppoTrigger.CompareValueInfo.CompareValueType>(what),
                    valueCompareType = Enum.Parse<RobotFindOppoTrigger.CompareValueInfo.ValueCompareType>(how),
                    betweenMinValue = -value,
                    betweenMaxValue = value,
                    valueAsPercentage = true,
                },
            ];
        });
        // The monster is locked as opponent even when the comparison fails, so lockedOpponent
        // alone does not tell whether the trigger held.
        Assert.Equal((holds, monster), (trigger.Evaluate(robot.fsm!), robot.lockedOpponent));
    }

    [Theory]
    [InlineData(RobotFindOppoTrigger.OppoType.AllOppo, 10)]
    [InlineData(RobotFindOppoTrigger.OppoType.Monster, 10)]
    [InlineData(RobotFindOppoTrigger.OppoType.RealPlayer, 4)]
    [InlineData(RobotFindOppoTrigger.OppoType.FriendAttackingTarget, 11)]
    [InlineData(RobotFindOppoTrigger.OppoType.Devils, 5)]
    public void Robots_hunt_different_prey(RobotFindOppoTrigger.OppoType type, int id)
    {
        // Everybody is within the distance of 9, so the type decides. Player 3 is as near as
        // monster 10 but is no prey, having the same faction as the robot. Monster 11 is chosen
        // only because player 3 has locked it, and player 5 because the broadcast names him as a
        // devil.
        Add<Monster>(id: 10, x: 1f);
        Monster hunted = Add<Monster>(id: 11, x: 2f);
        Add<Player>(id: 3, x: 1f).lockedOpponent = hunted;
        Add<Player>(id: 4, x: 3f, faction: 2);
        Add<Player>(id: 5, x: 4f, faction: 2);
        Messenger.Broadcast(MessengerEvents.ON_DEVILS_CHANGED, "5");
        var trigger = Make<RobotFindOppoTrigger>(made =>
            (made.oppoType, made.compareMode, made.distance) = (type, DistanceToTargetTrigger.CompareMode.LessThan, 9)
        );
        Assert.True(trigger.Evaluate(robot.fsm!));
        Assert.Equal(id, robot.lockedOpponent!.networkID);
    }

    /// <summary>
    /// Attack01 reaches 3 units, and the trigger takes 0.5 off. The limit of 2.5 itself is already
    /// too far.
    /// </summary>
    [Theory]
    [InlineData(2.4f, true)]
    [InlineData(2.5f, false)]
    public void An_attack_reaches_as_far_as_its_table_says(float x, bool holds)
    {
        robot.lockedOpponent = Add<Monster>(id: 10);
        var trigger = Make<RobotAttackDistanceTrigger>(made => made.distancePlusOrMinus = -0.5f);
        robot.lockedOpponent.transform3D.position = robot.transform3D.position + new LVector3(x, 0, 0);
        Assert.Equal(holds, trigger.Evaluate(robot.fsm!));
    }

    /// <summary>
    /// With 9 SP the robot cannot pay the 10 that Attack01 needs, so it runs even with the lowest
    /// draw.
    /// </summary>
    [Theory]
    [InlineData(50, 16384, "Attack01")] // Exactly half the range of draws.
    [InlineData(50, 16390, "RunAway")]
    [InlineData(9, 0, "RunAway")]
    public void Before_its_opponent_a_robot_attacks_or_runs(int sp, int draw, string state)
    {
        robot.lockedOpponent = Add<Monster>(id: 10, x: 1f);
        robot.curSP = sp;
        Enter("Decide");
        RigDraw(draw);
        Step(2);
        Assert.Equal(state, robot.GetCurrentStateName());
        // After the attack AttackAI is not available for now. In both cases of RunAway it still
        // is, including the one with too little SP.
        Assert.Equal(state == "RunAway", robot.GetStateByName("AttackAI")!.Available());
    }

    [Fact]
    public void A_robot_uses_what_it_holds_once()
    {
        Enter("Use");
        // The test gives the robot nothing to hold, and one step still has to finish the state.
        Step();
        Assert.True(((RobotUsePropState)robot.GetCurrentState()!).isFinished);
    }

    /// <summary>
    /// The highest level that does not exceed the robot's own counts, so 9 gets the entry for 3.
    /// Level 0 allows none of them and gets that entry as well.
    /// </summary>
    [Theory]
    [InlineData(2, 0.2f)]
    [InlineData(1, 0.1f)]
    [InlineData(0, 0.3f)]
    [InlineData(9, 0.3f)]
    public void The_best_strategy_that_the_level_allows_counts(int level, float expected)
    {
        robot.strategyLevel = level;
        var trigger = robot.SceneObject.AddComponent<SkillTriggerAI>();
        trigger.strategies =
        [
            .. new[] { 3, 1, 2 }.Select(static level => new SkillTriggerAI.StrategyByLevel
            {
                strategyLevel = level,
                args = new() { attackProbability = level / 10f },
            }),
        ];
        Assert.Null(Record.Exception(() => trigger.Init(robot.fsm!)));
        Assert.Equal(expected, trigger.GetNextStrategy()!.attackProbability);
    }

    /// <summary>
    /// Draws below 4000 mean an attack, and from 4000 on a skill. Skill01 needs less than half the
    /// HP and a distance from 3 to 6, otherwise Attack01 is tried. Its limits are 2 and 4 by
    /// strategy level: 1.5 suits both, while 5 and 7 suit neither and leave the robot in
    /// AttackIdle.
    /// </summary>
    [Theory]
    [InlineData(3999, 100, 1.5f, "Attack01")]
    [InlineData(3999, 100, 5f, "AttackIdle")] // Too far.
    [InlineData(4000, 40, 3.5f, "Skill01")]
    [InlineData(4000, 100, 1.5f, "Attack01")] // Too many HP for the skill.
    [InlineData(4000, 40, 7f, "AttackIdle")]
    [InlineData(9999, 40, 1.5f, "Attack01")] // Draws a dodge, in whose place it attacks by default.
    public void An_AI_chooses_its_skills_by_chance_and_by_their_hints(int draw, int hp, float x, string state)
    {
        Add<Monster>(id: 10).transform3D.position = robot.transform3D.position + new LVector3(x, 0, 0);
        robot.curHP = hp;
        var idle = robot.GetStateByName("AttackIdle")!;
        // This local hides the field of the same name: it is the skill trigger, not the RobotAI.
        var mind = robot.SceneObject.AddComponent<SkillTriggerAI>();
        mind.strategies = [new()];
        // Added behind the existing triggers before the state is entered, so that the step below
        // evaluates it.
        idle.triggers = [.. idle.triggers, mind];
        RigDraw(draw);
        Enter("AttackIdle");
        Step();
        Assert.Equal(state, robot.GetCurrentStateName());
    }
}
