/*
 * Checks how InputManager turns requests and received inputs into the keys and directions that the
 * simulation reads. A control's request changes nothing until the loop's next update brings it
 * back as the input of a frame. ApplyInputs takes such inputs directly, so the other tests need no
 * stage.
 */
using Lockstep.Math;

public class InputManagerTests : LoopTest
{
    [Fact]
    public void What_a_control_asks_for_comes_true_with_the_next_frame()
    {
        Loop.OnStageStart();
        var east = new LVector3(1, 0, 0);
        Inputs.OnBattleKey((int)BattleKeyType.Move, (int)Inputs.GetBattleKeyState(true));
        Inputs.MoveDir = east;
        // Twice the allowed length; SkillDir comes out as plain east below.
        Inputs.SkillAxis = east * 2;
        Assert.Equal((false, LVector3.zero), (Inputs.IsDirectionArrowDown(), Inputs.MoveDir));
        Loop.DoUpdate();
        Assert.Equal((true, east, east), (Inputs.IsDirectionArrowDown(), Inputs.MoveDir, Inputs.SkillDir));

        // Clearing for the server is a request too: the arrow stays down until the next update.
        Inputs.DoClearBattleKeysForServer();
        Assert.True(Inputs.IsDirectionArrowDown());
        Loop.DoUpdate();
        Assert.Equal(
            (false, LVector3.zero, LVector3.zero),
            (Inputs.IsDirectionArrowDown(), Inputs.MoveDir, Inputs.SkillAxis)
        );
    }

    /// <summary>
    /// Raw values, where 10000 stands for 1. A longer direction is shortened to that length:
    /// (-30000, 40000) is 50000 long, so it is divided by 5 to (-6000, 8000). Extreme values must
    /// not overflow on the way. (7072, 7072) is about 10001 long and stays as it is.
    /// </summary>
    [Theory]
    [InlineData(1000000, 0, 10000, 0)]
    [InlineData(-30000, 40000, -6000, 8000)]
    [InlineData(long.MinValue, 0, -10000, 0)]
    [InlineData(long.MaxValue, long.MaxValue, 7071, 7071)]
    [InlineData(7072, 7072, 7072, 7072)]
    [InlineData(-3000, 100, -3000, 100)]
    public void Nobody_runs_or_throws_farther_than_a_stick_goes(long x, long z, long usedX, long usedZ)
    {
        var inputs = new InputManager();
        var dir = LVector3.FromRaw(x, 0, z);
        var used = LVector3.FromRaw(usedX, 0, usedZ);
        inputs.ApplyInputs([
            new(BattleKeyType.ChangeDir, BattleKeyState.KeyNone, dir),
            new(BattleKeyType.SkillAxis, BattleKeyState.KeyNone, dir),
            new(BattleKeyType.Skill, BattleKeyState.KeyDown, new(2, 0, 0)),
        ]);
        Assert.Equal((used, used, 2), (inputs.MoveDir, inputs.SkillAxis, inputs.SkillSlot));
    }

    /// <summary>Otherwise the next attack would turn in the skill's direction.</summary>
    [Fact]
    public void Clearing_the_keys_forgets_the_aim_of_a_tap_that_waits()
    {
        var inputs = new InputManager();
        inputs.ApplyInputs([
            new(BattleKeyType.ChangeDir, BattleKeyState.KeyNone, LVector3.right),
            new(BattleKeyType.SkillAxis, BattleKeyState.KeyNone, LVector3.forward),
            new(BattleKeyType.Skill, BattleKeyState.KeyUp, default),
        ]);
        // Only the aim goes; the direction of movement stays.
        inputs.ClearBattleKeys();
        Assert.Equal((LVector3.right, LVector3.zero), (inputs.MoveDir, inputs.SkillAxis));
    }

    [Fact]
    public void The_dump_names_all_keys()
    {
        var inputs = new InputManager();
        inputs.ApplyInputs([
            new(BattleKeyType.Skill, BattleKeyState.KeyUp, default),
            new(BattleKeyType.ChangeDir, BattleKeyState.KeyDown, new(0.5f, 0, 0.75f)),
        ]);
        var dump = new JsonObject();
        inputs.Dump(dump);
        // States stand in the order of the key numbers. ChangeDir was sent with KeyDown but shows
        // KeyNone in its place: only its direction is kept, as raw values (0.5 becomes 5000).
        Assert.Equal(
            """{"inputs":"KeyNone|KeyNone|KeyUp|KeyNone|KeyNone|KeyNone","inputs.dir.x":5000,"inputs.dir.z":7500,"doClearKeyTimes":1}""",
            dump.ToString()
        );
    }
}
