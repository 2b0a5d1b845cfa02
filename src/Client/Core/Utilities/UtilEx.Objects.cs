using System.Diagnostics.CodeAnalysis;
using System.Reflection;
using Engine;
using Lockstep.Collision;
using Lockstep.Math;

// Scene objects and their bodies. What is destroyed counts as missing.
public static partial class UtilEx
{
    /// <summary>Switched on by itself, whatever is above it.</summary>
    public static bool IsValid([NotNullWhen(true)] Transform? transform) => IsValid(transform?.SceneObject);

    /// <inheritdoc cref="IsValid(Transform)"/>
    public static bool IsValid([NotNullWhen(true)] SceneObject? sceneObject) =>
        sceneObject.IsAlive() && sceneObject.ActiveSelf;

    /// <summary>Switched on by itself, whatever its object is.</summary>
    public static bool IsValid([NotNullWhen(true)] Component? component) => component.IsAlive() && component.Enabled;

    public static bool IsValidScale(Vector3 scale) => scale is { x: > 0f, y: > 0f, z: > 0f };

    /// <summary>Looks for the object's own component unless the cache holds one; tells whether it does now.</summary>
    public static bool GetComponentAndAssignOnce<T>(SceneObject? sceneObject, [NotNullWhen(true)] ref T? cache)
        where T : Component
    {
        if (!cache.IsAlive())
            cache = sceneObject.OrNone()?.GetComponent<T>();
        return cache != null;
    }

    /// <summary>Like <see cref="GetComponentAndAssignOnce"/>, but also looks at the active objects below.</summary>
    public static bool GetComponentInChildrenAndAssignOnce<T>(
        SceneObject? sceneObject,
        [NotNullWhen(true)] ref T? cache
    )
        where T : Component
    {
        if (!GetComponentAndAssignOnce(sceneObject, ref cache))
            cache = sceneObject.OrNone()?.GetComponentInChildren<T>();
        return cache != null;
    }

    /// <summary>An empty array is an answer too: it isn't looked for again.</summary>
    public static bool GetComponentsInChildrenAndAssignOnce<T>(
        SceneObject? sceneObject,
        [NotNullWhen(true)] ref T[]? cache
    )
        where T : Component
    {
        cache ??= sceneObject.OrNone()?.GetComponentsInChildren<T>();
        return cache != null;
    }

    public static T? GetComponentSafe<T>(Component? owner)
        where T : Component => owner.OrNone()?.GetComponent<T>();

    /// <summary>What marks an object's body in the simulation: its own solid one, else the first solid one below, else its own trigger.</summary>
    public static KvColliderProxy? GetKvCollider(SceneObject sceneObject) =>
        FindBody<KvColliderProxy>(sceneObject, static collider => collider.IsTrigger);

    /// <summary>Like <see cref="GetKvCollider"/>, among the colliders that rays and engine triggers meet.</summary>
    public static Collider? GetInteractiveCollider(SceneObject sceneObject) =>
        FindBody<Collider>(sceneObject, static collider => collider.IsTrigger);

    public static LFloat GetKvColliderHeight(KvColliderProxy collider) => collider.Height;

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

    /// <summary>The child of that name, made where there is none: so high above the top of the root's body.</summary>
    public static Transform GetFloatingPivot(Transform root, string name, float heightOffset) =>
        GetFloatingPivot(root, name, Vector3.Up * heightOffset);

    /// <summary>The child of that name, made where there is none: so far from the top of the root's body.</summary>
    public static Transform GetFloatingPivot(Transform root, string name, Vector3 posOffset)
    {
        if (root.Find(name) is { } known)
            return known;
        Transform pivot = new SceneObject(name).Transform;
        CommonExtern.AttachToParent(pivot, root);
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

    /// <summary>What copies add to their template's name.</summary>
    public static string RemoveClonePostfix(string name) => name.Replace("(Clone)", "");

    /// <summary>
    /// Adds a component of the same type with the same values in its public fields. What they refer to stays the same, so
    /// that a copied trigger still leads to the state that the original leads to.
    /// </summary>
    public static Component CloneComponent(Component component, SceneObject target)
    {
        Component copy = target.AddComponent(component.GetType());
        foreach (FieldInfo field in component.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public))
            field.SetValue(copy, field.GetValue(component));
        return copy;
    }

    public static bool Is64BitOS() => nint.Size == 8;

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
