using Engine;

/// <summary>When an attack moves the camera, and how.</summary>
[Data]
public class BattleCameraInfo
{
    public int startFrame;
    public BattleCameraArgs arg = new();
}
