using Lockstep.Math;

namespace Lockstep;

// From one tick to the next: inputs leave, and the frames that are due become steps.
public partial class LockstepManager
{
    // So much play runs at most in a tick that finds too many frames.
    private static readonly LFloat longestTick = LFloat.one;
    private static readonly LFloat longestCatchUp = LFloat.three;

    /// <summary>From the start of a step to the end of its tick.</summary>
    private bool curRunning;

    /// <summary>One tick of the loop: 50 ms of play, or more where there is something to catch up on.</summary>
    public void DoUpdate()
    {
        if (!isLocalPlaying && !isReplay && missing.FindGap())
            state = State.ReplayCatchingUp;
        SendInputs();
        if (state == State.ReplayCatchingUp)
            CatchUp();
        else
            RunFrames(frames, FrameSupply.Buffer, longestTick);
    }

    /// <summary>Runs a step in which nobody does anything. A replay has it among its frames.</summary>
    public void ExecuteOneDefaultFrame()
    {
        if (!isReplay || !frames.TryDequeue(out LockstepFrame? frame))
            frame = LockstepFrame.DefualtValue;
        frame.frameID = frameID;
        ExecuteOneFrame(frame);
    }

    /// <summary>Runs fetched frames fast, until the pushed ones go on from there.</summary>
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
    /// One frame a tick, as long as no more than <paramref name="framesLeft"/> wait. The excess runs at once, for at most
    /// <paramref name="longest"/> seconds of play.
    /// </summary>
    private void RunFrames(Queue<LockstepFrame> queue, int framesLeft, LFloat longest)
    {
        // A recorded battle is there as a whole, but people want to watch it.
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
        // Not after a step that began another stage.
        if (curRunning)
            frameID++;
        World.FinishSimulatedStep();
    }

    /// <summary>Sends the inputs to the relay. Who plays alone has them right in the next frame.</summary>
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
