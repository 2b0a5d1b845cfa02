/*
 * Estimates the remaining cost for the path search from the side midpoints that the triangles
 * cache.
 */
using Lockstep.Math;

namespace Lockstep.PathFinding;

/// <summary>The shortest distance between midpoints of two triangles' sides, seen from above.</summary>
public class TriangleHeuristic : Heuristic<Triangle>
{
    /// <summary>
    /// Takes one root, after the smallest of nine squares is found. Triangles sharing a side give
    /// 0, as its midpoint belongs to both.
    /// </summary>
    public LFloat Estimate(Triangle node, Triangle endNode) =>
        LMath.Sqrt(
            Min(Nearest(node.abMiddle, endNode), Nearest(node.bcMiddle, endNode), Nearest(node.caMiddle, endNode))
        );

    private static LFloat Nearest(LVector2 point, Triangle triangle) =>
        Min(Dst2(point, triangle.abMiddle), Dst2(point, triangle.bcMiddle), Dst2(point, triangle.caMiddle));

    private static LFloat Dst2(LVector2 a, LVector2 b) => LMath.Sqr(a.x - b.x) + LMath.Sqr(a.y - b.y);

    private static LFloat Min(LFloat a, LFloat b, LFloat c) => LMath.Min(LMath.Min(a, b), c);
}
