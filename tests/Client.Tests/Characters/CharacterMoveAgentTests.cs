/*
 * Checks the jumps, timed moves and turns of a CharacterMoveAgent against exact places and angles.
 * The constructor builds the same scene for each test: one floor and one agent, which starts at
 * the origin. The tests then call the agent directly and, where a move takes time, call
 * OnFixedUpdate by hand, so the number of calls decides how far it gets.
 */
using Engine;

/// <summary>Movement on the engine's clock, above a floor whose top is at height 0.</summary>
public class CharacterMoveAgentTests : WorldTest
{
    private readonly CharacterMoveAgent agent;

    public CharacterMoveAgentTests()
    {
        ClientStart.Prepare(World);
        var floor = new SceneObject("Floor").AddComponent<BoxCollider>();
        // The centre at -1 and the height of 2 put the top at 0, and the width of 8 ends the floor
        // at 4 on each side.
        floor.Transform.Position = new(0f, -1f, 0f);
        floor.Size = new(8f, 2f, 8f);
        agent = new SceneObject("Cat").AddComponent<CharacterMoveAgent>();
    }

    private Vector3 Place => agent.Transform.Position;

    [Fact]
    public void Jumps_end_on_the_ground_below()
    {
        Assert.True(agent.Teleport(new(1f, 2f, 1f)));
        Assert.Equal(new(1f, 0.1f, 1f), Place);
        // 9 lies beyond the edge at 4, so no ground is found, the answer is false and the agent
        // keeps its place.
        Assert.False(agent.Teleport(new(9f, 2f, 0f)));
        Assert.Equal(new(1f, 0.1f, 1f), Place);
        // This variant asks for no ground and takes the height of -20 as given.
        agent.TeleportAnyway(new(9f, -20f, 0f));
        Assert.Equal(new(9f, -20f, 0f), Place);
    }

    [Theory]
    [InlineData(1f, -9f, true)]
    [InlineData(8f, -9f, true)] // There is ground 5 away.
    [InlineData(20f, -9f, false)]
    public void Who_fell_comes_back_to_the_ground_but_not_onto_his_own_head(float x, float y, bool isSaved)
    {
        // The controller gives the figure a collider of its own. A search for ground that stopped
        // at it would yield a height other than 0.1, or a rescue at x 20, where nothing else is.
        var body = agent.SceneObject.AddComponent<CharacterController>();
        agent.Transform.Position = new(x, y, 0f);
        body.Enabled = true;
        Assert.Equal(isSaved, agent.TeleportSafe());
        Assert.Equal(isSaved ? 0.1f : y, Place.y, 0.001f);
    }

    [Fact]
    public void Timed_moves_advance_with_the_steps_that_somebody_makes()
    {
        // A duration of 0.005 is shorter than one update, so the whole way is done inside the
        // call.
        agent.Move(Vector3.Right, 0.005f);
        Assert.Equal(Vector3.Right, Place);
        // One update covers 0.05 of the 0.1 seconds: x goes from 1 to 1.5, then to 2, and the
        // third update adds nothing.
        agent.Move(Vector3.Right, 0.1f);
        agent.Transform.EulerAngles = new(0f, 180f, 0f);
        // Turned by 180 degrees, the agent's own -1 on z points to +1 in the world. The timed move
        // on x is still pending and is not cancelled.
        agent.MoveRelatively(0f, 0f, -1f);
        Assert.Equal(1f, Place.z, 0.001f);
        agent.OnFixedUpdate();
        Assert.Equal(1.5f, Place.x, 0.001f);
        agent.OnFixedUpdate();
        agent.OnFixedUpdate();
        Assert.Equal(2f, Place.x, 0.001f);
    }

    [Fact]
    public void Turns_take_the_shorter_way_and_stay_level()
    {
        // The target is straight above, which leaves no level direction to turn to, so the angle
        // stays 0.
        agent.LookTo(new(0f, 5f, 0f));
        Assert.Equal(0f, agent.Transform.EulerAngles.y);
        // The target lies at 270 degrees, which is 90 to the left. One call turns by 600 * 0.05 =
        // 30, from 0 back to 330.
        agent.RotateTowards(new Vector3(-1f, 9f, 0f), 600f);
        Assert.Equal(330f, agent.Transform.EulerAngles.y, 0.01f);
        // 2000 * 0.05 would be 100 degrees, but only 60 are left, so the turn stops at 270 instead
        // of passing it.
        agent.RotateTowards(new Vector3(-1f, 9f, 0f), 2000f);
        Assert.Equal(270f, agent.Transform.EulerAngles.y, 0.01f);
        agent.RotateByUp(200f);
        Assert.Equal(280f, agent.Transform.EulerAngles.y, 0.01f);
    }
}
