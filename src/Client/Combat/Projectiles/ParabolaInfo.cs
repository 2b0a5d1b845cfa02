using Engine;
using Lockstep.Math;

/// <summary>A throw: the same record gives the arc that aiming shows and the way that the projectile flies.</summary>
[Data]
public class ParabolaInfo : AttackScopeInfo
{
    // At full aim.
    public LFloat moveRange;
    public LFloat totalMoveTime;

    /// <summary>The shortest throw, as a part of the full one.</summary>
    public LFloat minFactor = 0.2f;

    /// <summary>How wide the landing place shows.</summary>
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

    /// <summary>How long a throw flies; a shorter one is quicker too. Its speeds stay in the record.</summary>
    /// <param name="factor">How far the aim is drawn, 0 to 1.</param>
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
