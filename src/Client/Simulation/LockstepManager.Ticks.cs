using Lockstep.Math;

namespace Lockstep;

// A tick sends inputs and runs the frames that are due as steps.
public partial class LockstepManager
{
    // The maximum time simulated in one tick, when there are too many frames.
    private static readonly LFloat longestTick = LFloat.one;
    private static readonly LFloat longestCatchUp = LFloat.three;

    // With more waiting frames, a second of play, the client is behind the others.
    private const int LongBacklog = StepsPerSecond;

    private bool isBehind;

    /// <summary>Whether a step was run in the current tick. True until the tick's end.</summary>
    private bool curRunning;

    /// <summary>One tick of the loop: simulates 50 ms, or more when catching up.</summary>
    public void DoUpdate()
    {
        if (!isLocalPlaying && !isReplay && missing.FindGap())
            state = State.ReplayCatchingUp;
        SendInputs();
        isBehind |= !isReplay && (state == State.ReplayCatchingUp || frames.Count > LongBacklog);
        if (state == State.ReplayCatchingUp)
            CatchUp();
        else
            RunFrames(frames, FrameSupply.Buffer, longestTick);
        if (state == State.NormalPlay && frames.Count <= FrameSupply.Buffer)
            isBehind = false;
    }

    /// <summary>
    /// For a player who leaves a fight of his own: runs one more step. What the last one has decided follows there, and a
    /// menu may have stopped time in between.
    /// </summary>
    internal void RunLastStep()
    {
        if (isStarted && running && isLocalPlaying && !IsPaused && !IsInStep)
            DoUpdate();
    }

    /// <summary>Runs a step without inputs, or the next frame of a replay.</summary>
    public void ExecuteOneDefaultFrame()
    {
        if (!isReplay || !frames.TryDequeue(out LockstepFrame? frame))
            frame = LockstepFrame.DefualtValue;
        frame.frameID = frameID;
        ExecuteOneFrame(frame);
    }

    /// <summary>Runs fetched frames quickly, until they reach the frames pushed by the relay.</summary>
    private void CatchUp()
    {
        missing.Fetch();
        RunFrames(missing.Frames, 0, longestCatchUp);
        if (!missing.HasCaughtUp())
            return;
        state = State.NormalPlay;
        missing.Clear();
        inputs.AddPresentStates(NextOpenFrame);
    }

    /// <summary>
    /// Runs one frame per tick, as long as no more than <paramref name="framesLeft"/> are waiting. Further frames run
    /// at once, up to <paramref name="longest"/> seconds of play.
    /// </summary>
    private void RunFrames(Queue<LockstepFrame> queue, int framesLeft, LFloat longest)
    {
        // All frames of a replay are waiting from the start, but should run at normal speed.
        if (isReplay)
            framesLeft = queue.Count;
        if (queue.Count > framesLeft)
        {
            FrameSupply.Found = FrameSupply.Level.Excess;
            RunExcess(queue, framesLeft, longest);
        }
        else
        {
            FrameSupply.CountShortage(queue.Count, framesLeft);
            if (queue.TryDequeue(out LockstepFrame? frame))
                ExecuteOneFrame(frame);
        }
        curRunning = false;
        inputs.AddHeldReleases(NextOpenFrame);
    }

    /// <summary>Runs frames until the queue is short enough. If a step requests a pause, stops after it.</summary>
    private void RunExcess(Queue<LockstepFrame> queue, int framesLeft, LFloat longest)
    {
        LFloat played = LFloat.zero;
        do
        {
            ExecuteOneFrame(queue.Dequeue());
            played += deltaTime;
        } while (queue.Count > framesLeft && played < longest && !IsPaused);
    }

    private void ExecuteOneFrame(LockstepFrame frame)
    {
        IsInStep = true;
        BetweenSteps.End();
        try
        {
            RunStep(frame);
        }
        finally
        {
            IsInStep = false;
            BetweenSteps.Begin(this);
        }
    }

    private void RunStep(LockstepFrame frame)
    {
        curRunning = true;
        recording?.Write(ReplayFile.ToLine(frame));
        step.Run(frame);
        if (dumpObjs)
            dump.Write(frameID, World.Paths.PersistentData, dumpRndDetails);
        Stepped?.Invoke();
        // False if the step has started another stage.
        if (curRunning)
            frameID++;
        World.FinishSimulatedStep();
    }

    /// <summary>Sends the inputs to the relay; in local play, adds them to the next frame.</summary>
    private void SendInputs()
    {
        if (state == State.NormalPlay && signals.TakeDue() is { } signal)
            AddInput(signal.key, signal.state, signal.dir);
        if (!isLocalPlaying)
            relay.Upload(inputs);
        else if (!isReplay || frames.Count == 0)
            MakeFrame();
    }

    private void MakeFrame()
    {
        LockstepFrame frame = inputs.Frame.bSend ? inputs.Frame : LockstepFrame.DefualtValue;
        frame.frameID = inputs.Frame.frameID = frameID;
        frames.Enqueue(frame);
        inputs.MarkSent();
    }
}
