using Lockstep.Math;

namespace Lockstep.PathFinding;

/// <summary>What is visible from a corner of a path through the edges ahead, between two vertical planes.</summary>
public class Funnel
{
    private readonly Plane leftPlane = new();
    private readonly Plane rightPlane = new();

    public LVector3 pivot { get; private set; }

    /// <summary>The vertices that the planes go through.</summary>
    public LVector3 leftPortal { get; private set; }
    public LVector3 rightPortal { get; private set; }

    /// <summary>Looks from a point through an edge.</summary>
    public void setPlanes(LVector3 pivot, TriangleEdge edge)
    {
        this.pivot = pivot;
        setLeftPlane(pivot, edge.leftVertex);
        setRightPlane(pivot, edge.rightVertex);
    }

    public void setLeftPlane(LVector3 pivot, LVector3 leftEdgeVertex)
    {
        leftPlane.set(pivot, pivot + LVector3.up, leftEdgeVertex);
        leftPortal = leftEdgeVertex;
    }

    public void setRightPlane(LVector3 pivot, LVector3 rightEdgeVertex)
    {
        rightPlane.set(pivot, pivot + LVector3.up, rightEdgeVertex);
        rightPlane.Flip();
        rightPortal = rightEdgeVertex;
    }

    public void Clear()
    {
        leftPlane.Clear();
        rightPlane.Clear();
        pivot = leftPortal = rightPortal = LVector3.zero;
    }

    /// <summary>On which side of the left plane a point lies; its front is outside the funnel.</summary>
    public PlaneSide sideLeftPlane(LVector3 point) => leftPlane.testPoint(point);

    /// <summary>On which side of the right plane a point lies; its front is outside the funnel.</summary>
    public PlaneSide sideRightPlane(LVector3 point) => rightPlane.testPoint(point);

    /// <summary>A point on the boundary counts as inside.</summary>
    public bool IsLeftOf(LVector3 point) => sideLeftPlane(point) == PlaneSide.Front;

    public bool IsRightOf(LVector3 point) => sideRightPlane(point) == PlaneSide.Front;
}
