using Lockstep.Math;

namespace Lockstep.Collision2D;

/// <summary>The geometry of the ground plane.</summary>
/// <remarks>
/// A box is given by its middle, the radius around it, half its size and, if it is turned, its own y axis. The order of
/// the operations counts: each product and quotient is cut where it stands, and all clients must agree.
/// </remarks>
public static partial class Utils
{
    public static bool TestCircleCircle(LVector2 posA, LFloat rA, LVector2 posB, LFloat rB) =>
        (posA - posB).sqrMagnitude <= LMath.Sqr(rA + rB);

    /// <summary>Whether a circle and an upright box overlap. Touching isn't enough.</summary>
    public static bool TestCircleAABB(LVector2 posA, LFloat rA, LVector2 posB, LFloat rB, LVector2 sizeB) =>
        TestCircleCircle(posA, rA, posB, rB) && IsNear(posA - posB, rA, sizeB);

    /// <summary>Whether a circle and a turned box overlap. Touching isn't enough.</summary>
    public static bool TestCircleOBB(LVector2 posA, LFloat rA, LVector2 posB, LFloat rB, LVector2 sizeB, LVector2 up)
    {
        LVector2 d = posA - posB;
        return TestCircleCircle(posA, rA, posB, rB)
            && IsNear(new(LVector2.Dot(d, up.RightVec()), LVector2.Dot(d, up)), rA, sizeB);
    }

    public static bool TestAABBAABB(LVector2 posA, LFloat rA, LVector2 sizeA, LVector2 posB, LFloat rB, LVector2 sizeB)
    {
        LVector2 d = posA - posB;
        return TestCircleCircle(posA, rA, posB, rB)
            && LMath.Abs(d.x) <= sizeA.x + sizeB.x
            && LMath.Abs(d.y) <= sizeA.y + sizeB.y;
    }

    public static bool TestAABBOBB(
        LVector2 posA,
        LFloat rA,
        LVector2 sizeA,
        LVector2 posB,
        LFloat rB,
        LVector2 sizeB,
        LVector2 upB
    ) => TestOBBOBB(posA, rA, sizeA, LVector2.up, posB, rB, sizeB, upB);

    public static bool TestOBBOBB(
        LVector2 posA,
        LFloat rA,
        LVector2 sizeA,
        LVector2 upA,
        LVector2 posB,
        LFloat rB,
        LVector2 sizeB,
        LVector2 upB
    )
    {
        if (!TestCircleCircle(posA, rA, posB, rB))
            return false;
        LVector2 d = posA - posB;
        return !Separates(upA.RightVec(), sizeA.x, d, sizeB, upB)
            && !Separates(upA, sizeA.y, d, sizeB, upB)
            && !Separates(upB.RightVec(), sizeB.x, d, sizeA, upA)
            && !Separates(upB, sizeB.y, d, sizeA, upA);
    }

    /// <summary>Whether a circle reaches into a box, seen from the box's middle along its axes.</summary>
    private static bool IsNear(LVector2 place, LFloat radius, LVector2 size)
    {
        LFloat x = LMath.Max(LMath.Abs(place.x) - size.x, LFloat.zero);
        LFloat y = LMath.Max(LMath.Abs(place.y) - size.y, LFloat.zero);
        return LMath.Sqr(x) + LMath.Sqr(y) < LMath.Sqr(radius);
    }

    /// <summary>Whether two boxes lie apart along an axis of the one, which extends by <paramref name="own"/> there.</summary>
    private static bool Separates(LVector2 axis, LFloat own, LVector2 d, LVector2 size, LVector2 up)
    {
        LFloat other =
            size.y * LMath.Abs(LVector2.Dot(up, axis)) + size.x * LMath.Abs(LVector2.Dot(up.RightVec(), axis));
        return own + other < LMath.Abs(LVector2.Dot(d, axis));
    }
}
