using Lockstep.Math;

namespace Lockstep.Collision;

/// <summary>A triangle with the plane it lies in and the box around it.</summary>
public struct STriangle
{
    public LVector3 a;
    public LVector3 b;
    public LVector3 c;
    public LVector3 n;
    public LFloat d;
    public LVector3 min;
    public LVector3 max;

    public STriangle(LVector3 a, LVector3 b, LVector3 c)
    {
        (this.a, this.b, this.c) = (a, b, c);
        var plane = new Plane(a, b, c);
        (n, d) = (plane.n, plane.d);
        AABB box = Utils.Union(Utils.Union(new AABB(a, a), b), c);
        (min, max) = (box.min, box.max);
    }
}
