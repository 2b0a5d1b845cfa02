using Engine;

/// <summary>A touch and its last position.</summary>
public class TouchInfo
{
    public int touchID;
    public Vector3 lastTpuchPos;
}
