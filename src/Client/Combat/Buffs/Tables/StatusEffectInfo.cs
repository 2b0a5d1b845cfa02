using Engine;

/// <summary>A status effect that a skill gives its caster at a frame of its state.</summary>
public class StatusEffectInfo : IListItem
{
    /// <summary>The frame of the animation at which the effect is added.</summary>
    public int startFrame;

    /// <summary>On a monster, the effect ends with the state that brought it. On a player it lasts for its own time.</summary>
    public bool autoRemove;
    public string effectName = "";

    /// <summary>True in the step that reaches the frame. An effect without a name is only logged.</summary>
    internal bool IsDue(string stateName, SceneObject caster, int prevFrame, int curFrame)
    {
        if (startFrame <= prevFrame || startFrame > curFrame)
            return false;
        if (effectName != "")
            return true;
        Log.Warning(
            $"Tring to generate status effect for [{stateName}] of [{caster.Name}] with empty status effect name."
        );
        return false;
    }

    public bool Parse(string s)
    {
        if (s.Split('~') is not [var start, var remove, var name])
        {
            Log.Warning(
                $"Invlid skill status effect {s}, it should be formatted as 'StartFrame~AutoRemove~EffectName'"
            );
            return false;
        }
        startFrame = Cells.ToInt(start);
        autoRemove = Cells.ToInt(remove) != 0;
        effectName = name;
        return true;
    }
}
