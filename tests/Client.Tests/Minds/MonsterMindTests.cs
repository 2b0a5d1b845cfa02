/*
 * Tests one monster against one player in fixed steps of a twentieth of a second, so a cooldown of
 * 1 lasts about 20 steps. The constructor hands the states to the base class as text, adds monster
 * 10 and the player 5 units away along x, and then calls Begin. A test sets fields of a state or a
 * strategy level, enters a state by name, advances with Step and reads the state, yaw, distance or
 * log. Where chance decides, RigDraw fixes the draw beforehand or SimulationRandom.Draws is
 * compared before and after.
 */
using Engine;
using Lockstep.Math;

/// <summary>What monsters choose to do, and how their attacks turn and follow.</summary>
public class MonsterMindTests : MindTest
{
    private readonly Monster monster;
    private readonly Player player;
    private readonly MonsterActionTrigger trigger;

    public MonsterMindTests()
        : base(
            """
            "PlaceholderState Think": { "name": "Think", "triggers": [".:actions"] },
            "PlaceholderState Bite": { "name": "Bite" }, "PlaceholderState Roar": { "name": "Roar" },
            "MonsterActionTrigger actions": { "strategies": [
                { "delayMin": 0.2, "delayMax": 0.2, "actions": [
                    { "probability": 0.5, "stateName": "Bite", "targetFilter": { "distanceMax": 9 } },
                    { "probability": 0.5, "stateName": "Roar", "targetFilter": { "distanceMax": 9 } } ] },
                { "actions": [{ "probability": 1, "stateName": "Bite", "targetFilter": { "distanceMin": 1, "distanceMax": 3 } }] },
                { "actions": [{ "probability": 0, "stateName": "Bite", "targetFilter": { "distanceMax": 9 } }] },
                { "actions": [{ "probability": 1, "stateName": "Sing", "targetFilter": { "targetType": "Superior" } }] }
            ] },
            "AttackStateAI Attack": { "name": "Attack", "animationStates": ["/Move"], "rotationSpeed": 180, "movementSpeed": 2 },
            "DeadAttackState Burst": { "name": "Burst", "animationStates": ["/Move"], "rotationSpeed": 180, "duration": 2,
              "enableSign": true, "signInfo": { "startFrame": 3, "endFrame": 6, "baseFX": { "stateFXName": "Sign" } } }
            """
        )
    {
        monster = Add<Monster>(id: 10);
        player = Add<Player>(Self, x: 5f);
        // The trigger comes from the text above, where Think refers to it as ".:actions". It is
        // kept so that a test can change a strategy before the monster thinks.
        trigger = monster.SceneObject.GetComponentInChildren<MonsterActionTrigger>()!;
        Begin();
    }

    /// <summary>
    /// Looks the state up by name on each access, so the tests rely on getting the same object
    /// back: what one line sets, the next must find.
    /// </summary>
    private AttackStateAI Attack => (AttackStateAI)monster.GetStateByName("Attack")!;

    /// <summary>
    /// Compares only the beginning of the name, so a sign whose name goes on after "Sign" still
    /// counts.
    /// </summary>
    private int CountSigns() =>
        World.FindAll<Transform>().Count(static item => item.SceneObject.Name.StartsWith("Sign"));

    /// <summary>
    /// Ten steps are half a second, longer than the 0.2 second delay of the first strategy, so a
    /// result of "Think" means that no action was taken and not that the delay was still running.
    /// </summary>
    private string Think(int level)
    {
        monster.strategyLevel = level;
        monster.ChangeStateByName("Think");
        Step(10);
        return monster.GetCurrentStateName();
    }

    /// <summary>
    /// A probability of 0.5 covers the draws 0 to 4999 out of 10000. Draw 5000 is the first that
    /// belongs to the next action, so the upper border is exclusive.
    /// </summary>
    [Theory]
    [InlineData(4999, "Bite")]
    [InlineData(5000, "Roar")]
    public void A_draw_on_the_border_means_the_next_action(int draw, string action)
    {
        monster.ChangeStateByName("Think");
        // The delay of 0.2 seconds takes four steps, and the choice falls in the fifth. The draw
        // is rigged between them, right before the step that uses it.
        Step(4);
        Assert.Equal("Think", monster.GetCurrentStateName());
        RigDraw(draw);
        Step();
        Assert.Equal(action, monster.GetCurrentStateName());
    }

