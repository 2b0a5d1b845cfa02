using Lockstep.Math;

namespace Lockstep.Collision2D;

/// <summary>A position and rotation that result from two combined ones.</summary>
public struct Transform2D
{
    public LVector2 pos;
    public LFloat y;
    public LFloat deg;
}

/// <summary>A place on the ground plane with a height and a facing: 0 degrees look along the world's +z, 90 along +x.</summary>
public class CTransform2D
{
    public LVector2 pos;
    public LFloat y;
    public LFloat deg;

    public CTransform2D() { }

    public CTransform2D(LVector2 pos, LFloat y = default, LFloat deg = default)
    {
        this.pos = pos;
        this.y = y;
        this.deg = deg;
    }

    public LVector3 Pos3
    {
        get => pos.ToLVector3XZ(y);
        set
        {
            pos = value.ToLVector2XZ();
            y = value.y;
        }
    }

    /// <summary>The direction of the rotation; at 0 degrees slightly off, on every client.</summary>
    public LVector2 forward
    {
        get
        {
            LMath.SinCos(out LFloat sin, out LFloat cos, (LFloat.f90 - deg) * LMath.Deg2Rad);
            return new(cos, sin);
        }
        set => deg = ToDeg(value);
    }

    public static Transform2D operator +(CTransform2D a, CTransform2D b) =>
        new()
        {
            pos = a.pos + b.pos,
            y = a.y + b.y,
            deg = a.deg + b.deg,
        };

    public void Reset()
    {
        pos = LVector2.zero;
        y = deg = LFloat.zero;
    }

    public LVector2 TransformPoint(LVector2 point) => pos + TransformDirection(point);

    public LVector2 TransformVector(LVector2 vector) => TransformDirection(vector);

    public LVector2 TransformDirection(LVector2 dir)
    {
        LVector2 ahead = forward;
        return ahead.RightVec() * dir.x + ahead * dir.y;
    }

    /// <summary>The facing in degrees of a ground-plane direction.</summary>
    public static LFloat ToDeg(LVector2 v) => AbsDeg(LFloat.f90 - LMath.Atan2(v.y, v.x) * LMath.Rad2Deg);

    /// <summary>Removes full turns from an angle; keeps its sign.</summary>
    public static LFloat AbsDeg(LFloat deg) => LFloat.FromRaw(deg._val % LFloat.f360._val);

    /// <summary>Turns a facing the shorter way towards another one, by <paramref name="turnVal"/> at most.</summary>
    /// <param name="isLessDeg">The remaining angle was smaller than that.</param>
    public static LFloat TurnToward(LFloat toDeg, LFloat cursDeg, LFloat turnVal, out bool isLessDeg)
    {
        LFloat current = AbsDeg(cursDeg);
        LFloat way = toDeg - current;
        isLessDeg = LMath.Abs(way) < turnVal;
        if (isLessDeg)
            return toDeg;
        if (LMath.Abs(way) > LFloat.f180)
            way -= LFloat.f360 * LMath.Sign(way);
        return current + turnVal * LMath.Sign(way);
    }

    /// <summary>The angle in degrees after one step of turning towards a position.</summary>
    public static LFloat TurnToward(
        LVector2 targetPos,
        LVector2 currentPos,
        LFloat cursDeg,
        LFloat turnVal,
        out bool isLessDeg
    ) => TurnToward(ToDeg((targetPos - currentPos).normalized), cursDeg, turnVal, out isLessDeg);

    public override string ToString() => $"(deg:{deg} pos:{pos} y:{y})";
}
