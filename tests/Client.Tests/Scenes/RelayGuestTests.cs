/*
 * Lets a guest join a relay in the same process and checks how it takes the relay's answers:
 * places, refusals, silence, kicks and lists of people. Come makes the guest, and net.Until then
 * drives the connection until a condition holds. The relay answers through a Battle made on its
 * server, or through a handler that a test puts in its place. The world gets preferences in a
 * folder of its own, so what one test stores can't reach another.
 */
using Engine;
using Relay;

/// <summary>How a client joins a relay's battle, and handles the relay's answers.</summary>
public sealed class RelayGuestTests : WorldTest
{
    /// <summary>
    /// The route by which a guest asks for a place. A test that sets a handler for it decides the
    /// answer itself.
    /// </summary>
    private const string Enter = "replicator.replicationHandler.enterBattle";

    private readonly DirectoryInfo folder;
    private readonly TestNet net;

    public RelayGuestTests()
        : this(Directory.CreateTempSubdirectory("guest")) { }

    /// <summary>
    /// A base initialiser can't read the fields of its own object, so the folder comes in as a
    /// parameter. Dispose deletes it last, after the world whose preferences lie in it.
    /// </summary>
    private RelayGuestTests(DirectoryInfo folder)
        : base(new() { Preferences = new(Path.Combine(folder.FullName, "preferences.json")) })
    {
        this.folder = folder;
        net = new(World);
    }

    public override void Dispose()
    {
        base.Dispose();
        net.Dispose();
        folder.Delete(recursive: true);
    }

    [Theory]
    [InlineData(1, 2, true)]
    [InlineData(1, int.MaxValue, false)]
    [InlineData(3, 2, false)]
    [InlineData(0, 0, false)]
    public void Only_a_place_that_a_battle_can_have_is_taken(int playerID, int playerCount, bool isTaken)
    {
        bool hasAnswered = false;
        net.Server.Requests[Enter] = (_, _) =>
        {
            hasAnswered = true;
            return new()
            {
                ["code"] = 200,
                ["battle"] = 1,
                ["clientGuid"] = 5,
                ["playerID"] = playerID,
                ["playerCount"] = playerCount,
            };
        };
        RelayGuest guest = Come("Anna");
        // A refusal shows only in the log, so the wait ends on either outcome. The place must lie
        // within the count: 3 of 2 and 0 of 0 are refused, and so is a count as huge as
        // int.MaxValue.
        net.Until(() => hasAnswered && (guest.IsConnected || Logged.Exists(entry => entry.Text.Contains("can't be"))));
        Assert.Equal((isTaken, isTaken ? playerCount : 0), (guest.IsConnected, guest.PlayerCount));
    }

    [Fact]
    public void Who_closes_the_window_comes_back_as_himself_and_who_leaves_as_somebody_new()
    {
        var battle = new Battle(net.Server, playerCount: 3);
        // The calls run from left to right and build on each other. Anna closes the window and
        // gets place 1 back; then she leaves without OnQuit, so her last visit gets the new place
        // 3.
        Assert.Equal(
            [(1, false), (2, false), (1, true), (3, false)],
            [Play("Anna"), Play("Bert"), Play("Anna", leaves: true), Play("Anna")]
        );

        (int Place, bool HasReturned) Play(string name, bool leaves = false)
        {
            RelayGuest guest = Come(name);
            net.Until(() => guest.IsConnected);
            if (!leaves)
                ((IQuitListener)guest).OnQuit();
            guest.SceneObject.Destroy();
            // The next guest comes only when the relay has let go of this one, so two visits never
            // overlap.
            net.Until(() => net.Server.Sessions.Count == 0);
            battle.MakeFrame();
            return (guest.PlayerID, guest.HasReturned);
        }
    }

    [Fact]
    public void Who_has_to_wait_hears_why_and_asks_again_over_the_same_connection()
    {
        // One code for each request, so a sixth request would throw. The repeated 500 adds neither
        // a notice nor a warning, which leaves 3 warnings for 4 refusals.
        int[] codes = [500, 500, 409, 412, 200];
        int asked = 0;
        net.Server.Requests[Enter] = (_, _) =>
            new()
            {
                ["code"] = codes[asked++],
                ["battle"] = 1,
                ["playerID"] = 1,
                ["playerCount"] = 2,
            };
        RelayGuest guest = Come("Anna");
        List<string> notices = [guest.Notice];
        net.Until(() =>
        {
            Thread.Sleep(1); // Gives the relay time to answer, since the client reconnects after a timeout.
            World.Step(0.01f);
            if (guest.Notice != notices[^1])
                notices.Add(guest.Notice);
            return guest.IsConnected;
        });
        Assert.Equal(["MELEE_SEARCH", "KICK_FULL", "MELEE_OTHER_GAME", "MELEE_OTHER_CONTENT", ""], notices);
        Assert.Equal(3, Logged.Count(entry => entry.Text.Contains(guest.address) && entry.Level == LogLevel.Warning));
        Assert.DoesNotContain(Logged, static entry => entry.Text.Contains("disconnect"));
    }

