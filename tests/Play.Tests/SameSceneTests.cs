/*
 * Checks that a scene driven by the same keys ends with each object at the same position and
 * rotation in two separate processes. The test starts both at once, each with a folder of its own,
 * and compares what they print; Run is the part that plays and prints in such a process.
 */
using System.Diagnostics;
using System.Text;
using Engine;

/// <summary>Runs the same scene in two processes.</summary>
public sealed class SameSceneTests : IDisposable
{
    private const int Frames = 600;

    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("scene");

    public void Dispose() => folder.Delete(recursive: true);

    /// <summary>The other process plays a scene for a while and prints where everything is then.</summary>
    internal static void Run(string scene, string folder)
    {
        using var world = new World { Paths = GamePaths.Usual with { Personal = folder } };
        world.Open(scene);
        Key[] keys = [Key.D, Key.W, Key.Space, Key.A];
        for (int frame = 0; frame < Frames; frame++)
        {
            // Each key is held for 50 frames. Adding 3 modulo 4 gives the key before: frame 50
            // releases D and presses W, and frame 0 releases A, which isn't down yet.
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
        string[] dumps = await Task.WhenAll(Play(scene, "one"), Play(scene, "other"));
        // Proves that a character's skeleton was in the scene; two empty dumps would be equal too.
        Assert.Contains("/Hips ", dumps[0]);
        Assert.Equal(dumps[0], dumps[1]);
    }

    private async Task<string> Play(string scene, string player)
    {
        using Process process = OtherProcess.Start(scene, Path.Combine(folder.FullName, player));
        // Read before waiting for the exit, because a process whose output pipe is full would
        // block and not end.
        string dump = await process.StandardOutput.ReadToEndAsync();
        await process.WaitForExitAsync();
        Assert.Equal(0, process.ExitCode);
        return dump;
    }
}
