/*
 * Starts this program twice as a client, once per side, and compares what the two processes print.
 * Each battle arrives as one line, such as "7: 0=AB 20=CD", with a step and a hash in each entry.
 * Run waits for both processes before it compares, so the results are complete once its task has
 * ended.
 */
using System.Diagnostics;

namespace Battles;

/// <summary>Plays the same battles in two processes under different conditions, one in reverse order.</summary>
public sealed class Comparison(int first, int count)
{
    /// <summary>
    /// With more faults than this, Run adds a line with the total; the list itself isn't shortened.
    /// </summary>
    private const int MaxDifferences = 3;

    /// <summary>The differences and errors found, one line each.</summary>
    public List<string> Faults { get; } = [];

    public int Clean { get; private set; }
    public int ComparedSteps { get; private set; }

    public async Task Run()
    {
        Dictionary<int, string>[] ends = await Task.WhenAll(Play(0), Play(1));
        for (int battle = first; battle < first + count; battle++)
        {
            // A battle that a process never reported, for instance because it ended early, becomes
            // an empty text here and counts as parted.
            string[] steps = [.. ends.Select(end => end.GetValueOrDefault(battle, ""))];
            if (steps[0] != "" && steps[0] == steps[1])
            {
                Clean++;
                // Entries are separated by single spaces, so "0=AB 20=CD" has one space and two
                // compared steps.
                ComparedSteps += steps[0].Count(character => character == ' ') + 1;
            }
            else
                Faults.Add($"Battle {battle} of {first}+{count} parted: {FindParting(steps)}");
        }
        if (Faults.Count > MaxDifferences)
            Faults.Add($"{count - Clean} battles of {first}+{count} parted");
    }

    /// <summary>
    /// Names the first entry that differs: "0=A 20=B" and "0=A 20=C" give "20=B against 20=C". If
    /// one side merely stops earlier, there is no such pair, and the numbers of entries are given
    /// instead.
    /// </summary>
    private static string FindParting(string[] steps)
    {
        string[] left = steps[0].Split(' ');
        string[] right = steps[1].Split(' ');
        int same = left.Zip(right).TakeWhile(static pair => pair.First == pair.Second).Count();
        return same < left.Length && same < right.Length
            ? $"{left[same]} against {right[same]}"
            : $"{left.Length} steps against {right.Length}";
    }

    /// <summary>Plays all battles in one process; returns their steps with hashes of the state.</summary>
    private async Task<Dictionary<int, string>> Play(int side)
    {
        using Process client = Start($"{side}", $"{first}", $"{count}");
        Dictionary<int, string> ends = [];
        while (await client.StandardOutput.ReadLineAsync() is { } line)
        {
            // A line without a number before its first ": " isn't a result. It is kept as a fault,
            // which is how errors logged by the client reach the report.
            if (line.Split(": ", 2) is [var battle, var steps] && int.TryParse(battle, out int number))
                ends[number] = steps;
            else
                Faults.Add($"{first}+{count}, side {side}: {line}");
        }
        // The output has been read to its end by now. Waiting first could block forever, with the
        // client stuck on a full pipe.
        await client.WaitForExitAsync();
        return ends;
    }

    internal static Process Start(params string[] arguments) =>
        Process.Start(
            new ProcessStartInfo("dotnet", [typeof(Comparison).Assembly.Location, "client", .. arguments])
            {
                RedirectStandardInput = true,
                RedirectStandardOutput = true,
            }
        )!;
}
