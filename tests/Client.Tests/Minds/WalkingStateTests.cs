/*
 * Tests states that move a character on their own: patrol, follow, flee, visit, search, circle and
 * teleport, and also the split of a monster. The constructor only adds monster 10, and each test
 * calls Begin itself after placing the players, colliders or markers that must exist by then. A
 * state is then entered by name or as an object, Step or StepUntil advances it, and the test
 * checks the position, isFinished or the number of random draws. A step lasts 0.05 seconds, so a
 * speed of 3 covers 0.15 units in it.
 */
using Engine;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>States in which characters go somewhere by themselves.</summary>
public class WalkingStateTests : MindTest
{
    private readonly Monster monster;

    public WalkingStateTests()
        : base(
            """
            "PatrolStateEx Patrol": { "name": "Patrol", "animationStates": ["/Walk"], "movementSpeed": 3, "centerMode": "CurrentPosition" },
            "FollowStateEx Follow": { "name": "Follow", "animationStates": ["/Walk"], "movementSpeed": 3 },
            "FleeStateEx Flee": { "name": "Flee", "animationStates": ["/Walk"], "movementSpeed": 3 },
            "MoveToState Visit": { "name": "Visit", "animationStates": ["/Walk"], "movementSpeed": 3 },
            "PlayerMoveToState MoveTo": { "name": "MoveTo", "animationStates": ["/Walk"] },
            "FindAIMoveTargetState Search": { "name": "Search", "animationStates": ["/Walk"], "movementSpeed": 3 },
            "SatelliteState Circle": { "name": "Circle", "animationStates": ["/Walk", "/Back", "/Left", "/Right"], "movementSpeed": 3, "moveFactorCrosswise": 0.5 },
            "SplitState Split": { "name": "Split", "animationStates": ["/Move"], "delayFrame": 2 },
            "TeleportState Teleport": { "name": "Teleport", "animationStates": ["/Move"] }
            """
        ) => monster = Add<Monster>(id: 10);

    /// <summary>
    /// Without a character given, the monster enters the state. The cast fails if the change was
    /// refused and a state of another type is still active, so use this only where the change must
    /// succeed.
    /// </summary>
    private T Enter<T>(string name, FightableCharacter? who = null)
        where T : GameObjectBaseState
    {
        who ??= monster;
        who.ChangeStateByName(name);
        return (T)who.GetCurrentState()!;
    }

    [Fact]
    public void A_patrol_ends_at_a_point_around_its_centre()
    {
        Begin();
        for (int i = 0; i < 10; i++)
        {
            // The centre of the patrol is the position at its start. Starting from zero makes the
            // length of targetPosition the distance from that centre. The point is random, hence
            // the ten rounds.
            monster.transform3D.position = LVector3.zero;
            PatrolStateEx patrol = Enter<PatrolStateEx>("Patrol");
            Assert.InRange(patrol.targetPosition.magnitude.ToFloat(), 0.99f, 2f);
            float angle = MathF.Abs(
                MathF.Atan2(patrol.targetPosition.x.ToFloat(), patrol.targetPosition.z.ToFloat()) * Mathf.Rad2Deg
            );
            StepUntil(() => patrol.isFinished);
            // A walk counts as finished within 0.6 of its goal, which is also the margin in other
            // tests here.
            Assert.InRange((monster.transform3D.position - patrol.targetPosition).magnitude.ToFloat(), 0f, 0.6f);
        }
    }

    [Fact]
    public void Whoever_is_near_his_goal_already_has_arrived()
    {
        Begin();
        PatrolStateEx patrol = Enter<PatrolStateEx>("Patrol");
        // The goal is already chosen when the state is entered, so the monster can be put right on
        // it before the first step.
        monster.transform3D.position = patrol.targetPosition;
        Assert.InRange(StepUntil(() => patrol.isFinished), 0, 3);
    }

    [Fact]
    public void Without_ground_a_patrol_tries_three_times_and_ends_at_once()
    {
        Begin();
        RemoveGround();
        int draws = SimulationRandom.Draws;
        PatrolStateEx patrol = Enter<PatrolStateEx>("Patrol");
        // Three tries with three draws each, all of them made while entering the state. The number
        // matters because each draw shifts the random sequence for whatever comes after.
        Assert.Equal(9, SimulationRandom.Draws - draws);
        Step();
        Assert.True(patrol.isFinished);
    }

    [Fact]
    public void A_follower_catches_up_with_somebody_who_moves()
    {
        Player player = Add<Player>(Self, x: 6f);
        Begin();
        FollowStateEx follow = Enter<FollowStateEx>("Follow");
        Step(20);
        // Moved after a second of walking, so a follower that kept to its first goal would never
        // come within 1 unit.
        player.transform3D.position = new(6, 0, 6);
        StepUntil(() => Distance(monster, player) < 1f);
        player.isDead = true;
        Step();
        Assert.True(follow.isFinished);
    }

