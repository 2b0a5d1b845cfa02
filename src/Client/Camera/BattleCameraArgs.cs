using Engine;

/// <summary>How the camera should watch a fight.</summary>
[Data]
public class BattleCameraArgs
{
    public float rotX;
    public float distance;
    public float moveTime;
    public float keepTime;
}
