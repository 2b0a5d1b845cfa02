using System.Diagnostics.CodeAnalysis;
using System.Reflection;
using Engine;

/// <summary>Scene objects: their components, and the trees that they form. What is destroyed counts as missing.</summary>
public static class SceneObjects
{
    /// <summary>Whether the object exists and is active itself, even if a parent isn't.</summary>
    public static bool IsValid([NotNullWhen(true)] Transform? transform) => IsValid(transform?.SceneObject);

    /// <inheritdoc cref="IsValid(Transform)"/>
    public static bool IsValid([NotNullWhen(true)] SceneObject? sceneObject) =>
        sceneObject.IsAlive() && sceneObject.ActiveSelf;

    /// <summary>Whether the component exists and is enabled, even if its object isn't active.</summary>
    public static bool IsValid([NotNullWhen(true)] Component? component) => component.IsAlive() && component.Enabled;

    public static bool IsValidScale(Vector3 scale) => scale is { x: > 0f, y: > 0f, z: > 0f };

    /// <summary>Fills an empty cache with the object's own component; returns whether it has one now.</summary>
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

    /// <summary>An empty array is cached as well and not looked up again.</summary>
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

    /// <summary>Removes the suffix that copies add to their template's name.</summary>
    public static string RemoveClonePostfix(string name) => name.Replace("(Clone)", "");

    /// <summary>
    /// Adds a component of the same type with the same values in its public fields. Referenced objects aren't copied,
    /// so that a copied trigger still leads to the state that the original leads to.
    /// </summary>
    public static Component CloneComponent(Component component, SceneObject target)
    {
        Component copy = target.AddComponent(component.GetType());
        foreach (FieldInfo field in component.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public))
            field.SetValue(copy, field.GetValue(component));
        return copy;
    }

    public static T AddComponentSafe<T>(this SceneObject sceneObject)
        where T : Component, new() => sceneObject.GetOrAddComponent<T>();

    public static void DestroyComponent<T>(this SceneObject sceneObject)
        where T : Component => sceneObject.GetComponent<T>()?.Destroy();

    public static void DisableCompoenent<T>(this SceneObject sceneObject)
        where T : Component => sceneObject.GetComponent<T>()?.Enabled = false;

    public static void EnableCompoenent<T>(this SceneObject sceneObject)
        where T : Component => sceneObject.GetComponent<T>()?.Enabled = true;

    /// <summary>Activates or deactivates all existing objects of a list.</summary>
    internal static void SetActive(this IEnumerable<SceneObject?> items, bool active)
    {
        foreach (SceneObject? item in items)
            item.OrNone()?.SetActive(active);
    }

    /// <summary>The components of one type on the existing objects of a list.</summary>
    internal static T[] GetComponents<T>(this IEnumerable<SceneObject?> items)
        where T : Component => [.. items.Select(static item => item.OrNone()?.GetComponent<T>()).OfType<T>()];

    /// <summary>The first on the object or below it.</summary>
    public static T? GetComponentInChildren<T>(SceneObject sceneObject, bool includeInactive)
        where T : Component => sceneObject.GetComponentInChildren<T>(includeInactive);

    /// <summary>The nearest on the object or above it.</summary>
    public static T? GetComponentInParent<T>(SceneObject sceneObject, bool includeInactive)
        where T : Component
    {
        for (Transform? at = sceneObject.Transform; at != null; at = at.Parent)
        {
            if ((includeInactive || at.SceneObject.ActiveInHierarchy) && at.GetComponent<T>() is { } found)
                return found;
        }
        return null;
    }

    /// <summary>The first object of that name, from this one down. Finds inactive ones in any case.</summary>
    public static SceneObject? FindChild(SceneObject? sceneObject, string name, bool activeOnly = false) =>
        sceneObject?.FindDescendant(name);

    /// <summary>Makes an object the child of another one, at its position and rotation.</summary>
    public static void AttachToParent(
        this Transform transform,
        Transform parent,
        AttachScaleMode mode = AttachScaleMode.Identify
    )
    {
        Vector3 ownScale = transform.LocalScale;
        transform.SetParent(parent);
        transform.LocalPosition = Vector3.Zero;
        transform.LocalRotation = Quaternion.Identity;
        if (mode == AttachScaleMode.KeepSelfScale)
            transform.LocalScale = ownScale;
        else if (mode == AttachScaleMode.Identify)
            transform.LocalScale = Vector3.One;
    }

    /// <summary>Takes over another transform's position and rotation in the world, and its local scale.</summary>
    public static void CopyFrom(this Transform transform, Transform other, bool ignoreScale = false)
    {
        transform.SetPose(other.Position, other.Rotation);
        if (!ignoreScale)
            transform.LocalScale = other.LocalScale;
    }

    /// <summary>Sets the layer of an object and all below it, inactive ones included.</summary>
    public static void SetLayerIncludeChildren(this SceneObject sceneObject, int layer)
    {
        sceneObject.Layer = layer;
        foreach (Transform child in sceneObject.Transform)
            child.SceneObject.SetLayerIncludeChildren(layer);
    }

    /// <summary>The object itself, then its direct children.</summary>
    public static void IterationCall(Transform? transform, Action<Transform>? callback)
    {
        if (!transform.IsAlive() || callback == null)
            return;
        callback(transform);
        transform.ForEachChild(callback);
    }

    public static void ForEachChild(this Transform root, Action<Transform> callback)
    {
        foreach (Transform child in root)
            callback(child);
    }

    /// <summary>Calls back for the unshared materials of all active renderers on the object and below.</summary>
    public static void ForEachMaterial(this SceneObject sceneObject, Action<Material> callback)
    {
        foreach (Renderer renderer in sceneObject.GetComponentsInChildren<Renderer>())
        {
            foreach (Material? material in renderer.Materials)
            {
                if (material.IsAlive())
                    callback(material);
            }
        }
    }

    /// <summary>The vector from the world's origin to the object, in the object's local space.</summary>
    public static Vector3 GetLocalPositionByWorld(this Transform transform) =>
        transform.WorldToLocal.TransformVector(transform.Position);

    /// <summary>
    /// A widget's position on its screen: the sum of local positions, without the screen's top object.
    /// </summary>
    public static Vector3 GetScreenPos(this Transform transform)
    {
        Vector3 place = transform.LocalPosition;
        for (Transform? above = transform.Parent; above?.Parent != null; above = above.Parent)
            place += above.LocalPosition;
        return place;
    }
}
