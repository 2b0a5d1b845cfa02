/*
 * Exercises requests, notifications, pushes and the ends of connections against the relay server,
 * over TCP and partly over KCP. A test puts its handlers into Server.Requests, connects, and sends
 * through Ask, which uses the main client that Connect has set last. Answers and listeners write
 * to heard, whose order is what most checks compare. Handlers and callbacks run only while Until
 * updates both sides, so a test sends first and then waits.
 */
using System.Net;
using System.Net.Sockets;
using Engine;

public class RequestTests : NetTest
{
    private readonly List<string> heard = [];

    [Theory]
    [InlineData(NetworkProtocol.Tcp)]
    [InlineData(NetworkProtocol.Kcp)]
    public void Answers_find_their_requests_and_pushes_their_listeners(NetworkProtocol protocol)
    {
        Server.Requests["test.add"] = (session, message) =>
        {
            // The push leaves before the answer is returned, so the listeners are heard ahead of
            // it.
            session.Push("onAdd", message);
            return new() { ["sum"] = message.GetInt("a") + message.GetInt("b") };
        };
        KorlinkClient client = Connect(protocol);
        uint first = Listen(client, "onAdd", "first");
        // Listeners get consecutive numbers, and they are called in the order of registration.
        Assert.Equal(first + 1, Listen(client, "onAdd", "second"));

        Ask("test.add", new() { ["a"] = 1, ["b"] = 2 });
        Until(() => heard.Count == 3);
        Assert.Equal(["""first {"a":1,"b":2}""", """second {"a":1,"b":2}""", """{"sum":3}"""], heard);

        Manager.UnregisterNetEvent(client, "onAdd", first);
        heard.Clear();
        // A notification runs the same handler, but its sum of 11 reaches nobody; only its push is
        // heard. That makes three entries again.
        Manager.Notify(client, "test.add", new JsonObject { ["a"] = 5, ["b"] = 6 });
        Ask("test.add", new() { ["a"] = 3, ["b"] = 4 });
        Until(() => heard.Count == 3);
        Assert.Equal(["""second {"a":5,"b":6}""", """second {"a":3,"b":4}""", """{"sum":7}"""], heard);
    }

    [Fact]
    public void Messages_travel_by_their_fields_and_enciphered()
    {
        // Makes new objects at each call, so the two tables share none.
        JsonObject Fields() => new() { ["test.echo"] = new JsonObject { ["required string text"] = 1L } };
        ProtoManager.InitOrignalProtos(Fields(), Fields(), []);
        Server.Requests["test.echo"] = (_, message) => message;
        // Both ends need the same key, and the server has to hold it before the first message
        // arrives.
        Server.Cipher = new([1, 2, 3]);
        Connect(cipher: "rc4", key: [1, 2, 3]);
        // The connection keeps the fields it took in Connect, as the loss of unknown below shows,
        // while the shared tables are already empty for other tests.
        ProtoManager.InitOrignalProtos([], [], []);

        Ask("test.echo", new() { ["text"] = "häh?", ["unknown"] = 1 });
        Until(() => heard.Count == 1);
        Assert.Equal("""{"text":"häh?"}""", heard[0]);
        Assert.Empty(Errors);
    }

    [Fact]
    public void The_log_tells_who_talked_but_not_what_was_said()
    {
        Server.Requests["user.login"] = (_, message) => message;
        Connect();
        Ask("user.login", new() { ["token"] = "hidden" });
        Until(() => heard.Count == 1);
        // The route and the time may be logged, the content may not.
        Assert.Contains(Logged, entry => entry.Text == "[Korlink]Send:[user.login]");
        Assert.Contains(Logged, entry => entry.Text.StartsWith("[Korlink]Received [user.login] in "));
        Assert.DoesNotContain(Logged, entry => entry.Text.Contains("hidden"));
    }

    [Fact]
    public void Connections_end_with_the_game()
    {
        // Connect makes the newest client the main one, so this one shows that the others are
        // closed too.
        KorlinkClient unused = Connect();
        KorlinkClient main = Connect();
        World.Dispose();
        Assert.False(unused.IsSocketConnected || main.IsSocketConnected);
    }

    [Fact]
    public void A_slow_net_that_cuts_and_loses_changes_no_order()
    {
        Server.Requests["test.echo"] = (_, message) => message;
        KorlinkClient client = Connect();
        client.simulatedLag = 10;
        // Set only after Connect, so that the handshake is neither delayed nor counted among the
        // messages to drop.
        Server.Net = new()
        {
            Delay = 10,
            PieceSize = 3,
            DropEvery = 4,
        };
        for (int i = 1; i <= 8; i++)
            Ask("test.echo", new() { ["n"] = i });
        // Of eight messages the fourth and the eighth are lost, which leaves six answers.
        Until(() => heard.Count == 6);
        // In {"n":1} the digit stands at index 5, which works only for numbers below 10.
        Assert.Equal([1, 2, 3, 5, 6, 7], heard.Select(text => text[5] - '0'));
    }

    [Theory]
    [InlineData(NetworkProtocol.Tcp)]
    [InlineData(NetworkProtocol.Kcp)]
    public void Two_megabytes_arrive_whole(NetworkProtocol protocol)
    {
        Server.Requests["test.echo"] = (_, message) => message;
        Connect(protocol);
        // 250,000 numbers of eight digits make two million characters. No two blocks are equal, so
        // a lost, doubled or swapped piece would show.
        string text = string.Concat(Enumerable.Range(0, 2_000_000 / 8).Select(i => $"{i:D8}"));
        string? echo = null;
        Manager.Request(
            "test.echo",
            new JsonObject { ["text"] = text },
            (data, _) => echo = ((JsonObject)data!).GetString("text")
        );
        Until(() => echo != null);
        Assert.True(text == echo);
    }

