/*
 * Times entering a stage and then single lockstep frames of a crowded room. Enter loads the stage
 * in a world of its own, which is gone before Run makes the world for the second part. Fill
 * populates that one by hand with pillars, food, players and monsters, and begins the stage last,
 * when all of them have been set up. Run drives the frames itself through the LockstepManager that
 * Fill adds, so Fill has to come before the use of its Instance.
 */
using Engine;
using KvPackSystem;
using Lockstep;
using Lockstep.Collision;
using Lockstep.Math;
using Lua;

/// <summary>
/// A full room with 10 players, 30 moving monsters, 200 foods and 300 bodies. Goals: less than 0.25 ms per step,
/// without allocations, and less than 2 s for entering a prepared stage.
/// </summary>
public class RoomBenchmark : IBenchmark
{
    private const int Players = 10;
    private const int Monsters = 30;
    private const int Foods = 200;
    /// <summary>
    /// Counts the players and monsters too, so Fill adds only 300 - 10 - 30 = 260 pillars.
    /// </summary>
    private const int Bodies = 300;
    private const int OutOfReach = 100;

    /// <summary>Enough steps for the monsters to find the players.</summary>
    private const int StepsToMeet = 2000;

    public void Run()
    {
        Measure.Report("entering the first stage", 1, calls => Repeat(calls, Enter));
        using var world = new World();
        Room room = Fill(world);
        LockstepManager loop = LockstepManager.Instance!;
        // These frames are not timed. They bring the room to the state that is measured, with the
        // monsters among the players.
        Repeat(StepsToMeet, loop.ExecuteOneDefaultFrame);
        Measure.Report("a step of a full room", 500, calls => Repeat(calls, loop.ExecuteOneDefaultFrame));
        room.SceneObject.Destroy();
    }

    private static void Repeat(int calls, Action run)
    {
        for (int i = 0; i < calls; i++)
            run();
    }

    private static void Enter()
    {
        // The tables are static and outlive a world. Without this, a later round would find those
        // of the round before and not measure the whole load.
        DataTable.ClearAll();
        using var world = new World();
        ClientStart.Prepare(world);
        ClientStart.OpenPacks(world);
        world.LoadScene("Glade");
        world.Step();
    }

    private static Room Fill(World world)
    {
        DataTable.ClearAll();
        ClientStart.Prepare(world);
        ClientStart.OpenPacks(world);
        // The scripts have to run before the players are made, because the Lua code below uses
        // SkillDataManager and Heroes.
        LuaManager scripts = LuaManager.Launch();
        scripts.DoFile("stages/Glade.lua");
        new SceneObject("Loop").AddComponent<LockstepManager>();
        var home = new SceneObject("Room");
        new SceneObject("BattleConfigs").Transform.SetParent(home.Transform);
        Room room = home.AddComponent<Room>();
        var random = new Lockstep.Math.Random(1);
        // A random place on the ground, with x and z from -25 to 25. The fixed seed gives the same
        // room in every run, as long as the order of the calls stays the same.
        LVector3 Anywhere() => new(random.Range((LFloat)0, 50) - 25, 0, random.Range((LFloat)0, 50) - 25);

        for (int i = 0; i < Bodies - Players - Monsters; i++)
        {
            var pillar = new SceneObject($"Pillar {i}");
            pillar.AddComponent<KvTransform>().position = Anywhere();
            pillar.AddComponent<KvColliderProxy>().allColliderInfos.Add(new() { radius = LFloat.half });
        }
        var spawner = new SceneObject("Food").AddComponent<FoodSpawner>();
        for (int i = 0; i < Foods; i++)
        {
            var food = new SceneObject($"Food {i}").AddComponent<Food>();
            // Placed out of reach, so that the players don't eat it.
            food.transform3D.position = Anywhere() + LVector3.right * OutOfReach;
            // Food gets the network IDs 1000 to 1199, monsters 100 to 129 and players the numbers
            // 1 to 10, so no ID occurs twice. Larger counts must keep these ranges apart.
            food.Init(spawner, foodID: 1, networkID: 1000 + i);
        }
        SceneObject fighter = world.Assets.Find<SceneObject>("Fighters/Hero")!;
        for (int i = 1; i <= Players; i++)
        {
            SceneObject figure = fighter.Copy(Anywhere().ToVector3(), Quaternion.Identity);
            figure.Name = $"Player {i}";
            world.Assets.Find<SceneObject>("Knight")!.Copy().Transform.SetParent(figure.Transform);
            // The chunk first fills the skill cache for this player and then returns its data as a
            // table. With an attack of 1 against a billion health points, players don't kill each
            // other however long the measurement takes. Only player 1 is not a robot; the other
            // nine are.
            TableHandle data = scripts.DoString<TableHandle>(
                $"SkillDataManager.InitPlayerSkillCache({i}, Heroes.Knight) return {{ playerID = {i}, hero = 'Knight', faction = 1, maxHP = 1000000000, maxSP = 100, attack = 1, moveSpeed = 45000, isRobot = {(i > 1 ? "true" : "false")} }}",
                "benchmark"
            )!;
            figure.GetComponent<Player>()!.Initialize(data, null);
        }
        SpawnMonsters(room, Anywhere);
        Stage.Begin(room);
        return room;
    }

    private static void SpawnMonsters(Room room, Func<LVector3> anywhere)
    {
        // The monsters are not created here but asked for with a room command, which gets one
        // entry in monsterInfos for each child of Wave.
        var command = new RoomCommandData { commandType = RoomCommandType.SpawnMonster };
        var places = new SceneObject("Wave");
        for (int i = 0; i < Monsters; i++)
        {
            var place = new SceneObject($"Place {i}");
            place.AddComponent<KvTransform>().position = anywhere();
            place.Transform.SetParent(places.Transform);
            command.monsterData.monsterInfos.Add(
                new()
                {
                    monsterID = 1,
                    level = 1,
                    networkID = 100 + i,
                    faction = (int)FactionEnum.Monster,
                }
            );
        }
        // The handler is added to Wave only now, when all 30 places are its children and the
        // command is complete.
        RoomCommandImplementerManager.Instance!.AssignImplementer(command, places.AddComponent<RoomCommandHandler>());
    }
}
