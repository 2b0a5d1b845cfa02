/*
 * Checks when ChaosFightUI shows its arrows and where they point. The constructor builds the two
 * arrow objects and the component under the HUD; the tests then place players, broadcast messenger
 * events and step the world so that the arrows catch up. One arrow leads to the player named by
 * ON_DEVILS_CHANGED, while copies made at ON_BATTLE_START lead to players of the own faction.
 * Several tests replace a player's object by another with the same ID, since the arrows must
 * follow the ID and not the object.
 */
using Engine;

/// <summary>Arrows at the edge of the screen.</summary>
public class ArrowTests : HudTest
{
    private readonly SceneObject toDevils;
    private readonly SceneObject toFriend;
    private readonly ChaosFightUI arrows;

    public ArrowTests()
    {
        // The arrows' camera is the same Eye from which a test derives its positions, so pixels
        // mean the same to both.
        GameMainCamera.Instance.SetGameMainCamera(Eye);
        toDevils = World.Ui.AddChild(Hud, "Devils");
        toFriend = World.Ui.AddChild(Hud, "Friend");
        SceneObject holder = World.Ui.AddChild(Hud, "Arrows");
        // The holder stays inactive while the component is added, so both arrow fields are set
        // before it first becomes active.
        holder.SetActive(false);
        arrows = holder.AddComponent<ChaosFightUI>();
        (arrows.devilsArrow, arrows.friendArrow) = (toDevils, toFriend);
        holder.SetActive(true);
        // In these tests faction 1 therefore means a friend and faction 2 an opponent.
        Self.faction = 1;
    }

    private Player Join(int playerID, int faction)
    {
        Player player = MakeOther(playerID);
        player.faction = faction;
        player.transform3D.canSetPostion = false; // Keeps the position that the test sets.
        Room.AddCharacter(player);
        return player;
    }

    /// <summary>
    /// Level with the middle of the screen, 40 pixels from the left edge still count as out of
    /// sight and the arrow points straight left, (-1, 0). At 60 pixels from an edge the player
    /// counts as visible, so the margin lies between the two.
    /// </summary>
    [Theory]
    [InlineData(40f, 360f, true)]
    [InlineData(60f, 360f, false)]
    [InlineData(640f, 660f, false)] // 60 pixels from the upper edge.
    public void An_arrow_points_to_whom_the_screen_doesn_t_show(float x, float y, bool isShown)
    {
        Player devils = Join(2, faction: 2);
        devils.Transform.Position = Eye.ScreenToWorld(new(x, y, 10f));
        Messenger.Broadcast(MessengerEvents.ON_DEVILS_CHANGED, "2");
        World.Step();
        Assert.True(arrows.CheckPlayerIsDevils(devils));
        Assert.Equal(isShown, toDevils.ActiveSelf);
        if (isShown)
            Assert.Equal(new(-1f, 0f), (Vector2)(toDevils.Transform.Rotation * Vector3.Up), new NearVectors());
        // The hunted is now the own player, to whom no arrow has to lead.
        Messenger.Broadcast(MessengerEvents.ON_DEVILS_CHANGED, "1");
        World.Step();
        Assert.False(toDevils.ActiveSelf);
    }

    /// <summary>
    /// Projecting a point behind the camera puts it in the middle of the screen or on the wrong side.
    /// </summary>
    [Theory]
    [InlineData(1f)]
    [InlineData(40f)]
    public void An_arrow_points_to_what_is_behind_the_camera(float x)
    {
        Player devils = Join(2, faction: 2);
        // Both points lie behind the camera and to its right, one almost on its axis, so the arrow
        // has to point right, (1, 0), in both cases.
        devils.Transform.Position = new(x, 0f, -30f);
        Messenger.Broadcast(MessengerEvents.ON_DEVILS_CHANGED, "2");
        World.Step();
        Assert.True(toDevils.ActiveSelf);
        Assert.Equal(new(1f, 0f), (Vector2)(toDevils.Transform.Rotation * Vector3.Up), new NearVectors());
    }

