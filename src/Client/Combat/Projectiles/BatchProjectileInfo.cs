using Engine;
using Lockstep.Math;

/// <summary>Several projectiles at once, spread around whoever launches them.</summary>
[Data]
public class BatchProjectileInfo
{
    /// <summary>The way of the first one.</summary>
    public enum BaseDirectionMode
    {
        ByBaseRotation,
        Random,
    }

    /// <summary>The way of each next one.</summary>
    public enum DirectionMode
    {
        EqualAngle,
        Random,
        SymmetricalAngle,
    }

    public enum FacingMode
    {
        SameAsOwner,
        Emanative,
        Random,
    }

    public SceneObject? projectile;

    /// <summary>The frame of an attack's animation, or the second of a projectile's state.</summary>
    public int startFrame;
    public int count;
    public LVector3 baseRotation;

    // How far out they begin.
    public LFloat distanceMin;
    public LFloat distanceMax;
    public LFloat heightOffset;

    public BaseDirectionMode baseDirectionMode;
    public DirectionMode directionMode;
    public FacingMode facingMode;

    /// <summary>Degrees; 0 shares out the full circle.</summary>
    public LFloat deltaAngle;
    public bool placeOnGround;
}

/// <summary>The batch of a projectile's own state.</summary>
[Data]
public class BatchProjectileInfoByTime : BatchProjectileInfo
{
    /// <summary>Templates may have it, without effect: <see cref="BatchProjectileInfo.startFrame"/> counts.</summary>
    [Unread]
    public float startTime;
}
