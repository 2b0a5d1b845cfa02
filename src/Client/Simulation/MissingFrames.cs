namespace Lockstep;

/// <summary>
/// Fetches the frames between the next one to run and those pushed by the relay, after a late start or a lost
/// connection.
/// </summary>
internal sealed class MissingFrames(LockstepManager loop, RelayLink relay)
{
    // In seconds. After this time, an unanswered request is repeated.
    private const float LongestWait = 3f;

    /// <summary>When the next request may be sent.</summary>
    private float nextFetch;
    private int stage;

    /// <summary>The fetched frames, without gaps, beginning with the next one to run.</summary>
    public Queue<LockstepFrame> Frames { get; } = new();

    /// <summary>Whether frames are missing before the pushed ones.</summary>
    public bool FindGap() => FindNextPushed() is { } next && next.frameID > loop.frameID;

    /// <summary>Whether the next pushed frame is the next one to run.</summary>
    public bool HasCaughtUp() => FindNextPushed()?.frameID == loop.frameID;

    /// <summary>Requests missing frames from the relay, unless some are waiting or a request is pending.</summary>
    public void Fetch()
    {
        float now = loop.World.Clock.RealTime;
        if (Frames.Count > 0 || now < nextFetch)
            return;
        LockstepFrame? next = FindNextPushed();
        int length =
            next == null
                ? RelayProtocol.LongestFetch
                : System.Math.Min(RelayProtocol.LongestFetch, next.frameID - loop.frameID);
        FrameSupply.CatchUpEnd = next?.frameID ?? RelayProtocol.LongestFetch;
        int asked = stage;
        if (length > 0 && relay.Fetch(loop.frameID, length, reply => TakeAnswer(reply, asked)))
            nextFetch = now + LongestWait;
    }

    public void Clear()
    {
        Frames.Clear();
        nextFetch = 0f;
    }

    /// <summary>Replies to requests of earlier stages are ignored from now on.</summary>
    public void BeginStage()
    {
        stage++;
        Clear();
    }

    /// <summary>While catching up, adds the frames of a reply that continue the fetched ones.</summary>
    public void Take(object? reply, Func<JsonObject, LockstepFrame> read)
    {
        if (loop.state != LockstepManager.State.ReplayCatchingUp || reply is not JsonObject json)
            return;
        foreach (JsonObject item in json.NeedObjects("frames", RelayProtocol.LongestFetch))
        {
            LockstepFrame frame = read(item);
            if (frame.frameID == loop.frameID + Frames.Count)
                Frames.Enqueue(frame);
        }
        nextFetch = 0f;
    }

    /// <summary>The next pushed frame that hasn't been run. Removes older ones, which were also fetched.</summary>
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
