using Engine;
using Lockstep.Math;

/// <summary>Several projectiles at once, spread around the character or projectile that launches them.</summary>
[Data]
public class BatchProjectileInfo
{
    /// <summary>The direction of the first projectile.</summary>
    public enum BaseDirectionMode
    {
        ByBaseRotation,
        Random,
    }

    /// <summary>The direction of each further projectile.</summary>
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

    // The distance from the launch point at which they start.
    public LFloat distanceMin;
    public LFloat distanceMax;
    public LFloat heightOffset;

    public BaseDirectionMode baseDirectionMode;
    public DirectionMode directionMode;
    public FacingMode facingMode;

    /// <summary>Degrees from one to the next; 0 spreads them evenly over the full circle.</summary>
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