    /// <param name="steps">Between the start of the walk and the lock.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(5)]
    public void A_lock_ends_a_walk_at_any_time(int steps)
    {
        Add<Player>(Self, x: 6f);
        Begin();
        Enter<FollowStateEx>("Follow");
        Step(steps);
        LVector3 place = monster.transform3D.position;
        monster.LockCharacter(true);
        // Long enough for 3 units of walking, so a walk that went on would show clearly.
        Step(20);
        Assert.Equal(place, monster.transform3D.position);
    }

    [Theory]
    [InlineData(FleeStateEx.FacingMode.FaceToTarget, 1f)]
    [InlineData(FleeStateEx.FacingMode.BackToTarget, -1f)]
    public void Whoever_flees_goes_straight_away_or_to_a_distance(FleeStateEx.FacingMode facing, float forward)
    {
        Player player = Add<Player>(Self, z: 2f);
        Begin();
        var flee = (FleeStateEx)monster.GetStateByName("Flee")!;
        flee.facingMode = facing;
        monster.ChangeActiveState(flee);
        player.transform3D.position = new(5, 0, 2); // The direction is fixed when the state begins.
        Step(20);
        // One second at speed 3, straight away from where the player stood at z = 2. His move to x
        // = 5 must not bend the path.
        Assert.Equal((0f, -3f), Round(monster));
        Assert.Equal(forward, monster.transform3D.forward.z.ToFloat(), tolerance: 0.01f);

        // The player is now 1 unit in front of the monster, which stands at z = -3. To be 4 away
        // it has to go on to about -6, so the expected facing stays the same as before.
        player.transform3D.position = new(0, 0, -2);
        (flee.moveMode, flee.moveToInfo.distanceToTargetMin, flee.moveToInfo.distanceToTargetMax) = (
            FleeStateEx.MoveMode.MoveTo,
            4,
            4
        );
        monster.ChangeActiveState(flee);
        StepUntil(() => flee.isFinished);
        Assert.Equal(4f, Distance(monster, player), tolerance: 0.6f);
        Assert.Equal(forward, monster.transform3D.forward.z.ToFloat(), tolerance: 0.01f);

        // Without ground there is no point to flee to, and the state has to end after one step
        // instead of waiting.
        RemoveGround();
        monster.ChangeActiveState(flee);
        Step();
        Assert.True(flee.isFinished);
    }

    [Fact]
    public void A_visit_ends_near_its_target_and_leads_on()
    {
        var house = new SceneObject("House");
        house.Transform.SetPose(new(5f, 0f, 0f), Quaternion.Euler(0f, 90f, 0f));
        Begin();
        var visit = (MoveToState)monster.GetStateByName("Visit")!;
        // The offset turns with the house: at yaw 90, 3 units forward become 3 along x, so the
        // goal is (8, 0, 0) and not (5, 0, 3). The last argument is the state that follows on
        // arrival.
        visit.Setup(house.Transform, new(0f, 0f, 3f), relativeOffset: true, 0f, monster.GetStateByName("Patrol"));
        monster.ChangeActiveState(visit);
        StepUntil(() => monster.GetCurrentStateName() == "Patrol");
        Assert.InRange(monster.transform3D.position.x.ToFloat(), 7.4f, 8f);
    }

    [Fact]
    public void A_player_arrives_once_with_room_between_the_two()
    {
        Player player = Add<Player>(Self);
        Monster npc = Add<Monster>(id: 11, x: 6f);
        player.SceneObject.AddComponent<SphereCollider>().Radius = 0.5f;
        npc.SceneObject.AddComponent<SphereCollider>().Radius = 0.4f;
        Begin();
        player.GetMoveToState()!.Setup(player.Transform, npc.Transform, () => Calls.Add("there"));
        PlayerMoveToState walk = Enter<PlayerMoveToState>("MoveTo", player);
        StepUntil(() => walk.isFinished);
        // The radii add up to 0.9, and a gap of 1.5 is left between the two: 2.4 from centre to
        // centre.
        Assert.Equal(2.4f, Distance(player, npc), tolerance: 0.16f);
        // Leaving the state after arrival must not run the callback again, so "there" is expected
        // once.
        player.ChangeToIdleState(force: false);
        Assert.Equal("there", TakeCalls());
    }

