using Engine;

/// <summary>The close-up of a skill.</summary>
[Data]
public class SkillShowInfo
{
    public bool enabled;

    /// <summary>It may outlast the state.</summary>
    public bool keepOnEnd;

    /// <summary>Of the state's animation.</summary>
    public int startFrame;
    public float shadeDuration;
    public float potraitDelay;
}
