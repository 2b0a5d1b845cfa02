using Lockstep.Math;

namespace Lockstep.Collision;

public static partial class Utils
{
    public static bool TestSphereSphere(Sphere a, Sphere b)
    {
        LVector3 d = a.c - b.c;
        return LMath.Dot(d, d) <= LMath.Sqr(a.r + b.r);
    }

    public static bool TestSphereAABB(Sphere s, AABB b) => SqDistPointAABB(s.c, b, out _) <= LMath.Sqr(s.r);

    /// <param name="p">The box's closest point.</param>
    public static bool TestSphereAABB(Sphere s, AABB b, out LVector3 p)
    {
        ClosestPtPointAABB(s.c, b, out p);
        return Contains(s, p);
    }

    /// <param name="p">The box's closest point.</param>
    public static bool TestSphereOBB(Sphere s, OBB b, out LVector3 p)
    {
        ClosestPtPointOBB(s.c, b, out p);
        return Contains(s, p);
    }

    /// <param name="p">The triangle's closest point.</param>
    public static bool TestSphereTriangle(Sphere s, LVector3 a, LVector3 b, LVector3 c, out LVector3 p)
    {
        p = ClosestPtPointTriangle(s.c, a, b, c);
        return Contains(s, p);
    }

    private static bool Contains(Sphere s, LVector3 p)
    {
        LVector3 v = p - s.c;
        return LMath.Dot(v, v) <= LMath.Sqr(s.r);
    }

    public static bool TestSphereCapsule(Sphere s, Capsule capsule) =>
        SqDistPointSegment(capsule.a, capsule.b, s.c) <= LMath.Sqr(s.r + capsule.r);

    public static bool TestCapsuleCapsule(Capsule capsule1, Capsule capsule2) =>
        TestCapsuleCapsule(capsule1, capsule2, out _);

    /// <param name="dist">The squared distance of the two lines.</param>
    public static bool TestCapsuleCapsule(Capsule capsule1, Capsule capsule2, out LFloat dist)
    {
        dist = ClosestPtSegmentSegment(capsule1.a, capsule1.b, capsule2.a, capsule2.b, out _, out _, out _, out _);
        return dist <= LMath.Sqr(capsule1.r + capsule2.r);
    }

    // Planes go on without end and have no inside: a shape meets one only where it crosses it.

    public static bool TestSpherePlane(Sphere s, Plane p) => LMath.Abs(LMath.Dot(s.c, p.n) - p.d) <= s.r;

    public static bool TestAABBPlane(AABB b, Plane p)
    {
        LVector3 c = (b.max + b.min) * LFloat.half;
        LVector3 e = b.max - c;
        LFloat r = e.x * LMath.Abs(p.n.x) + e.y * LMath.Abs(p.n.y) + e.z * LMath.Abs(p.n.z);
        return LMath.Abs(LMath.Dot(p.n, c) - p.d) <= r;
    }

    public static bool TestOBBPlane(OBB b, Plane p)
    {
        LVector3 n = b.u.WorldToLocal(p.n);
        LFloat r = b.e.x * LMath.Abs(n.x) + b.e.y * LMath.Abs(n.y) + b.e.z * LMath.Abs(n.z);
        return LMath.Abs(LMath.Dot(p.n, b.c) - p.d) <= r;
    }

    /// <summary>Capsules pass through planes on every client.</summary>
    public static bool TestCapsulePlane(Capsule b, Plane p) => false;

    /// <summary>Always false, on every client: <see cref="BaseShape.TestShapeWithShape"/> tests shapes of any type.</summary>
    public static bool TestShapeShape(BaseShape a, BaseShape b) => false;

    public static bool TestAABBAABB(AABB a, AABB b) =>
        a.max.x >= b.min.x
        && b.max.x >= a.min.x
        && a.max.y >= b.min.y
        && b.max.y >= a.min.y
        && a.max.z >= b.min.z
        && b.max.z >= a.min.z;

    /// <summary>Separating axis test, with the axes of both boxes and their cross products.</summary>
    public static bool TestOBBOBB(OBB a, OBB b)
    {
        // The axes of b in the frame of a. The sizes get a little more, so that the cross product of almost parallel axes,
        // which is almost nothing, doesn't seem to part the boxes.
        LMatrix33 r = default;
        LMatrix33 absR = default;
        for (int i = 0; i < 3; i++)
        {
            for (int j = 0; j < 3; j++)
            {
                r[i, j] = LMath.Dot(a.u[i], b.u[j]);
                absR[i, j] = LMath.Abs(r[i, j]) + LFloat.EPSILON;
            }
        }
        LVector3 t = a.u.WorldToLocal(b.c - a.c);

        for (int i = 0; i < 3; i++)
        {
            LFloat reach = b.e.x * absR[i, 0] + b.e.y * absR[i, 1] + b.e.z * absR[i, 2];
            if (LMath.Abs(t[i]) > a.e[i] + reach)
                return false;
        }
        for (int j = 0; j < 3; j++)
        {
            LFloat reach = a.e.x * absR[0, j] + a.e.y * absR[1, j] + a.e.z * absR[2, j];
            if (LMath.Abs(t.x * r[0, j] + t.y * r[1, j] + t.z * r[2, j]) > reach + b.e[j])
                return false;
        }
        for (int i = 0; i < 3; i++)
        {
            for (int j = 0; j < 3; j++)
            {
                (int i1, int i2) = ((i + 1) % 3, (i + 2) % 3);
                (int j1, int j2) = ((j + 1) % 3, (j + 2) % 3);
                LFloat reachA = a.e[i1] * absR[i2, j] + a.e[i2] * absR[i1, j];
                LFloat reachB = b.e[j1] * absR[i, j2] + b.e[j2] * absR[i, j1];
                if (LMath.Abs(t[i2] * r[i1, j] - t[i1] * r[i2, j]) > reachA + reachB)
                    return false;
            }
        }
        return true;
    }
}
