using Lockstep.Math;

namespace Lockstep.Collision;

// Shapes move by d between time 0 and time 1.
public static partial class Utils
{
    /// <summary>Finds the time of contact by bisection, down to the smallest step of a fixed-point number.</summary>
    public static bool TestMovingSphereSphere(Sphere s0, LVector3 d, LFloat t0, LFloat t1, Sphere s1, out LFloat t)
    {
        // Rounded down, also below zero, so that each half is shorter than the whole interval.
        var mid = LFloat.FromRaw((t0._val + t1._val) >> 1);
        var firstHalf = new Sphere(s0.c + d * mid, (mid - t0) * d.magnitude + s0.r);
        t = LFloat.zero;
        if (!TestSphereSphere(firstHalf, s1))
            return false;
        if (t1 - t0 < LFloat.INTERVAL_EPSI_LON)
        {
            t = t0;
            return true;
        }
        return TestMovingSphereSphere(s0, d, t0, mid, s1, out t) || TestMovingSphereSphere(s0, d, mid, t1, s1, out t);
    }

    /// <summary>Whether two spheres that both move meet, however long it takes.</summary>
    public static bool TestMovingSphereSphere(Sphere s0, Sphere s1, LVector3 v0, LVector3 v1, out LFloat t)
    {
        LVector3 s = s1.c - s0.c;
        LVector3 v = v1 - v0;
        LFloat r = s1.r + s0.r;
        LFloat c = LMath.Dot(s, s) - r * r;
        t = LFloat.zero;
        if (c < LFloat.zero)
            return true;
        LFloat a = LMath.Dot(v, v);
        if (a < LFloat.EPSILON)
            return false;
        LFloat b = LMath.Dot(v, s);
        if (b >= LFloat.zero)
            return false;
        LFloat discr = b * b - a * c;
        if (discr < LFloat.zero)
            return false;
        t = (-b - LMath.Sqrt(discr)) / a;
        return true;
    }

    /// <summary>The time isn't limited.</summary>
    /// <param name="q">Where the plane is touched first; the sphere's middle when that was so from the start.</param>
    public static bool IntersectMovingSpherePlane(Sphere s, LVector3 v, Plane p, out LFloat t, out LVector3 q)
    {
        t = LFloat.zero;
        q = s.c;
        LFloat dist = LMath.Dot(p.n, s.c) - p.d;
        if (LMath.Abs(dist) <= s.r)
            return true;
        LFloat denom = LMath.Dot(p.n, v);
        if (denom * dist >= LFloat.zero)
            return false;
        LFloat r = dist > LFloat.zero ? s.r : -s.r;
        t = (r - dist) / denom;
        q = s.c + v * t - p.n * r;
        return true;
    }

    /// <summary>Whether a sphere that moves from a to b touches a plane.</summary>
    public static bool TestMovingSpherePlane(LVector3 a, LVector3 b, LFloat r, Plane p)
    {
        LFloat adist = LMath.Dot(a, p.n) - p.d;
        LFloat bdist = LMath.Dot(b, p.n) - p.d;
        return adist * bdist < LFloat.zero || LMath.Abs(adist) <= r || LMath.Abs(bdist) <= r;
    }

    /// <summary>Only finds hits on faces: a sphere that touches just an edge or corner passes.</summary>
    public static bool IntersectMovingSphereAABB(Sphere s, LVector3 d, AABB b, out LFloat t)
    {
        var reach = new LVector3(s.r, s.r, s.r);
        var grown = new AABB(b.min - reach, b.max + reach);
        if (!IntersectRayAABB(s.c, d, grown, out t, out LVector3 p) || t > LFloat.one)
            return false;
        int beyond = 0;
        for (int i = 0; i < 3; i++)
        {
            if (p[i] < b.min[i] || p[i] > b.max[i])
                beyond++;
        }
        if (beyond <= 1)
            return true;
        t = LFloat.zero;
        return false;
    }

    /// <summary>Whether two boxes that both move meet up to time 1.</summary>
    public static bool IntersectMovingAABBAABB(
        AABB a,
        AABB b,
        LVector3 va,
        LVector3 vb,
        out LFloat tfirst,
        out LFloat tlast
    )
    {
        tfirst = tlast = LFloat.zero;
        if (TestAABBAABB(a, b))
            return true;
        LVector3 v = vb - va;
        tlast = LFloat.one;
        for (int i = 0; i < 3; i++)
        {
            if (v[i] < LFloat.zero)
            {
                if (b.max[i] < a.min[i])
                    return false;
                if (a.max[i] < b.min[i])
                    tfirst = LMath.Max((a.max[i] - b.min[i]) / v[i], tfirst);
                if (a.min[i] < b.max[i])
                    tlast = LMath.Min((a.min[i] - b.max[i]) / v[i], tlast);
            }
            else if (v[i] > LFloat.zero)
            {
                if (a.max[i] < b.min[i])
                    return false;
                if (b.max[i] < a.min[i])
                    tfirst = LMath.Max((a.min[i] - b.max[i]) / v[i], tfirst);
                if (b.min[i] < a.max[i])
                    tlast = LMath.Min((a.max[i] - b.min[i]) / v[i], tlast);
            }
            else if (a.max[i] < b.min[i] || b.max[i] < a.min[i])
            {
                return false;
            }
            if (tfirst > tlast)
                return false;
        }
        return true;
    }

    /// <summary>Bits 1, 2 and 4 choose the upper end on x, y and z.</summary>
    public static LVector3 Corner(AABB b, int n) => new(b[n & 1].x, b[n & 2].y, b[n & 4].z);
}
