using Korvane;

namespace Lockstep;

/// <summary>
/// The connection to the relay in a shared battle: sends inputs, and receives frames as they are created or on request.
/// The battle's code registers the receiver and sends heartbeats.
/// </summary>
internal sealed class RelayLink(LockstepManager loop)
{
    // Frames for three minutes, buffered while no steps run. Later ones are fetched when needed.
    private const int MaxFrames = 180 * LockstepManager.StepsPerSecond;

    private uint receiver;

    public RelayPing Ping { get; } = new();

    /// <summary>The number of the frame that the relay will push next; 0 if it hasn't pushed any.</summary>
    public int NextPushed { get; private set; }

    private static KorlinkClientManager? Net => KorlinkClientManager.Instance;

    /// <summary>Null without a connection.</summary>
    private static KorlinkClient? Client => Net?.replicatorClient is { IsSocketConnected: true } client ? client : null;

    /// <summary>Starts receiving the relay's frames.</summary>
    public void RegisterFrameReceiver()
    {
        if (receiver == 0 && !loop.isReplay && Net is { } net)
            receiver = net.RegisterNetEventRaw(net.replicatorClient, RelayProtocol.FrameRoute, TakePushedFrame);
    }

    public void UnregisterFrameReceiver()
    {
        if (receiver != 0 && Net is { replicatorClient: { } client } net)
            net.UnregisterNetEvent(client, RelayProtocol.FrameRoute, receiver);
        receiver = 0;
    }

    public void SendHeart()
    {
        if (Client is { } client)
            Ping.Send(Net!, client);
    }

    /// <summary>Sends the collected inputs. Without a connection they are kept for a later tick.</summary>
    public void Upload(InputCollector inputs)
    {
        if (!inputs.Frame.bSend || Client is not { } client)
            return;
        LockstepFrame.PlayerInputs own = inputs.Frame.playerInputs[0];
        Net!.Notify(
            client,
            RelayProtocol.UploadRoute,
            new JsonObject
            {
                ["clientGuid"] = Net.clientGuid,
                ["playerID"] = own.playerID,
                ["frameID"] = inputs.Frame.frameID,
                ["inputs"] = CommonExtern.ToJsonArray(own.inputs, input => input.ToJson()),
            }
        );
        inputs.MarkSent();
    }

    /// <summary>Requests frames; false without a connection.</summary>
    public bool Fetch(int first, int length, Action<object?> taken)
    {
        if (Client is not { } client)
            return false;
        var message = new JsonObject
        {
            ["clientGuid"] = Net!.clientGuid,
            ["frameID"] = first,
            ["length"] = length,
        };
        Net.Request(client, RelayProtocol.FetchRoute, message, (reply, _) => taken(reply));
        return true;
    }

    public LockstepFrame ClaimFrame(JsonObject json)
    {
        LockstepFrame frame = ObjectPool<LockstepFrame>.Claim();
        frame.FromJson(json);
        if (frame.frameID <= 0)
            Ping.NoteFirstFrame();
        return frame;
    }

    /// <summary>Returns a frame and its players' entries to their pools.</summary>
    public static void Release(LockstepFrame frame)
    {
        foreach (LockstepFrame.PlayerInputs entry in frame.playerInputs)
            ObjectPool<LockstepFrame.PlayerInputs>.Release(entry);
        ObjectPool<LockstepFrame>.Release(frame);
    }

    public void Leave()
    {
        UnregisterFrameReceiver();
        Ping.Clear();
        NextPushed = 0;
    }

    private void TakePushedFrame(object? message)
    {
        if (message is not JsonObject { Count: > 0 } json)
            return;
        LockstepFrame frame = ClaimFrame(json);
        bool isNext = loop.frames.Count == 0 || frame.frameID == NextPushed;
        bool isKnown = frame.frameID < loop.frameID || (!isNext && frame.frameID < NextPushed);
        if (isKnown || loop.frames.Count == MaxFrames)
        {
            Release(frame);
            return;
        }
        // After a gap, the frames before it are discarded and fetched again with the missing ones.
        if (!isNext)
            loop.DropWaitingFrames();
        loop.frames.Enqueue(frame);
        loop.allFrames.Add(frame);
        NextPushed = frame.frameID + 1;
    }
}
