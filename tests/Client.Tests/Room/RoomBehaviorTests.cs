/*
 * Checks when room behaviours start, wait, repeat and end, using a scene in which each object
 * stands for one case. Tutorial events and script calls are recorded in acts, each with the value
 * of step, which Play raises before every turn; what happens during Begin therefore carries 0. The
 * tests start the battle with Begin, or through RoomStatic, and drive single behaviours with
 * SetActivated and End.
 */
using Engine;
using Lockstep.Math;

/// <summary>When room behaviours act. "RbcMonsterCount" without commands always holds.</summary>
public class RoomBehaviorTests : RoomTest
{
    private readonly List<string> acts = [];
    private int step;

    public RoomBehaviorTests()
        : base(
            """
            { "name": "AtOnce", "components": { "RbcMonsterCount": {}, "RoomTutorialEventBehavior": { "eventID": "at once", "activeDelay": 0.05 } } },
            { "name": "Soon", "components": { "RbcMonsterCount": {}, "RoomTutorialEventBehavior": { "eventID": "soon", "activeDelay": 0.12 } } },
            { "name": "Late", "components": { "RbcMonsterCount": {}, "RoomTutorialEventBehavior": { "eventID": "late", "activeDelay": 1 } } },
            { "name": "Bell", "components": { "RoomCallLuaFuncBehavoir": { "startName": "ring", "maxExecutionTimes": 9 } } },
            { "name": "Thrice", "components": { "RbcMonsterCount": {}, "RoomFadeOutAudioBehavior": {
                "maxExecutionTimes": 3, "executionCooldown": 1, "actionsOnActivated": [{ "behavoirs": ["../Bell"] }] } } },
            { "name": "Waiting", "components": { "RoomTutorialEventBehavior": { "eventID": "never" } } },
            { "name": "Rope", "components": { "RoomCallLuaFuncBehavoir": {
                "startName": "pull", "finishedName": "let go", "actionsOnFinished": [{ "type": "Deactivate", "behavoirs": ["../Knot", "."] }] } } },
            { "name": "Knot", "components": { "RoomCallLuaFuncBehavoir": {
                "startName": "tie", "finishedName": "untie", "actionsOnFinished": [{ "type": "Deactivate", "behavoirs": ["../Rope"] }] } } },
            { "name": "Glance", "components": { "RbcListenEvent": { "eventID": "Never" }, "RoomMoveCameraBehavior": { "checkOnce": true } } },
            { "name": "Nowhere", "components": { "RoomMoveCameraBehavior": { "maxExecutionTimes": 2 } } },
            { "name": "Chance", "components": {
                "RbcMonsterCount": { "monsterCount": 1 }, "RbcRandomCondition": { "value": -1 }, "RoomTutorialEventBehavior": {} } }
            """,
            global: """
            { "name": "GlobalBehaviors", "children": [
                { "name": "Everywhere", "components": { "RbcMonsterCount": {}, "RoomTutorialEventBehavior": { "eventID": "everywhere", "activeDelay": 1 } } }
            ] }
            """
        )
    {
        // Both listeners read step when they are called, so each entry names the turn in which it
        // happened.
        Messenger.AddListener<string>(MessengerEvents.TUTORIAL_EVENT, id => acts.Add($"{step} {id}"));
        LuaFunctionHelper.CallLuaFunc = name =>
        {
            acts.Add($"{step} {name}");
            return null;
        };
    }

    public override void Dispose()
    {
        // The delegate is static and would otherwise keep writing to the list of a finished test.
        LuaFunctionHelper.CallLuaFunc = null;
        base.Dispose();
    }

    /// <summary>Runs whole steps with the room's clock. The first load counts as the first turn.</summary>
    private void Play(int steps)
    {
        for (int i = 0; i < steps; i++)
        {
            step++;
            Loop.ExecuteOneDefaultFrame();
        }
    }

    [Fact]
    public void Delays_and_pauses_count_in_turns()
    {
        Begin();
        Play(60);
        // A turn takes 0.05 seconds and the first load is already one. So 0.05 is over at step 0,
        // 0.12 needs three turns and comes at 2, and 1 second needs twenty and comes at 19.
        // "Thrice" rings the bell at 0, 20 and 40 with its pause of 1 second; at 60 its three
        // times are used up.
        Assert.Equal(["0 at once", "0 ring", "2 soon", "10 everywhere", "19 late", "20 ring", "40 ring"], acts);
    }