    [Fact]
    public void Friends_keep_their_arrows_when_they_come_back_and_a_new_battle_brings_new_ones()
    {
        Join(2, faction: 1).Transform.Position = new(50f, 0f, 0f);
        Join(3, faction: 2);
        // The second start must replace the arrows of the first: one friend leaves one arrow, not
        // two. Player 3 is of the other faction and gets none.
        Messenger.Broadcast(MessengerEvents.ON_BATTLE_START);
        Messenger.Broadcast(MessengerEvents.ON_BATTLE_START);
        World.Step();
        SceneObject arrow = Assert.Single(Arrows());
        Assert.True(arrow.ActiveSelf);

        // The new object has the same ID but isn't at (50, 0, 0). The same arrow must follow it
        // and is hidden, which shows that it no longer looks at the former object.
        Player again = MakeOther(2);
        Messenger.Broadcast(MessengerEvents.ON_PLAYER_INIT, again);
        World.Step();
        Assert.Same(arrow, Assert.Single(Arrows()));
        Assert.False(arrow.ActiveSelf);
    }

    [Fact]
    public void Arrows_find_a_player_again_whose_former_object_is_gone()
    {
        Player former = Join(2, faction: 1);
        former.Transform.Position = new(50f, 0f, 0f);
        Messenger.Broadcast(MessengerEvents.ON_BATTLE_START);
        Messenger.Broadcast(MessengerEvents.ON_DEVILS_CHANGED, "2");
        SceneObject toThisFriend = Assert.Single(Arrows());
        World.Step();
        Assert.Equal((true, true), (toDevils.ActiveSelf, toThisFriend.ActiveSelf));
        former.SceneObject.Destroy();
        World.Step();
        World.Step();
        Assert.Equal((false, false), (toDevils.ActiveSelf, toThisFriend.ActiveSelf));

        Player again = Join(2, faction: 1);
        again.Transform.Position = new(50f, 0f, 0f);
        Messenger.Broadcast(MessengerEvents.ON_PLAYER_INIT, again);
        World.Step();
        Assert.Equal((true, true), (toDevils.ActiveSelf, toThisFriend.ActiveSelf));
        Assert.True(arrows.CheckPlayerIsDevils(again));
    }

    /// <summary>
    /// The mark belongs to the ID: after the own object is destroyed, another one with ID 1 counts
    /// as hunted without a new ON_DEVILS_CHANGED.
    /// </summary>
    [Fact]
    public void The_own_player_is_still_hunted_after_coming_back()
    {
        Messenger.Broadcast(MessengerEvents.ON_DEVILS_CHANGED, "1");
        Assert.True(arrows.CheckPlayerIsDevils(Self));
        Self.SceneObject.Destroy();
        World.Step();
        Player again = MakeOther(1);
        Messenger.Broadcast(MessengerEvents.ON_PLAYER_INIT, again);
        Assert.True(arrows.CheckPlayerIsDevils(again));
    }

    /// <summary>
    /// Finds the copies by the start of their name, hidden ones included, and leaves out the object
    /// they are copied from and the FriendTip.
    /// </summary>
    private SceneObject[] Arrows() =>
        [
            .. World
                .FindAll<Transform>(includeInactive: true)
                .Select(static transform => transform.SceneObject)
                .Where(item => item.Name.StartsWith("Friend", StringComparison.Ordinal) && item != toFriend)
                .Where(static item => item.Name != "FriendTip"),
        ];

    private sealed class NearVectors : IEqualityComparer<Vector2>
    {
        public bool Equals(Vector2 a, Vector2 b) => (a - b).Magnitude < 0.01f;

        /// <summary>
        /// Vectors that count as equal must have equal hashes, and with a tolerance a constant is
        /// the simple way to ensure that.
        /// </summary>
        public int GetHashCode(Vector2 vector) => 0;
    }
}
