using System.Diagnostics.CodeAnalysis;
using System.Reflection;
using Engine;

/// <summary>Scene objects: their components, and the trees that they form. What is destroyed counts as missing.</summary>
public static class SceneObjects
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

    public static T AddComponentSafe<T>(this SceneObject sceneObject)
        where T : Component, new() => sceneObject.GetOrAddComponent<T>();

    public static void DestroyComponent<T>(this SceneObject sceneObject)
        where T : Component => sceneObject.GetComponent<T>()?.Destroy();

    public static void DisableCompoenent<T>(this SceneObject sceneObject)
        where T : Component => sceneObject.GetComponent<T>()?.Enabled = false;

    public static void EnableCompoenent<T>(this SceneObject sceneObject)
        where T : Component => sceneObject.GetComponent<T>()?.Enabled = true;

    /// <summary>Switches on or off what is there of a list.</summary>
    internal static void SetActive(this IEnumerable<SceneObject?> items, bool active)
    {
        foreach (SceneObject? item in items)
            item.OrNone()?.SetActive(active);
    }

    /// <summary>What there is of one type on the objects of a list.</summary>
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

    /// <summary>The first of that name among the object and all below it. Inactive ones count, whatever is asked for.</summary>
    public static SceneObject? FindChild(SceneObject? sceneObject, string name, bool activeOnly = false) =>
        sceneObject?.FindDescendant(name);

    /// <summary>Hangs an object on another one, at its place and not turned.</summary>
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

    /// <summary>Takes over another one's place in the world.</summary>
    public static void CopyFrom(this Transform transform, Transform other, bool ignoreScale = false)
    {
        transform.SetPose(other.Position, other.Rotation);
        if (!ignoreScale)
            transform.LocalScale = other.LocalScale;
    }

    /// <summary>Puts an object and all below it on a layer, inactive ones too.</summary>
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

    /// <summary>The materials that the renderers of the object and of all active ones below don't share with others.</summary>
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

    /// <summary>The way from the world's origin to the object, as the object sees it.</summary>
    public static Vector3 GetLocalPositionByWorld(this Transform transform) =>
        transform.WorldToLocal.TransformVector(transform.Position);

    /// <summary>A widget's place on its screen: what it and all above it are moved by, but for the screen's own top.</summary>
    public static Vector3 GetScreenPos(this Transform transform)
    {
        Vector3 place = transform.LocalPosition;
        for (Transform? above = transform.Parent; above?.Parent != null; above = above.Parent)
            place += above.LocalPosition;
        return place;
    }
}
