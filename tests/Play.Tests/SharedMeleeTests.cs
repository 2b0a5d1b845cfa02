/*
 * Plays a melee in separate guest processes and checks that a window that joins after another was
 * closed still arrives at the same states as the one that stayed. The test owns the relay and
 * makes the frames itself, so it decides at which frame a guest comes or goes. Guests write their
 * states to folders and report faults on their output.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using Engine;
using Relay;

/// <summary>The free-for-all between windows on one machine.</summary>
public sealed class SharedMeleeTests : WorldTest
{
    private const int LateStart = 300;
    private const int Break = 600;
    private const int Return = 900;
    private const int Frames = 1500;

    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("melee");
    private readonly RelayServer server = new();
    private readonly Battle battle;
    private readonly List<Process> guests = [];
    private readonly ConcurrentQueue<string> faults = [];

    public SharedMeleeTests() => battle = new(server, playerCount: 2);

    public override void Dispose()
    {
        // The guests go first: while they run, they may still use the server and write to the
        // folder that is deleted last.
        foreach (Process guest in guests)
        {
            guest.Kill();
            guest.Dispose();
        }
        server.Dispose();
        base.Dispose();
        folder.Delete(recursive: true);
    }

    [Fact]
    public void Who_comes_late_or_closes_the_window_and_comes_back_fights_the_same_fight()
    {
        Join("first", isRestless: true);
        Until(() => Present == 1);
        Play(LateStart);
        Process second = Join("second");
        Until(() => Present == 2);
        // The argument is the battle's total and not an addition: from 300 to 600, this makes 300
        // more frames.
        Play(Break);
        second.Kill();
        Until(() => Present == 1);
        Play(Return);
        Join("third");
        Until(() => Present == 2);
        Play(Frames);
        Until(() => guests.TrueForAll(static guest => guest.HasExited));

        Assert.Empty(faults);
        string states = ReadStates("first");
        Assert.Contains($"\n{Frames - 1}:\n", states);
        // The third window came after frame 900, yet its states must match from the first frame
        // on, so it has to make up for all that it missed.
        Assert.Equal(states, ReadStates("third"));
    }

    /// <summary>
    /// A closed session may still be listed, so it must also be open to count. This is how the test
    /// notices that the killed guest is gone.
    /// </summary>
    private int Present => server.Sessions.Count(static session => session is { IsOpen: true, PlayerID: > 0 });

    private Process Join(string name, bool isRestless = false)
    {
        Process guest = MeleeGuest.Start(
            $"127.0.0.1:{server.Port}",
            Path.Combine(folder.FullName, name),
            Frames,
            isRestless
        );
        guests.Add(guest);
        // Runs on another thread, hence the concurrent queue. Data is null when the output ends,
        // which the comparison with true takes care of.
        guest.OutputDataReceived += (_, line) =>
        {
            if (line.Data?.Contains("between two simulated steps") == true)
                faults.Enqueue(line.Data);
        };
        guest.BeginOutputReadLine();
        return guest;
    }

    private string ReadStates(string name) => MeleeGuest.ReadStates(Path.Combine(folder.FullName, name), Frames);

    private void Play(int frames)
    {
        Patience.Until(
            () => battle.FrameCount >= frames,
            () =>
            {
                battle.MakeFrame();
                Update();
            }
        );
    }

    private void Until(Func<bool> condition) => Patience.Until(condition, Update);

    private void Update()
    {
        server.Update();
        World.Step(0f);
        Thread.Sleep(2);
    }
}
