namespace Lockstep.Math;

public static partial class LMath
{
    public static LFloat Dot(LVector3 lhs, LVector3 rhs) => LVector3.Dot(lhs, rhs);

    public static LFloat Dot(LVector2 u, LVector2 v) => LVector2.Dot(u, v);

    public static LFloat Dot2D(LVector2 u, LVector2 v) => LVector2.Dot(u, v);

    public static LVector3 Cross(LVector3 lhs, LVector3 rhs) => LVector3.Cross(lhs, rhs);

    public static LFloat Cross2D(LVector2 u, LVector2 v) => LVector2.Cross(u, v);

    public static LVector2 Lerp(LVector2 a, LVector2 b, LFloat f) => LVector2.Lerp(a, b, f);

    /// <summary>Unlike <see cref="LVector3.Lerp"/>, keeps only the low 32 bits of the way from <paramref name="a"/>.</summary>
    public static LVector3 Lerp(LVector3 a, LVector3 b, LFloat f) => a + (b - a) * f;

    /// <summary>Transforms a point from a space with these axes and the origin <paramref name="trans"/>.</summary>
    public static LVector3 Transform(
        LVector3 point,
        LVector3 axis_x,
        LVector3 axis_y,
        LVector3 axis_z,
        LVector3 trans
    ) => new LMatrix33(axis_x, axis_y, axis_z) * point + trans;

    /// <summary>Also scales; keeps only the low 32 bits of the offset from <paramref name="trans"/>.</summary>
    public static LVector3 Transform(
        LVector3 point,
        LVector3 axis_x,
        LVector3 axis_y,
        LVector3 axis_z,
        LVector3 trans,
        LVector3 scale
    )
    {
        LVector3 way = new LMatrix33(axis_x, axis_y, axis_z) * LVector3.Scale(point, scale);
        return LVector3.FromRaw((int)way._x, (int)way._y, (int)way._z) + trans;
    }

    /// <summary>Transforms a point from an upright space that faces <paramref name="forward"/> to the world.</summary>
    public static LVector3 Transform(LVector3 point, LVector3 forward, LVector3 trans) =>
        Transform(point, Cross(LVector3.up, forward), LVector3.up, forward, trans);

    public static LVector3 Transform(LVector3 point, LVector3 forward, LVector3 trans, LVector3 scale) =>
        Transform(point, Cross(LVector3.up, forward), LVector3.up, forward, trans, scale);

    /// <summary>Goes the distance <paramref name="dt"/> toward a point and stops there.</summary>
    public static LVector3 MoveTowards(LVector3 from, LVector3 to, LFloat dt)
    {
        LVector3 way = to - from;
        return Sqr(dt) >= way.sqrMagnitude ? to : from + way.Normalize(dt);
    }

    /// <summary>The angle between two vectors of length one, in radians.</summary>
    public static LFloat AngleInt(LVector3 lhs, LVector3 rhs) => Acos(Dot(lhs, rhs));
}
