/*
 * Turns the region and fractions that TriangleRegions.Find reports into a point, for triangles in
 * space, in space seen from above, and in the plane. Each method passes the sides ab and ac and
 * the vectors from the three corners to p, then builds the point with its own arithmetic.
 */
using Lockstep.Math;

namespace Lockstep.Util;

// The nearest points of triangles. The order of the operations counts: all clients must agree.
public static partial class Utils
{
    public static LVector3 ClosestPointOnTriangle(LVector3 a, LVector3 b, LVector3 c, LVector3 p)
    {
        LVector3 ab = b - a;
        LVector3 ac = c - a;
        // On ab and ac the fraction starts at a, but on bc w starts at b. With a = (0,0,0), b =
        // (4,0,0), c = (0,0,4) and p = (2,5,-3), ab gives 8 from a and -8 from b, so v = 8 / 16
        // and the result is (2,0,0).
        return TriangleRegions.Find(ab, ac, p - a, p - b, p - c, out LFloat v, out LFloat w) switch
        {
            TriangleRegion.A => a,
            TriangleRegion.B => b,
            TriangleRegion.C => c,
            TriangleRegion.AB => a + ab * v,
            TriangleRegion.AC => a + ac * w,
            TriangleRegion.BC => b + (c - b) * w,
            _ => a + ab * v + ac * w,
        };
    }

    /// <summary>The nearest point as seen from above, at the height of the triangle there.</summary>
    public static LVector3 ClosestPointOnTriangleXZ(LVector3 a, LVector3 b, LVector3 c, LVector3 p)
    {
        // The height of p is dropped, so it has no say in which region is found.
        LVector2 ab = (b - a).ToLVector2XZ();
        LVector2 ac = (c - a).ToLVector2XZ();
        (LVector2 ap, LVector2 bp, LVector2 cp) = (
            (p - a).ToLVector2XZ(),
            (p - b).ToLVector2XZ(),
            (p - c).ToLVector2XZ()
        );
        // Over the face, x and z come straight from p; only the height is blended, with weights
        // that add up to one.
        return TriangleRegions.Find(ab, ac, ap, bp, cp, out LFloat v, out LFloat w) switch
        {
            TriangleRegion.A => a,
            TriangleRegion.B => b,
            TriangleRegion.C => c,
            TriangleRegion.AB => a * (LFloat.one - v) + b * v,
            TriangleRegion.AC => a * (LFloat.one - w) + c * w,
            TriangleRegion.BC => b + (c - b) * w,
            _ => new(p.x, (LFloat.one - v - w) * a.y + v * b.y + w * c.y, p.z),
        };
    }

    /// <summary>A point inside is its own nearest.</summary>
    public static LVector2 ClosestPointOnTriangle(LVector2 a, LVector2 b, LVector2 c, LVector2 p)
    {
        LVector2 ab = b - a;
        LVector2 ac = c - a;
        return TriangleRegions.Find(ab, ac, p - a, p - b, p - c, out LFloat v, out LFloat w) switch
        {
            TriangleRegion.A => a,
            TriangleRegion.B => b,
            TriangleRegion.C => c,
            TriangleRegion.AB => a + ab * v,
            TriangleRegion.AC => a + ac * w,
            TriangleRegion.BC => b + (c - b) * w,
            _ => p,
        };
    }
}
