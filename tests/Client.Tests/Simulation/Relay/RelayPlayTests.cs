/*
 * Runs the loop against a TestNet server whose answers the test controls, to check how frames are
 * pushed, fetched and run and how input is uploaded. Push sends frames from the relay, Fetch
 * answers requests for missing ones, and DoUpdate, called directly or by Tick, runs what has
 * arrived. Messages travel over a real connection, so a test must call Settle before it relies on
 * their arrival. The lists fetches, uploads and ran record what the client asked, sent and
 * executed.
 */
using Lockstep;
using Lockstep.Math;
using Relay;

/// <summary>The loop of one client, with a relay that does what the test says.</summary>
public class RelayPlayTests : LoopTest
{
    private const string Handler = "replicator.replicationHandler.";

    private readonly TestNet net;
    private readonly Session relay;
    private readonly List<(int Frame, int Length)> fetches = [];
    private readonly List<string> uploads = [];
    private readonly List<int> ran = [];
    /// <summary>
    /// While this is false, Fetch still records the request but returns null, so the client gets no
    /// frames.
    /// </summary>
    private bool answersFetches = true;

    public RelayPlayTests()
    {
        net = new(World);
        net.Server.Requests[Handler + "fetchReplay"] = Fetch;
        net.Server.Requests[Handler + "uploadCharState"] = (_, message) =>
        {
            uploads.Add($"{message}");
            return null;
        };
        // Settle needs a route that answers without any effect.
        net.Server.Requests["test.settle"] = (_, _) => [];
        net.Manager.SetReplicatorClient(net.Connect(), 77);
        relay = net.Server.Sessions[0];
        Players[2] = new();
        Loop.RegisterFrameReceiver();
    }

    public override void Dispose()
    {
        base.Dispose();
        net.Dispose();
    }

    [Fact]
    public void Who_joins_late_fetches_what_is_missing_and_goes_on_with_the_pushed_frames()
    {
        RoomStatic.reConnectRoom = true;
        Loop.OnStageStart();
        // These frames wait behind the gap from 0 to 149, so 150 becomes the stop frame.
        Push(150, 151);
        (int State, int Steps)[] ticks = [(2, 0), (2, 60), (2, 100), (2, 100), (1, 150), (1, 152)];
        foreach ((int state, int steps) in ticks)
        {
            Assert.True(LockstepManager.IsCatchingUp);
            Loop.DoUpdate();
            Assert.Equal((state, steps, 150), (RoomStatic.state, Loop.frameID, RoomStatic.stopFrameID));
            Settle();
        }
        Assert.False(LockstepManager.IsCatchingUp);
        Assert.Equal([(0, 100), (100, 50)], fetches);
        Assert.Equal(Enumerable.Range(0, 152), ran);
    }

    [Fact]
    public void Frames_that_are_both_fetched_and_pushed_run_once()
    {
        RoomStatic.reConnectRoom = true;
        Loop.OnStageStart();
        Loop.DoUpdate();
        // Frames 60 to 129 overlap the fetched 0 to 99 by 40. Each still runs once, and no second
        // fetch is needed because 100 to 129 are already there.
        Push([.. Enumerable.Range(60, 70)]);
        Tick(40);
        Assert.Equal([(0, 100)], fetches);
        Assert.Equal(Enumerable.Range(0, 130), ran);
    }

    [Fact]
    public void Who_joins_again_needs_no_further_push_to_see_the_end()
    {
        Loop.OnStageStart();
        Push(0, 1);
        JoinAgain();
        Settle();
        Loop.DoUpdate();
        // No frame was pushed after joining again, so these 60 steps come from the fetched answer
        // alone.
        Assert.Equal(60, Loop.frameID);
    }

    [Fact]
    public void A_gap_between_pushed_frames_is_fetched()
    {
        Loop.OnStageStart();
        Push(0, 1, 2, 3);
        Loop.DoUpdate();
        // Frame 4 is the next to run and 10 the first one waiting, so 6 frames are fetched from 4
        // on. The second 11 and the late 5 must not run a second time.
        Push(10, 11, 11, 5);
        for (int i = 0; i < 5; i++)
        {
            Loop.DoUpdate();
            Settle();
        }
        Assert.Equal([(4, 6)], fetches);
        Assert.Equal(Enumerable.Range(0, 12), ran);
    }

    [Fact]
    public void Frames_that_wont_run_take_no_room_any_more()
    {
        Loop.OnStageStart();
        Push(0, 1);
        Loop.DoUpdate();
        // Each new gap drops what was waiting: 20 replaces 10 and 11, and 30 replaces 20. Only the
        // last unbroken stretch stays in both lists.
        Push(10, 11, 20, 30, 31);
        Assert.Equal([0, 1, 30, 31], Loop.allFrames.Select(frame => frame.frameID));
        Assert.Equal([30, 31], Loop.frames.Select(frame => frame.frameID));
        JoinAgain();
        // Joining again drops the waiting frames too, but keeps those from before the gap.
        Assert.Equal([0, 1], Loop.allFrames.Select(frame => frame.frameID));
    }

