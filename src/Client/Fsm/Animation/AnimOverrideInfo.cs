using Engine;

/// <summary>A clip that replaces the AI templates' clip of the same name.</summary>
[Data]
public class AnimOverrideInfo
{
    public string name = "";
    public AnimationClip? clip;
}
