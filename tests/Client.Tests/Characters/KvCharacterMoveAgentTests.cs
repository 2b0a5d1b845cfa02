/*
 * Moves a KvCharacterMoveAgent among boxes, balls, walls and other figures and compares where it
 * ends. A move without a duration acts at once, while one with a duration advances only with Step,
 * by 50 ms each time. Move respects what is solid, MoveDirectly doesn't, and MovePast looks for a
 * way around; the tests use MoveDirectly to bring about overlaps that Move would refuse. Expected
 * places are x and z, and raw values count ten-thousandths.
 */
using System.Text;
using Engine;
using Lockstep.Collision;
using Lockstep.Math;

public class KvCharacterMoveAgentTests : MoveAgentTest
{
    private readonly KvCharacterMoveAgent agent;

    public KvCharacterMoveAgentTests() => agent = AddFigure<KvCharacterMoveAgent>();

    [Fact]
    public void Moves_are_level_and_end_before_what_is_solid()
    {
        AddBox(3, 0);
        // The 5 upwards is ignored: the height checked at the end is the raw 10, or 0.001.
        agent.Move(new(1, 5, 0));
        Assert.Equal((1, 0), PlaceOf(agent));
        // A move that would end in the box is refused as a whole and isn't shortened to the point
        // of contact.
        agent.Move(new(1, 0, 0));
        Assert.Equal((1, 0), PlaceOf(agent));
        agent.MoveDirectly(new(0.75f, 0, 0));
        Assert.Equal((1.75f, 0), PlaceOf(agent));

        // Inside a collider, a move in any direction leads out of it.
        agent.Move(new(0, 0, 1));
        // The length of the move is kept but its direction replaced: 1 along z becomes 1 away from
        // the box, from 1.75 to 0.75.
        Assert.Equal((0.75f, 0), PlaceOf(agent));
        Assert.Equal(10, agent.controller.transform3D.position.y.RawValue);
    }

    [Theory]
    [InlineData(0.7f, false)]
    [InlineData(1.1f, true)]
    public void A_leap_needs_as_wide_a_gap_in_a_fence_as_a_walk(float gap, bool fits)
    {
        // Each wall is 2 wide, so its inner edge is half a gap from the middle. A gap of 0.7
        // leaves 0.35 on each side, too little for a radius of 0.5; one of 1.1 leaves 0.55.
        foreach (int side in (int[])[-1, 1])
            AddWall(new(side * (1 + (LFloat)gap / 2), 0, 1), new(2, 4, 1));
        var behind = new LVector3(0, 0, 3);
        Assert.Equal(fits, KvCharacterMoveAgent.HasRoom(behind, LVector3.zero, LFloat.half));
        // The goal at z = 3 is free in both cases. The fence at z = 1 stops the agent only because
        // the way is checked as well as its end.
        agent.Move(behind);
        Assert.Equal((0, fits ? 3 : 0), PlaceOf(agent));
    }

    /// <summary>A figure from a pool mustn't differ from a new one.</summary>
    [Fact]
    public void In_a_new_life_it_meets_nobody_before_it_has_its_place()
    {
        AddBox(3, 0);
        agent.EndLife();
        // Ends where the first test was held up by the same box, so after EndLife the agent no
        // longer collides.
        agent.Move(new(2, 0, 0));
        Assert.Equal((2, 0), PlaceOf(agent));
    }

    [Fact]
    public void Figures_that_overlap_may_part()
    {
        AddFigure<KvCharacterMoveAgent>(x: 2);
        agent.Move(new(1.5f, 0, 0));
        Assert.Equal((0, 0), PlaceOf(agent));
        agent.MoveDirectly(new(1.5f, 0, 0));
        // Goes even nearer to the middle of the other figure, from 0.5 to 0.25 away, and is still
        // allowed. Figures that already overlap neither hold nor push each other, unlike solid
        // things.
        agent.Move(new(0.25f, 0, 0));
        Assert.Equal((1.75f, 0), PlaceOf(agent));
    }

