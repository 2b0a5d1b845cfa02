/*
 * Runs treasure boxes and pots against script functions that record each reward request in
 * `asked`. A spawner creates a box, Interact opens it, and the request goes out in a later
 * simulation step, so the tests call Step before they read `Asked`. Pots instead react to bodies
 * that the physics manager moves into their trigger. Some tests redefine a request function to
 * record who the finder was.
 */
using Engine;
using Lockstep;
using Lockstep.Collision;

/// <summary>Boxes and pots, whose contents the scripts know.</summary>
public class TreasureTests : RoomTest
{
    private const string Box = """
        {
          "components": { "ClipPlayer": {}, "Vantrels": { "statesObject": "/States" }, "TreasureBox": {} },
          "children": [{ "name": "States", "components": { "TreasureBoxOpenState Open": { "name": "Open" } } }]
        }
        """;

    public TreasureTests()
        : base("")
    {
        World.Assets.Add("Box", Template.Read(World, Box, "Box"));
        // Box 4 needs key item 9, box 5 needs none, and box 6 names a template that is never
        // registered.
        Run(
            """
            RewardManager.InitTreasureBoxData { { treasureBoxID = 4, prefab = 'Box', keyItemID = 9 }, { treasureBoxID = 5, prefab = 'Box' }, { treasureBoxID = 6, prefab = 'Lost' } }
            asked = {}
            function RewardManager.LuaRequestTreasureBoxReward(request, id, guid) asked[#asked + 1] = id .. '/' .. guid end
            function RewardManager.LuaRequestPotReward(request, id) asked[#asked + 1] = 'pot ' .. id end
            """
        );
    }

    private string? Asked => Get<string>("table.concat(asked, ' ')");

    private static TreasureBoxSpawner MakeSpawner(int boxID, Action? onOpened = null)
    {
        var spawner = new SceneObject("Spawner").AddComponent<TreasureBoxSpawner>();
        spawner.Init(new() { treasureBoxID = boxID, treasureBoxGuid = 77 }, onOpened);
        return spawner;
    }

    [Fact]
    public void A_box_gives_once_to_whoever_opens_it()
    {
        int opened = 0;
        bool isCompleted = false;
        TreasureBoxSpawner spawner = MakeSpawner(5, () => opened++);
        spawner.Spawn();
        TreasureBox box = spawner.treasureBoxIns!;
        // A spawner that already has its box must not make another, hence the single box found
        // below.
        spawner.Spawn();
        Assert.Equal(box, Assert.Single(World.FindAll<TreasureBox>()));

        box.Interact(() => isCompleted = true);
        // A second Interact before the first has been carried out must not lead to a second
        // request or a second onOpened call.
        box.Interact(null);
        // Nothing is requested at the moment of the interaction, only once the simulation has
        // stepped.
        Assert.Equal("", Asked);
        Step(2);
        Assert.Equal(("5/77", 1, true, false), (Asked, opened, isCompleted, box.available));
        // A direct repeat is refused with a message, and the record stays at one entry.
        box.RequestRewards();
        Assert.Equal("5/77", Asked);
        Assert.Contains(Messages, text => text.StartsWith("Duplicated reward request for treasureBox"));

        // Release makes the spawner forget its box, so the next Spawn gives a different one.
        spawner.Release();
        spawner.Spawn();
        Assert.NotEqual(box, spawner.treasureBoxIns);
    }

    [Fact]
    public void Scripts_hear_on_every_client_who_has_opened_a_box()
    {
        Run("function RewardManager.LuaRequestTreasureBoxReward(request, id, guid, finder) asked[1] = finder end");
        TreasureBoxSpawner spawner = MakeSpawner(5);
        spawner.Spawn();
        // The box passes on its user as the finder, so the script receives player 2.
        spawner.treasureBoxIns!.user = Join(2);
        spawner.treasureBoxIns.Interact(null);
        Step(2);
        Assert.Equal("2", Asked);
    }

    [Fact]
    public void A_box_without_a_template_is_reported()
    {
        TreasureBoxSpawner spawner = MakeSpawner(6);
        spawner.Spawn();
        World.Run(seconds: 0.2f);
        Assert.Null(spawner.treasureBoxIns);
        Assert.Contains("Cannot find prefab [Lost] for treasure box [6]", Messages);
    }

    [Fact]
    public void Scripts_know_who_has_a_key()
    {
        // An ID missing from the table counts as having no key, unlike box 5, which is listed
        // without a keyItemID and so is open to everyone.
        Assert.False(RewardManager.HasKeyForTreasureBox(1));
        Assert.True(RewardManager.HasKeyForTreasureBox(5));
        Assert.False(RewardManager.HasKeyForTreasureBox(4));
        Run("function LuaFunctionHelper.ContainInventoryItem(item) return item == 9 end");
        Assert.True(RewardManager.HasKeyForTreasureBox(4));
        // The delegate is static and would otherwise stay set for later tests.
        LuaFunctionHelper.ContainInventoryItem = null;
    }

    /// <summary>
    /// Pot 3 reports its finder once, while a potID of 0 breaks without asking for anything.
    /// </summary>
    [Theory]
    [InlineData(3, "pot 3 of 2")]
    [InlineData(0, "")]
    public void A_pot_breaks_once_and_not_under_monsters(int potID, string asked)
    {
        Run(
            "function RewardManager.LuaRequestPotReward(request, id, finder) asked[#asked + 1] = 'pot ' .. id .. ' of ' .. finder end"
        );
        var item = new SceneObject("Pot");
        item.AddComponent<SphereCollider>().IsTrigger = true;
        item.AddComponent<Pot>().potID = potID;
        KvTransform monster = AddBody(new SceneObject("Wolf").AddComponent<Monster>());
        KvTransform runner = AddBody(Join(2));
        // Moves the body onto the pot at the origin and then 50 units away, with a physics update
        // after each move, so every call is one complete enter and leave.
        void Touch(KvTransform visitor)
        {
            foreach (int place in (int[])[0, 50])
            {
                visitor.position = new(place, 0, 0);
                KvPhysicsManager.instance.DoUpdate(LockstepManager.DeltaTime);
            }
        }
        Touch(monster);
        Assert.Equal("", Asked);
        Touch(runner);
        // The pot is already broken by now, so this touch must not add a second entry.
        Touch(runner);
        Assert.Equal(asked, Asked);
    }

    private static KvTransform AddBody(Character visitor)
    {
        var body = visitor.SceneObject.GetOrAddComponent<KvColliderProxy>();
        body.allColliderInfos = [new() { colType = EColType.Sphere, radius = 1 }];
        // Starts the body clear of the pot, so that it isn't touching before the first Touch.
        visitor.transform3D.position = new(50, 0, 0);
        KvPhysicsManager.instance.AddCollider(body);
        return visitor.transform3D;
    }
}
