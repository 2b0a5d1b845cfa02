using Engine;

/// <summary>The close-up of a skill.</summary>
[Data]
public class SkillShowInfo
{
    [Unread(IsForOverrides = true)]
    public bool enabled;

    /// <summary>The close-up stays when the state ends.</summary>
    public bool keepOnEnd;

    /// <summary>The frame of the state's animation that opens it.</summary>
    public int startFrame;
    public float shadeDuration;
    public float potraitDelay;
}
