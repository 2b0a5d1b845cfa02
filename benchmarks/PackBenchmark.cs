using System.Diagnostics;
using Engine;
using KvPackSystem;

/// <summary>
/// Asset packs. Goals: less than 1 µs for requesting a loaded asset, and less than 1.5 s from the game's start to its
/// first script. The first start of a process includes JIT compilation.
/// </summary>
public sealed class PackBenchmark : IBenchmark
{
    public void Run()
    {
        long start = Stopwatch.GetTimestamp();
        using (World world = Open())
        {
            world.LoadScene("Packs");
            while (LuaManager.Instance?.DoString<bool>("return GameMain ~= nil", "benchmark") != true)
                world.Step();
        }
        Console.WriteLine(
            $"  first start up to the scripts: {Stopwatch.GetElapsedTime(start).TotalMilliseconds:F0} ms"
        );

        using World other = Open();
        ResourceManager resources = ResourceManager.Instance;
        int answers = 0;
        Action<SceneObject?> count = _ => answers++;
        Measure.Report(
            "a template that is loaded",
            100_000,
            calls =>
            {
                for (int i = 0; i < calls; i++)
                    resources.LoadCharacter("Monsters/Troll", count);
            }
        );
    }

    private static World Open()
    {
        var world = new World();
        ClientStart.Prepare(world);
        Demos.AddTo(world);
        ClientStart.OpenPacks(world);
        return world;
    }
}