    /// <summary>A listener whose queue is full drops requests to connect, as a machine does that is switched off.</summary>
    [Fact]
    public void A_server_that_doesn_t_answer_counts_as_missing_after_ten_seconds()
    {
        using var silent = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        silent.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        silent.Listen(0);
        var server = (IPEndPoint)silent.LocalEndPoint!;
        // Takes the only place in the queue, so that the client under test gets no reply.
        using var first = new TcpClient();
        first.Connect(server);
        var time = new ManualTime();
        bool isOver = false;
        using var client = new KorlinkClient(
            "127.0.0.1",
            server.Port,
            NetworkProtocol.Tcp,
            () => isOver = true,
            0,
            time
        );
        time.Pass(seconds: 9);
        // The callback runs on the main thread, so without this step a call that came too early
        // would go unnoticed.
        World.Step();
        Assert.False(isOver);
        time.Pass(seconds: 1);
        // The callback reports success and failure alike; only IsSocketConnected below tells that
        // it failed.
        Until(() => isOver);
        Assert.False(client.IsSocketConnected);
    }

    [Fact]
    public void Kcp_without_a_way_to_the_server_gives_400()
    {
        const string unreachable = "255.255.255.255:3010"; // Refused by every system, as all addresses without a network.
        int code = 0;
        Manager.NewClient(unreachable, NetworkProtocol.Kcp, value => code = value);
        Until(() => code != 0);
        Assert.Equal(400, code);
    }

    [Fact]
    public void Nobody_at_the_port_gives_400_once()
    {
        var free = new TcpListener(IPAddress.Loopback, 0);
        free.Start();
        int port = ((IPEndPoint)free.LocalEndpoint).Port;
        // The port was free a moment ago, and now nobody listens there, so the connection is
        // refused.
        free.Stop();
        var codes = new List<int>();
        Manager.NewClient($"[127.0.0.1]:{port}", NetworkProtocol.Tcp, codes.Add);
        Until(() => codes.Count > 0);
        // Gives a second callback the chance to arrive before the count is checked.
        World.Step();
        Assert.Equal([400], codes);
    }

    /// <summary>
    /// A missing port, a port given by name and a host name are refused within the call itself,
    /// before any callback.
    /// </summary>
    [Theory]
    [InlineData("127.0.0.1")]
    [InlineData("127.0.0.1:http")]
    [InlineData("localhost:80")]
    public void A_server_needs_a_numeric_address(string address) =>
        Assert.Throws<FormatException>(() => Manager.NewClient(address, NetworkProtocol.Tcp, null));

    [Fact]
    public void A_request_on_an_ended_connection_is_dropped_with_a_word()
    {
        KorlinkClient client = Connect();
        client.disconnect();
        // The ended client is still the main one, so the request goes to it and is dropped there
        // without calling back.
        Ask("test.echo", []);
        World.Step();
        Assert.Empty(heard);
        Assert.Contains(Logged, entry => entry.Text == "[Korlink] test.echo isn't sent in the state closed");
    }

    [Fact]
    public void The_last_words_before_the_end_arrive()
    {
        Server.Requests["test.leave"] = (_, _) =>
        {
            heard.Add("left");
            return null;
        };
        for (int i = 0; i < 20; i++)
        {
            KorlinkClient client = Connect();
            // This push is probably still unread when the client leaves. Closing a TCP socket with
            // unread data resets the connection, which can destroy what was sent last, so the
            // notification is at risk here.
            Server.Sessions[^1].Push("onNews", []);
            Manager.Notify(client, "test.leave", null);
            // Follows the notification at once, without an update between them. The outcome
            // depends on timing, hence twenty rounds.
            Manager.Disconnect(client);
        }
        Until(() => heard.Count == 20);
    }

    [Fact]
    public void A_new_connection_takes_over_the_listeners()
    {
        KorlinkClient old = Connect();
        Listen(old, "onNews", "heard");
        old.disconnect();
        KorlinkClient next = Connect();
        // The listeners outlive the end of the old connection and can still be copied from it.
        Manager.CopyEvents(next, old);
        Server.Sessions[^1].Push("onNews", []);
        Until(() => heard.Count > 0);
        Assert.Equal(["heard {}"], heard);
    }

    [Fact]
    public void Who_is_the_relay_already_stays_it()
    {
        KorlinkClient client = Connect();
        Manager.SetReplicatorClient(client, 1);
        // The same client again only changes the number. Its connection must not be closed as if
        // it were replaced.
        Manager.SetReplicatorClient(client, 2);
        Assert.Equal((client, 2, true), (Manager.replicatorClient, Manager.clientGuid, client.IsSocketConnected));
        // Setting none closes the connection of the client that held the role.
        Manager.SetReplicatorClient(null, 0);
        Assert.False(client.IsSocketConnected);
    }

    private void Ask(string route, JsonObject message) =>
        Manager.Request(route, message, (data, _) => heard.Add($"{data}"));

    private uint Listen(KorlinkClient client, string route, string name) =>
        Manager.RegisterNetEvent(client, route, data => heard.Add($"{name} {data}"));
}
