/*
 * Checks how a RelayServer and its Battle give out places when clients repeat themselves, return,
 * disagree or send nonsense. Most tests connect clients through TestNet, enter with Request or
 * Wish, and judge by the playerID or the code in the answer. Leave ends a connection and lets the
 * battle notice it. Request and Leave wait for the network with net.Until, so each step is
 * complete before the next begins.
 */
using System.Net;
using System.Net.Sockets;
using Relay;

/// <summary>Clients that send invalid or malicious requests to a relay.</summary>
public sealed class RelayServerTests : WorldTest
{
    private const string Enter = "replicator.replicationHandler.enterBattle";

    private readonly TestNet net;

    public RelayServerTests() => net = new(World);

    public override void Dispose()
    {
        base.Dispose();
        net.Dispose();
    }

    [Fact]
    public void Datagrams_without_sense_keep_nobody_out()
    {
        // 70 strangers are more than the 64 sessions that the server holds at once.
        Socket[] strangers = [.. Enumerable.Range(0, 70).Select(_ => Connect(net.Server.KcpPort))];
        foreach (Socket stranger in strangers)
        {
            stranger.Send(ReadOnlySpan<byte>.Empty);
            stranger.Send(new byte[1]);
        }
        net.Until(() => net.Server.Sessions.Count == 64);

        Assert.True(Ask(net.Connect(NetworkProtocol.Kcp)));
        Assert.True(Ask(net.Connect()));
        // The count is still 64 with both clients in, so they have taken the places of strangers.
        Assert.Equal(64, net.Server.Sessions.Count); // No client had to wait for the strangers' timeout.
        foreach (Socket stranger in strangers)
            stranger.Dispose();
    }

    [Fact]
    public void Who_enters_twice_has_one_place_and_who_comes_back_leaves_the_old_connection()
    {
        _ = new Battle(net.Server, playerCount: 2);
        KorlinkClient first = net.Connect();
        JsonObject place = Request(first, Enter);
        // A repeated request on the same connection returns the same answer and uses up no place.
        Assert.Equal($"{place}", $"{Request(first, Enter)}");
        Assert.Equal(2, Request(net.Connect(), Enter).GetInt("playerID"));
        // Both places are taken, so a third client gets code 500.
        Assert.Equal(500, Request(net.Connect(), Enter).GetInt("code"));

        KorlinkClient again = net.Connect();
        // The clientGuid from the first answer proves who is coming back. He is player 1 again,
        // and the server closes his former connection.
        Assert.Equal(1, Request(again, Enter, place.GetInt("clientGuid")).GetInt("playerID"));
        net.Until(() => !first.IsSocketConnected);
    }

    [Fact]
    public void Each_hero_has_places_of_his_own_and_who_wants_another_game_stays_out()
    {
        _ = new Battle(net.Server, playerCount: 2);
        // The first to enter decides the game and its size: 10 players as in Wish, not the 2 of
        // the constructor.
        JsonObject place = Wish("Melee", 3);
        Assert.Equal((3, 10), (place.GetInt("playerID"), place.GetInt("playerCount")));
        // Place 3 is taken, so the next wish, 7, is granted. The same wishes then find both taken
        // and get 500, and another game gets 409.
        Assert.Equal(7, Wish("Melee", 3, 7).GetInt("playerID"));
        Assert.Equal(500, Wish("Melee", 3, 7).GetInt("code"));
        Assert.Equal(409, Wish("Lockstep").GetInt("code"));
    }

    [Fact]
    public void Who_has_another_version_stays_out_as_long_as_there_are_others()
    {
        var battle = new Battle(net.Server, playerCount: 2);
        KorlinkClient first = net.Connect();
        Assert.Equal((200, 412), (Come(first, "summer"), Come(net.Connect(), "winter")));
        Leave(first, battle);
        KorlinkClient again = net.Connect();
        // The tuple is evaluated from left to right, so FrameCount is read after the entry. The 1
        // is the frame made in Leave.
        Assert.Equal((200, 1), (Come(again, "summer"), battle.FrameCount)); // The same battle.
        Leave(again, battle);
        // Nobody is left, so another version may come in, and its battle starts at frame 0.
        Assert.Equal((200, 0), (Come(net.Connect(), "winter"), battle.FrameCount));

        int Come(KorlinkClient client, string content) =>
            Request(client, Enter, new JsonObject { ["content"] = content }).GetInt("code");
    }

