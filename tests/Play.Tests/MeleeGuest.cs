/*
 * Plays a melee with random keys in a process of its own. Start passes its arguments to
 * OtherProcess, whose Run recognises Mode and hands them to Run here in the same order. Run steps
 * the world until the lockstep loop reaches the wanted frame, and ReadStates later takes the
 * dumped states from the same folder.
 */
using System.Diagnostics;
using Engine;
using Lockstep;
using Tarvex;

/// <summary>A client that fights over a relay in a process of its own, and dumps the state of all objects.</summary>
internal static class MeleeGuest
{
    public const string Mode = "melee";

    private static readonly Key[] keys = [Key.W, Key.A, Key.S, Key.D, Key.J, Key.K];

    /// <param name="isRestless">Comes from the lobby's meadow, and opens and closes panels all the time.</param>
    public static Process Start(string relay, string folder, int frames, bool isRestless) =>
        OtherProcess.Start(Mode, relay, folder, $"{frames}", $"{isRestless}");

    public static void Run(string relay, string folder, int frames, bool isRestless)
    {
        using var world = new World { Paths = GamePaths.Usual with { Personal = folder } };
        if (isRestless)
            VisitMeadow(world);
        else
            world.Open("Melee");
        world.Step();
        bool isPanelOpen = isRestless;
        if (isPanelOpen)
            LuaHelper.PauseGame(true);
        MeleeStage stage = world.FindFirst<MeleeStage>()!;
        stage.address = relay;
        stage.PlayTogether();
        LockstepManager loop = LockstepManager.Instance!;
        loop.dumpObjs = true;
        // The letters' sum gives the same keys for the same folder name in every process, which a
        // string's hash code would not: "ab" gives 97 + 98 = 195.
        var random = new System.Random(Path.GetFileName(folder).Sum(static letter => letter));
        while (loop.frameID < frames)
        {
            Key key = keys[random.Next(keys.Length)];
            if (random.Next(2) == 0)
                world.Input.Press(key);
            else
                world.Input.Release(key);
            if (isRestless && random.Next(40) == 0)
                LuaHelper.PauseGame(isPanelOpen = !isPanelOpen);
            // Steps last 10 to 59 ms, so clients don't share a rhythm. The sleep gives the relay
            // real time to answer.
            world.Step(random.Next(10, 60) / 1000f);
            Thread.Sleep(1);
        }
    }

    private static void VisitMeadow(World world)
    {
        Scene lobby = world.Open("Lobby");
        world.Assets.Find<SceneObject>("Managers")!.Copy().KeepAcrossScenes(); // As in the game.
        world.Run(seconds: 1f);
        world.Click(world.FindFirst<UiCamera>()!.GetComponent<Camera>()!, world.Find("Meadow")!.Transform.Position);
        world.Run(seconds: 5f);
        // The visit is meant to use up random numbers before the fight; without any, it would
        // prove nothing.
        if (UtilEx.rndCalls == 0)
            throw new InvalidOperationException("Nobody lives there");
        lobby.ReplaceWith("Melee");
        world.Step();
    }

    /// <summary>Returns the states that the client dumped before the frame <paramref name="frames"/>.</summary>
    public static string ReadStates(string folder, int frames)
    {
        string text = File.ReadAllText(
            Directory.GetFiles(folder, "lockstep_objs_1.txt", SearchOption.AllDirectories)[0]
        );
        // The loop can run past the wanted frame, so the text is cut before that frame's heading,
        // keeping the line break. Without such a heading all of it is returned.
        int end = text.IndexOf($"\n{frames}:\n", StringComparison.Ordinal);
        return end < 0 ? text : text[..(end + 1)];
    }
}
