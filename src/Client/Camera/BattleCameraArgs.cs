using Engine;

/// <summary>The camera's angle and distance in a fight, and the timing of the change.</summary>
[Data]
public class BattleCameraArgs
{
    public float rotX;
    public float distance;
    public float moveTime;
    public float keepTime;
}
