using Lockstep.Logging;
using Lockstep.Math;
using Lockstep.UnsafeCollision2D;

namespace Lockstep.Collision2D;

public partial class CollisionSystem
{
    public bool Raycast(int layerType, Ray2D checkRay, out LFloat t, out int id) =>
        Raycast(layerType, checkRay, out t, out id, LFloat.MaxValue);

    /// <summary>The nearest bounds of a layer type that a ray meets; the shapes themselves aren't looked at.</summary>
    public bool Raycast(int layerType, Ray2D checkRay, out LFloat t, out int id, LFloat maxDistance) =>
        TreeOf(layerType).Raycast(checkRay, maxDistance, out t, out id);

    /// <summary>Calls back for all colliders of a layer type that overlap a box, static ones included.</summary>
    /// <param name="size">Half the size of the box, which is turned to <paramref name="forward"/>.</param>
    public void QueryRegion(int layerType, LVector2 pos, LVector2 size, LVector2 forward, FuncCollision callback)
    {
        if (Debug.IsTracing)
            Debug.Trace($"QueryRegion layerType:{layerType} pos:{pos} size:{size}  forward:{forward} ");
        LFloat reach = size.magnitude;
        foreach (ColliderProxy other in TreeOf(layerType).Overlapping(LRect.CreateRect(pos, new(reach, reach))))
        {
            TraceRegion("OBB", other);
            if (CollisionHelper.CheckCollision(other.Prefab, other.Transform2D, pos, size, forward))
                callback(other);
        }
    }

    /// <summary>Finds the bodies that a circle meets.</summary>
    public void QueryRegion(int layerType, LVector2 pos, LFloat radius, FuncCollision callback)
    {
        if (Debug.IsTracing)
            Debug.Trace($"QueryRegion layerType:{layerType} pos:{pos} radius:{radius} ");
        foreach (ColliderProxy other in TreeOf(layerType).Overlapping(LRect.CreateRect(pos, new(radius, radius))))
        {
            TraceRegion("Circle", other);
            if (CollisionHelper.CheckCollision(other.Prefab, other.Transform2D, pos, radius))
                callback(other);
        }
    }

    private static void TraceRegion(string kind, ColliderProxy other)
    {
        if (Debug.IsTracing)
        {
            Debug.Trace($"ColliderProxy _CheckRegion{kind} {other.Id} trans{other.Transform2D} col{other.Prefab}");
        }
    }
}
