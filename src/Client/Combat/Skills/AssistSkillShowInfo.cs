using Engine;

/// <summary>The close-up of somebody who helps with a skill.</summary>
[Data]
public class AssistSkillShowInfo
{
    public bool enabled;

    /// <summary>What is shown may outlast the state.</summary>
    public bool keepOnEnd;
    public int startFrame;
    public float potraitDelay;
}
