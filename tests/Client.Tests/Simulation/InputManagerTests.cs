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
        Inputs.SkillAxis = east * 2;
        Assert.Equal((false, LVector3.zero), (Inputs.IsDirectionArrowDown(), Inputs.MoveDir));
        Loop.DoUpdate();
        Assert.Equal((true, east, east), (Inputs.IsDirectionArrowDown(), Inputs.MoveDir, Inputs.SkillDir));

        Inputs.DoClearBattleKeysForServer();
        Assert.True(Inputs.IsDirectionArrowDown());
        Loop.DoUpdate();
        Assert.Equal(
            (false, LVector3.zero, LVector3.zero),
            (Inputs.IsDirectionArrowDown(), Inputs.MoveDir, Inputs.SkillAxis)
        );
    }

    [Fact]
    public void The_dump_names_all_keys()
    {
        var inputs = new InputManager();
        inputs.ApplyInputs([
            new(BattleKeyType.Skill, BattleKeyState.KeyUp, default),
            new(BattleKeyType.ChangeDir, BattleKeyState.KeyDown, new(0.5f, 0, 1)),
        ]);
        var dump = new JsonObject();
        inputs.Dump(dump);
        Assert.Equal(
            """{"inputs":"KeyNone|KeyNone|KeyUp|KeyNone|KeyNone|KeyNone","inputs.dir.x":5000,"inputs.dir.z":10000,"doClearKeyTimes":1}""",
            dump.ToString()
        );
    }
}