    [Fact]
    public void An_action_waits_for_its_target_and_draws_in_each_step()
    {
        // Strategy 1 has no delay and wants a target between 1 and 3 units away. The player stands
        // at 5, so seven steps cost seven draws without a change of state, and at 2.9 the next
        // step leads to Bite.
        monster.strategyLevel = 1;
        monster.ChangeStateByName("Think");
        int draws = SimulationRandom.Draws;
        Step(7);
        Assert.Equal((7, "Think"), (SimulationRandom.Draws - draws, monster.GetCurrentStateName()));
        player.transform3D.position = new(2.9f, 0, 0);
        Step();
        Assert.Equal("Bite", monster.GetCurrentStateName());
    }

    [Fact]
    public void An_action_waits_until_its_state_has_rested()
    {
        // At 2 units the player is within the range of strategy 1, which leaves the cooldown as
        // the one thing that holds the action back. One second makes about 20 steps.
        player.transform3D.position = new(2, 0, 0);
        trigger.strategies[1]!.actions[0].stateName = "Attack";
        (Attack.cooldownable, Attack.cooldownTime) = (true, 1);
        Attack.TriggerCooldown();
        monster.strategyLevel = 1;
        monster.ChangeStateByName("Think");
        Assert.InRange(StepUntil(() => monster.GetCurrentStateName() == "Attack"), 19, 21);
    }

    [Fact]
    public void A_level_beyond_the_strategies_has_the_nearest_one_and_a_missing_state_is_logged()
    {
        // Level -1 falls back to strategy 0, which surely leads to Bite or Roar because their
        // probabilities add up to 1. Level 2 exists, but its action has probability 0. Level 9
        // falls back to the last strategy, whose state Sing the monster lacks.
        Assert.NotEqual("Think", Think(level: -1));
        Assert.Equal("Think", Think(level: 2));
        Assert.DoesNotContain(Messages, static text => text.Contains("find state"));
        Assert.Equal("Think", Think(level: 9));
        Assert.Contains("Cannot find state [Sing] for [Figure10]", Messages);
    }

    /// <summary>
    /// The player is at yaw 90 when the attack begins and at 135 right after. At 180 degrees a
    /// second a step turns 9 degrees, so 15 steps are just enough for 135. LookAtTargetByFrame
    /// stops before frame 6, after 5 * 9 = 45. RotateByTime turns from 0.2 to 0.6 seconds: 0.4 *
    /// 180 = 72, so rotationTime acts as the end and not as a length.
    /// </summary>
    [Theory]
    [InlineData(AttackStateAI.FacingMode.None, 0)]
    [InlineData(AttackStateAI.FacingMode.LookAtTargetOnceImmediately, 90)]
    [InlineData(AttackStateAI.FacingMode.LookAtTargetAlwaysImmediately, 135)]
    [InlineData(AttackStateAI.FacingMode.LookAtTargetOnce, 90)]
    [InlineData(AttackStateAI.FacingMode.LookAtTargetAlways, 135)]
    [InlineData(AttackStateAI.FacingMode.LookAtTargetByFrame, 45)]
    [InlineData(AttackStateAI.FacingMode.Rotate, 135)]
    [InlineData(AttackStateAI.FacingMode.RotateByTime, 72)]
    public void An_attack_turns_in_its_own_way(AttackStateAI.FacingMode mode, int degrees)
    {
        Attack.facingMode = mode;
        Attack.lookingFrame = 6;
        (Attack.rotationTimeBegin, Attack.rotationTime) = (0.2f, 0.6f);
        monster.ChangeStateByName("Attack");
        player.transform3D.position = new(5, 0, -5);
        Step(15);
        Assert.Equal(degrees, monster.transform3D.rotation.eulerAngles.y.ToFloat(), tolerance: 1f);
    }

    [Fact]
    public void A_random_spin_draws_one_number()
    {
        (Attack.facingMode, Attack.rotationDirection) = (
            AttackStateAI.FacingMode.Rotate,
            AttackStateAI.RotationDirection.Random
        );
        // With a draw of 1 the spin goes towards smaller angles: five steps of 9 degrees lead from
        // 0 to -45, which reads as 315.
        RigDraw(1);
        monster.ChangeStateByName("Attack");
        Step(5);
        Assert.Equal(315, monster.transform3D.rotation.eulerAngles.y.ToFloat(), tolerance: 1f);
    }

