using System.Runtime.CompilerServices;
using Engine;

/// <summary>The memory of a world is freed after the world has ended.</summary>
public class EndedWorldTests
{
    [Fact]
    public void Nothing_static_keeps_a_world_that_has_ended()
    {
        string[] scenes = [ClientStart.FirstScene, "Glade", "Rivals", "Wardrobe", "Buffs"];
        WeakReference[] worlds = Array.ConvertAll(scenes, Play);
        // Work on other threads may hold a world a little longer.
        for (int attempt = 0; attempt < 100 && worlds.Any(static world => world.IsAlive); attempt++)
        {
            GC.Collect();
            GC.WaitForPendingFinalizers();
            Thread.Sleep(attempt);
        }
        Assert.Empty(worlds.Select(static world => world.Target).OfType<World>().Select(StaticFields.FindWayTo));
    }

    // A method of its own, so that no local variable holds the world.
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakReference Play(string scene)
    {
        using var world = new World { Paths = WorldTest.OwnPaths };
        world.Open(scene);
        world.Run(seconds: 5f);
        return new(world);
    }
}