    [Fact]
    public void Of_equally_near_places_the_first_is_visited_until_a_player_was_there()
    {
        var stage = new SceneObject("Stage");
        var battle = new SceneObject("Cave");
        battle.Transform.SetParent(stage.Transform);
        // The first marker is the farthest, so being first in the list is not enough. The other
        // two are equally near, and 4 comes before -4. Each marker is named after its x, by which
        // the checks recognise it.
        foreach (Vector3 place in (Vector3[])[new(0f, 0f, 9f), new(4f, 0f, 0f), new(-4f, 0f, 0f)])
        {
            var marker = new SceneObject($"{place.x}");
            marker.Transform.Position = place;
            marker.Transform.SetParent(battle.Transform);
            marker.AddComponent<AIMoveTarget>();
        }
        // The markers have to hang below the battle before the room is built from the stage.
        Room.Configuration.Build(stage, stage.Transform, "Cave", []);
        Player player = Add<Player>(Self, z: -5f);
        Begin();
        FindAIMoveTargetState search = Enter<FindAIMoveTargetState>("Search");
        Assert.Equal("4", search.target!.SceneObject.Name);
        StepUntil(() => search.isFinished);
        Assert.InRange(monster.transform3D.position.x.ToFloat(), 3.4f, 4f);

        // The player is put on the marker and then moved a little, and the step lets the visit
        // register. The monster now stands near 4, from where -4 is about 8 away and the marker at
        // z = 9 almost 10.
        player.moveAgent!.TeleportSimple(new(4, 0, 0));
        player.moveAgent.Move(new LVector3(0, 0, 0.1f));
        Step();
        Assert.Equal("-4", Enter<FindAIMoveTargetState>("Search").target!.SceneObject.Name);
    }

    /// <summary>
    /// The direction is an index into the animations: 0 for /Walk, 1 for /Back, 2 and 3 for the
    /// sides. Sideways the speed of 3 is halved by moveFactorCrosswise.
    /// </summary>
    [Theory]
    [InlineData(0f, 0, 3f)]
    [InlineData(180f, 1, 3f)]
    [InlineData(90f, 2, 1.5f)]
    public void A_satellite_keeps_its_opponent_in_view_and_moves_as_it_looks(float angle, int direction, float speed)
    {
        Player player = Add<Player>(Self, z: 10f);
        Begin();
        var circle = (SatelliteState)monster.GetStateByName("Circle")!;
        // The distance of the next point from the opponent, who is 10 away from the monster.
        (circle.patrolRadiusMin, circle.patrolRadiusMax) = angle switch
        {
            0f => (5, 5),
            180f => (15, 15),
            _ => (10, 10),
        };
        circle.patrolAngleMin = circle.patrolAngleMax = angle == 90f ? 30 : 0;
        monster.ChangeActiveState(circle);
        // Which side is taken is not fixed, so for a sideways move the index is read from the
        // state and only checked to be 2 or 3.
        int shown = direction == 2 ? circle.initParam.intParam : direction;
        Assert.InRange(shown, direction, direction == 2 ? 3 : direction);
        Assert.Equal((shown, player.networkID), (circle.curAnimationIdx, (int)circle.initParam.floatParam));
        Step();
        LVector3 before = monster.transform3D.position;
        Step(10);
        // Ten steps are half a second, hence half the speed.
        Assert.Equal(speed / 2f, (monster.transform3D.position - before).magnitude.ToFloat(), tolerance: 0.02f);
        LVector3 way = (player.transform3D.position - monster.transform3D.position).normalized;
        Assert.InRange(LVector3.Dot(way, monster.transform3D.forward).ToFloat(), 0.99f, 1.01f);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_teleport_costs_two_draws_whether_there_is_room_or_not(bool hasGround)
    {
        Player player = Add<Player>(Self, x: 10f);
        Begin();
        if (!hasGround)
            RemoveGround();
        TeleportState teleport = Enter<TeleportState>("Teleport");
        // Counted from after the state was entered, so the two draws belong to the first step.
        int draws = SimulationRandom.Draws;
        Step();
        Assert.Equal((2, false), (SimulationRandom.Draws - draws, teleport.isFinished));
        // With ground the monster lands 1 to 2 units from the player. Without it, it stays 10 away
        // but makes the same draws, so the random sequence does not depend on the ground.
        Assert.InRange(Distance(monster, player), hasGround ? 1f : 10f, hasGround ? 2f : 10f);
        Step();
        Assert.True(teleport.isFinished);
    }

    [Fact]
    public void A_monster_splits_at_its_frame_and_nobody_else_does()
    {
        Player player = Add<Player>(Self);
        Begin();
        // Taken before entering, so a draw made on entry would be noticed too. The single draw is
        // due at delayFrame 2, after the first step and within the next five.
        int draws = SimulationRandom.Draws;
        Enter<SplitState>("Split");
        Step();
        Assert.Equal(0, SimulationRandom.Draws - draws);
        Step(5);
        Assert.Equal(1, SimulationRandom.Draws - draws);
        // A player can enter the state, but it finishes after one step and logs that a monster is
        // needed.
        SplitState refused = Enter<SplitState>("Split", player);
        Step();
        Assert.True(refused.isFinished);
        Assert.Contains("Monster is needed for SplitState of Figure1", Messages);
    }

    /// <summary>
    /// One decimal hides the small errors of fixed-point movement, so that the result can be
    /// compared exactly.
    /// </summary>
    private static (float X, float Z) Round(FightableCharacter who) =>
        (MathF.Round(who.transform3D.position.x.ToFloat(), 1), MathF.Round(who.transform3D.position.z.ToFloat(), 1));
}
