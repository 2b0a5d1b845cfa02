/*
 * Hands derived tests a TestNet, whose Until updates server and world in turn while a test waits.
 */
using Engine;
using Relay;

/// <summary>A test with a server and connections to it.</summary>
public abstract class NetTest : WorldTest
{
    private readonly TestNet net;

    protected NetTest() => net = new(World);

    protected KorlinkClientManager Manager => net.Manager;

    /// <summary>
    /// The first read starts the server, so tests that never touch it run without one.
    /// </summary>
    protected RelayServer Server => net.Server;

    /// <summary>
    /// Evaluated anew at each use, so it also shows errors logged since.
    /// </summary>
    protected IEnumerable<string> Errors =>
        Logged.Where(entry => entry.Level == LogLevel.Error).Select(entry => entry.Text);

    public override void Dispose()
    {
        base.Dispose();
        net.Dispose();
    }

    protected void Until(Func<bool> condition) => net.Until(condition);

    protected KorlinkClient Connect(
        NetworkProtocol protocol = NetworkProtocol.Tcp,
        string cipher = "",
        byte[]? key = null
    ) => net.Connect(protocol, cipher, key);
}
