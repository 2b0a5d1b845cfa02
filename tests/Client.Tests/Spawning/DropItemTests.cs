/*
 * Follows a dropped item from its jump to the moment a player gets it. The item is a small state
 * machine that goes from Born to Picking when it has landed, and to Gone when it is picked.
 * Simulate runs whole simulation steps and so drives these states, while some tests ask
 * GetPickingTarget directly, which chooses a player and keeps to that choice.
 */
using Engine;
using Lockstep.Math;

/// <summary>Simulated loot, which the nearest player gets.</summary>
public class DropItemTests : RoomTest
{
    private readonly DropItem item;

    public DropItemTests()
        : base("")
    {
        GameGlobalSettings.DropArgs drop = new SceneObject("Options")
            .AddComponent<GameGlobalSettings>()
            .rewardOptions.dropArgs;
        // Equal bounds leave nothing to chance in the jump, and without horizontal speed the item
        // comes down where it started, so the distances in the tests are simply the players'
        // coordinates.
        drop.vSpeedMin = drop.vSpeedMax = 1.5f;
        drop.hSpeedMin = drop.hSpeedMax = 0;
        item = Template
            .Read(
                World,
                """
                {
                  "components": { "KvCharacterMoveAgent": {}, "Vantrels": { "statesObject": "/States", "initialState": "/States:Born" }, "DropItem": {} },
                  "children": [{ "name": "States", "components": {
                    "DropItemBornState Born": { "name": "Born", "triggers": [".:landed"] }, "StateEndTrigger landed": { "transitionState": ".:Picking" },
                    "DropItemPickingState Picking": { "name": "Picking", "triggers": [".:picked"] },
                    "IsDropItemPickedTrigger picked": { "transitionState": ".:Gone" }, "DropItemDisappearState Gone": { "name": "Gone" }
                  } }]
                }
                """,
                "Gem"
            )
            .Copy()
            .GetComponent<DropItem>()!;
        // A frame of no length, so no time has passed when a test begins.
        World.Step(0f);
    }

    private void Simulate(int steps)
    {
        for (int i = 0; i < steps; i++)
            Loop.ExecuteOneDefaultFrame();
    }

    [Fact]
    public void It_jumps_up_and_comes_down_to_the_ground()
    {
        Simulate(2);
        Assert.True(item.transform3D.position.y > 0);
        Simulate(100);
        Assert.Equal(("Picking", LFloat.zero), (item.fsm!.currentState?.name, item.transform3D.position.y));
    }

    /// <summary>
    /// Both players stand 3 away at first, and even 100 steps neither choose one nor end the wait.
    /// </summary>
    [Fact]
    public void It_waits_however_long_for_the_nearest_player_within_reach()
    {
        Player first = Join(1);
        Player second = Join(2);
        first.transform3D.position = new(3, 0, 0);
        second.transform3D.position = new(0, 0, 3);
        Simulate(100);
        Assert.Equal(("Picking", null), (item.fsm!.currentState?.name, item.GetPickingTarget()));

        first.transform3D.position = new(1, 0, 0); // The boundary itself is out of reach.
        Simulate(1);
        Assert.Null(item.GetPickingTarget());
        // Adds 3 to the second player's reach of 1, which makes 4 and covers the distance of 3.
        // The first player is nearer but still just out of reach, so the farther one gets the
        // item.
        second.RegisterEnhancement("Magnet", new() { foodAutoPickRadiusEnh = 3 });
        Simulate(1);
        Assert.Equal(second, item.GetPickingTarget());
        Simulate(5);
        Assert.True(item.isPicked);
        Assert.Equal("Gone", item.fsm.currentState?.name);
    }

    /// <summary>
    /// A dead player is passed over when the choice is made, but the choice isn't made anew when
    /// the winner dies or the other one revives.
    /// </summary>
    [Fact]
    public void The_fallen_get_nothing_and_who_was_chosen_before_keeps_it()
    {
        Player fallen = Join(1);
        fallen.isDead = true;
        Assert.Null(item.GetPickingTarget());
        Player winner = Join(2);
        Assert.Equal(winner, item.GetPickingTarget());
        winner.isDead = true;
        fallen.isDead = false;
        Assert.Equal(winner, item.GetPickingTarget());
    }

    /// <summary>
    /// With free picking the reach doesn't matter: the distances are 30, 20 and 20, and the tie
    /// goes to the player who joined earlier.
    /// </summary>
    [Fact]
    public void Free_picking_gives_it_to_the_nearest_of_all_and_to_the_first_of_two_as_near()
    {
        Join(1).transform3D.position = new(0, 0, 30);
        Player second = Join(2);
        second.transform3D.position = new(0, 0, 20);
        Join(3).transform3D.position = new(0, 0, -20);
        Run("RoomStatic.SetRewardFreePicking(true)");
        Assert.Equal(second, item.GetPickingTarget());
    }
}
