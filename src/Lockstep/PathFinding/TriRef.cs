using Lockstep.Math;
using Lockstep.Util;

namespace Lockstep.PathFinding;

/// <summary>A triangle of the navmesh, or a piece of one after a split, as seen from above.</summary>
/// <param name="index">The number of the whole triangle.</param>
public readonly struct TriRef(LVector2 a, LVector2 b, LVector2 c, int index)
{
    public readonly LVector2 a = a;
    public readonly LVector2 b = b;
    public readonly LVector2 c = c;
    public readonly int index = index;

    public TriRef(Triangle tri)
        : this(tri.a.ToLVector2XZ(), tri.b.ToLVector2XZ(), tri.c.ToLVector2XZ(), tri.index) { }

    /// <summary>Whether a point is inside or on the edge. Always false for a triangle that isn't clockwise.</summary>
    public bool Contain(LVector2 pos) =>
        LVector2.Cross(b - a, pos - a) <= 0
        && LVector2.Cross(c - b, pos - b) <= 0
        && LVector2.Cross(a - c, pos - c) <= 0;

    public LVector2 ClosestPointOnNode(LVector2 p) => Utils.ClosestPointOnTriangle(a, b, c, p);
}
