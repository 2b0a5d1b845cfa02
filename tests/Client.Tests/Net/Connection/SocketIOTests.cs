/*
 * Checks the socket.io client against a scripted WebSocket server. Listen opens an HttpListener on
 * a free port, and Serve then plays one fixed conversation on another thread, where each Say and
 * Hear has its place. The client answers the opening with 40 and the ping 2 with 3, and it counts
 * as connected once its 40 is confirmed. Messages begin with 42 and answers with 43, and a request
 * puts its number behind those digits.
 */
using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Text;

/// <summary>A server that speaks socket.io, text by text.</summary>
public class SocketIOTests : NetTest
{
    private readonly HttpListener listener;
    private readonly List<string> heard = [];
    /// <summary>
    /// Filled on the thread of Serve, so a test reads it only after that task is complete.
    /// </summary>
    private readonly List<string> received = [];
    private readonly string address;

    public SocketIOTests() => (listener, address) = Listen();

    public override void Dispose()
    {
        base.Dispose();
        listener.Close();
    }

    [Fact]
    public void Requests_notifications_and_pushes_have_their_digits()
    {
        Task server = Task.Run(Serve);
        int code = 0;
        KorlinkClientSocketIO client = Manager.NewClient(address, value => code = value);
        Until(() => code != 0);
        Assert.Equal(200, code);

        Manager.SetMainClient(client);
        Manager.RegisterNetEvent(client, "onNews", data => heard.Add($"news {data}"));
        Manager.Notify(client, "game.ready", new() { ["n"] = 1 });
        Manager.Request("game.ask", new JsonObject { ["n"] = 2 }, (data, _) => heard.Add($"answer {data}"));
        // Waits for both sides: heard is filled by the client, received by the server task.
        Until(() => heard.Count == 2 && server.IsCompleted);
        Assert.Equal(["""news {"n":3}""", """answer {"n":4}"""], heard);
        // The request carries the number 1 after 42, and the server answers it with 431. The
        // notification has no number, as no answer is expected.
        Assert.Equal(["40", "3", """42["game.ready",{"n":1}]""", """421["game.ask",{"n":2}]"""], received);
    }

    [Fact]
    public void A_server_that_is_not_there_gives_400()
    {
        listener.Stop();
        int code = 0;
        Manager.NewClient(address, value => code = value);
        Until(() => code != 0);
        Assert.Equal(400, code);
    }

    private async Task Serve()
    {
        HttpListenerContext context = await listener.GetContextAsync();
        WebSocket socket = (await context.AcceptWebSocketAsync(null)).WebSocket;
        await Say("""0{"sid":"a","pingInterval":25000}""");
        await Say("2");
        await Hear();
        await Hear();
        await Say("""40{"sid":"b"}""");
        await Hear();
        await Hear();
        // A text without a known beginning must be passed over, and the messages behind it must
        // still arrive.
        await Say("nonsense");
        await Say("""42["onNews",{"n":3}]""");
        await Say("""431[{"n":4}]""");

        Task Say(string text) =>
            socket.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, true, CancellationToken.None);

        async Task Hear()
        {
            // Each message must fit into these 1000 bytes, because only one read is made for it.
            byte[] text = new byte[1000];
            WebSocketReceiveResult result = await socket.ReceiveAsync(text, CancellationToken.None);
            received.Add(Encoding.UTF8.GetString(text, 0, result.Count));
        }
    }

    /// <summary>Listens on a free port. Tries again if another process has taken the port meanwhile.</summary>
    private static (HttpListener Listener, string Address) Listen()
    {
        for (int tries = 1; ; tries++)
        {
            // HttpListener can't choose a port itself, so a TcpListener on port 0 finds one and
            // releases it.
            using var free = new TcpListener(IPAddress.Loopback, 0);
            free.Start();
            string address = $"http://127.0.0.1:{((IPEndPoint)free.LocalEndpoint).Port}/";
            free.Stop();
            var listener = new HttpListener { Prefixes = { address } };
            try
            {
                listener.Start();
                return (listener, address);
            }
            catch (HttpListenerException) when (tries < 100)
            {
                listener.Close();
            }
        }
    }
}
