using Engine;
using Lockstep.Math;

/// <summary>A throw. The record describes both the arc that aiming shows and the flight of the projectile.</summary>
[Data]
public class ParabolaInfo : AttackScopeInfo
{
    // At full aim.
    public LFloat moveRange;
    public LFloat totalMoveTime;

    /// <summary>The shortest throw, as a fraction of the full one.</summary>
    public LFloat minFactor = 0.2f;

    /// <summary>The size at which the landing place is shown.</summary>
    public LFloat skillCircle;

    /// <summary>Degrees above the ground.</summary>
    public LFloat parabolaAngle = 45;

    // Results of the last calculation.

    [NotData]
    public LFloat parabolaSpeed;

    [NotData]
    public LFloat gravity;

    [NotData]
    public LFloat vSin;

    [NotData]
    public LFloat vCos;

    public ParabolaInfo() { }

    public ParabolaInfo(ParabolaInfo other)
    {
        moveRange = other.moveRange;
        totalMoveTime = other.totalMoveTime;
        minFactor = other.minFactor;
        skillCircle = other.skillCircle;
        parabolaAngle = other.parabolaAngle;
        parabolaSpeed = other.parabolaSpeed;
        gravity = other.gravity;
        materialName = other.materialName;
    }

    public bool IsVaild() => moveRange != LFloat.zero && totalMoveTime != LFloat.zero;

    /// <summary>
    /// Returns the flight time, which is shorter for a shorter throw. The speeds are stored in the record.
    /// </summary>
    /// <param name="factor">The length of the throw as a fraction of the full one, 0 to 1.</param>
    public LFloat CalculMoveTime(LFloat factor)
    {
        LFloat aim = LMath.Clamp(factor, minFactor, LFloat.one);
        LFloat time = totalMoveTime * aim;
        LMath.SinCos(out LFloat sin, out LFloat cos, parabolaAngle * LMath.Deg2Rad);
        parabolaSpeed = moveRange * aim / (time * cos);
        vSin = parabolaSpeed * sin;
        vCos = parabolaSpeed * cos;
        gravity = 2 * vSin / time;
        return time;
    }
}
