using Lockstep.Math;

namespace Lockstep.Collision2D;

/// <summary>A box that can be turned, counter-clockwise for positive angles.</summary>
public class COBB : CAABB
{
    public LFloat deg;

    /// <summary>The box's own y axis, of length one.</summary>
    public LVector2 up;

    public COBB(LVector2 size, LFloat deg)
        : base(size) => SetDeg(deg);

    public COBB(LVector2 size, LVector2 up)
        : base(size) => SetUp(up);

    public override EShape2D TypeId => EShape2D.OBB;

    public void SetDeg(LFloat rdeg)
    {
        deg = rdeg;
        LMath.SinCos(out LFloat sin, out LFloat cos, rdeg * LMath.Deg2Rad);
        up = new(-sin, cos);
    }

    public void SetUp(LVector2 up)
    {
        this.up = up;
        deg = LMath.Atan2(-up.x, up.y) * LMath.Rad2Deg;
    }

    /// <summary>Rotates by an angle. Full turns are removed once the sum exceeds 360 degrees.</summary>
    public void Rotate(LFloat rdeg)
    {
        LFloat turned = deg + rdeg;
        SetDeg(LMath.Abs(turned) > LFloat.f360 ? CTransform2D.AbsDeg(turned) : turned);
    }

    public override string ToString() => $"{base.ToString()} deg:{deg} up:{up}";
}
