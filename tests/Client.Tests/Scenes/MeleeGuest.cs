/*
 * Runs a player with random keys in a process of his own and reads back the states that he wrote
 * down. Start launches that process with Mode as its first argument, Run plays there until the
 * given frame, and ReadStates cuts the file so that guests can be compared over the same frames.
 */
using System.Diagnostics;
using Engine;
using Lockstep;

/// <summary>Somebody who fights over a relay, in a process of his own, and writes down where everything is.</summary>
internal static class MeleeGuest
{
    public const string Mode = "melee";

    private static readonly Key[] keys = [Key.W, Key.A, Key.S, Key.D, Key.J, Key.K];

    public static Process Start(string relay, string folder, int frames) =>
        OtherProcess.Start(Mode, relay, folder, $"{frames}");

    public static void Run(string relay, string folder, int frames)
    {
        using var world = new World { Paths = new(AppContext.BaseDirectory, folder) };
        world.Open("Melee");
        world.Step();
        MeleeStage stage = world.FindFirst<MeleeStage>()!;
        stage.address = relay;
        stage.PlayTogether();
        LockstepManager loop = LockstepManager.Instance!;
        loop.dumpObjs = true;
        // The seed is the sum of the letters in the folder's name, so a folder repeats its keys.
        // Names with the same letters, such as "ab" and "ba", share a seed.
        var random = new System.Random(Path.GetFileName(folder).Sum(static letter => letter));
        while (loop.frameID < frames)
        {
            Key key = keys[random.Next(keys.Length)];
            if (random.Next(2) == 0)
                world.Input.Press(key);
            else
                world.Input.Release(key);
            // Steps last 10 to 59 milliseconds, so guests run at uneven rates.
            world.Step(random.Next(10, 60) / 1000f);
            Thread.Sleep(1);
        }
    }

    /// <summary>What it wrote down in the steps before <paramref name="frames"/>.</summary>
    public static string ReadStates(string folder, int frames)
    {
        string text = File.ReadAllText(
            Directory.GetFiles(folder, "lockstep_objs_1.txt", SearchOption.AllDirectories)[0]
        );
        // Cuts before the heading of that frame but keeps the line break; without such a heading
        // the whole text is returned.
        int end = text.IndexOf($"\n{frames}:\n", StringComparison.Ordinal);
        return end < 0 ? text : text[..(end + 1)];
    }
}