    [Fact]
    public void An_answer_that_nobody_waits_for_any_more_is_forgotten()
    {
        KorlinkClient client = net.Manager.replicatorClient!;
        // The lag lets pushed frame 0 arrive before the answer to the fetch. The frame is pushed
        // without Push, because the Settle in there would wait for that answer as well.
        client.simulatedLag = 20;
        JoinAgain();
        relay.Push("onCharStateChange", MakeFrame(0));
        net.Until(() => Loop.frames.Count > 0);
        Tick(2);
        Assert.Equal((1, 1), (RoomStatic.state, Loop.frameID));
        // The late answer arrives here, after the loop has gone on with the pushed frame.
        Settle();
        Assert.Equal([(0, 100)], fetches);

        JoinAgain();
        Settle();
        // The second fetch begins at 1, since frame 0 has already run.
        Assert.Equal([(0, 100), (1, 100)], fetches);
    }

    [Fact]
    public void A_lost_answer_is_asked_for_again_and_one_for_another_stage_does_not_count()
    {
        answersFetches = false;
        RoomStatic.reConnectRoom = true;
        Loop.OnStageStart();
        // Many updates alone do not repeat the request; only time does. After 2.9 s there is still
        // one fetch, after 3.1 s the second goes out.
        Tick(61);
        World.Step(2.9f);
        Tick(1);
        Settle();
        Assert.Single(fetches);
        answersFetches = true;
        World.Step(0.2f);
        Tick(1);
        Loop.OnStageCompleted();
        Loop.OnStageStart();
        // The answer to the second fetch arrives in the new stage, where its frames must not run.
        Settle();
        Tick(1);
        Assert.Equal(2, fetches.Count);
        Assert.Empty(ran);
    }

    [Fact]
    public void Frames_of_a_reply_to_somebody_else_count_where_they_are_missing()
    {
        answersFetches = false;
        JsonObject Reply(params IEnumerable<int> frames) =>
            new() { ["frames"] = CommonExtern.ToJsonArray(frames, MakeFrame) };

        JoinAgain();
        // 7 does not follow on 1, and the second 1 is a duplicate. Both are passed over, and 2
        // still counts.
        Loop.fetchReplay(Reply(0, 1, 7, 1, 2));
        // 101 frames are one more than a fetch asks for. The whole reply is refused, so 3 has to
        // come by the push below.
        Assert.Throws<FormatException>(() => Loop.fetchReplay(Reply(Enumerable.Range(3, 101))));
        Push(3);
        Tick(3);
        Assert.Equal([0, 1, 2, 3], ran);

        Loop.fetchReplay(Reply(4, 5)); // Nothing is missing any more.
        Tick(1);
        Assert.Equal(4, Loop.frameID);
    }

    [Fact]
    public void All_that_the_player_does_travels()
    {
        Loop.OnStageStart();
        Press(BattleKeyType.Attack);
        Loop.AddInput(BattleKeyType.ChangeDir, BattleKeyState.KeyNone, new(1, 0, 0));
        Loop.DoUpdate();
        Settle();
        Assert.Equal(
            """{"clientGuid":77,"playerID":1,"frameID":1,"inputs":[{"key":0,"state":1,"dirX":0,"dirZ":0},"""
                + """{"key":3,"state":0,"dirX":10000,"dirZ":0}]}""",
            Assert.Single(uploads)
        );
        // The press has only been uploaded. The player's own InputManager does not show it before
        // a frame brings it back.
        Assert.False(Inputs.IsBattleKeyDown(BattleKeyType.Attack));
    }

    [Fact]
    public void After_catching_up_the_keys_are_told_as_they_are()
    {
        Loop.OnStageStart();
        Press(BattleKeyType.Attack);
        Press(BattleKeyType.Skill);
        Loop.DoUpdate();
        // The gap before 10 makes the loop catch up, and the keys change in the meantime.
        Push(10);
        Loop.DoUpdate();
        Release(BattleKeyType.Skill);
        Press(BattleKeyType.Move);
        Release(BattleKeyType.Move);
        Settle();
        uploads.Clear();
        for (int i = 0; i < 4; i++)
            Loop.DoUpdate();
        Settle();
        // One upload tells the state of the keys: Attack is still down (1), Skill was released
        // (2), and Move was pressed and released during the catching up, so it counts as untouched
        // (0).
        Assert.Contains(
            """
            "inputs":[{"key":0,"state":1,"dirX":0,"dirZ":0},{"key":1,"state":2,"dirX":0,"dirZ":0},{"key":2,"state":0,"dirX":0,"dirZ":0}]
            """.Trim(),
            Assert.Single(uploads)
        );
    }

