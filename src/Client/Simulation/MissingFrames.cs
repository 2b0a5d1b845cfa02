namespace Lockstep;

/// <summary>The frames between the next one to run and the pushed ones, which a client fetches that was away or came late.</summary>
internal sealed class MissingFrames(LockstepManager loop, RelayLink relay)
{
    private const string FetchRoute = "replicator.replicationHandler.fetchReplay";
    private const int LongestFetch = 100;

    // In ticks. A lost answer isn't waited for any longer.
    private const int LongestWait = 60;

    private int ticksLeft;
    private int stage;

    /// <summary>The frames that are here, one after the other from the next one to run.</summary>
    public Queue<LockstepFrame> Frames { get; } = new();

    /// <summary>Whether frames are missing before the pushed ones.</summary>
    public bool FindGap() => FindNextPushed() is { } next && next.frameID > loop.frameID;

    /// <summary>Whether the pushed frames go on from here.</summary>
    public bool HasCaughtUp() => FindNextPushed()?.frameID == loop.frameID;

    /// <summary>Asks the relay for missing frames, once a tick as long as there are some.</summary>
    public void Fetch()
    {
        if (Frames.Count > 0 || --ticksLeft >= 0)
            return;
        LockstepFrame? next = FindNextPushed();
        int length = next == null ? LongestFetch : System.Math.Min(LongestFetch, next.frameID - loop.frameID);
        FrameSupply.CatchUpEnd = next?.frameID ?? LongestFetch;
        int asked = stage;
        if (length > 0 && relay.Fetch(FetchRoute, loop.frameID, length, reply => TakeAnswer(reply, asked)))
            ticksLeft = LongestWait;
    }

    public void Clear()
    {
        Frames.Clear();
        ticksLeft = 0;
    }

    /// <summary>What is still on its way belongs to a stage that is over.</summary>
    public void BeginStage()
    {
        stage++;
        Clear();
    }

    /// <summary>Takes the frames of a reply that go on from those that are here, as long as some are missing.</summary>
    public void Take(object? reply, Func<JsonObject, LockstepFrame> read)
    {
        if (loop.state != LockstepManager.State.ReplayCatchingUp || reply is not JsonObject json)
            return;
        foreach (JsonObject item in json.NeedObjects("frames", LongestFetch))
        {
            LockstepFrame frame = read(item);
            if (frame.frameID == loop.frameID + Frames.Count)
                Frames.Enqueue(frame);
        }
        ticksLeft = 0;
    }

    /// <summary>Pushed frames may come twice, since they are fetched too.</summary>
    private LockstepFrame? FindNextPushed()
    {
        while (loop.frames.TryPeek(out LockstepFrame? next))
        {
            if (next.frameID >= loop.frameID)
                return next;
            loop.frames.Dequeue();
        }
        return null;
    }

    private void TakeAnswer(object? reply, int asked)
    {
        if (asked == stage)
            Take(reply, relay.ClaimFrame);
    }
}
