/*
 * Turns the collider data on a scene object into a prefab with one shape, and that into a
 * collider. CreateColliderProxy builds on CreateColliderPrefab, and both read the data through
 * FindData. The caller has to pass the result to AddCollider before it takes part in any step.
 */
using Engine;
using Lockstep.Logging;
using Lockstep.Math;

namespace Lockstep.Collision2D;

// Creates colliders from data on scene objects. They aren't added to a collision system.
public partial class CollisionSystem
{
    /// <summary>Makes the collider of an object; null if that has no collider data.</summary>
    public static ColliderProxy? CreateColliderProxy(
        SceneObject go,
        LVector2 pos,
        int layerType,
        FuncOnTriggerEvent? funcGlobalOnTrigger
    )
    {
        ColliderPrefab? prefab = CreateColliderPrefab(go);
        if (FindData(go) is not { } data || prefab == null)
            return null;
        var collider = new ColliderProxy
        {
            SceneTransform = go.Transform,
            IsStatic = data.isStatic,
            IsTrigger = data.isTrigger,
            LayerType = layerType,
            OnTriggerEvent = funcGlobalOnTrigger,
        };
        collider.Init(prefab, pos);
        return collider;
    }

    public static ColliderPrefab? CreateColliderPrefab(SceneObject fab)
    {
        if (Debug.IsTracing)
            Debug.Trace("CreateColliderPrefab " + fab.Name);
        if (FindData(fab) is not { } data)
            return null;
        // A radius above 0 makes a circle, whatever the size says; otherwise the shape is a box
        // turned by deg. COBB takes half the size, so 4 by 2 becomes 2 by 1.
        return new(data.radius > 0 ? new CCircle(data.radius) : new COBB(data.size * LFloat.half, data.deg));
    }

    /// <summary>
    /// Missing data is logged and returned as null, which the callers pass on.
    /// </summary>
    private static ColliderData? FindData(SceneObject owner)
    {
        ColliderData? data = owner.GetComponent<ColliderDataComponent>()?.colliderData;
        if (data == null)
            Debug.LogError(owner.Name + " has no collider data");
        return data;
    }
}
