using Engine;
using Lockstep.Math;

namespace Lockstep;

public partial class LockstepManager
{
    private const int MostWarnings = 100;

    private readonly List<GameplayObject> ticking = [];
    private readonly HashSet<int> unknownPlayers = [];

    /// <summary>From the start of a step to the end of its tick.</summary>
    private bool curRunning;

    /// <summary>Runs a step in which nobody does anything. A replay has it among its frames.</summary>
    public void ExecuteOneDefaultFrame()
    {
        if (!isReplay || !frames.TryDequeue(out LockstepFrame? frame))
            frame = LockstepFrame.DefualtValue;
        frame.frameID = frameID;
        ExecuteOneFrame(frame);
    }

    /// <summary>
    /// One frame a tick, as long as no more than <paramref name="framesLeft"/> wait. The excess runs at once, for at most
    /// <paramref name="longest"/> seconds of play.
    /// </summary>
    private void RunFrames(Queue<LockstepFrame> queue, int framesLeft, LFloat longest)
    {
        FlushInputs();
        // A recorded battle is there as a whole, but people want to watch it.
        if (isReplay)
            framesLeft = queue.Count;
        if (queue.Count > framesLeft)
        {
            RoomStatic.delayNetwork = 0;
            RunExcess(queue, framesLeft, longest);
        }
        else
        {
            CountShortage(queue.Count, framesLeft);
            if (queue.TryDequeue(out LockstepFrame? frame))
                ExecuteOneFrame(frame);
        }
        curRunning = false;
    }

    /// <summary>A pause that a step asks for begins after it.</summary>
    private void RunExcess(Queue<LockstepFrame> queue, int framesLeft, LFloat longest)
    {
        LFloat played = LFloat.zero;
        do
        {
            ExecuteOneFrame(queue.Dequeue());
            played += deltaTime;
        } while (queue.Count > framesLeft && played < longest && !IsPaused);
    }

    private static void CountShortage(int count, int framesLeft)
    {
        int before = RoomStatic.delayNetwork;
        RoomStatic.delayNetwork = count == 0 ? 2 : 1;
        RoomStatic.dropAll++;
        if (count == 0 && before == 2)
            RoomStatic.miss++;
        if (RoomStatic.showReciveLog is 1 or 3)
            Log.Error($"framesLeft1 {framesLeft} count {count} delayNetwork {before}");
    }

    private void ExecuteOneFrame(LockstepFrame frame)
    {
        curRunning = true;
        SaveInputs(frame);
        AdvanceRoomTime();
        ApplyFrameInputs(frame);
        TimeInfoManager.DoUpdate();
        if (Room is { } battle)
            Guard(battle, static battle => battle.OnFixedUpdate());
        Tick(Room?.Fighters);
        Guard(KvPhysicsManager.instance, static bodies => bodies.DoUpdate(DeltaTime));
        Tick(Room?.Foods);
        if (dumpObjs)
            DumpObjectsToLog();
        // Not after a step that began another stage.
        if (curRunning)
            RoomStatic.frameID = ++frameID;
        World.FinishSimulatedStep();
    }

    private void ApplyFrameInputs(LockstepFrame frame)
    {
        foreach (LockstepFrame.PlayerInputs entry in frame.playerInputs)
        {
            if (Room?.GetInputManager(entry.playerID) is { } player)
                player.ApplyInputs(entry.inputs);
            else if (unknownPlayers.Count < MostWarnings && unknownPlayers.Add(entry.playerID))
                Log.Warning($"Frame {frame.frameID} has inputs of player {entry.playerID}, who isn't here");
        }
    }

    /// <summary>Who joins in the middle waits for the next step, and who is gone has no turn.</summary>
    private void Tick(IReadOnlyList<GameplayObject>? objects)
    {
        for (int i = 0; i < objects?.Count; i++)
            ticking.Add(objects[i]);
        foreach (GameplayObject item in ticking)
        {
            if (item.IsAlive())
                Guard(item, static item => item.OnFixedUpdate());
        }
        ticking.Clear();
    }

    /// <summary>A fault in one part costs only this part its turn, on every client alike.</summary>
    private static void Guard<T>(T part, Action<T> run)
    {
        try
        {
            run(part);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, $"{part}");
        }
    }
}
