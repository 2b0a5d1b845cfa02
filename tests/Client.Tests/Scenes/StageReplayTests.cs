/*
 * Plays a stage with a StagePlayer, then plays its record in a new world and compares the two
 * dumps of the lockstep objects as text. Play does both runs in the same temporary folder, so the
 * second finds the replay file of the first. Errors logged during either run are collected and
 * fail the test at the end.
 */
using Engine;
using Lockstep;

/// <summary>Each stage can be watched again, from its record alone.</summary>
public sealed class StageReplayTests : IDisposable
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("replay");
    private readonly List<string> errors = [];

    public StageReplayTests() => Log.Written += Note;

    public void Dispose()
    {
        // The event is static and would keep this finished test attached.
        Log.Written -= Note;
        folder.Delete(recursive: true);
    }

    /// <param name="stage">A scene.</param>
    /// <param name="longest">Seconds, for stages that need more than somebody who only fights.</param>
    [Theory]
    [InlineData("Glade", 300f)]
    [InlineData("MoonGate", 120f)]
    [InlineData("LongNight", 120f)]
    [InlineData("Trials", 120f)]
    [InlineData("Summons", 200f)]
    [InlineData("Duel", 60f)]
    public void What_was_recorded_plays_to_the_same_end(string stage, float longest)
    {
        string played = Play(
            stage,
            isReplay: false,
            (world, _) =>
            {
                var player = new StagePlayer(world, Practice.Good);
                // Each Fight takes a quarter of a second, so 60 seconds allow 240 decisions.
                // Running out of time is no failure, since an unfinished battle can be compared as
                // well.
                for (
                    float time = 0f;
                    !RoomStatic.status.isBattleEnded && time < longest;
                    time += StagePlayer.ReactionTime
                )
                    player.Fight();
                world.Run(seconds: 4f); // The winner cheers.
            }
        );
        string replayed = Play(
            stage,
            isReplay: true,
            static (world, loop) =>
            {
                // The record decides how long the replay lasts: it steps until no frames are left.
                while (loop.frames.Count > 0)
                    world.Step(0.04f);
            }
        );
        Assert.Empty(errors);
        // Counts the characters that agree. The message then gives the offset of the last "rnd="
        // before the difference, which tells where in the dump to look.
        int parting = played.Zip(replayed).TakeWhile(static pair => pair.First == pair.Second).Count();
        Assert.True(
            played == replayed,
            $"They part at {played[..parting].LastIndexOf("rnd=", StringComparison.Ordinal)}"
        );
        // Two empty dumps would be equal too. Split returns one part more than there are marks, so
        // at least 999 are needed.
        Assert.InRange(played.Split("rnd=").Length, 1000, int.MaxValue);
    }

    /// <summary>Returns how everything stood in each step.</summary>
    private string Play(string stage, bool isReplay, Action<World, LockstepManager> play)
    {
        using var world = new World { Paths = new(AppContext.BaseDirectory, folder.FullName) };
        world.Open(stage);
        LockstepManager loop = LockstepManager.Instance!;
        // File, dumping and mode are set before the world runs on, so that they hold from the
        // first of these steps.
        loop.replayFile = Path.Combine(folder.FullName, "replay.txt");
        loop.dumpObjs = loop.saveInputsToLog = true;
        loop.isReplay = isReplay;
        world.Run(seconds: 0.5f);
        play(world, loop);
        BaseRoom.current!.SceneObject.Destroy();
        LockstepManager.Room = null;
        BaseRoom.SetSelfPlayerID(0);
        // The log has to be closed before it is read. Room and player ID are static and are reset
        // for the next run.
        loop.CloseLogFile();
        return File.ReadAllText(Path.Combine(world.Paths.PersistentData, "lockstep_objs_1.txt"));
    }

    private void Note(LogEntry entry)
    {
        // Warnings and plain messages are let through.
        if (entry.Level == LogLevel.Error)
            errors.Add(entry.Text);
    }
}
