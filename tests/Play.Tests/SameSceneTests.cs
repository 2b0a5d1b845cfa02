using System.Diagnostics;
using System.Text;
using Engine;

/// <summary>Runs the same scene in two processes.</summary>
public class SameSceneTests
{
    private const int Frames = 600;

    /// <summary>The other process plays a scene for a while and prints where everything is then.</summary>
    internal static void Run(string scene)
    {
        using var world = new World();
        world.Open(scene);
        Key[] keys = [Key.D, Key.W, Key.Space, Key.A];
        for (int frame = 0; frame < Frames; frame++)
        {
            if (frame % 50 == 0)
            {
                world.Input.Release(keys[(frame / 50 + 3) % 4]);
                world.Input.Press(keys[frame / 50 % 4]);
            }
            world.Step();
        }
        var dump = new StringBuilder();
        foreach (Transform each in world.FindAll<Transform>(includeInactive: true))
        {
            (Vector3 place, Quaternion turn) = (each.Position, each.Rotation);
            dump.Append($"{each.SceneObject} {place.x} {place.y} {place.z} {turn.x} {turn.y} {turn.z} {turn.w}\n");
        }
        Console.Write(dump);
    }

    [Theory]
    [InlineData("Arena")]
    [InlineData("Lockstep")]
    [InlineData("Glade")]
    public async Task Everything_ends_at_the_same_place(string scene)
    {
        string[] dumps = await Task.WhenAll(Play(scene), Play(scene));
        Assert.Contains("/Hips ", dumps[0]);
        Assert.Equal(dumps[0], dumps[1]);
    }

    private static async Task<string> Play(string scene)
    {
        using Process player = OtherProcess.Start(scene);
        string dump = await player.StandardOutput.ReadToEndAsync();
        await player.WaitForExitAsync();
        Assert.Equal(0, player.ExitCode);
        return dump;
    }
}
