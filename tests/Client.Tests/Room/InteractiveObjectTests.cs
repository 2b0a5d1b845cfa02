/*
 * Checks who can use an object that stands at the origin of an otherwise empty room. AddLever
 * makes it and records the tips sent to the screen, JoinAt puts a player at a simulated position,
 * and the steps let the object notice him. The tips are meant for player 1 only, while any player
 * can have the object as his current one.
 */
using Engine;
using Lockstep.Math;

/// <summary>An object that players can use, whose front faces z. Player 1 is on this machine.</summary>
public class InteractiveObjectTests() : RoomTest("")
{
    private readonly List<string> tips = [];

    private InteractiveObject AddLever(float activeAngle = 180f)
    {
        // Set before the players join, as it decides whose coming and going is told. In tips a
        // hidden one is recorded as "-".
        BaseRoom.SetSelfPlayerID(1);
        Messenger.AddListener<SceneObject, bool, string>(
            MessengerEvents.ON_SHOW_TIP_TEXT,
            (_, isShown, text) => tips.Add(isShown ? text : "-")
        );
        var lever = new SceneObject("Lever").AddComponent<InteractiveObject>();
        lever.activeRadius = 2f;
        lever.activeAngle = activeAngle;
        lever.interactionTip = "Pull";
        return lever;
    }

    private Player JoinAt(int playerID, LVector3 place)
    {
        Player player = Join(playerID);
        player.transform3D.position = place;
        return player;
    }

    [Fact]
    public void Whoever_is_near_can_use_it_and_the_one_here_is_told()
    {
        InteractiveObject lever = AddLever();
        // The radius is 2 and its edge counts: this player is just near enough, the other at 3 is
        // not.
        Player self = JoinAt(1, new(2, 0, 0));
        Player other = JoinAt(2, new(0, 0, 3));
        self.Transform.Position = new(9f, 0f, 0f); // The displayed position lags behind the simulated one.
        Step(2);
        Assert.Equal((lever, null), (self.GetCurrentInteractiveObject(), other.GetCurrentInteractiveObject()));
        (self.transform3D.position, other.transform3D.position) = (new(3, 0, 0), new(0, 0, -1));
        Step(2);
        Assert.Equal((null, lever), (self.GetCurrentInteractiveObject(), other.GetCurrentInteractiveObject()));
        // One tip shown and one hidden, both for player 1. The other player's arrival told nobody
        // anything.
        Assert.Equal(["Pull", "-"], tips);
    }

    /// <summary>
    /// A z of -1 is straight behind, 180 degrees off the front. The angle is measured to either
    /// side, so 180 takes in the whole circle, while 90 leaves out the back.
    /// </summary>
    [Theory]
    [InlineData(180f, -1, true)]
    [InlineData(90f, -1, false)]
    [InlineData(90f, 1, true)]
    public void It_is_used_from_where_its_front_is(float activeAngle, int z, bool isNear)
    {
        InteractiveObject lever = AddLever(activeAngle);
        JoinAt(1, new(0, 0, z));
        Step();
        Assert.Equal(isNear, lever.activated);
    }

    [Fact]
    public void It_serves_once()
    {
        InteractiveObject lever = AddLever();
        Player self = JoinAt(1, LVector3.zero);
        Player other = JoinAt(2, LVector3.zero);
        Step();
        var uses = new List<string>();
        lever.Interact(() => uses.Add("first"));
        // The first use closes the object, so this callback must never run, and after the next
        // step neither player has it as his current one.
        lever.Interact(() => uses.Add("second"));
        Step();
        Assert.Equal(["first"], uses);
        Assert.Equal((null, null), (self.GetCurrentInteractiveObject(), other.GetCurrentInteractiveObject()));
        Assert.Equal(["Pull", "-"], tips);
    }
}