    [Fact]
    public void A_tap_that_the_net_brings_as_one_still_goes_into_two_frames()
    {
        var battle = new Battle(net.Server, playerCount: 1);
        List<string> pushed = [];
        net.Manager.RegisterNetEventRaw(
            net.Manager.replicatorClient,
            "onCharStateChange",
            frame => pushed.Add($"{((JsonObject)frame!)["playerInputs"]}")
        );
        net.Manager.RequestRaw(net.Manager.replicatorClient!, Handler + "enterBattle", new JsonObject(), (_, _) => { });
        Settle();
        foreach (BattleKeyState state in (BattleKeyState[])[BattleKeyState.KeyDown, BattleKeyState.KeyUp])
        {
            var input = new LockstepInput(BattleKeyType.Attack, state, default);
            var message = new JsonObject { ["playerID"] = 1, ["inputs"] = new JsonArray([input.ToJson()]) };
            net.Manager.Notify(net.Manager.replicatorClient!, Handler + "uploadCharState", message);
        }
        // Both halves of the tap have reached the battle before it makes its first frame.
        Settle();
        battle.MakeFrame();
        battle.MakeFrame();
        Settle();
        Assert.Equal(
            [1, 2],
            pushed.Select(inputs =>
                inputs.Contains("\"state\":1") ? 1
                : inputs.Contains("\"state\":2") ? 2
                : 0
            )
        );
    }

    [Fact]
    public void What_is_done_without_a_connection_is_sent_with_the_next_one()
    {
        Loop.OnStageStart();
        net.Manager.Disconnect();
        Press(BattleKeyType.Attack);
        Loop.DoUpdate();
        net.Manager.SetReplicatorClient(net.Connect(), 77);
        Loop.DoUpdate();
        Settle();
        // The input outlives the update without a connection and is sent once, not lost or
        // doubled.
        Assert.Single(uploads);
    }

    [Fact]
    public void A_broken_push_costs_no_other_frame()
    {
        Loop.OnStageStart();
        Push(0);
        // One frame has a number that is no number, the other has none at all. Push cannot make
        // such frames, so they go out directly.
        relay.Push("onCharStateChange", new() { ["frameID"] = "one" });
        relay.Push("onCharStateChange", []);
        Push(1);
        Tick(2);
        Assert.Equal([0, 1], ran);
    }

    [Fact]
    public void The_ping_is_the_mean_of_the_last_heartbeats()
    {
        net.Server.Requests[Handler + "heartBeat"] = (_, message) =>
        {
            // The delay gives the ping a lower bound of 20 ms. The message itself reports a
            // latency of 0, because no heartbeat has been answered yet.
            Thread.Sleep(20);
            uploads.Add($"{message}");
            return new() { ["sendTime"] = 5000 };
        };
        Loop.SendHeart();
        Settle();
        Assert.InRange(RoomStatic.GetPing(), 20, int.MaxValue);
        Assert.InRange(Loop.realServerTime, 5000, 60_000);
        Assert.Equal("""{"uid":77,"latencyMs":0}""", Assert.Single(uploads));
    }

    /// <summary>
    /// The flag must be set before OnStageStart, and the DoUpdate then sends the fetch, so the
    /// caller only has to wait for the answer.
    /// </summary>
    private void JoinAgain()
    {
        RoomStatic.reConnectRoom = true;
        Loop.OnStageStart();
        Loop.DoUpdate();
    }

    private JsonObject? Fetch(Session session, JsonObject message)
    {
        Assert.Equal(77, message.GetInt("clientGuid"));
        (int first, int length) = (message.GetInt("frameID"), message.GetInt("length"));
        fetches.Add((first, length));
        return answersFetches
            ? new() { ["frames"] = CommonExtern.ToJsonArray(Enumerable.Range(first, length), MakeFrame) }
            : null;
    }

    private static JsonObject MakeFrame(int id) => new LockstepFrame { frameID = id }.ToJson();

    private void Push(params int[] frames)
    {
        foreach (int id in frames)
            relay.Push("onCharStateChange", MakeFrame(id));
        Settle();
    }

    /// <summary>Waits until all messages that were sent before have arrived.</summary>
    private void Settle()
    {
        bool isAnswered = false;
        // Messages keep their order on the connection, so this answer comes behind all that the
        // relay had sent before it.
        net.Manager.Request("test.settle", null, (_, _) => isAnswered = true);
        net.Until(() => isAnswered);
    }

    /// <summary>
    /// Records the number that the loop has during the step, which is that of the running frame.
    /// </summary>
    protected override void OnRoomStep() => ran.Add(Loop.frameID);
}
