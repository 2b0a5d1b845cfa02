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
    public int startFrame;
    public PositionMode positionMode;
    public FacingMode facingMode;
    public LVector3 positionOffset;
    public LFloat distanceMin;
    public LFloat distanceMax;
    public LFloat angleMin;
    public LFloat angelMax;
    public PlacePointInfo placePointInfo = new();
    public bool dieWithOwner;

    /// <summary>It moves without gravity.</summary>
    public bool isGhost;

    /// <summary>Its hits count as hits of the state that summoned it.</summary>
    public bool getAttackDetailFromOwner;
    public bool lockAttackTarget;
    public bool placeOnGround;
}
