/*
 * Chooses a mode by the shape of the arguments. For a plain COUNT, Compare splits the battles into
 * groups and gives each to a Comparison, which starts this program again in "client" mode; there
 * PlayBattles writes one line per battle to standard output for the parent to read. Standard
 * output is thus the protocol between the processes, and a change to its format must be made on
 * both ends. The modes that check something return 0 if all went well and 1 otherwise, while a
 * client that gets to its end returns 0 even if it logged errors.
 */
using System.Diagnostics;
using System.Globalization;
using System.Text;
using Battles;
using Engine;

const int BattlesPerProcess = 50;
const int StepsBetween = 20;

// Set before anything is formatted, so that numbers look the same whatever the regional settings
// of the machine.
CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
switch (args)
{
    case ["client", var side, var first, var count]:
        // No battle is traced as long as FIRST is at least 1, which is also its default.
        PlayBattles(int.Parse(side), int.Parse(first), int.Parse(count), traced: 0);
        return 0;
    // The client mode for roads has six arguments too; the literal "trace" in fifth place tells
    // this one apart.
    case ["client", var side, var first, var count, "trace", var traced]:
        PlayBattles(int.Parse(side), int.Parse(first), int.Parse(count), int.Parse(traced));
        return 0;
    case ["client", Road.Mode, var number, var side, var relay, var folder]:
        WriteErrors();
        Road.Travel(int.Parse(number), int.Parse(side), relay, folder);
        return 0;
    case ["road", var count]:
        return Walk(int.Parse(count), first: 1);
    case ["road", var count, var first]:
        return Walk(int.Parse(count), int.Parse(first));
    case ["long", var scene, var minutes]:
        return LongRun.Watch(scene, int.Parse(minutes)) ? 0 : 1;
    case [var text] when int.TryParse(text, out int count):
        return await Compare(count, first: 1);
    // This matches any two arguments, so it must stay below the case for "road" with a count,
    // which would otherwise end up here and fail to parse.
    case [var count, var first]:
        return await Compare(int.Parse(count), int.Parse(first));
    default:
        Console.WriteLine(
            """
            Plays random battles in two processes at a time and compares them step by step.
            Usage: dotnet run -c Release --project tools/Battles -- COUNT [FIRST]
            Where a battle parted, this writes down all of its steps, for SIDE 0 and 1 (FIRST+COUNT stand in the report):
                   dotnet run -c Release --project tools/Battles -- client SIDE FIRST COUNT trace BATTLE > FILE
            Lets two players walk from the login into a shared fight, and compares that, several at a time. COUNT is 1 to play
            the road FIRST again:
                   dotnet run -c Release --project tools/Battles -- road COUNT [FIRST]
            Lets the robots of a scene live for so many minutes, as fast as it goes, and tells what piles up:
                   dotnet run -c Release --project tools/Battles -- long SCENE MINUTES
            """
        );
        return 1;
}

static void WriteErrors() =>
    Log.Written += static entry =>
    {
        // The stack trace is folded into one line, because Comparison reads line by line and would
        // count each further line as a fault of its own.
        if (entry.Level is not (LogLevel.Info or LogLevel.Warning))
            Console.WriteLine($"{entry.Text} {entry.Exception?.StackTrace}".ReplaceLineEndings(" | "));
    };

static int Walk(int count, int first)
{
    long start = Stopwatch.GetTimestamp();
    (int clean, int walked, int steps) = (0, 0, 0);
    Roads.Walk(
        first,
        count,
        road =>
        {
            walked++;
            clean += road.Faults.Count == 0 ? 1 : 0;
            steps += road.ComparedSteps;
            road.Faults.ForEach(Console.WriteLine);
            Console.WriteLine($"{clean} of {walked} roads clean after {Stopwatch.GetElapsedTime(start):mm\\:ss}");
        }
    );
    Console.WriteLine($"{clean} of {count} fights stayed in step, compared at {steps} steps");
    return clean == count ? 0 : 1;
}

static void PlayBattles(int side, int first, int count, int traced)
{
    WriteErrors();
    using var client = new BattleClient(side);
    IEnumerable<int> battles = Enumerable.Range(first, count);
    // The two sides meet the same battle after different predecessors: of battles 1 to 3, side 0
    // plays 3 last and side 1 plays it first. A result that depends on leftovers of earlier
    // battles then parts.
    foreach (int battle in side == 0 ? battles : battles.Reverse())
    {
        var steps = new StringBuilder($"{battle}:");
        // The battles before the traced one are played as usual, so that it starts from the same
        // leftovers as in the reported run. That holds only with the FIRST and COUNT of the
        // report.
        if (battle == traced)
        {
            client.Play(battle, 1, static (step, text) => Console.WriteLine($"Step {step}\n{text}"));
            return;
        }
        client.Play(
            battle,
            StepsBetween,
            (step, text) => steps.Append(CultureInfo.InvariantCulture, $" {step}={BattleClient.Digest(text)}")
        );
        // Written after the battle has ended, so a crash in the middle leaves it without a line,
        // and the parent reports it as parted.
        Console.WriteLine(steps);
    }
}

static async Task<int> Compare(int count, int first)
{
    long start = Stopwatch.GetTimestamp();
    (int clean, int played, int steps) = (0, 0, 0);
    var gate = new Lock();
    // Each comparison keeps two processes busy, hence half the processors: 8 allow four pairs. The
    // lower limit of 1 serves a machine with a single processor, where the division gives 0.
    var pairs = new ParallelOptions { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount / 2) };
    await Parallel.ForEachAsync(
        Enumerable.Range(first, count).Chunk(BattlesPerProcess),
        pairs,
        async (battles, _) =>
        {
            // A chunk of a range has no gaps, so its first number and its length describe it
            // fully. A count of 120 gives chunks of 50, 50 and 20.
            var comparison = new Comparison(battles[0], battles.Length);
            await comparison.Run();
            // Groups finish on different threads. The lock guards the three sums and also keeps
            // the lines of one group together.
            lock (gate)
            {
                clean += comparison.Clean;
                steps += comparison.ComparedSteps;
                played += battles.Length;
                comparison.Faults.ForEach(Console.WriteLine);
                Console.WriteLine($"{clean} of {played} battles clean after {Stopwatch.GetElapsedTime(start):mm\\:ss}");
            }
        }
    );
    Console.WriteLine($"{clean} of {count} battles stayed in step, compared at {steps} steps");
    return clean == count ? 0 : 1;
}
