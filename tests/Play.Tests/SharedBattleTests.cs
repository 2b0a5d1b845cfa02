/*
 * Lets two clients fight 1000 frames over a relay and compares the object states that they dump,
 * also when the second pauses or loses its connection. Everything advances by hand: the battle
 * makes a frame, and Run then updates the server, the local world and the clients by one turn
 * each. A client is an enumerator whose Current is the frame that it has reached.
 */
using Relay;

/// <summary>Two clients that play together, in the scene that people play.</summary>
public class SharedBattleTests : WorldTest
{
    private const int Frames = 1000;
    private const int StallStart = 400;

    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("battle");
    private readonly RelayServer server = new();
    private readonly Battle battle;
    private readonly IEnumerator<int>[] clients;

    public SharedBattleTests()
    {
        battle = new(server, playerCount: 2);
        clients = [Join(1), Join(2)];
    }

    public override void Dispose()
    {
        base.Dispose();
        server.Dispose();
        folder.Delete(recursive: true);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(100, false)]
    [InlineData(200, true)]
    public void A_thousand_frames_end_alike_also_for_who_missed_some(int stall, bool isCut)
    {
        // One after the other, or else it would depend on the machine's load who of them is player 2.
        Patience.Until(() => Present == 1, () => Run(clients[..1]));
        RunUntil(() => Present == 2);
        while (battle.FrameCount < Frames)
        {
            battle.MakeFrame();
            // With a stall of 100 the second client gets no turns in frames 400 to 499; with 0 the
            // range is empty.
            bool isStalled = battle.FrameCount is >= StallStart and var frame && frame < StallStart + stall;
            // Closes the connection in each stalled frame in which the server still knows player
            // 2, so the client has to join again and catch up.
            if (isStalled && isCut)
                server.Sessions.FirstOrDefault(session => session.PlayerID == 2)?.Close();
            // Even a slow machine gives the first player time for an input to each frame.
            Patience.Until(
                () => clients[0].Current == battle.FrameCount,
                () => Run(isStalled ? clients[..1] : clients)
            );
        }
        // The loop waited for the first client alone; the second may still have frames to make up.
        RunUntil(() => clients.All(client => client.Current == Frames));

        // Ends the clients before their dumps are read.
        foreach (IEnumerator<int> client in clients)
            client.Dispose();
        string[] dumps = [ReadDump(1), ReadDump(2)];
        Assert.Contains($"\n{Frames - 1}:\n", dumps[0]);
        // Two fights in which nothing moves would also be alike. At least 500 different physics
        // lines show that there was something to compare.
        int moves = dumps[0].Split('\n').Where(line => line.StartsWith("KvPhysics")).Distinct().Count();
        Assert.InRange(moves, Frames / 2, Frames);
        Assert.Equal(dumps[0], dumps[1]);
    }

    private int Present => server.Sessions.Count(static session => session.PlayerID > 0);

    private IEnumerator<int> Join(int number) =>
        new OtherClient().Join($"127.0.0.1:{server.Port}", Path.Combine(folder.FullName, $"{number}"), seed: number);

    private void Run(IEnumerator<int>[] clients)
    {
        server.Update();
        // No time passes in this process's own world; the step merely lets it do its work.
        World.Step(0f);
        foreach (IEnumerator<int> client in clients)
            client.MoveNext();
    }

    private void RunUntil(Func<bool> condition) => Patience.Until(condition, () => Run(clients));

    private string ReadDump(int number) =>
        File.ReadAllText(
            Directory.GetFiles(
                Path.Combine(folder.FullName, $"{number}"),
                "lockstep_objs_1.txt",
                SearchOption.AllDirectories
            )[0]
        );
}
