using Korvane;
using Lockstep.Math;

namespace Lockstep.Collision;

// A ray starts at o and is infinite along d; t counts in lengths of d. A segment ends at t = 1.
public static partial class Utils
{
    /// <summary>A ray from inside hits at once.</summary>
    /// <param name="tmin">Stays where the search ended when there is no hit.</param>
    public static bool IntersectRayAABB(LVector3 o, LVector3 d, AABB a, out LFloat tmin, out LVector3 p)
    {
        p = o;
        tmin = LFloat.zero;
        LFloat tmax = LFloat.FLT_MAX;
        for (int i = 0; i < 3; i++)
        {
            if (d[i] == LFloat.zero)
            {
                if (o[i] < a.min[i] || o[i] > a.max[i])
                    return false;
                continue;
            }
            LFloat ood = LFloat.one / d[i];
            LFloat t1 = (a.min[i] - o[i]) * ood;
            LFloat t2 = (a.max[i] - o[i]) * ood;
            tmin = LMath.Max(tmin, LMath.Min(t1, t2));
            tmax = LMath.Min(tmax, LMath.Max(t1, t2));
            if (tmax < tmin)
                return false;
        }
        p = o + d * tmin;
        return true;
    }

    public static bool IntersectRayOBB(LVector3 o, LVector3 d, OBB obb, out LFloat tmin, out LVector3 p)
    {
        AABB box = obb.ToAABB(ObjectPool<AABB>.Claim());
        LVector3 oL = obb.c + obb.u.WorldToLocal(o - obb.c);
        bool hit = IntersectRayAABB(oL, obb.u.WorldToLocal(d), box, out tmin, out _);
        ObjectPool<AABB>.Release(box);
        p = hit ? o + d * tmin : o;
        return hit;
    }

    /// <summary>The direction must have length one. A ray from inside hits at once.</summary>
    public static bool IntersectRaySphere(LVector3 p, LVector3 d, Sphere s, out LFloat t, out LVector3 q)
    {
        t = LFloat.zero;
        q = p;
        LVector3 m = p - s.c;
        LFloat b = LMath.Dot(m, d);
        LFloat c = LMath.Dot(m, m) - s.r * s.r;
        if (c > LFloat.zero && b > LFloat.zero)
            return false;
        LFloat discr = b * b - c;
        if (discr < LFloat.zero)
            return false;
        t = LMath.Max(-b - LMath.Sqrt(discr), LFloat.zero);
        q = p + d * t;
        return true;
    }

    /// <summary>Limited to the length of <paramref name="d"/>. A ray parallel to the plane misses it.</summary>
    public static bool IntersectRayPlane(LVector3 o, LVector3 d, Plane p, out LFloat t, out LVector3 q)
    {
        LFloat slope = LMath.Dot(p.n, d);
        t = (p.d - LMath.Dot(p.n, o)) / slope;
        bool hit = slope != LFloat.zero && t >= LFloat.zero && t <= LFloat.one;
        q = hit ? o + d * t : o;
        return hit;
    }

    public static bool IntersectSegmentPlane(LVector3 a, LVector3 b, Plane p, out LFloat t, out LVector3 q) =>
        IntersectRayPlane(a, b - a, p, out t, out q);

    /// <summary>The plane goes through d, e and f.</summary>
    public static bool IntersectSegmentPlane(
        LVector3 a,
        LVector3 b,
        LVector3 d,
        LVector3 e,
        LVector3 f,
        out LFloat t,
        out LVector3 q
    )
    {
        LVector3 n = LMath.Cross(e - d, f - d);
        return IntersectSegmentPlane(a, b, new Plane(n, LMath.Dot(n, d)), out t, out q);
    }

    /// <summary>Rays pass through capsules on every client.</summary>
    public static bool IntersectRayCapsule(LVector3 o, LVector3 d, LVector3 b, LVector3 e, LFloat r, out LFloat t)
    {
        t = LFloat.zero;
        return false;
    }

    /// <summary>Always false: segments pass through capsules on every client.</summary>
    public static bool IntersectSegmentCapsule(Segment seg, LVector3 b, LVector3 e, LFloat r, out LFloat t)
    {
        t = LFloat.zero;
        return false;
    }

    /// <summary>The line through p and q; the corners go round clockwise as seen from p. u, v and w are their shares in the hit.</summary>
    public static bool IntersectLineTriangle(
        LVector3 p,
        LVector3 q,
        LVector3 a,
        LVector3 b,
        LVector3 c,
        out LFloat u,
        out LFloat v,
        out LFloat w
    )
    {
        LVector3 pq = q - p;
        LVector3 pa = a - p;
        LVector3 pb = b - p;
        LVector3 pc = c - p;
        v = w = LFloat.zero;
        u = ScalarTriple(pq, pc, pb);
        if (u < LFloat.zero)
            return false;
        v = ScalarTriple(pq, pa, pc);
        if (v < LFloat.zero)
            return false;
        w = ScalarTriple(pq, pb, pa);
        if (w < LFloat.zero)
            return false;
        LFloat denom = LFloat.one / (u + v + w);
        u *= denom;
        v *= denom;
        w *= denom;
        return true;
    }

