/*
 * Floods both ends of a connection with malformed packages and checks that honest traffic still
 * gets through and that memory stays bounded. Break makes the packages, the constructor gives the
 * routes their fields, and the tests drive client and server through Until. The field tables are
 * shared by the whole process, so Dispose empties them again for later tests.
 */
using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using Engine;

/// <summary>Peers that send malformed packages.</summary>
public class BrokenPackageTests : NetTest
{
    private const int MaxMemory = 10_000_000;

    /// <summary>
    /// The fixed seed gives the same packages in each run, so a failure can be repeated.
    /// </summary>
    private readonly Random random = new(5);

    public BrokenPackageTests()
    {
        ProtoManager.InitOrignalProtos(
            new() { ["test.ask"] = Fields() },
            new() { ["test.ask"] = Fields(), ["onNews"] = Fields() },
            []
        );
        // Each malformed package logs an error, which would fill the list.
        Log.Written -= Logged.Add;
    }

    public override void Dispose()
    {
        base.Dispose();
        ProtoManager.InitOrignalProtos([], [], []);
    }

    [Fact]
    public void A_hundred_thousand_broken_packages_cost_a_client_nothing()
    {
        int good = 0;
        int errors = 0;
        Log.Written += Count;
        KorlinkClient client = Connect();
        client.on("onNews", 1, (_, _) => good++);
        long before = GC.GetTotalMemory(forceFullCollection: true);
        for (int i = 0; i < 100; i++)
        {
            Server.Sessions[0].SendRaw([.. Enumerable.Range(0, 1000).SelectMany(_ => Break())]);
            Server.Sessions[0].Push("onNews", new() { ["id"] = i });
        }
        // Packages are read in order, so once onEnd is heard, all the earlier ones have been dealt
        // with.
        bool isEnd = false;
        client.on("onEnd", 1, (_, _) => isEnd = true);
        Server.Sessions[0].Push("onEnd", []);
        Until(() => isEnd);
        Log.Written -= Count;
        // More than 100 are possible, since a random package that begins like onNews may happen to
        // decode.
        Assert.True(client.IsSocketConnected && good >= 100);
        Assert.InRange(errors, 50_000, 100_000);
        // Only growth is bounded; the memory may shrink by any amount.
        Assert.InRange(GC.GetTotalMemory(forceFullCollection: true) - before, long.MinValue, MaxMemory);

        void Count(LogEntry entry) => errors += entry.Level == LogLevel.Error ? 1 : 0;
    }

    [Fact]
    public void A_client_that_breaks_the_rules_is_sent_away_alone()
    {
        Server.Requests["test.ask"] = (_, message) => message;
        Connect();
        for (int i = 0; i < 300; i++)
        {
            using var stranger = new Socket(SocketType.Stream, ProtocolType.Tcp);
            stranger.Connect(IPAddress.Loopback, Server.Port);
            stranger.Send([.. Enumerable.Range(0, 20).SelectMany(_ => Break()), 5, 0, 0, 0]);
            // SelectRead also turns true when the peer has closed the connection, so the end is
            // noticed without reading.
            Until(() => stranger.Poll(0, SelectMode.SelectRead));
        }
        string answer = "";
        Manager.Request("test.ask", new JsonObject { ["id"] = 1 }, (data, _) => answer = $"{data}");
        Until(() => answer != "");
        Assert.Equal("""{"id":1}""", answer);
        // Of 301 connections only the one from Connect is left.
        Assert.Single(Server.Sessions);
    }

    private static JsonObject Fields() =>
        (JsonObject)
            JsonText.Parse(
                """{"optional uInt32 id":1,"repeated string names":2,"message Item":{"repeated Item inner":1},"optional Item item":3}"""
            )!;

    /// <summary>Makes a complete package with a random message, most of which have a valid beginning.</summary>
    private byte[] Break()
    {
        byte[] package = new byte[4 + random.Next(1, 60)];
        random.NextBytes(package);
        // The top byte is the package type 4, the lower three are the length of the body, 1 to 59.
        // A body of 10 bytes gives 04 00 00 0A.
        BinaryPrimitives.WriteInt32BigEndian(package, 4 << 24 | (package.Length - 4));
        // The second 6 is the length of the route that follows it.
        ReadOnlySpan<byte> head = [6, 6, .. "onNews"u8];
        // Three in four packages get the head, provided that the body has at least 9 bytes, so
        // that something random follows.
        if (random.Next(4) > 0 && package.Length > 4 + head.Length)
            head.CopyTo(package.AsSpan(4));
        return package;
    }
}
