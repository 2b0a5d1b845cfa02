using Engine;

/// <summary>A touch and its last position, for other rooms. The game itself reads each <see cref="Pointer"/>.</summary>
public class TouchInfo
{
    public int touchID;
    public Vector3 lastTpuchPos;
}
