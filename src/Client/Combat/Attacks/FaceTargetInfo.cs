using Engine;

/// <summary>
/// The frames in which an attack turns to its target. With an end below 1 they last until the end of the state.
/// </summary>
[Data]
public class FaceTargetInfo
{
    public bool enabled;
    public int startFrame;
    public int endFrame;
}
