using Engine;

/// <summary>While an attack turns to its target. An end below 1 is the end of the state.</summary>
[Data]
public class FaceTargetInfo
{
    public bool enabled;
    public int startFrame;
    public int endFrame;
}
