using Engine;

/// <summary>A status effect that a skill puts on its owner while its state runs.</summary>
public class StatusEffectInfo : IListItem
{
    /// <summary>The frame of the animation that brings it.</summary>
    public int startFrame;

    /// <summary>It ends with the state.</summary>
    public bool autoRemove;
    public string effectName = "";

    public bool Parse(string s)
    {
        if (s.Split('~') is not [var start, var remove, var name])
        {
            Log.Warning(
                $"Invlid skill status effect {s}, it should be formatted as 'StartFrame~AutoRemove~EffectName'"
            );
            return false;
        }
        startFrame = UtilEx.ToInt(start);
        autoRemove = UtilEx.ToInt(remove) != 0;
        effectName = name;
        return true;
    }
}
