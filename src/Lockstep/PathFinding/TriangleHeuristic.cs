using Lockstep.Math;

namespace Lockstep.PathFinding;

/// <summary>The distance between two triangles: the shortest between the middles of their sides, seen from above.</summary>
public class TriangleHeuristic : Heuristic<Triangle>
{
    public LFloat Estimate(Triangle node, Triangle endNode) =>
        LMath.Sqrt(
            Min(Nearest(node.abMiddle, endNode), Nearest(node.bcMiddle, endNode), Nearest(node.caMiddle, endNode))
        );

    private static LFloat Nearest(LVector3 point, Triangle triangle) =>
        Min(point.dst2(triangle.abMiddle), point.dst2(triangle.bcMiddle), point.dst2(triangle.caMiddle));

    private static LFloat Min(LFloat a, LFloat b, LFloat c) => LMath.Min(LMath.Min(a, b), c);
}
