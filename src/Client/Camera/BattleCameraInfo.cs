using Engine;

/// <summary>The frame at which an attack moves the camera, and the new camera settings.</summary>
[Data]
public class BattleCameraInfo
{
    public int startFrame;
    public BattleCameraArgs arg = new();
}