    [Fact]
    public void Out_of_a_ball_it_goes_away_from_the_middle()
    {
        AddBody("Ball", new(1, 1, 0), new() { colType = EColType.Sphere, radius = 2 });
        // The way out is level although the middle of the ball is higher: the step of 0.5 along z
        // turns into 0.5 along -x, straight away from x = 1.
        agent.Move(new(0, 0, 0.5f));
        Assert.Equal((-0.5f, 0), PlaceOf(agent));
    }

    /// <summary>
    /// With 0 beside, the figure stands exactly in the middle, where no direction leads away from
    /// it, and still has to get out. The rows with 0.3 have a nearest side.
    /// </summary>
    [Theory]
    [InlineData(EColType.Sphere, 0f)]
    [InlineData(EColType.AABB, 0f)]
    [InlineData(EColType.AABB, 0.3f)]
    [InlineData(EColType.OBB, 0f)]
    [InlineData(EColType.OBB, 0.3f)]
    public void Whoever_stands_where_something_solid_appears_gets_out(EColType type, float beside)
    {
        AddBody(
            "Chest",
            new((LFloat)beside, 0, 0),
            new()
            {
                colType = type,
                center = new(0, 1, 0),
                radius = 1,
                size = new(2, 2, 2),
            }
        );
        // The moves add up to 3, enough for the 1.5 from the middle to the outside: 1 for the body
        // and 0.5 for the figure. The check for 1.4 leaves room for one step of 0.1.
        for (int i = 0; i < 30; i++)
            agent.Move(new(0.1f, 0, 0));
        (float x, float z) = PlaceOf(agent);
        Assert.True(MathF.Max(MathF.Abs(x - beside), MathF.Abs(z)) > 1.4f, $"{x}, {z}");
    }

    [Fact]
    public void Triggers_nearby_hear_of_a_move()
    {
        KvColliderProxy grass = AddBox(2, 0);
        grass.IsTrigger = true;
        List<ECollisionEvent> events = [];
        grass.OnTriggerEvent += (_, type) => events.Add(type);
        // Handles what the new trigger causes by itself, and the events are then cleared, so that
        // only the move can bring the Enter below.
        KvPhysicsManager.instance.DoUpdate(0.05f);
        events.Clear();
        agent.Move(new(1, 0, 0));
        KvPhysicsManager.instance.DoUpdate(0.05f);
        Assert.Equal([ECollisionEvent.Enter], events);
    }

    /// <summary>
    /// The speed comes from the time asked for, but whole steps are walked: 1 / 0.12 s for 3 steps
    /// of 0.05 s gives 1.25. A time far below one step moves at once, with no step at all.
    /// </summary>
    [Theory]
    [InlineData(0.12f, 3, 1.25f)] // Rounded up to whole steps of 50 ms.
    [InlineData(0.1f, 2, 1f)]
    [InlineData(0.0099f, 0, 1f)]
    public void A_move_can_take_time(float seconds, int steps, float way)
    {
        agent.Move(new(1, 0, 0), seconds);
        Step(agent, steps);
        Assert.Equal(way, PlaceOf(agent).X, 0.001f);
        // More steps must not carry it any further.
        Step(agent, 3);
        Assert.Equal(way, PlaceOf(agent).X, 0.001f);
    }

    [Theory]
    [InlineData(9, "5000 10000 15000 15000", "cC:0")]
    [InlineData(3, "5000 10000 10000 10000", "cC:5")] // A step that would lead into the box is skipped.
    public void A_push_goes_by_steps(int box, string places, string outcome)
    {
        AddBox(0, box);
        // 1.2 in 0.12 s is 10 per second, or 0.5 and raw 5000 in each of the three steps.
        agent.Move(new(0, 0, 1.2f), 0.12f);
        var seen = new List<long>();
        var dump = new StringBuilder();
        for (int step = 0; step < 4; step++)
        {
            Step(agent);
            seen.Add(agent.controller.transform3D.position.z.RawValue);
        }
        agent.DumpBuffer(dump);
        Assert.Equal(places, string.Join(' ', seen));
        Assert.Contains(outcome, dump.ToString());
        // The push is over after its three steps, even if one of them was skipped, and leaves no
        // trace in the dump.
        Assert.DoesNotContain("movingTime", dump.ToString());
    }

