/*
 * Plays small stages made of gates, platforms, commands, robots and a shrinking circle, and checks
 * how one part sets off the next. The base class gets the scene's objects and the settings of the
 * survive mode as JSON; a test calls Begin, activates a behaviour by hand and lets Play or Step
 * run the simulation. The parts are linked by actionsOnFinished: the end of Platform starts Wave,
 * and the end of Wave starts End, which completes the stage. Scripts are replaced by delegates in
 * static members of LuaFunctionHelper.
 */
using Engine;
using EventHandler;
using Lockstep;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>The gates, transfer platforms, commands and shrinking circle of a stage.</summary>
public class StagePartTests()
    : RoomTest(
        """
        { "name": "Door", "components": {
            "Gate": {}, "RoomGateBehavoir": { "revertOnFinish": true },
            "Vantrels": { "states": [".:Closed", ".:Opened"], "initialState": ".:Closed" },
            "BlankState Closed": { "name": "Closed" }, "BlankState Opened": { "name": "Opened" }
        } },
        { "name": "Lever", "components": { "EventHandler.GateAction": { "gates": ["../Door"] } } },
        { "name": "Platform", "components": { "TransferPlatform": {}, "RoomTransferBehaviour": { "actionsOnFinished": [{ "behavoirs": ["../Wave"] }] } }, "children": [
            { "name": "Left", "position": [-3, 0, 9], "rotation": [0, 90, 0], "components": { "KvTransform": {} } },
            { "name": "Right", "position": [3, 0, 9], "components": { "KvTransform": {} } }
        ] },
        { "name": "Wave", "components": { "KvTransform": {}, "RoomCommandHandler": {}, "RoomCommandBehavoir": { "actionsOnFinished": [{ "behavoirs": ["../End"] }] } } },
        { "name": "Robot", "components": { "KvTransform": {}, "RoomRobotBehavior": {} } },
        { "name": "End", "components": { "RoomFinishBehavoir": {} } },
        { "name": "Middle", "position": [1, 0, 0], "components": { "KvTransform": {} } }
        """,
        "\"SurviveMode\": { \"circleLength\": 90, \"centerName\": \"Middle\" }"
    )
{
    private void Play(int steps = 1)
    {
        for (int i = 0; i < steps; i++)
            Loop.ExecuteOneDefaultFrame();
    }

    [Fact]
    public void A_gate_moves_when_its_behaviour_works_and_in_the_step_after_a_drawn_frame()
    {
        Begin();
        Gate gate = Find<Gate>("Door");
        RoomBehavior behavior = Find<RoomBehavior>("Door");
        // A step in which no behaviour works leaves the gate in its initialState, Closed.
        Play();
        Assert.True(gate.IsInCloseStates());
        // No step runs between the activation and the check, so the behaviour moves the gate at
        // once. End closes it again because revertOnFinish is true.
        behavior.SetActivated(true);
        Assert.True(gate.IsInOpenStates());
        behavior.End();
        Assert.True(gate.IsInCloseStates());

        // The lever only leaves a request: the gate is still closed after Execute and opens in the
        // next step.
        Find<GateAction>("Lever").Execute(null!);
        Assert.True(gate.IsInCloseStates());
        Play();
        Assert.True(gate.IsInOpenStates());
        // The message names the object and the state, split by "|". With the third word "now" it
        // leaves the gate open; with two words it closes it at once, without a step.
        gate.OnReceiveCustomRoomMessage(new() { type = "GateCommand", message = "Door|Closed|now" });
        Assert.True(gate.IsInOpenStates());
        gate.OnReceiveCustomRoomMessage(new() { type = "GateCommand", message = "Door|Closed" });
        Assert.True(gate.IsInCloseStates());

        // The lever is pulled twice at a hidden gate, but Assert.Single allows only one message
        // about it.
        gate.SceneObject.SetActive(false);
        for (int i = 0; i < 2; i++)
        {
            Find<GateAction>("Lever").Execute(null!);
            Play();
        }
        Assert.Single(Logged, entry => entry.Text.EndsWith("Door has no gate, or is hidden"));
    }

    [Fact]
    public void A_gate_that_has_just_appeared_can_be_opened()
    {
        Begin();
        // The copy is made while the stage runs and is told to open before any step has reached
        // it. Calling OnFixedUpdate by hand stands for that first step, and the request must not
        // be lost in it.
        Gate gate = Find<Gate>("Door").SceneObject.Copy().GetComponent<Gate>()!;
        gate.Open();
        gate.OnFixedUpdate();
        Assert.True(gate.IsInOpenStates());
    }

    [Fact]
    public void A_robots_part_ends_when_a_script_removes_the_robot()
    {
        Player? robot = null;
        // Hands the robot over and then fails. The behaviour must keep the robot it was given and
        // go on running in spite of the exception.
        LuaFunctionHelper.CreateLocalRobot = (_, use) =>
        {
            use((robot = Join(4)).SceneObject);
            throw new InvalidOperationException("The robot is there nevertheless");
        };
        Begin();
        RoomBehavior part = Find<RoomBehavior>("Robot");
        part.SetActivated(true);
        // The delegate is static and would outlive this test. It can go now because SetActivated
        // has already used it.
        LuaFunctionHelper.CreateLocalRobot = null;
        Play();
        Assert.True(part.isRunning);
        robot!.SceneObject.Destroy();
        // The behaviour notices in a step that its robot is gone, so it ends here and not in
        // Destroy.
        Play();
        Assert.False(part.isRunning);
    }

    [Fact]
    public void Players_arrive_in_the_order_of_their_numbers_then_the_wave_comes_and_its_end_is_the_stages()
    {
        var ground = new SceneObject("Ground") { Layer = GameLayer.ID.Ground }.AddComponent<KvColliderProxy>();
        ground.IsStatic = true;
        ground.allColliderInfos.Add(new() { colType = EColType.AABB, size = new(60, 0, 60) });
        // They join as 3, 1, 2, so that the order of joining differs from the order of their
        // numbers.
        Player[] players = [Join(3), Join(1), Join(2)];
        int completed = 0;
        Messenger.AddListener(MessengerEvents.ON_STAGE_COMPLETE, () => completed++);
        LuaFunctionHelper.GetRandomRegion = static () => "nowhere";
        // Answers a request on the spot, as the network would, with a command that gives Wave one
        // monster.
        LuaFunctionHelper.StrictlyMonitorNetRequest = (_, _, _) =>
            Run(
                """
                CharacterHelper.ReceiveRoomCommand { handlerID = 'Wave', commandType = 1,
                    monsterData = { monsterInfos = { { monsterID = 1, level = 1 } } } }
                """
            );
        Begin();
        Find<RoomBehavior>("Platform").SetActivated(true);
        LuaFunctionHelper.GetRandomRegion = null;
        // Player 1 gets Left at x = -3 and player 2 gets Right at x = 3. Player 3, for whom there
        // is no third place, also stands at Right. In the order of joining that reads 3, -3, 3.
        Assert.Equal([3, -3, 3], players.Select(player => (int)player.transform3D.position.x.ToFloat()));
        // Left is turned by 90 degrees, so whoever arrives there looks along x.
        Assert.Equal(1f, players[1].transform3D.forward.x.ToFloat(), 0.001f);
        Assert.False(RoomStatic.IsLockingCharactersAI());

        Play(2);
        Monster wolf = World.FindFirst<Monster>()!;
        wolf.Kill(ignoreDeadState: false);
        // The kill alone completes nothing. The following steps let Wave end and start End, and
        // the stage must be completed just once.
        Assert.Equal(0, completed);
        Play(2);
        Assert.Equal(1, completed);
    }

    [Fact]
    public void A_circle_shrinks_by_the_steps_of_its_stage()
    {
        Player player = Join(1);
        // Middle is at x = 1, so the player stands 60 away: inside the first circle of 90 and just
        // at the edge once it has shrunk to 60.
        player.transform3D.position = new(61, 0, 0);
        var heard = new List<(int, int)>();
        Messenger.AddListener<int, int>(MessengerEvents.ON_SELF_IN_CIRCLE, (id, code) => heard.Add((id, code)));
        // This is as long as 600 steps at 50 a second. The circle must count from Begin, so after
        // 599 further steps it still has its full 90.
        World.Run(seconds: 600f / 50f); // Loading takes its time.
        Begin();
        var circle = Room.surviveMode!;
        Step(599);
        Assert.Equal((LFloat)90, circle.circleLength);
        // Now 800 steps have passed. The tolerance of 0.2 leaves room for about one step, as the
        // circle loses 30 in these 200 steps.
        Step(201);
        Assert.Equal(60f, circle.circleLength.ToFloat(), 0.2f);
        Assert.Equal([(0, 3)], heard);
        Step(400);
        Assert.Equal([(0, 3), (0, 3)], heard);
        // Step 1202: the circle has begun to shrink below 60, and the player, who hasn't moved, is
        // told that he is outside.
        Step(2);
        Assert.Equal((1, 0), heard[^1]);
        // Only 9 from the middle, he is inside again until the circle has shrunk to nothing.
        player.transform3D.position = new(1, 0, 9);
        Step(2);
        Assert.Equal((1, 1), heard[^1]);
        Step(800);
        Assert.Equal((LFloat.zero, (1, 0)), (circle.circleLength, heard[^1]));
        // Six messages in about 2000 steps: they tell of changes and are not repeated in each
        // step.
        Assert.Equal(6, heard.Count);
    }
}
