using Engine;

// For states and tools that ask a trigger about its skills. The battle itself goes by the keys.
public partial class SkillTrigger
{
    /// <summary>Enters a state without taking SP for it.</summary>
    public void ChangeToTransitionStateEx(Vantrels machine, string stateName)
    {
        if (machine.GetStateByName(stateName) is { } state)
            machine.ChangeActiveState(state, null);
        else
            Log.Warning($"Cannot find state [{stateName}] for [{machine.SceneObject.Name}]");
    }

    /// <summary>1 for a dodge on the spot, 0 for one that goes somewhere.</summary>
    public int CalcDodgeType() => player?.InputManager.IsDirectionArrowDown() == true ? 0 : 1;

    /// <summary>The windows in which skills may begin. All skills share them.</summary>
    public FrameScope[] GetSkillFrames(int skillIndex) => skillFrames;

    /// <summary>Does nothing: no skill waits for the end of a move.</summary>
    public void MoveFinish() { }
}