    [Fact]
    public void Two_that_end_each_other_end_once()
    {
        Begin();
        // Begin has already let others act at step 0.
        acts.Clear();
        RoomBehavior rope = Find<RoomBehavior>("Rope");
        rope.SetActivated(true);
        Find<RoomBehavior>("Knot").SetActivated(true);
        // Rope ends Knot, and Knot wants to end Rope, which also names itself. Each has to count
        // as ended before it runs its list, or they would call each other forever.
        rope.End();
        Assert.Equal(["0 pull", "0 tie", "0 let go", "0 untie"], acts);
        // Rope has no maxExecutionTimes of its own and has had its turn, so this adds nothing.
        rope.SetActivated(true);
        Assert.Equal(4, acts.Count);
    }

    [Fact]
    public void After_the_result_no_clock_brings_what_comes_next()
    {
        Begin();
        Find<RoomBehavior>("Rope").SetActivated(true);
        RoomStatic.OnStageEnded();
        Play(3);
        Assert.Contains("0 pull", acts);
        // Checked before Knot starts, because Knot names Rope among those it ends.
        Assert.DoesNotContain(acts, static act => act.EndsWith("let go"));
        Find<RoomBehavior>("Knot").SetActivated(true); // A part that begins after the result.
        Play(3);
        Assert.Contains(acts, static act => act.EndsWith("untie"));
    }

    [Fact]
    public void Only_who_waits_can_be_started_and_only_who_works_ended()
    {
        RoomBehavior waiting = Find<RoomBehavior>("Waiting");
        // Too early: before the battle begins this must neither act nor be remembered.
        waiting.SetActivated(true);
        Begin();
        waiting.SetActivated(false);
        // The behaviour hasn't acted yet, so isRunning also covers one that is only waiting.
        // Ending it now changes nothing, and it can still be started below.
        Assert.True(waiting.isRunning);
        Assert.DoesNotContain("0 never", acts);
        waiting.SetActivated(true);
        Assert.Contains("0 never", acts);
    }

    [Fact]
    public void Whoever_did_not_stop_the_battle_does_not_go_on_with_it()
    {
        // The load holds the lock. Glance asks its condition only once, fails and is done; as it
        // never took the lock, it must not release it.
        Run("RoomStatic.FirstLoadBegin(nil)");
        Assert.True(RoomStatic.IsLockingCharactersAI());
        Assert.False(Find<RoomBehavior>("Glance").isRunning);
        RoomStatic.Begin();

        // Without a target there is no flight: it is reported, and no lock may be left behind.
        Find<RoomBehavior>("Nowhere").SetActivated(true);
        Assert.False(RoomStatic.IsLockingCharactersAI());
        Assert.Contains(Messages, text => text.EndsWith("Cave/Nowhere: RoomMoveCameraBehavior has no target"));
    }

    [Fact]
    public void Conditions_after_the_deciding_one_are_not_asked()
    {
        Begin();
        int draws = SimulationRandom.Draws;
        Play(3);
        // One draw in each of the three steps, all from "Chance". With a monsterCount of 0 the
        // first condition decides, the random one isn't asked, and the number stays where it was.
        Assert.Equal(draws + 3, SimulationRandom.Draws);
        Find<RbcMonsterCount>("Chance").monsterCount = 0;
        Play(3);
        Assert.Equal(draws + 3, SimulationRandom.Draws);
    }

    [Fact]
    public void The_camera_flies_for_as_many_steps_on_every_machine()
    {
        Begin();
        RoomMoveCameraBehavior flight = Find<RoomMoveCameraBehavior>("Nowhere");
        Play(1);
        // "Nowhere" has no target in the scene, so it gets one here before it starts.
        flight.target = Room.Transform;
        flight.activeDelay = (LFloat)0.5f;
        flight.SetActivated(true);
        Assert.True(RoomStatic.IsLockingCharactersAI());
        int began = step;
        // The lock lasts from the activation through the delay to the end of the flight, so it
        // measures both. The limit of 100 steps makes a flight that never ends fail instead of
        // hanging.
        while (RoomStatic.IsLockingCharactersAI() && step < began + 100)
            Play(1);
        // The delay of 0.5 seconds is 10 steps of 0.05, and the flight itself takes 60.
        Assert.Equal(10 + 60, step - began);
    }
}
