using Lockstep.Math;

namespace Lockstep.Collision2D;

/// <summary>A place on the ground plane with a height and a facing.</summary>
public class CTransform2D
{
    /// <summary>The facing in degrees of a ground-plane direction: 0 is the world's +z, 90 its +x.</summary>
    public static LFloat ToDeg(LVector2 v) => AbsDeg(LFloat.f90 - LMath.Atan2(v.y, v.x) * LMath.Rad2Deg);

    /// <summary>The angle without its full turns; keeps its sign.</summary>
    public static LFloat AbsDeg(LFloat deg) => LFloat.FromRaw(deg._val % LFloat.f360._val);
}