    /// <summary>
    /// From 10 to 350 degrees it is 20 back and not 340 forward. At 100 degrees per second a step
    /// turns 5, but only 3 if no more is left.
    /// </summary>
    [Theory]
    [InlineData(10, 350, -5)]
    [InlineData(350, 10, 5)]
    [InlineData(0, 3, 3)]
    public void It_turns_the_shorter_way_round(int from, int to, int firstTurn)
    {
        KvTransform place = agent.controller.transform3D;
        LVector3 Way(int yaw) => LVector3.forward.RotateByUp(yaw);
        agent.LookTo(Way(from));
        float start = place.rotation.ToQuaternion().EulerAngles.y;
        agent.RotateTowards(Way(to), 100);
        Assert.Equal(firstTurn, Mathf.DeltaAngle(start, place.rotation.ToQuaternion().EulerAngles.y), 1.2f);
        // With the first turn these are six steps, up to 30 degrees, so the 20 are done and the
        // rest must not overshoot.
        for (int i = 0; i < 5; i++)
            agent.RotateTowards(Way(to), 100);
        Assert.Equal(0f, Mathf.DeltaAngle(to, place.rotation.ToQuaternion().EulerAngles.y), 1.2f);
    }

    /// <summary>
    /// At 2 degrees per second a step is only 0.1 degrees, so an error from rounding in each step
    /// would add up. At 15 the goal of 90 is reached after two seconds, and the third must change
    /// nothing.
    /// </summary>
    [Theory]
    [InlineData(2)]
    [InlineData(15)]
    public void A_slow_turn_is_even_and_ends(int degreesPerSecond)
    {
        KvTransform place = agent.controller.transform3D;
        float Yaw() => place.rotation.ToQuaternion().EulerAngles.y;
        agent.LookTo(LVector3.forward.RotateByUp(60));
        float start = Yaw();
        for (int second = 1; second <= 3; second++)
        {
            for (int step = 0; step < 20; step++)
                agent.RotateTowards(LVector3.right, degreesPerSecond);
            Assert.Equal(MathF.Min(start + second * degreesPerSecond, 90f), Yaw(), 0.5f);
        }
        agent.LookTo(LVector3.forward); // Other code turns it.
        // The turn has to go on from the new direction: 5 degrees from 0, not from where the last
        // turn had come to.
        agent.RotateTowards(LVector3.right, 100);
        Assert.Equal(5f, Yaw(), 1f);
    }

    /// <summary>
    /// Runs 1220 steps so that small errors can gather. 61 * 90 = 5490 degrees is 15 full turns and
    /// 90, which DeltaAngle takes into account.
    /// </summary>
    [Theory]
    [InlineData(5)]
    [InlineData(90)]
    [InlineData(-90)]
    public void Who_turns_on_and_on_keeps_pace_and_shape(int degreesPerSecond)
    {
        KvTransform place = agent.controller.transform3D;
        for (int step = 0; step < 61 * 20; step++)
            agent.RotateByUp(degreesPerSecond);
        Assert.Equal(0f, Mathf.DeltaAngle(61 * degreesPerSecond, place.rotation.ToQuaternion().EulerAngles.y), 2f);
        // A rotation that drifts would make the forward vector longer or shorter than 1.
        Assert.Equal(1f, place.forward.magnitude.ToFloat(), 0.01f);
    }

