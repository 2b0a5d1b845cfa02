using Lockstep.Math;

namespace Lockstep.PathFinding;

public enum PlaneSide
{
    OnPlane = 0,
    Back = 1,
    Front = 2,
}

/// <summary>All points whose dot product with the normal, plus <see cref="d"/>, is zero; all if unset.</summary>
public partial class Plane
{
    public LVector3 normal;
    public LFloat d;

    public Plane() { }

    public Plane(LVector3 normal, LFloat d)
    {
        this.normal = normal.normalized;
        this.d = d;
    }

    public Plane(LVector3 normal, LVector3 point) => set(point, normal.normalized);

    public Plane(LVector3 point1, LVector3 point2, LVector3 point3) => set(point1, point2, point3);

    /// <summary>Through three points; the normal has length one, or zero if they lie on a line.</summary>
    public void set(LVector3 point1, LVector3 point2, LVector3 point3) =>
        set(point1, (point1 - point2).cross(point2 - point3).normalized);

    /// <summary>Sets the plane through a point. The normal isn't normalised.</summary>
    public void set(LVector3 point, LVector3 normal)
    {
        this.normal = normal;
        d = -LVector3.Dot(point, normal);
    }

    /// <summary>Swaps front and back.</summary>
    public void Flip()
    {
        normal = -normal;
        d = -d;
    }

    public void Clear()
    {
        normal = LVector3.zero;
        d = LFloat.zero;
    }

    public LFloat distance(LVector3 point) => LVector3.Dot(normal, point) + d;

    public PlaneSide testPoint(LVector3 point) =>
        LMath.Sign(distance(point)) switch
        {
            0 => PlaneSide.OnPlane,
            < 0 => PlaneSide.Back,
            _ => PlaneSide.Front,
        };

    public bool isFrontFacing(LVector3 direction) => LVector3.Dot(normal, direction) <= 0;

    public override string ToString() => $"{normal}, {d}";
}
