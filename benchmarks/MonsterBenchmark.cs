using Engine;
using KvPackSystem;
using Lockstep.Collision;
using Lua;

/// <summary>
/// Spawning a monster from its pool, with its states, skills and effects, and scripts' queries about characters. Goals:
/// less than 0.5 ms and, apart from the query's own work, less than 1000 ns.
/// </summary>
public class MonsterBenchmark : IBenchmark
{
    private const string Shroom = "Monsters/Shroom";

    public void Run()
    {
        using var world = new World();
        ClientStart.Prepare(world);
        world.Assets.AddPacks(world.Paths.Content);
        world.LoadScene("Summons");
        world.Step();
        MeasureSpawn(world);
        MeasureCalls(LuaManager.Instance!);
    }

    private static void MeasureSpawn(World world)
    {
        SpawnPool pool = world.Pools.Find(PoolKey.MONSTER)!;
        SceneObject template = world.Assets.Find<SceneObject>(Shroom)!;
        var info = new MonsterSpawnInfo
        {
            monsterID = 1,
            networkID = 1000,
            level = 1,
            faction = (int)FactionEnum.Monster,
        };
        Measure.Report(
            "a monster comes out of its pool and returns",
            100,
            calls =>
            {
                for (int i = 0; i < calls; i++)
                {
                    SceneObject figure = pool.Spawn(template, default, Quaternion.Identity)!;
                    figure.GetComponent<Monster>()!.Init(null, info, null);
                    KvPhysicsManager.instance.AddCollider(figure.GetComponent<KvColliderProxy>()!);
                    pool.Despawn(figure);
                }
                world.Step(); // Removes what was destroyed, or it would pile up below the figure.
            }
        );
    }

    private static void MeasureCalls(LuaManager scripts)
    {
        MeasureCall(scripts, "a script asks for a player's HP", "GetPlayerHPByPlayerID(1)");
        MeasureCall(scripts, "a script asks for a side by name", "GetCharacterFaction('Knight')");
        MeasureCall(scripts, "a script asks for somebody unknown", "GetCharacterNetWorkID('Nobody')");
    }

    private static void MeasureCall(LuaManager scripts, string what, string call)
    {
        FunctionHandle loop = scripts.DoString<FunctionHandle>(
            $"return function(calls) local helper = CharacterHelper for i = 1, calls do helper.{call} end end",
            "=benchmark"
        )!;
        Measure.Report(what, 10_000, calls => loop.Call(calls));
    }
}
