using Engine;

namespace Korlink;

/// <summary>The handshake that opens a connection.</summary>
public sealed class HandShakeService(Protocol protocol, TimeProvider time)
{
    private const string Version = "0.3.0";
    private const string Type = "velmo-socket";
    internal const long NoAnswer = 300;

    private static readonly TimeSpan longestWait = TimeSpan.FromSeconds(10);

    private MessageHandler? callback;
    private ITimer? timer;

    /// <summary>
    /// The callback gets the server's data about the user, or the code <see cref="NoAnswer"/> after ten seconds without
    /// an answer or when the connection ends.
    /// </summary>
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
        PostedWork main = World.Current.Posted;
        timer = time.CreateTimer(_ => main.Post(GiveUp), null, longestWait, Timeout.InfiniteTimeSpan);
    }

    public void InvokeCallback(JsonObject data)
    {
        timer?.Dispose();
        timer = null;
        data.TryAdd("code", 0L);
        if (callback != null)
            EventManager.Tell(callback, data, 0, "The handshake");
    }

    public void GiveUp()
    {
        if (timer != null)
            InvokeCallback(new() { ["code"] = NoAnswer });
    }
}