    [Theory]
    [InlineData(10, 5, 20, true)] // An end before the start means no end.
    [InlineData(10, 12, 20, false)]
    [InlineData(10, 12, 11, true)]
    public void It_drifts_in_a_window_of_frames(int start, int end, int frame, bool follows)
    {
        var info = new AttackStateAI.FollowInfo { startFrame = start, endFrame = end };
        Assert.Equal(follows, info.IsFrameMatched(frame));
        // Frame 9 lies before the start in every case, so a missing end must not open the window
        // earlier.
        Assert.False(info.IsFrameMatched(9));
    }

    /// <summary>
    /// A speed of 2 over a step of 0.05 seconds gives 0.1, which is used as a share of the
    /// remaining distance and not as a length: 5 becomes 4.5, then 4.05.
    /// </summary>
    [Fact]
    public void Each_step_it_covers_the_same_part_of_the_way()
    {
        Attack.followTarget = true;
        monster.ChangeStateByName("Attack");
        Step();
        Assert.Equal(4.5f, Distance(monster, player), tolerance: 0.01f);
        Step();
        Assert.Equal(4.05f, Distance(monster, player), tolerance: 0.01f);
    }

    [Fact]
    public void It_is_over_without_a_target_that_suits()
    {
        // The player has no buff "Ice", so OwnsBuff finds nobody and the attack is over after one
        // step. The opposite filter accepts the same player, until he is deactivated.
        Attack.targetFilterMode = AttackStateAI.TargetFilterMode.OwnsBuff;
        Attack.targetFilterBuffName = "Ice";
        monster.ChangeStateByName("Attack");
        Step();
        Assert.True(Attack.isFinished);
        Attack.targetFilterMode = AttackStateAI.TargetFilterMode.NotOwnsBuff;
        monster.ChangeStateByName("Attack");
        Step(5);
        Assert.Equal((false, player), (Attack.isFinished, Attack.target));
        player.SceneObject.SetActive(false);
        Step();
        Assert.True(Attack.isFinished);
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 1)]
    public void A_sign_shows_whom_it_means_from_frame_to_frame(bool keeps, int left)
    {
        // An empty template is enough, since the tests look at the name and position of the sign
        // only.
        World.Assets.Add("Sign", Template.Read(World, "{}", "Sign"));
        Attack.enableSign = true;
        Attack.signInfo.baseFX.stateFXName = "Sign";
        Attack.signInfo.targetMode = AttackStateAI.SignInfo.TargetMode.AttackTarget;
        (Attack.signInfo.startFrame, Attack.signInfo.endFrame, Attack.signInfo.keepFXOnEnd) = (3, 6, keeps);
        monster.ChangeStateByName("Attack");
        // Two steps stay below startFrame 3 and the third reaches it. Three more reach endFrame 6,
        // where keepFXOnEnd decides whether the sign remains.
        Step(2);
        Assert.Equal(0, CountSigns());
        Step();
        Assert.Equal(1, CountSigns());
        World.Step();
        Assert.Equal(
            player.Transform.Position,
            World.FindAll<Transform>().Single(static item => item.SceneObject.Name.StartsWith("Sign")).Position
        );
        Step(3);
        World.Step();
        Assert.Equal(left, CountSigns());
    }

    [Fact]
    public void A_last_attack_warns_and_turns_even_if_its_target_is_gone()
    {
        World.Assets.Add("Sign", Template.Read(World, "{}", "Sign"));
        monster.ChangeStateByName("Burst");
        Step();
        // The target goes after the first step, before the sign is due at frame 3 and long before
        // the turn is complete. The monster must go on towards the place where the player was: yaw
        // 90 takes ten of the 15 steps.
        player.SceneObject.Destroy();
        Step(3);
        Assert.Equal(1, CountSigns());
        Step(11);
        World.Step();
        Assert.Equal(0, CountSigns());
        Assert.Equal(90, monster.transform3D.rotation.eulerAngles.y.ToFloat(), tolerance: 1f);
    }
}