    /// <summary>
    /// The limit counts whole characters: 19 digits and the 𠮷, which takes two UTF-16 units, make
    /// 20, and the "!" is cut. A cut after 20 units would split the 𠮷.
    /// </summary>
    [Theory]
    [InlineData("An\nna", "Anna")]
    [InlineData("0123456789012345678𠮷!", "0123456789012345678𠮷")]
    public void Names_are_clean_when_they_come(string name, string shown)
    {
        var battle = new Battle(net.Server, playerCount: 2);
        RelayGuest guest = Come(name);
        net.Until(() => guest.IsConnected);
        battle.MakeFrame();
        net.Until(() => guest.People.Count > 0);
        Assert.Equal(shown, guest.People[guest.PlayerID]);
    }

    [Fact]
    public void Of_two_people_with_one_number_the_first_counts()
    {
        _ = new Battle(net.Server, playerCount: 2);
        RelayGuest guest = Come("Anna");
        net.Until(() => guest.IsConnected);
        var people = new JsonArray(
            new[] { "Bert", "Cleo" }.Select(static name => new JsonObject { ["playerID"] = 2, ["name"] = name })
        );
        net.Server.Sessions[0].Push(RelayProtocol.PeopleRoute, new() { ["people"] = people });
        net.Until(() => guest.People.Count > 0);
        Assert.Equal("Bert", guest.People[2]);
    }

    [Fact]
    public void Who_gets_no_frame_for_two_seconds_hears_why_the_fight_stands_still()
    {
        var battle = new Battle(net.Server, playerCount: 2);
        RelayGuest guest = Come("Anna");
        net.Until(() => guest.IsConnected);
        World.Step(5f); // A stall of our own.
        Assert.Equal("", guest.Notice);
        // The single step of 5 seconds counts only in part: 1.4 seconds later there is no notice
        // yet, after 1.6 there is. With a limit of two seconds, about half a second of the stall
        // was counted.
        World.Run(seconds: 1.4f);
        Assert.Equal("", guest.Notice);
        World.Run(seconds: 0.2f);
        Assert.Equal((true, "MELEE_SILENT"), (guest.IsConnected, guest.Notice));
        battle.MakeFrame();
        net.Until(() => guest.Notice == "");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_relay_that_takes_the_connection_but_never_answers_counts_as_nobody(bool hangsUp)
    {
        net.Server.Requests[Enter] = (session, _) =>
        {
            if (hangsUp)
                session.Close();
            return null;
        };
        RelayGuest guest = Come("Anna");
        net.Until(() =>
        {
            // A millisecond of real time goes with a tenth of a second in the world, so the
            // guest's waiting is soon over.
            Thread.Sleep(1);
            World.Step(0.1f);
            return guest.Notice == "MELEE_NOBODY";
        });
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_relay_that_tells_of_an_end_has_ended_the_connection(bool kicks)
    {
        _ = new Battle(net.Server, playerCount: 2);
        RelayGuest guest = Come("Anna");
        for (int i = 0; i < 3; i++)
        {
            // Waits for both sides, so that the session taken next is the current one. The second
            // and third rounds pass only if the guest has come back by itself.
            net.Until(() => guest.IsConnected && net.Server.Sessions.Count == 1);
            Session session = net.Server.Sessions[0];
            if (kicks)
                session.Kick();
            else
                session.Push(KorlinkClient.EVENT_DISCONNECT, []);
            net.Until(() => !guest.IsConnected);
            World.Run(seconds: 1.1f);
        }
    }

    private RelayGuest Come(string name)
    {
        // Address and name are set before the world steps again. The caller then has to drive the
        // net, or the guest gets no answer.
        RelayGuest guest = new SceneObject("Guest").AddComponent<RelayGuest>();
        guest.address = $"127.0.0.1:{net.Server.Port}";
        guest.playerName = name;
        return guest;
    }
}
