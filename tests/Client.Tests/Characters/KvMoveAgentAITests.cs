/*
 * Lets a KvMoveAgentAI walk on a small navmesh with a corner and checks both its way and its
 * answers. MoveTo only sets the goal; the walking happens in Step, and the callback gets true on
 * arrival or false when the agent gives up. The navmesh is static, so the constructor loads it and
 * Dispose unloads it.
 */
using Lockstep.PathFinding;

public class KvMoveAgentAITests : MoveAgentTest
{
    /// <summary>Around a corner: the ground is 10 deep at the bottom and goes up on the right, from x = 10 on.</summary>
    private const string Ground = """
        {
          "pathVertices": [
            { "x": 0, "z": 0 }, { "x": 0, "z": 100000 }, { "x": 100000, "z": 100000 }, { "x": 100000, "z": 0 },
            { "x": 200000, "z": 100000 }, { "x": 200000, "z": 0 }, { "x": 100000, "z": 200000 }, { "x": 200000, "z": 200000 }
          ],
          "pathTriangles": [0, 1, 2, 0, 2, 3, 3, 2, 4, 3, 4, 5, 2, 6, 7, 2, 7, 4]
        }
        """;

    private readonly KvMoveAgentAI agent;
    /// <summary>
    /// Holds one entry for each callback, so comparing the whole list also proves that none came
    /// twice.
    /// </summary>
    private readonly List<bool> answers = [];

    public KvMoveAgentAITests()
    {
        agent = AddFigure<KvMoveAgentAI>(x: 2, z: 8);
        NavMeshManager.DoInit(Ground);
    }

    public override void Dispose()
    {
        NavMeshManager.Unload();
        base.Dispose();
    }

    [Fact]
    public void It_walks_around_the_corner_and_tells_when_it_is_there()
    {
        agent.MoveTo(new(12, 0, 18), 4, 0, answers.Add);
        // The way by the corner at (10, 10) is about 16.5 long, or 83 steps at speed 4, so 100 are
        // enough.
        for (int i = 0; i < 100 && answers.Count == 0; i++)
        {
            Step(agent);
            (float x, float z) = PlaceOf(agent);
            // No ground lies where x is below 10 and z above 10. The half unit allows for cutting
            // the corner a little.
            Assert.True(x > 9.5f || z < 10.5f);
        }
        Assert.Equal([true], answers);
        (float endX, float endZ) = PlaceOf(agent);
        Assert.InRange(MathF.Sqrt(MathF.Pow(endX - 12, 2) + MathF.Pow(endZ - 18, 2)), 0f, 0.5f);
        Step(agent, 10);
        Assert.Equal((endX, endZ), PlaceOf(agent));
        Assert.True(agent.reachedDestination);
        agent.TargetPos = new(2, 0, 8);
        Assert.False(agent.reachedDestination);
    }

    [Fact]
    public void The_next_goal_can_be_given_with_the_answer()
    {
        // The second goal is set from inside the answer to the first. An agent that cleared its
        // goal after the callback would lose it.
        agent.MoveTo(new(5, 0, 8), 4, 0, reached => agent.MoveTo(new(2, 0, 8), 4, 0, answers.Add));
        Step(agent, 60);
        Assert.Equal([true], answers);
        Assert.InRange(PlaceOf(agent).X, 1.5f, 2.5f);
    }

    [Fact]
    public void It_gives_up_before_an_obstacle_that_the_navmesh_does_not_know()
    {
        AddBox(6, 8, size: 4);
        agent.MoveTo(new(9, 0, 8), 2, 0, answers.Add);
        int still = 0;
        Patience.Until(
            () => answers.Count > 0,
            () =>
            {
                (float, float) place = PlaceOf(agent);
                Step(agent);
                still = PlaceOf(agent) == place ? still + 1 : 0;
            }
        );
        Assert.Equal([false], answers);
        // Counts the steps without any movement in a row: after 20 of them, one second, the agent
        // gives up.
        Assert.Equal(20, still);
    }

    [Theory]
    [InlineData(false, -1.5f)]
    [InlineData(true, 0f)] // The navmesh ends before a wall.
    public void It_leaves_the_navmesh_for_a_goal_beside_it_if_there_is_a_way(bool hasWall, float end)
    {
        if (hasWall)
            AddWall(new(2, 0, -1), new(1, 4, 1));
        agent.MoveTo(new(2, 0, -2), 4, 0, answers.Add);
        Step(agent, 60);
        // The answer is true even before the wall, where the agent ends at the edge of the navmesh
        // and not at the goal.
        Assert.Equal([true], answers);
        Assert.Equal(end, PlaceOf(agent).Z, 0.5f);
    }

    [Fact]
    public void Without_a_navmesh_or_when_stopped_it_does_not_arrive()
    {
        agent.MoveTo(new(9, 0, 8), 2, 0, answers.Add);
        // 12 steps at speed 2 cover 1.2 of the 7 units, so the agent is still on its way when it
        // is stopped.
        Step(agent, 12);
        Assert.True(agent.hasPath);
        agent.Stop();
        Assert.Equal([false], answers);

        NavMeshManager.Unload();
        agent.MoveTo(new(9, 0, 8), 2, 0, answers.Add);
        Step(agent, 12);
        Assert.Equal([false, false], answers);
    }
}
