using System.Runtime.CompilerServices;
using Engine;
using KvPackSystem;

/// <summary>The memory of a game that has ended, or of a scene that was left, is free for others.</summary>
public class EndedWorldTests
{
    [Fact]
    public void Nothing_static_keeps_a_world_that_has_ended()
    {
        string[] scenes = [ClientStart.FirstScene, "Glade", "Rivals", "Wardrobe", "Buffs"];
        WeakReference[] worlds = Array.ConvertAll(scenes, Play);
        Assert.Empty(FindWaysToLeft(worlds));
    }

    [Theory]
    [InlineData("Glade")]
    [InlineData("Trials")]
    [InlineData("Duel")]
    [InlineData("Wardrobe")]
    public void Nothing_keeps_the_characters_of_a_scene_that_was_left(string scene)
    {
        using var world = new World { Paths = WorldTest.OwnPaths };
        WeakReference[] characters = PlayAndLeave(world, scene);
        Assert.NotEmpty(characters);
        Assert.Empty(FindWaysToLeft(characters));
    }

    private static IEnumerable<string> FindWaysToLeft(WeakReference[] objects)
    {
        // Work on other threads may still have to end.
        for (int attempt = 0; attempt < 100 && objects.Any(static item => item.IsAlive); attempt++)
        {
            GC.Collect();
            GC.WaitForPendingFinalizers();
            Thread.Sleep(attempt);
        }
        return objects.Select(static item => item.Target).OfType<object>().Select(StaticFields.FindWayTo);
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

    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakReference[] PlayAndLeave(World world, string scene)
    {
        Scene left = world.Open(scene);
        world.Run(seconds: 1f);
        var player = new StagePlayer(world, Practice.Ordinary);
        for (float time = 0f; time < 10f; time += StagePlayer.ReactionTime)
            player.Fight();
        player.Rest();
        Character[] characters = world.FindAll<Character>();
        left.ReplaceWith("Lobby");
        world.Run(seconds: 2f);
        LuaManager.Instance!.DoString("collectgarbage()", "test"); // Also clears what ended calls left on the stack.
        return Array.ConvertAll(characters, static character => new WeakReference(character));
    }
}
