using Engine;
using Lockstep.Math;

/// <summary>While a player may walk in an attack. An end below 1 is the end of the state.</summary>
[Data]
public class FreeMove
{
    public int startFrame;
    public int endFrame;
    public LFloat moveSpeed;
    public bool faceToMoveDir = true;
}