    /// <summary>The line through p and q; the corners go round clockwise as seen from p.</summary>
    public static bool IntersectLineQuad(
        LVector3 p,
        LVector3 q,
        LVector3 a,
        LVector3 b,
        LVector3 c,
        LVector3 d,
        out LVector3 r
    )
    {
        r = p;
        LVector3 pq = q - p;
        LVector3 pa = a - p;
        LVector3 m = LMath.Cross(c - p, pq);
        LFloat v = LMath.Dot(pa, m);

        // The quad is split along the diagonal from a to c; this selects the triangle that the line may hit.
        bool isNearD = v < LFloat.zero;
        LVector3 other = isNearD ? d : b;
        LVector3 way = other - p;
        LFloat u = isNearD ? LMath.Dot(way, m) : -LMath.Dot(way, m);
        if (u < LFloat.zero)
            return false;
        LFloat w = isNearD ? ScalarTriple(pq, pa, way) : ScalarTriple(pq, way, pa);
        if (w < LFloat.zero)
            return false;
        v = LMath.Abs(v);
        LFloat denom = LFloat.one / (u + v + w);
        r = a * (u * denom) + other * (v * denom) + c * (w * denom);
        return true;
    }

    /// <summary>Hits only from the side to which the triangle's normal points; u, v and w are the corners' shares in the hit.</summary>
    public static bool IntersectSegmentTriangle(
        LVector3 p,
        LVector3 q,
        LVector3 a,
        LVector3 b,
        LVector3 c,
        out LFloat u,
        out LFloat v,
        out LFloat w,
        out LFloat t
    )
    {
        LVector3 ab = b - a;
        LVector3 ac = c - a;
        LVector3 qp = p - q;
        t = u = v = w = LFloat.zero;
        LVector3 n = LMath.Cross(ab, ac);
        LFloat d = LMath.Dot(qp, n);
        if (d <= LFloat.zero)
            return false;
        LVector3 ap = p - a;
        t = LMath.Dot(ap, n);
        if (t < LFloat.zero || t > d)
            return false;
        LVector3 e = LMath.Cross(qp, ap);
        v = LMath.Dot(ac, e);
        if (v < LFloat.zero || v > d)
            return false;
        w = -LMath.Dot(ab, e);
        if (w < LFloat.zero || v + w > d)
            return false;
        LFloat ood = LFloat.one / d;
        t *= ood;
        v *= ood;
        w *= ood;
        u = LFloat.one - v - w;
        return true;
    }

    /// <summary>The cylinder goes from p to q and ends flat.</summary>
    public static bool IntersectSegmentCylinder(
        LVector3 sa,
        LVector3 sb,
        LVector3 p,
        LVector3 q,
        LFloat r,
        out LFloat t
    )
    {
        t = LFloat.zero;
        LVector3 d = q - p;
        LVector3 m = sa - p;
        LVector3 n = sb - sa;
        LFloat md = LMath.Dot(m, d);
        LFloat nd = LMath.Dot(n, d);
        LFloat dd = LMath.Dot(d, d);
        if (md < LFloat.zero && md + nd < LFloat.zero || md > dd && md + nd > dd)
            return false;

        LFloat nn = LMath.Dot(n, n);
        LFloat mn = LMath.Dot(m, n);
        LFloat a = dd * nn - nd * nd;
        LFloat k = LMath.Dot(m, m) - r * r;
        LFloat c = dd * k - md * md;
        if (a == LFloat.zero)
        {
            // Along the axis: it enters through an end, or begins inside.
            if (c > LFloat.zero)
                return false;
            if (md < LFloat.zero)
                t = -mn / nn;
            else if (md > dd)
                t = (nd - mn) / nn;
            return true;
        }

        LFloat b = dd * mn - nd * md;
        LFloat discr = b * b - a * c;
        if (discr < LFloat.zero)
            return false;
        t = (-b - LMath.Sqrt(discr)) / a;
        if (t < LFloat.zero || t > LFloat.one)
            return false;
        if (md + t * nd < LFloat.zero)
        {
            if (nd <= LFloat.zero)
                return false;
            t = -md / nd;
            return k + t * 2 * (mn + t * nn) <= LFloat.zero;
        }
        if (md + t * nd > dd)
        {
            if (nd >= LFloat.zero)
                return false;
            t = (dd - md) / nd;
            return k + dd - md * 2 + t * ((mn - nd) * 2 + t * nn) <= LFloat.zero;
        }
        return true;
    }

    /// <summary>Clips a segment to the part that is behind all of the first n planes.</summary>
    public static bool IntersectSegmentPolyhedron(
        LVector3 a,
        LVector3 b,
        Plane[] p,
        int n,
        out LFloat tfirst,
        out LFloat tlast
    )
    {
        LVector3 d = b - a;
        tfirst = LFloat.zero;
        tlast = LFloat.one;
        for (int i = 0; i < n; i++)
        {
            LFloat denom = LMath.Dot(p[i].n, d);
            LFloat dist = p[i].d - LMath.Dot(p[i].n, a);
            if (denom == LFloat.zero)
            {
                if (dist < LFloat.zero)
                    return false;
                continue;
            }
            LFloat t = dist / denom;
            if (denom < LFloat.zero)
                tfirst = LMath.Max(tfirst, t);
            else
                tlast = LMath.Min(tlast, t);
            if (tfirst > tlast)
                return false;
        }
        return true;
    }
}
