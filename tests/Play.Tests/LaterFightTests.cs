using System.Diagnostics;
using Engine;
using Lockstep;
using Lockstep.Math;

/// <summary>
/// A fight must go the same way in a new process as in one that has shown others before, or two players would see
/// different ones.
/// </summary>
public sealed class LaterFightTests : IDisposable
{
    public const string Mode = "later";

    private const int Steps = 300;

    private static readonly string[] stages =
    [
        "Glade",
        "MoonGate",
        "LongNight",
        "Trials",
        "Melee",
        "Duel",
        "Summons",
        "Rivals",
        "Wardrobe",
        "Range",
    ];

    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("later");

    public void Dispose() => folder.Delete(recursive: true);

    /// <summary>The other process plays two stages, one after the other, and keeps the states of both.</summary>
    internal static void Run(string folder, string first, string later)
    {
        using var world = new World { Paths = GamePaths.Usual with { Personal = folder } };
        Scene scene = world.Open(first);
        Play(world, first);
        scene.ReplaceWith(later);
        world.Step();
        Play(world, later);
    }

    /// <summary>Sends the same keys in the same steps each time.</summary>
    private static void Play(World world, string stage)
    {
        LockstepManager loop = LockstepManager.Instance!;
        loop.dumpObjs = true;
        var chance = new System.Random(1);
        LockstepManager.Stepped += Act;
        world.Run(seconds: 0.1f);
        world.FindFirst<MeleeStage>()?.PlayAlone();
        Patience.Until(() => loop.frameID >= Steps, () => world.Step(0.04f));
        LockstepManager.Stepped -= Act;
        loop.CloseLogFile();
        File.Move(Path.Combine(world.Paths.PersistentData, "lockstep_objs_1.txt"), FileOf(world.Paths.Personal, stage));

        void Act()
        {
            if (chance.Next(4) > 0)
                return;
            BattleKeyState state = chance.Next(3) == 0 ? BattleKeyState.KeyUp : BattleKeyState.KeyDown;
            loop.AddInput((BattleKeyType)chance.Next(3), state, LVector3.zero);
            var way = new LVector3(chance.Next(-5, 6), 0, chance.Next(-5, 6));
            loop.AddInput(BattleKeyType.ChangeDir, BattleKeyState.KeyNone, way);
        }
    }

    /// <summary>Each process begins with another stage, and goes on with the one with which the next process begins.</summary>
    [Fact]
    public async Task Each_stage_goes_as_if_it_were_the_first()
    {
        await Parallel.ForAsync(
            0,
            stages.Length,
            new ParallelOptions { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount / 2) },
            async (i, _) =>
            {
                using Process process = OtherProcess.Start(Mode, HomeOf(i), stages[i], stages[Next(i)]);
                string log = await process.StandardOutput.ReadToEndAsync(CancellationToken.None);
                await process.WaitForExitAsync(CancellationToken.None);
                Assert.True(process.ExitCode == 0, log);
            }
        );
        Assert.All(
            Enumerable.Range(0, stages.Length),
            i =>
            {
                string stage = stages[Next(i)];
                string first = File.ReadAllText(FileOf(HomeOf(Next(i)), stage));
                string later = File.ReadAllText(FileOf(HomeOf(i), stage));
                Assert.Contains($"\n{Steps - 1}:\n", first);
                Assert.True(
                    first == later,
                    $"{stage} after {stages[i]}: {StageReplayTests.DescribeParting(first, later)}"
                );
            }
        );
    }

    private static int Next(int i) => (i + 1) % stages.Length;

    private static string FileOf(string home, string stage) => Path.Combine(home, $"{stage}.txt");

    private string HomeOf(int process) => Path.Combine(folder.FullName, $"{process}");
}
