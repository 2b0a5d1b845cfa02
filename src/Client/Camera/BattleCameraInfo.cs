using Engine;

/// <summary>When an attack should move the camera, and its new settings, for other rooms.</summary>
[Data]
public class BattleCameraInfo
{
    public int startFrame;
    public BattleCameraArgs arg = new();
}
