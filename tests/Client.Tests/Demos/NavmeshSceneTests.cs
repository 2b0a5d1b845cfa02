/*
 * Clicks a start and a goal on opposite sides of a pond and follows the agent from one to the
 * other. The constructor opens the scene before the test runs; the first click then sets the agent
 * down and the second sends it off.
 */
using Engine;
using Lockstep.Math;

/// <summary>The scene "Navmesh", used as a person would.</summary>
public class NavmeshSceneTests : WorldTest
{
    public NavmeshSceneTests()
    {
        World.Open("Navmesh");
        World.Step();
    }

    private KvMoveAgentAI Agent => World.FindFirst<KvMoveAgentAI>()!;

    private string Caption => World.Find("GUI/Caption/Text")!.GetComponent<Label>()!.Text;

    private void Click(Vector3 place) => World.Click(World.Find("Camera")!.GetComponent<Camera>()!, place);

    [Fact]
    public void The_monster_walks_around_the_pond_from_one_click_to_the_next()
    {
        var pond = new Vector3(10.5f, 0f, -9.5f);
        var start = new Vector3(10.5f, 0f, -16f);
        var goal = new Vector3(10.5f, 0f, -3f);
        Click(start);
        Assert.StartsWith("And where to?", Caption);
        Assert.InRange(Vector3.Distance(start, Agent.position.ToVector3()), 0f, 0.05f);
        Click(goal);
        Assert.Contains("m through", Caption);

        // Start and goal both lie 6.5 from the pond's centre on the same x, so the straight way
        // would cross it. A distance above 3.5 after each of the 720 steps proves the detour.
        for (int i = 0; i < 60 * 12; i++)
        {
            World.Step();
            Assert.True(Vector3.Distance(pond, Agent.position.ToVector3()) > 3.5f);
        }
        Assert.True(Agent.paused);
        Assert.InRange(Vector3.Distance(goal, Agent.position.ToVector3()), 0f, 0.6f);
        Assert.DoesNotContain(Logged, entry => entry.Level != LogLevel.Info);
    }
}
