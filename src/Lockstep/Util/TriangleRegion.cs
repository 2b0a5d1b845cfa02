using Lockstep.Math;

namespace Lockstep.Util;

/// <summary>The part of a triangle that is nearest to a point: a corner, a side or the face.</summary>
internal enum TriangleRegion
{
    A,
    B,
    C,
    AB,
    AC,
    BC,
    Face,
}

/// <summary>Finds the nearest part of a triangle. Callers calculate the point, each with its own rounding.</summary>
internal static class TriangleRegions
{
    /// <param name="ap">The vector from corner a to the point; the others likewise.</param>
    /// <param name="v">The fraction of the way to b, for the side ab and the face.</param>
    /// <param name="w">The fraction of the way to c, for the other sides and the face.</param>
    public static TriangleRegion Find(
        LVector3 ab,
        LVector3 ac,
        LVector3 ap,
        LVector3 bp,
        LVector3 cp,
        out LFloat v,
        out LFloat w
    ) =>
        Find(
            (LVector3.Dot(ab, ap), LVector3.Dot(ac, ap)),
            (LVector3.Dot(ab, bp), LVector3.Dot(ac, bp)),
            (LVector3.Dot(ab, cp), LVector3.Dot(ac, cp)),
            out v,
            out w
        );

    public static TriangleRegion Find(
        LVector2 ab,
        LVector2 ac,
        LVector2 ap,
        LVector2 bp,
        LVector2 cp,
        out LFloat v,
        out LFloat w
    ) =>
        Find(
            (LVector2.Dot(ab, ap), LVector2.Dot(ac, ap)),
            (LVector2.Dot(ab, bp), LVector2.Dot(ac, bp)),
            (LVector2.Dot(ab, cp), LVector2.Dot(ac, cp)),
            out v,
            out w
        );

    /// <summary>Takes how far the point lies along ab and ac, seen from each corner. The first region that fits counts.</summary>
    private static TriangleRegion Find(
        (LFloat AB, LFloat AC) a,
        (LFloat AB, LFloat AC) b,
        (LFloat AB, LFloat AC) c,
        out LFloat v,
        out LFloat w
    )
    {
        v = w = LFloat.zero;
        if (a.AB <= 0 && a.AC <= 0)
            return TriangleRegion.A;
        if (b.AB >= 0 && b.AC <= b.AB)
            return TriangleRegion.B;
        Int128 vc = Cross(a, b);
        if (vc <= 0 && a.AB >= 0 && b.AB <= 0)
        {
            v = a.AB / (a.AB - b.AB);
            return TriangleRegion.AB;
        }
        if (c.AC >= 0 && c.AB <= c.AC)
            return TriangleRegion.C;
        Int128 vb = Cross(c, a);
        if (vb <= 0 && a.AC >= 0 && c.AC <= 0)
        {
            w = a.AC / (a.AC - c.AC);
            return TriangleRegion.AC;
        }
        Int128 va = Cross(b, c);
        LFloat alongB = b.AC - b.AB;
        LFloat alongC = c.AB - c.AC;
        if (va <= 0 && alongB >= 0 && alongC >= 0)
        {
            w = alongB / (alongB + alongC);
            return TriangleRegion.BC;
        }
        Int128 sum = va + vb + vc;
        Int128 denom = sum == 0 ? 0 : LFloat.Precision * LFloat.Precision / sum;
        v = LFloat.FromRaw((long)(vb * denom / LFloat.Precision));
        w = LFloat.FromRaw((long)(vc * denom / LFloat.Precision));
        return TriangleRegion.Face;
    }

    /// <summary>A raw value. In 64 bits it would overflow for triangles of some hundred metres.</summary>
    private static Int128 Cross((LFloat AB, LFloat AC) p, (LFloat AB, LFloat AC) q) =>
        Product(p.AB, q.AC) - Product(q.AB, p.AC);

    private static Int128 Product(LFloat a, LFloat b) => (Int128)a._val * b._val / LFloat.Precision;
}