    [Fact]
    public void Who_follows_a_slower_one_past_a_tree_does_not_tremble_between_them()
    {
        var goal = new LVector3(0, 0, 3.33f);
        AddBody("Tree", new(0.55f, 0, 1.11f), Round);
        KvCharacterMoveAgent slower = AddFigure<KvCharacterMoveAgent>(x: -2);
        slower.MoveDirectly(new(0.89f, 0, 0.55f));
        int turns = 0;
        LVector3 last = default;
        for (int step = 0; step < 60; step++)
        {
            LVector3 before = agent.controller.transform3D.position;
            Walk(agent, 0.25f);
            Walk(slower, 0.11f);
            LVector3 way = agent.controller.transform3D.position - before;
            // Standing still has no direction. Skipping it keeps the last real one, so a reversal
            // after a pause is counted too.
            if (way == LVector3.zero)
                continue;
            // A negative product means that the agent went back by more than a right angle. The
            // first way is compared with zero and never counts.
            turns += LVector3.Dot(way, last) < 0 ? 1 : 0;
            last = way;
        }
        Assert.InRange(turns, 0, 2);

        void Walk(KvCharacterMoveAgent who, LFloat length)
        {
            LVector3 way = (goal - who.controller.transform3D.position).ClearY();
            Step(who);
            // Stops half a unit before the goal, so that both figures don't struggle for the same
            // spot.
            if (way.magnitude > LFloat.half)
                who.MovePast(way.normalized * length);
        }
    }

    [Theory]
    [InlineData(0.3f)]
    [InlineData(-0.3f)]
    [InlineData(0f)]
    public void It_passes_a_tree_on_the_shorter_side(float x)
    {
        AddBody("Tree", new((LFloat)x, 0, 2), Round);
        for (int step = 0; step < 30; step++)
        {
            Step(agent);
            agent.MovePast(new(0, 0, 0.25f));
        }
        (float endX, float endZ) = PlaceOf(agent);
        // The agent must end on the side where less of the tree is in its way, so its x has the
        // opposite sign or is 0. With the tree in the middle, either side will do.
        Assert.True(endZ > 4f && endX * x <= 0f, $"{endX}, {endZ}");
    }

    /// <summary>
    /// Makes a new shape each time, so bodies never share one.
    /// </summary>
    private static ColliderInfo Round =>
        new()
        {
            colType = EColType.Capsule,
            radius = LFloat.half,
            height = 2,
        };

    [Fact]
    public void It_jumps_only_where_there_is_ground()
    {
        KvColliderProxy ground = AddBox(20, 0, size: 6);
        ground.IsStatic = true;
        ground.SceneObject.Layer = GameLayer.ID.Ground;
        Assert.True(KvCharacterMoveAgent.CalcValidPosition(new(20, 9, 0), out LVector3 found));
        Assert.Equal(2.01f, found.y.ToFloat(), 0.02f);

        // There is no ground at x = 10, so the teleport is refused and the agent stays where it
        // was.
        Assert.False(agent.Teleport(new(10, 0, 0)));
        Assert.Equal((0, 0), PlaceOf(agent));
        Assert.True(agent.Teleport(new(20, 9, 0)));
        // Ground below is enough: the agent keeps the height of 9 it asked for and isn't set down
        // at 2.01.
        Assert.Equal(new(20f, 9f, 0f), agent.Transform.Position);

        // TeleportSafe leads back to the ground if it is near enough.
        agent.TeleportAnyway(new(20, -50, 5));
        Assert.True(agent.TeleportSafe());
        Assert.InRange(PlaceOf(agent).Z, -3f, 3f);
        agent.TeleportAnyway(new(20, -50, 30));
        Assert.False(agent.TeleportSafe());
    }

    [Fact]
    public void It_finds_no_way_by_itself()
    {
        // Only warns; the callback is never called, so a caller who waits for the answer would
        // wait forever.
        agent.MoveTo(LVector3.one, 1, 1, _ => Assert.Fail());
        Assert.Equal([new(LogLevel.Warning, "MoveTo is not implemented inKvCharacterMoveAgent")], Logged);
    }
}
