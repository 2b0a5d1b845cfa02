using Engine;

/// <summary>A clip that takes the place of the one that AI templates bring under that name.</summary>
[Data]
public class AnimOverrideInfo
{
    public string name = "";
    public AnimationClip? clip;
}
