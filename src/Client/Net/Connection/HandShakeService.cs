namespace Korlink;

/// <summary>The first words on a connection.</summary>
public sealed class HandShakeService(Protocol protocol, TimeProvider time)
{
    private const string Version = "0.3.0";
    private const string Type = "velmo-socket";
    private const long NoAnswer = 300;

    private static readonly TimeSpan longestWait = TimeSpan.FromSeconds(10);

    private MessageHandler? callback;
    private ITimer? timer;

    /// <summary>The callback hears what the server says of the user, or after ten seconds that it said nothing.</summary>
    public void Request(JsonObject? user, MessageHandler? callback)
    {
        this.callback = callback;
        protocol.Send(
            PackageType.PKG_HANDSHAKE,
            new()
            {
                ["sys"] = new JsonObject { ["version"] = Version, ["type"] = Type },
                ["user"] = user ?? [],
            }
        );
        timer = time.CreateTimer(
            _ => DispatcherEx.RunOnMainThread(OnHandshakeTimeout),
            null,
            longestWait,
            Timeout.InfiniteTimeSpan
        );
    }

    public void InvokeCallback(JsonObject data)
    {
        timer?.Dispose();
        timer = null;
        data.TryAdd("code", 0L);
        callback?.Invoke(data, 0);
    }

    private void OnHandshakeTimeout()
    {
        if (timer != null)
            InvokeCallback(new() { ["code"] = NoAnswer });
    }
}
