using Engine;

/// <summary>A finger on the screen, and where it was.</summary>
public class TouchInfo
{
    public int touchID;
    public Vector3 lastTpuchPos;
}
