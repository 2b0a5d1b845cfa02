using Engine;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>What marks an object's body, how large it is, and the places that float above it.</summary>
public static class Bodies
{
    /// <summary>What marks an object's body in the simulation: its own solid one, else the first solid one below, else its own trigger.</summary>
    public static KvColliderProxy? GetKvCollider(SceneObject sceneObject) =>
        FindBody<KvColliderProxy>(sceneObject, static collider => collider.IsTrigger);

    /// <summary>Like <see cref="GetKvCollider"/>, among the colliders that rays and engine triggers meet.</summary>
    public static Collider? GetInteractiveCollider(SceneObject sceneObject) =>
        FindBody<Collider>(sceneObject, static collider => collider.IsTrigger);

    /// <summary>0 for shapes that bodies don't have.</summary>
    public static float GetColliderHeight(Collider? collider) =>
        collider switch
        {
            CharacterController body => body.Height,
            BoxCollider box => box.Size.y,
            SphereCollider ball => ball.Radius * 2f,
            _ => 0f,
        };

    /// <summary>A box counts with its whole width, and shapes that bodies don't have with 0.</summary>
    public static float GetColliderRadius(Collider? collider) =>
        collider switch
        {
            CharacterController body => body.Radius,
            BoxCollider box => box.Size.x,
            SphereCollider ball => ball.Radius,
            _ => 0f,
        };

    /// <summary>How wide the first collider of the object or below it is; a box counts from corner to corner.</summary>
    public static float GetColliderRadius(SceneObject sceneObject)
    {
        Collider? collider = sceneObject.GetComponentInChildren<Collider>();
        float radius = collider is BoxCollider box ? box.Size.Magnitude : Bodies.GetColliderRadius(collider);
        return radius * (collider?.Transform.LocalScale.x ?? 0f);
    }

    /// <summary>How wide the object's body is in the simulation.</summary>
    public static LFloat GetKvColliderRadius(SceneObject sceneObject) =>
        Bodies.GetKvCollider(sceneObject) is { allColliderInfos.Count: > 0 } body ? body.radius : LFloat.zero;

    /// <summary>The child of that name, made where there is none: so high above the top of the root's body.</summary>
    public static Transform GetFloatingPivot(Transform root, string name, float heightOffset) =>
        GetFloatingPivot(root, name, Vector3.Up * heightOffset);

    /// <summary>The child of that name, made where there is none: so far from the top of the root's body.</summary>
    public static Transform GetFloatingPivot(Transform root, string name, Vector3 posOffset)
    {
        if (root.Find(name) is { } known)
            return known;
        Transform pivot = new SceneObject(name).Transform;
        SceneObjects.AttachToParent(pivot, root);
        ResetFloatingPivot(pivot, posOffset);
        return pivot;
    }

    /// <summary>Places a pivot by its parent's body, in units of the world however large the parent is shown.</summary>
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
