using Engine;
using Lockstep.Math;

// Scene objects: their components, and the trees that they form.
public static partial class CommonExtern
{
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

    /// <summary>Inactive objects below count.</summary>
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

    /// <summary>How wide the first collider of the object or below it is; a box counts from corner to corner.</summary>
    public static float GetColliderRadius(SceneObject sceneObject)
    {
        Collider? collider = sceneObject.GetComponentInChildren<Collider>();
        float radius = collider is BoxCollider box ? box.Size.Magnitude : UtilEx.GetColliderRadius(collider);
        return radius * (collider?.Transform.LocalScale.x ?? 0f);
    }

    /// <summary>How wide the object's body is in the simulation.</summary>
    public static LFloat GetKvColliderRadius(SceneObject sceneObject) =>
        UtilEx.GetKvCollider(sceneObject) is { allColliderInfos.Count: > 0 } body ? body.radius : LFloat.zero;
}
