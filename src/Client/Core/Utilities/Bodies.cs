using Engine;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>Finds an object's body collider, its size, and the pivots of what floats above it.</summary>
public static class Bodies
{
    /// <summary>
    /// The object's body in the simulation: its own solid collider, else the first one below, else its trigger.
    /// </summary>
    public static KvColliderProxy? GetKvCollider(SceneObject sceneObject) =>
        FindBody<KvColliderProxy>(sceneObject, static collider => collider.IsTrigger);

    /// <summary>Like <see cref="GetKvCollider"/>, but among the colliders for raycasts and engine triggers.</summary>
    public static Collider? GetInteractiveCollider(SceneObject sceneObject) =>
        FindBody<Collider>(sceneObject, static collider => collider.IsTrigger);

    /// <summary>0 unless the collider is a character controller, a box or a sphere.</summary>
    public static float GetColliderHeight(Collider? collider) =>
        collider switch
        {
            CharacterController body => body.Height,
            BoxCollider box => box.Size.y,
            SphereCollider ball => ball.Radius * 2f,
            _ => 0f,
        };

    /// <summary>For a box its full width; 0 unless the collider is a character controller, a box or a sphere.</summary>
    public static float GetColliderRadius(Collider? collider) =>
        collider switch
        {
            CharacterController body => body.Radius,
            BoxCollider box => box.Size.x,
            SphereCollider ball => ball.Radius,
            _ => 0f,
        };

    /// <summary>The scaled radius of the first collider on the object or below it; for a box its diagonal.</summary>
    public static float GetColliderRadius(SceneObject sceneObject)
    {
        Collider? collider = sceneObject.GetComponentInChildren<Collider>();
        float radius = collider is BoxCollider box ? box.Size.Magnitude : Bodies.GetColliderRadius(collider);
        return radius * (collider?.Transform.LocalScale.x ?? 0f);
    }

    /// <summary>The radius of the object's body in the simulation, 0 without one.</summary>
    public static LFloat GetKvColliderRadius(SceneObject sceneObject) =>
        Bodies.GetKvCollider(sceneObject) is { allColliderInfos.Count: > 0 } body ? body.radius : LFloat.zero;

    /// <summary>Finds or creates the child of that name, at a height above the top of the root's body.</summary>
    public static Transform GetFloatingPivot(Transform root, string name, float heightOffset) =>
        GetFloatingPivot(root, name, Vector3.Up * heightOffset);

    /// <summary>Finds or creates the child of that name, at an offset from the top of the root's body.</summary>
    public static Transform GetFloatingPivot(Transform root, string name, Vector3 posOffset)
    {
        if (root.Find(name) is { } known)
            return known;
        Transform pivot = new SceneObject(name).Transform;
        SceneObjects.AttachToParent(pivot, root);
        ResetFloatingPivot(pivot, posOffset);
        pivot.SceneObject.StayWithPooled();
        return pivot;
    }

    /// <summary>Places a pivot relative to the top of its parent's body, in world units.</summary>
    public static void ResetFloatingPivot(Transform pivot, Vector3 posOffset)
    {
        Transform parent =
            pivot.Parent ?? throw new ArgumentException($"{pivot.SceneObject} has nothing to float above");
        if (GetKvCollider(parent.SceneObject) is { allColliderInfos.Count: > 0 } body)
            posOffset.y += body.Height.ToFloat();
        pivot.LocalPosition = Vector3.Divide(posOffset, parent.LossyScale);
    }

    private static T? FindBody<T>(SceneObject sceneObject, Predicate<T> isTrigger)
        where T : Component
    {
        T? own = sceneObject.GetComponent<T>();
        return own != null && !isTrigger(own) ? own : FindSolid(sceneObject, isTrigger) ?? own;
    }

    private static T? FindSolid<T>(SceneObject top, Predicate<T> isTrigger)
        where T : Component
    {
        foreach (Component component in top.Components)
        {
            if (component is T found && component.IsAlive() && !isTrigger(found))
                return found;
        }
        foreach (Transform child in top.Transform)
        {
            if (FindSolid(child.SceneObject, isTrigger) is { } found)
                return found;
        }
        return null;
    }
}
