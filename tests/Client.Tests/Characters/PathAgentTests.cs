/*
 * Checks how PathAgentEx walks over a navmesh and how MoveAgentAI reports the end of a walk. The
 * constructor loads a square mesh, copies a cat under a parent at (2, 0, 2) and sets its speed to
 * 4. A walk needs a destination and then paused set to false. Update passes 0.05 seconds at a
 * time, which makes 0.2 units a step.
 */
using Engine;
using Lockstep.PathFinding;

/// <summary>Walks outside the simulation, over a navmesh 20 wide that scripts have the agent follow.</summary>
public class PathAgentTests : WorldTest
{
    private readonly MoveAgentAI mover;
    private readonly PathAgentEx agent;
    private int arrivals;

    public PathAgentTests()
    {
        ClientStart.Prepare(World);
        // The mesh counts in ten-thousandths, so 200000 is 20 units. Two triangles share the
        // diagonal from corner 0 to corner 2 and fill the square.
        NavMeshManager.DoInit(
            """
            {
              "pathVertices": [{ "x": 0, "z": 0 }, { "x": 0, "z": 200000 }, { "x": 200000, "z": 200000 }, { "x": 200000, "z": 0 }],
              "pathTriangles": [0, 1, 2, 0, 2, 3]
            }
            """
        );
        var parent = new SceneObject("Yard");
        SceneObject cat = Template
            .Read(World, """{ "position": [2, 0, 2], "components": { "PathAgentEx": {}, "MoveAgentAI": {} } }""", "Cat")
            .Copy(parent.Transform);
        mover = cat.GetComponent<MoveAgentAI>()!;
        agent = mover.pathAgent!;
        agent.onTargetReached = () => arrivals++;
        agent.SetSpeed(4f);
    }

    public override void Dispose()
    {
        NavMeshManager.Unload();
        base.Dispose();
    }

    [Fact]
    public void It_walks_while_it_is_updated_and_tells_once_when_it_is_there()
    {
        agent.SetDestination(new(10f, 0f, 2f));
        // A destination alone doesn't start the agent: it is still paused, and five updates leave
        // it where it was.
        Update(5);
        Assert.Equal(new(2f, 0f, 2f), mover.Transform.Position);
        agent.paused = false;
        // The way is 8 units, so it takes about 40 updates. The other 20 would show a second
        // report of the arrival.
        Update(60);
        Assert.Equal((1, true), (arrivals, agent.paused));
        Assert.InRange(Vector3.Distance(new(10f, 0f, 2f), mover.Transform.Position), 0f, 0.2f);
        Assert.Equal(90f, mover.Transform.EulerAngles.y, 0.01f);
    }

    [Fact]
    public void The_next_walk_can_begin_with_the_end_of_the_last()
    {
        // The new walk begins inside the callback of the old one, so the agent must not pause
        // itself or drop its destination after calling it.
        agent.onTargetReached = () =>
        {
            if (++arrivals == 1)
                Walk(new(2f, 0f, 2f));
        };
        Walk(new(6f, 0f, 2f));
        Update(80);
        Assert.Equal(2, arrivals);
    }

    [Theory]
    [InlineData(4f, true, 21)] // The first update only stores the position.
    [InlineData(0.05f, true, null)]
    [InlineData(4f, false, null)]
    public void A_walk_ends_when_nothing_moves_for_twenty_updates(float speed, bool finishes, int? updates)
    {
        // Without a navmesh the agent gets nowhere. The row with null expects no end within the 50
        // updates that the loop allows.
        NavMeshManager.Unload();
        agent.SetSpeed(speed);
        agent.finishWhenBlocked = finishes;
        Walk(new(10f, 0f, 2f));
        int made = 0;
        for (; made < 50 && arrivals == 0; made++)
            Update(1);
        Assert.Equal(updates ?? 50, made);
    }

    [Fact]
    public void The_mover_tells_how_its_way_ended_and_takes_its_mark_along()
    {
        var answers = new List<bool>();
        mover.MoveTo(new(6f, 0f, 2f), 1f, 1f, answers.Add);
        Update(60);
        Assert.Equal([true], answers);
        mover.MoveTo(new(2f, 0f, 2f), 1f, 1f, answers.Add);
        Update(5);
        // A teleport breaks off the walk: the answer is false, and the five updates after it must
        // not pull the cat away.
        mover.TeleportSimple(new(9f, 0f, 9f));
        Update(5);
        Assert.Equal([true, false], answers);
        Assert.Equal(new(9f, 0f, 9f), mover.Transform.Position);

        Transform yard = mover.Transform.Parent!;
        Assert.NotNull(yard.Find("Cat(Clone) target"));
        // The mark hangs on the parent and not on the cat, so it doesn't vanish by itself with the
        // cat. The step lets the destruction take effect.
        mover.SceneObject.Destroy();
        World.Step();
        Assert.Equal(0, yard.ChildCount);
    }

    private void Walk(Vector3 goal)
    {
        agent.SetDestination(goal);
        agent.paused = false;
    }

    private void Update(int times)
    {
        for (int i = 0; i < times; i++)
        {
            World.Step(0.05f);
            agent.DoUpdate();
        }
    }
}
