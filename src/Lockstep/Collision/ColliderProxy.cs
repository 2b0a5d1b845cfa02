using Engine;
using Lockstep.Math;

namespace Lockstep.Collision;

/// <summary>Several shapes that move as one. Tested by callers directly, not by a collision system.</summary>
public class ColliderProxy : Component
{
    private readonly List<(BaseShape Shape, ColliderLocalInfo Place)> parts = [];
    private LMatrix33 axes = LMatrix33.identity;

    /// <summary>The sphere around all shapes of the body.</summary>
    public readonly Sphere boundSphere = new();

    /// <summary>The first shape of the body, if it has any.</summary>
    public BaseShape? Collider => parts.Count > 0 ? parts[0].Shape : null;

    /// <summary>Adds a shape where it is; <see cref="UpdatePosition"/> moves it to its place in the group.</summary>
    public void AddCollider(BaseShape shape, ColliderLocalInfo localInfo)
    {
        parts.Add((shape, localInfo));
        RefreshBoundSphere();
    }

    public void UpdatePosition(LVector3 pos)
    {
        foreach ((BaseShape shape, ColliderLocalInfo place) in parts)
            shape.UpdatePosition(pos + axes * place.offset);
        RefreshBoundSphere();
    }

    /// <summary>Rotates each shape in place; <see cref="UpdatePosition"/> then moves it around the group.</summary>
    public void UpdateRotation(LVector3 forward, LVector3 up)
    {
        axes = new(LMath.Cross(up, forward), up, forward);
        foreach ((BaseShape shape, ColliderLocalInfo place) in parts)
        {
            LQuaternion turn = LQuaternion.Euler(place.rotation);
            shape.UpdateRotation(axes * (turn * LVector3.forward), axes * (turn * LVector3.up));
        }
    }

    public BoundSphere GetBoundSphere() =>
        parts.Select(static part => part.Shape.GetBoundSphere()).DefaultIfEmpty().Aggregate(Union);

    public static bool TestColliderProxy(ColliderProxy a, ColliderProxy b) =>
        Utils.TestSphereSphere(a.boundSphere, b.boundSphere)
        && a.parts.Any(part => b.parts.Any(other => BaseShape.TestShapeWithShape(part.Shape, other.Shape)));

    private void RefreshBoundSphere()
    {
        BoundSphere sphere = GetBoundSphere();
        (boundSphere.c, boundSphere.r) = (sphere.c, sphere.r);
    }

    /// <summary>The smallest sphere around two.</summary>
    private static BoundSphere Union(BoundSphere a, BoundSphere b)
    {
        LVector3 way = b.c - a.c;
        LFloat distance = LMath.Sqrt(way.sqrMagnitude);
        if (LMath.Abs(a.r - b.r) >= distance)
            return a.r < b.r ? b : a;
        LFloat radius = (distance + a.r + b.r) * LFloat.half;
        return new(a.c + way.normalized * (radius - a.r), radius);
    }
}
