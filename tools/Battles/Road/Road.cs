/*
 * Starts two player processes and leads them through a fight tick by tick. A process writes
 * SharedTime.Sign when its tick is used up and then blocks; Update counts these signs and, once
 * the running processes have reported, lets the relay make a frame and answers with an empty line.
 * When both have exited or the time limit has passed, End stops them, compares their logs and
 * collects the faults. Output handlers run on other threads and share ticks and Faults with the
 * caller. Call Update until IsOver, then read Faults, then Dispose.
 */
using System.Diagnostics;
using Engine;
using Lockstep;
using Relay;

namespace Battles;

/// <summary>
/// Two processes that start the game as players do, and meet in a fight over a relay. Their logs of it have to be the same.
/// </summary>
public sealed class Road : IDisposable
{
    public const string Mode = "travel";

    private const int Travellers = 2;

    private static readonly TimeSpan longestTime = TimeSpan.FromMinutes(10);

    private readonly int number;
    private readonly EventWaitHandle ticked;
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("road");
    private readonly RelayServer server = new();
    private readonly Battle battle;
    private readonly Process[] travellers;
    private readonly int[] ticks = new int[Travellers];
    private readonly long start = Stopwatch.GetTimestamp();
    /// <summary>
    /// Ticks released so far. A side whose count in ticks equals this is still busy: with passed at
    /// 5, counts of 6 and 5 mean that side 1 is being waited for.
    /// </summary>
    private int passed;

    /// <param name="ticked">Is set whenever <see cref="Update"/> may have something to do.</param>
    public Road(int number, EventWaitHandle ticked)
    {
        this.number = number;
        this.ticked = ticked;
        battle = new(server, Travellers);
        // Comes last, because Start reads number, and output may arrive at once and need ticked.
        travellers = [.. Enumerable.Range(0, Travellers).Select(Start)];
    }

    /// <summary>The differences and errors found, one line each.</summary>
    public List<string> Faults { get; } = [];

    public int ComparedSteps { get; private set; }

    public bool IsOver { get; private set; }

    /// <summary>Advances the shared time by one tick when all processes have finished the last one.</summary>
    /// <returns>False if a process hasn't finished yet.</returns>
    public bool Update()
    {
        server.Update();
        // Taken once, so that the checks below agree even if a process exits meanwhile. A side
        // that has exited no longer holds up the other.
        bool[] present = [.. travellers.Select(static traveller => !traveller.HasExited)];
        if (!present.Contains(true) || Stopwatch.GetElapsedTime(start) > longestTime)
        {
            End();
            return true;
        }
        for (int side = 0; side < Travellers; side++)
        {
            if (present[side] && Volatile.Read(ref ticks[side]) == passed)
                return false;
        }
        if (server.Sessions.Any(static session => session is { IsOpen: true, PlayerID: > 0 }))
            battle.MakeFrame();
        passed++;
        for (int side = 0; side < Travellers; side++)
        {
            if (present[side])
                travellers[side].StandardInput.WriteLine();
        }
        return true;
    }

    public void Dispose()
    {
        foreach (Process traveller in travellers)
        {
            Stop(traveller);
            traveller.Dispose();
        }
        server.Dispose();
        // With faults the folder stays, since the last fault names it as the place of the logs.
        if (Faults.Count == 0)
            folder.Delete(recursive: true);
    }

    internal static void Travel(int number, int side, string relay, string folder)
    {
        BetweenSteps.AreWatched = true;
        using var traveller = new Traveller(number, side, relay, folder);
        traveller.Travel();
    }

    private Process Start(int side)
    {
        Process traveller = Comparison.Start(Mode, $"{number}", $"{side}", $"127.0.0.1:{server.Port}", folder.FullName);
        traveller.OutputDataReceived += (_, line) =>
        {
            // Anything else that a process prints counts as a fault; null marks the end of its
            // output.
            if (line.Data == SharedTime.Sign)
            {
                Interlocked.Increment(ref ticks[side]);
                ticked.Set();
            }
            else if (line.Data != null)
                AddFault($"player {side}: {line.Data}");
        };
        traveller.BeginOutputReadLine();
        return traveller;
    }

    /// <summary>Ends a process and waits until all its output was received.</summary>
    private static void Stop(Process traveller)
    {
        if (!traveller.HasExited)
            traveller.Kill();
        // Without a timeout this also waits for the output handlers, so this process adds no more
        // faults afterwards.
        traveller.WaitForExit();
    }

    private void End()
    {
        IsOver = true;
        for (int side = 0; side < Travellers; side++)
        {
            // Asked before Stop, which kills a process that still runs. Its exit code then usually
            // adds a second fault.
            if (!travellers[side].HasExited)
                AddFault($"player {side} never came to the end");
            Stop(travellers[side]);
            if (travellers[side].ExitCode != 0)
                AddFault($"player {side} ended with {travellers[side].ExitCode}");
        }
        (ComparedSteps, string? parting) = FightLog.Compare(folder.FullName);
        if (parting != null)
            AddFault($"parted {parting}");
        if (Faults.Count > 0)
            AddFault($"the logs are in {folder}");
    }

    private void AddFault(string fault)
    {
        // The output handlers of both processes may get here at the same time.
        lock (Faults)
            Faults.Add($"Road {number}, {fault}");
    }
}
