using Engine;
using Lockstep.Math;

/// <summary>A helper that a state summons.</summary>
[Data]
public class PuppetInfo
{
    public enum PositionMode
    {
        RandomInRange,
        AttachToTarget,
        AttachToTargetInitPos,
        PlaceAtPoint,
        PlaceAtThrowPoint,
    }

    public enum FacingMode
    {
        SameAsOwner,
        Random,
        SameAsPoint,
    }

    public int puppetID;

    [Unread]
    public int startFrame;

    [Unread]
    public PositionMode positionMode;

    [Unread]
    public FacingMode facingMode;

    [Unread]
    public LVector3 positionOffset;

    [Unread]
    public LFloat distanceMin;

    [Unread]
    public LFloat distanceMax;

    [Unread]
    public LFloat angleMin;

    [Unread]
    public LFloat angelMax;

    [Unread]
    public PlacePointInfo placePointInfo = new();

    [Unread]
    public bool dieWithOwner;

    /// <summary>The puppet moves without gravity.</summary>
    [Unread]
    public bool isGhost;

    /// <summary>Its hits count as hits of the state that summoned it.</summary>
    [Unread]
    public bool getAttackDetailFromOwner;

    [Unread]
    public bool lockAttackTarget;

    [Unread]
    public bool placeOnGround;
}
