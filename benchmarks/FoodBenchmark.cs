/*
 * Times OnFixedUpdate of 500 foods while 10 players stand in the same room. Run first empties the
 * tables, prepares a world and its scripts and loads the one row of food data, then adds players
 * to a Yard and lays the foods. All of this happens before the measurement.
 */
using Engine;
using KvPackSystem;
using Lockstep.Math;

/// <summary>500 foods that look for 10 players. Goal: less than 0.05 ms per step, without allocations.</summary>
public class FoodBenchmark : IBenchmark
{
    private const int Players = 10;
    private const int Foods = 500;

    private sealed class Yard : SoloRoom;

    public void Run()
    {
        DataTable.ClearAll();
        using var world = new World();
        ClientStart.Prepare(world);
        // The foodID of this row has to be the one that Lay passes to Init.
        LuaManager
            .Launch()
            .DoString(
                "FoodDataManager.InitFoodDataMap { { foodID = 1, prefab = 'Berry', foodType = 1 } }",
                "benchmark"
            );
        var yard = new SceneObject("Yard").AddComponent<Yard>();
        for (int i = 1; i <= Players; i++)
        {
            Player player = new SceneObject($"Player {i}").AddComponent<Player>();
            player.playerData.playerID = i;
            // Players stand at x = -5 to -50 and foods at x = 2 to 50, so at least 7 units lie
            // between them.
            player.transform3D.position = new(-i * 5, 0, 0);
            yard.AddCharacter(player);
        }
        var spawner = new SceneObject("Spawner").AddComponent<FoodSpawner>();
        Food[] foods = [.. Enumerable.Range(1, Foods).Select(id => Lay(spawner, id))];
        Measure.Report(
            $"{Foods} foods look out for {Players} players",
            500,
            calls =>
            {
                for (int i = 0; i < calls; i++)
                {
                    foreach (Food food in foods)
                        food.OnFixedUpdate();
                }
            }
        );
    }

    private static Food Lay(FoodSpawner spawner, int id)
    {
        Food food = new SceneObject($"Food {id}").AddComponent<Food>();
        // Rows of 25, two units apart: food 30 lies at x = 5 * 2 + 2 = 12 and z = 1 * 2 = 2.
        food.transform3D.position = new(id % 25 * 2 + 2, 0, id / 25 * 2);
        food.Init(spawner, foodID: 1, networkID: id);
        return food;
    }
}
