using Engine;
using Lockstep.Math;

/// <summary>
/// The frames in which a player can walk during an attack. With an end below 1 they last until the end of the state.
/// </summary>
[Data]
public class FreeMove
{
    public int startFrame;
    public int endFrame;
    public LFloat moveSpeed;
    public bool faceToMoveDir = true;
}
