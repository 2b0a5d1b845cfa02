/*
 * Follows a dropped coin through its state machine against a small reward table kept in script.
 * The coin starts in Born, goes to Picking once landed, re-enters Picking until a player is near
 * enough, then goes to Gone and back to its pool. The constructor registers the template and
 * replaces the script's picking request with one that records into `picked`, which the tests read
 * afterwards.
 */
using Engine;
using Lockstep.Math;

/// <summary>Loot that jumps out of a monster and flies to the player on this machine.</summary>
public class RewardTests : RoomTest
{
    private readonly Player self;

    public RewardTests()
        : base("")
    {
        BaseRoom.SetSelfPlayerID(1);
        self = Join(1);
        // Far outside the coin's pickingRadius of 4, so a coin landing near the origin waits until
        // a test moves the player.
        self.transform3D.position = new(0, 0, 50);
        World.Assets.Add(
            "Coin",
            Template.Read(
                World,
                """
                {
                  "components": {
                    "CharacterController": { "radius": 0.15, "height": 0.3, "center": [0, 0.15, 0] }, "CharacterMoveAgent": {},
                    "Vantrels": { "statesObject": "/States", "initialState": "/States:Born" }, "Reward": { "pickingRadius": 4 }
                  },
                  "children": [{ "name": "States", "components": {
                    "RewardBornState Born": { "name": "Born", "triggers": [".:landed"] }, "StateEndTrigger landed": { "transitionState": ".:Picking" },
                    "RewardPickingState Picking": { "name": "Picking", "triggers": [".:picked", ".:again"] },
                    "IsRewardPickedTrigger picked": { "transitionState": ".:Gone" }, "StateEndTrigger again": { "transitionState": ".:Picking" },
                    "RewardDisappearState Gone": { "name": "Gone", "duration": 0.5 }
                  } }]
                }
                """,
                "Coin"
            )
        );
        var ground = new SceneObject("Ground");
        ground.Transform.Position = new(0f, -0.5f, 0f);
        ground.AddComponent<BoxCollider>().Size = new(200f, 1f, 200f);
        // Reward 1 is listed twice on purpose: the first row, with itemID 7, is the one used, and
        // the second only causes a message.
        Run(
            """
            RewardManager.InitRewardItemData { { rewardID = 1, prefab = 'Coin', itemID = 7 }, { rewardID = 1, prefab = 'Other' } }
            picked = {}
            function RewardManager.LuaRequestPickingReward(id, guid) picked[#picked + 1] = id .. '/' .. guid end
            """
        );
    }

    private Reward Drop(int rewardID = 1, int guid = 5)
    {
        Room.DropRoomRewards(new() { rewardItemInfos = [new() { rewardID = rewardID, rewardGuid = guid }] }, default);
        return World.FindFirst<Reward>()!;
    }

    private static string? StateOf(Reward reward) => reward.fsm!.currentState?.name;

    [Fact]
    public void A_coin_bounces_waits_and_flies_to_the_player_in_each_of_its_lives()
    {
        int draws = SimulationRandom.Draws;
        // The second life must reuse the pooled coin, so state left over from the first would show
        // up here.
        for (int life = 1; life <= 2; life++)
        {
            Reward coin = Drop(guid: life);
            Assert.Equal(("Born", 7), (StateOf(coin), coin.itemID));
            float highest = 0f;
            // 60 runs of 0.05 s make 3 s, enough to bounce, land and wait in Picking, while the
            // highest point is sampled after each run.
            for (int i = 0; i < 60; i++)
            {
                World.Run(seconds: 0.05f);
                highest = MathF.Max(highest, coin.Transform.Position.y);
            }
            Assert.InRange(highest, 0.5f, 0.8f);
            Assert.Equal("Picking", StateOf(coin));
            Vector3 place = coin.Transform.Position;
            Assert.InRange(place.y, -0.05f, 0.1f);
            Assert.InRange(place.Magnitude, 0.3f, 3f);

            // 3 units away is inside the radius of 4, so the coin now finds its target.
            self.transform3D.position = (place + Vector3.Right * 3f).ToLVector3();
            World.Run(seconds: 0.6f);
            Assert.Equal("Gone", StateOf(coin));
            // Longer than the 0.5 s that Gone lasts, after which the coin is inactive.
            World.Run(seconds: 0.7f);
            Assert.False(coin.SceneObject.ActiveInHierarchy);
            // Without this the next coin would land within reach of the player and be picked
            // before the check for Picking.
            self.transform3D.position = new(0, 0, 50);
        }
        Assert.Equal("1/1 1/2", Get<string>("table.concat(picked, ' ')"));
        // The scatter of loot must not draw from the shared simulation generator, as this loot
        // exists on one machine only.
        Assert.Equal(draws, SimulationRandom.Draws);
        // Inactive objects are counted too, so a single Reward proves that both lives used the
        // same object.
        Assert.Single(Room.World.Pools.Find(PoolKey.REWARD)!.SceneObject.GetComponentsInChildren<Reward>(true));
    }

    [Fact]
    public void Free_picking_brings_it_from_anywhere()
    {
        Reward coin = Drop();
        World.Run(seconds: 3f);
        Assert.Null(coin.GetPickingTarget());
        // Lifts the distance limit, but a dead player is still no target.
        Run("RoomStatic.SetRewardFreePicking(true)");
        self.isDead = true;
        Assert.Null(coin.GetPickingTarget());
        self.isDead = false;
        Assert.Equal(self.SceneObject, coin.GetPickingTarget());
    }

    [Fact]
    public void An_unknown_reward_is_reported_and_the_others_fall()
    {
        Room.DropRoomRewards(new() { rewardItemInfos = [new() { rewardID = 9 }, new() { rewardID = 1 }] }, default);
        Assert.Contains("No reward config match with rewardID: [9] in RewardData", Messages);
        Assert.Contains("RewardData [1]: Duplicated data for reward [1]", Messages);
        Assert.Single(World.FindAll<Reward>());
    }
}
