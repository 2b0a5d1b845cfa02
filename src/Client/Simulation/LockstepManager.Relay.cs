using Engine;
using Lockstep.Math;

namespace Lockstep;

// With others, inputs go to the relay, and frames come from there: pushed as they are made, or fetched when some are
// missing. Whoever runs the battle registers for them and sends heartbeats.
public partial class LockstepManager
{
    private const string UploadRoute = "replicator.replicationHandler.uploadCharState";
    private const string FetchRoute = "replicator.replicationHandler.fetchReplay";
    private const string HeartRoute = "replicator.replicationHandler.heartBeat";
    private const string FrameRoute = "onCharStateChange";
    private const int LongestFetch = 100;

    // In ticks. A lost answer isn't waited for any longer.
    private const int LongestWait = 60;

    // Three minutes of frames, while nothing runs. Those beyond are fetched later.
    private const int MostFrames = 3600;
    private const int MostPings = 6;

    private static readonly LFloat longestCatchUp = LFloat.three;

    /// <summary>Fetched frames, which follow each other from the next one to run.</summary>
    private readonly Queue<LockstepFrame> missinFrames = new();
    private readonly List<int> pingList = [];
    private uint charCallID;
    private int fetchTicksLeft;
    private int nextPushed;
    private int stage;
    private long sendHeartTime;

    /// <summary>When the relay made frame 0, on our clock.</summary>
    private long guassStartTime;

    /// <summary>Milliseconds to the relay and back, on average.</summary>
    public int pingTime { get; private set; }

    /// <summary>Milliseconds since the relay made frame 0.</summary>
    public long realServerTime => NowUTCMillisecond() - guassStartTime;

    private static KorlinkClientManager? Net => KorlinkClientManager.Instance;

    /// <summary>Null while nothing can be sent.</summary>
    private static KorlinkClient? RelayClient =>
        Net?.replicatorClient is { IsSocketConnected: true } client ? client : null;

    /// <summary>Takes the relay's frames from now on.</summary>
    public void RegisterFrameReceiver()
    {
        if (charCallID == 0 && !isReplay && Net is { } net)
            charCallID = net.RegisterNetEventRaw(net.replicatorClient, FrameRoute, TakePushedFrame);
    }

    public void UnregisterFrameReceiver()
    {
        if (charCallID != 0 && Net is { replicatorClient: { } client } net)
            net.UnregisterNetEvent(client, FrameRoute, charCallID);
        charCallID = 0;
    }

    /// <summary>Measures the way to the relay. Once a second is enough.</summary>
    public void SendHeart()
    {
        if (RelayClient is not { } client)
            return;
        sendHeartTime = NowUTCMillisecond();
        var message = new JsonObject { ["uid"] = Net!.clientGuid, ["latencyMs"] = pingTime };
        Net.RequestRaw(client, HeartRoute, message, TakeHeart);
    }

    private void TakeHeart(object? reply, int milliseconds)
    {
        long now = NowUTCMillisecond();
        pingList.Add(milliseconds);
        pingTime = pingList.Sum() / pingList.Count;
        if (pingList.Count > MostPings)
            pingList.Clear();
        if (reply is JsonObject json)
            guassStartTime = now - (now - sendHeartTime) / 2 - json.NeedLong("sendTime");
    }

    private void UploadInputs()
    {
        // What can't leave now does so later, as far as it still counts by then.
        if (!curFrame.bSend || RelayClient is not { } client)
            return;
        LockstepFrame.PlayerInputs own = curFrame.playerInputs[0];
        Net!.Notify(
            client,
            UploadRoute,
            new JsonObject
            {
                ["clientGuid"] = Net.clientGuid,
                ["playerID"] = own.playerID,
                ["frameID"] = curFrame.frameID,
                ["inputs"] = CommonExtern.ToJsonArray(own.inputs, input => input.ToJson()),
            }
        );
        oldFrame.UpdateInputs(curFrame);
        curFrame.bSend = false;
    }

    private void TakePushedFrame(object? message)
    {
        if (message is not JsonObject { Count: > 0 } json)
            return;
        LockstepFrame frame = ClaimFrame(json);
        bool isNext = frames.Count == 0 || frame.frameID == nextPushed;
        bool isKnown = frame.frameID < frameID || (!isNext && frame.frameID < nextPushed);
        if (isKnown || frames.Count == MostFrames)
        {
            Release(frame);
            return;
        }
        // After a gap, what waited before it is fetched again together with the gap.
        if (!isNext)
            frames.Clear();
        frames.Enqueue(frame);
        allFrames.Add(frame);
        nextPushed = frame.frameID + 1;
    }

    private LockstepFrame ClaimFrame(JsonObject json)
    {
        LockstepFrame frame = Korvane.ObjectPool<LockstepFrame>.Claim();
        frame.FromJson(json);
        if (frame.frameID <= 0)
            guassStartTime = NowUTCMillisecond();
        return frame;
    }

    /// <summary>After a time without connection, frames are missing before the next one.</summary>
    private void LookForGap()
    {
        DropOldFrames();
        if (frames.TryPeek(out LockstepFrame? next) && next.frameID > frameID)
            state = State.ReplayCatchingUp;
    }

    /// <summary>Fetches what is missing and runs it fast, until the pushed frames go on from there.</summary>
    private void CatchUp()
    {
        if (missinFrames.Count == 0 && --fetchTicksLeft < 0)
            FetchMissingFrames();
        RunFrames(missinFrames, 0, longestCatchUp);
        DropOldFrames();
        if (!frames.TryPeek(out LockstepFrame? next) || next.frameID != frameID)
            return;
        state = State.NormalPlay;
        missinFrames.Clear();
        fetchTicksLeft = 0;
    }

    /// <summary>Pushed frames may come twice, since they are fetched too.</summary>
    private void DropOldFrames()
    {
        while (frames.TryPeek(out LockstepFrame? next) && next.frameID < frameID)
            frames.Dequeue();
    }

    private void FetchMissingFrames()
    {
        int length = frames.TryPeek(out LockstepFrame? next)
            ? System.Math.Min(LongestFetch, next.frameID - frameID)
            : LongestFetch;
        RoomStatic.stopFrameID = next?.frameID ?? LongestFetch;
        if (length <= 0 || RelayClient is not { } client)
            return;
        fetchTicksLeft = LongestWait;
        int asked = stage;
        var message = new JsonObject
        {
            ["clientGuid"] = Net!.clientGuid,
            ["frameID"] = frameID,
            ["length"] = length,
        };
        Net.Request(client, FetchRoute, message, (reply, _) => TakeFetchedFrames(reply, asked));
    }

    private void TakeFetchedFrames(object? reply, int asked)
    {
        if (asked != stage || state != State.ReplayCatchingUp || reply is not JsonObject json)
            return;
        foreach (JsonObject item in json.NeedObjects("frames", LongestFetch))
        {
            LockstepFrame frame = ClaimFrame(item);
            if (frame.frameID == frameID + missinFrames.Count)
                missinFrames.Enqueue(frame);
        }
        fetchTicksLeft = 0;
    }

    private void LeaveRelay()
    {
        UnregisterFrameReceiver();
        pingList.Clear();
        guassStartTime = 0;
        pingTime = 0;
    }

    /// <summary>What is still on its way belongs to a stage that is over.</summary>
    private void ForgetMissingFrames()
    {
        stage++;
        missinFrames.Clear();
        fetchTicksLeft = 0;
    }
}
