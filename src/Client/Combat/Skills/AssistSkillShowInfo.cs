using Engine;

/// <summary>The close-up of a character that helps with a skill.</summary>
[Data]
public class AssistSkillShowInfo
{
    [Unread(IsForOverrides = true)]
    public bool enabled;

    /// <summary>The close-up stays when the state ends.</summary>
    public bool keepOnEnd;
    public int startFrame;
    public float potraitDelay;
}
