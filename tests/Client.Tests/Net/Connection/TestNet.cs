using Engine;
using Relay;

/// <summary>Clients and a server that are updated in turn on the same thread.</summary>
public sealed class TestNet(World world) : IDisposable
{
    private RelayServer? server;

    public KorlinkClientManager Manager { get; } = new SceneObject("Net").AddComponent<KorlinkClientManager>();

    public RelayServer Server => server ??= new();

    public void Dispose() => server?.Dispose();

    /// <summary>Updates the server and the clients until a condition holds.</summary>
    public void Until(Func<bool> condition)
    {
        Patience.Until(condition, Update);

        void Update()
        {
            server?.Update();
            world.Step(0f);
            Thread.Sleep(0);
        }
    }

    /// <summary>Connects a client and makes it the main one.</summary>
    public KorlinkClient Connect(NetworkProtocol protocol = NetworkProtocol.Tcp, string cipher = "", byte[]? key = null)
    {
        int port = protocol == NetworkProtocol.Kcp ? Server.KcpPort : Server.Port;
        int code = 0;
        KorlinkClient client = Manager.NewClient($"127.0.0.1:{port}", protocol, value => code = value);
        Until(() => code != 0);
        Assert.Equal(200, code);
        Manager.InitProtos(client, dict: true);
        Manager.SetEncrypt(client, key ?? [], cipher);
        object? answer = null;
        Manager.Connect(client, data => answer = data);
        Manager.SetMainClient(client);
        Until(() => answer != null);
        return client;
    }
}