    [Fact]
    public void Who_was_cut_off_keeps_his_place_as_long_as_there_are_others()
    {
        var battle = new Battle(net.Server, playerCount: 3);
        KorlinkClient first = net.Connect();
        int guid = Request(first, Enter).GetInt("clientGuid");
        KorlinkClient second = net.Connect();
        Request(second, Enter);
        Leave(second, battle);
        Leave(first, battle);

        int[] newcomers = [.. Enumerable.Range(0, 2).Select(_ => Request(net.Connect(), Enter).GetInt("playerID"))];
        // Place 3 was never taken and goes first. Then comes 2, whose player left before player 1,
        // so that 1 is still there for its guid.
        Assert.Equal([3, 2], newcomers);
        Assert.Equal(1, Request(net.Connect(), Enter, guid).GetInt("playerID"));
    }

    [Fact]
    public void A_battle_waits_for_its_players_as_long_as_its_relay_works()
    {
        var time = new ManualTime();
        using var server = new RelayServer(time: time);
        var battle = new Battle(server, playerCount: 2);
        battle.MakeFrame();
        // A single jump of 60 s between two updates does not count as waiting, so the battle keeps
        // its frame.
        time.Pass(seconds: 60); // The machine was asleep.
        battle.Update();
        Assert.Equal(1, battle.FrameCount);
        // The same kind of wait in 31 steps of one second does count, and the battle starts over.
        for (int second = 0; second <= 30; second++)
        {
            time.Pass(seconds: 1);
            battle.Update();
        }
        Assert.Equal(0, battle.FrameCount);
    }

    [Fact]
    public void Who_asks_for_all_places_over_one_connection_has_the_last_one()
    {
        var battle = new Battle(net.Server, playerCount: 2);
        KorlinkClient greedy = net.Connect();
        // Each wish is granted, but it frees the place held before. Only place 10 stays taken,
        // which leaves 9 for the ten clients below.
        for (int place = 1; place <= 10; place++)
            Assert.Equal(place, Wish(greedy, "Melee", place).GetInt("playerID"));
        battle.MakeFrame();
        Assert.Equal(9, Enumerable.Range(0, 10).Count(_ => Wish("Melee").GetInt("code") == 200));
    }

    private void Leave(KorlinkClient client, Battle battle)
    {
        int present = net.Server.Sessions.Count;
        client.disconnect();
        // The server must have dropped the session before the next frame is made, or the battle
        // would still find the player there.
        net.Until(() => net.Server.Sessions.Count < present);
        battle.MakeFrame();
    }

    /// <summary>
    /// Opens a new connection for each call, so each wish comes from another player.
    /// </summary>
    private JsonObject Wish(string game, params int[] places) => Wish(net.Connect(), game, places);

    private JsonObject Wish(KorlinkClient client, string game, params int[] places) =>
        Request(
            client,
            Enter,
            new JsonObject
            {
                ["game"] = game,
                ["name"] = "Ada",
                ["playerCount"] = 10,
                ["places"] = new JsonArray(places.Cast<object?>()),
            }
        );

    private static Socket Connect(int port)
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        // Connecting a UDP socket sends nothing. The server learns of a stranger only by his first
        // datagram.
        socket.Connect(IPAddress.Loopback, port);
        return socket;
    }

    private bool Ask(KorlinkClient client)
    {
        net.Server.Requests["test.ask"] = (_, _) => [];
        return Request(client, "test.ask").Count == 0;
    }

    private JsonObject Request(KorlinkClient client, string route, int guid = 0) =>
        Request(client, route, new JsonObject { ["clientGuid"] = guid });

    private JsonObject Request(KorlinkClient client, string route, JsonObject message)
    {
        object? answer = null;
        // The callback runs while Until waits, so answer stays null until the reply is there.
        net.Manager.Request(client, route, message, (data, _) => answer = data);
        net.Until(() => answer != null);
        return (JsonObject)answer!;
    }
}
