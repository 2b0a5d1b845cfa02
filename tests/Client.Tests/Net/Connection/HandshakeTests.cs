/*
 * Plays the server by hand on a raw socket and checks what the client sends, answers and reports
 * at each stage of a connection. The constructor brings the client to the point where its hello
 * has been sent and the welcome is still due; Accept completes the handshake for the tests that
 * need it. Each package is a type byte, three bytes of length and a body. Time is a ManualTime, so
 * timeouts happen only in Pass, and what they cause on the main thread shows after World.Step. The
 * relay server of NetTest never starts here, as no test reads Server.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using Korlink;

/// <summary>The course of a connection, byte by byte, with a server that does only what a test says.</summary>
public class HandshakeTests : NetTest
{
    /// <summary>
    /// Has 51 bytes. It must stay below 256, because the tests write its length as a single byte.
    /// </summary>
    private const string Welcome = """{"code":200,"sys":{"heartbeat":3},"user":{"uid":5}}""";
    private const string Heartbeat = "03000000";

    private readonly ManualTime time = new();
    private readonly List<string> answers = [];
    private readonly KorlinkClient client;
    private readonly Socket server;
    /// <summary>
    /// Counts the disconnect events, which must come once however a connection ends.
    /// </summary>
    private int ends;

    public HandshakeTests()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        bool isConnected = false;
        int port = ((IPEndPoint)listener.LocalEndpoint).Port;
        client = new("127.0.0.1", port, NetworkProtocol.Tcp, () => isConnected = true, time: time);
        client.initProtos([], [], []);
        client.on(KorlinkClient.EVENT_DISCONNECT, 1, (_, _) => ends++);
        // The system completes the connection in the listener's queue, so this can block before
        // the client has been updated.
        server = listener.AcceptSocket();
        Until(() => isConnected);

        client.connect((data, _) => answers.Add($"{data}"));
        byte[] hello = Encoding.UTF8.GetBytes("""{"sys":{"version":"0.3.0","type":"velmo-socket"},"user":{}}""");
        // The hello has 59 bytes, so its head is 01 00 00 3B. X2 suffices for a length below 256.
        Assert.Equal($"010000{hello.Length:X2}{Convert.ToHexString(hello)}", Read(4 + hello.Length));
    }

    public override void Dispose()
    {
        base.Dispose();
        server.Dispose();
    }

    [Fact]
    public void However_the_bytes_are_cut_each_package_counts_once()
    {
        var pushed = new List<string>();
        client.on("hi", 1, (data, _) => pushed.Add($"{data}"));
        // The first cut falls inside the head, the next between head and body, and the third
        // package ends amid the head of the following one.
        Send([1]);
        Send([0, 0, (byte)Welcome.Length]);
        Send([.. Encoding.UTF8.GetBytes(Welcome), 4, 0, 0]);
        Assert.Equal("02000000", Read(4));
        // The answer is the user part of the welcome with the code 0 added, not the 200 that the
        // server sent.
        Assert.Equal("""{"uid":5,"code":0}""", Assert.Single(answers));

        // The leading 6 completes the head begun above: 6, 2, hi and {} make six bytes. The second
        // body has 2 + 2 + 7 = 11.
        Send([6, 6, 2, .. "hi{}"u8, 4, 0, 0, 11, 6, 2, .. "hi{\"n\":2}"u8]);
        Until(() => pushed.Count == 2);
        Assert.Equal(["{}", """{"n":2}"""], pushed);
    }

    [Fact]
    public void A_server_that_falls_silent_ends_the_connection_once()
    {
        Accept();
        time.Pass(6); // Just as long as allowed.
        // With a heartbeat of 3 seconds the client has sent one at 3 and one at 6.
        Assert.Equal(Heartbeat + Heartbeat, Read(8));
        World.Step();
        Assert.Equal(0, ends);

        time.Pass(3);
        World.Step();
        // The connection has already ended by itself, so this must not count a second end.
        client.disconnect();
        Assert.Equal(1, ends);
        Assert.Contains(Logged, static entry => entry.Text == "Heartbeat failed after 9000ms");
    }

    [Fact]
    public void What_came_while_the_game_stood_still_shows_that_the_server_lives()
    {
        using var heart = new HeartBeatService(TimeSpan.FromSeconds(3), client.getProtocol(), time);
        // The reset is queued before the timeout falls due, so World.Step runs it first and the
        // silence no longer counts. Nine seconds also stay below the ten that the handshake may
        // take.
        DispatcherEx.RunOnMainThread(heart.ResetTimeout); // As if a received package waited to be read.
        time.Pass(9);
        World.Step();
        Assert.Equal(0, ends);
    }

    [Fact]
    public void A_connection_that_ends_before_the_welcome_gives_300_once()
    {
        client.disconnect();
        Assert.Equal(["""{"code":300}"""], answers);
        time.Pass(10);
        World.Step();
        Assert.Single(answers);
        // On an ended connection the callback gets its 300 at once, within the call.
        client.connect((data, _) => answers.Add($"again {data}"));
        Assert.Equal("""again {"code":300}""", answers[^1]);
    }

    [Fact]
    public void Without_a_welcome_the_client_hears_300_after_ten_seconds()
    {
        // A welcome without a code is logged as an error but leaves the handshake open, so the
        // timeout still runs.
        Send([1, 0, 0, 2, .. "{}"u8]);
        Until(() => Errors.Any());
        // Before the handshake is complete a request is dropped, and its callback stays silent.
        client.request("a.b", (_, _) => answers.Add("never"));
        time.Pass(10);
        World.Step();
        Assert.Equal(["""{"code":300}"""], answers);
        Assert.Contains("Handshake error! Please check your handshake config.", Errors.Single());

        // A late welcome still completes the handshake.
        Accept();
        Assert.Equal(2, answers.Count);
    }

    [Fact]
    public void A_kick_is_the_end()
    {
        Accept();
        // A heartbeat follows the kick in the same bytes. It must cause neither an error nor a
        // second end.
        Send([5, 0, 0, 0, 3, 0, 0, 0]);
        Until(() => ends > 0);
        Assert.Equal(1, ends);
        Assert.False(client.IsSocketConnected);
        Assert.Empty(Errors);
    }

    [Fact]
    public void A_server_that_goes_ends_the_connection()
    {
        Accept();
        server.Close();
        Until(() => ends > 0);
        Assert.Equal(1, ends);
    }

    private void Accept()
    {
        Send([1, 0, 0, (byte)Welcome.Length, .. Encoding.UTF8.GetBytes(Welcome)]);
        Assert.Equal("02000000", Read(4));
    }

    /// <summary>Sends bytes and lets the client read them before any later ones.</summary>
    private void Send(byte[] bytes)
    {
        server.Send(bytes);
        Thread.Sleep(1);
        World.Step();
    }

    private string Read(int count)
    {
        // Waiting for all the bytes first lets a single Receive fill the array.
        Until(() => server.Available >= count);
        var bytes = new byte[count];
        server.Receive(bytes);
        return Convert.ToHexString(bytes);
    }
}
