namespace Engine;

// All searches are depth-first, parents before children, children in order, and skip destroyed objects.
public sealed partial class SceneObject
{
    /// <summary>The first component of that class, of one derived from it, or with that interface.</summary>
    public T? GetComponent<T>()
        where T : class
    {
        foreach (Component component in components)
        {
            if (component is T found && !component.IsDestroyed)
                return found;
        }
        return null;
    }

    public Component? GetComponent(Type type)
    {
        foreach (Component component in components)
        {
            if (type.IsInstanceOfType(component) && !component.IsDestroyed)
                return component;
        }
        return null;
    }

    public T[] GetComponents<T>()
        where T : class
    {
        var found = new List<T>();
        GetComponents(found);
        return [.. found];
    }

    /// <summary>Adds to <paramref name="found"/>, for callers that keep a list.</summary>
    public void GetComponents<T>(List<T> found)
        where T : class
    {
        foreach (Component component in components)
        {
            if (component is T match && !component.IsDestroyed)
                found.Add(match);
        }
    }

    /// <summary>The first component on this object or below it; in inactive branches only on request.</summary>
    public T? GetComponentInChildren<T>(bool includeInactive = false)
        where T : class
    {
        if (IsDestroyed || !(includeInactive || ActiveInHierarchy))
            return null;
        if (GetComponent<T>() is { } own)
            return own;
        foreach (Transform child in Transform)
        {
            if (child.SceneObject.GetComponentInChildren<T>(includeInactive) is { } found)
                return found;
        }
        return null;
    }

    public Component? GetComponentInChildren(Type type, bool includeInactive = false) =>
        Array.Find(GetComponentsInChildren<Component>(includeInactive), type.IsInstanceOfType);

    public Component[] GetComponentsInChildren(Type type, bool includeInactive = false) =>
        Array.FindAll(GetComponentsInChildren<Component>(includeInactive), type.IsInstanceOfType);

    public T[] GetComponentsInChildren<T>(bool includeInactive = false)
        where T : class
    {
        var found = new List<T>();
        GetComponentsInChildren(found, includeInactive);
        return [.. found];
    }

    /// <summary>Adds to <paramref name="found"/>, for callers that keep a list.</summary>
    public void GetComponentsInChildren<T>(List<T> found, bool includeInactive = false)
        where T : class
    {
        if (IsDestroyed || !(includeInactive || ActiveInHierarchy))
            return;
        GetComponents(found);
        foreach (Transform child in Transform)
            child.SceneObject.GetComponentsInChildren(found, includeInactive);
    }

    /// <summary>The nearest component of that type on this object or its ancestors.</summary>
    public T? GetComponentInParent<T>()
        where T : class => GetComponent<T>() ?? Transform.Parent?.SceneObject.GetComponentInParent<T>();

    /// <summary>Follows a path of names such as "Body/Hand" from here; inactive objects count.</summary>
    public SceneObject? FindChild(string path) => Transform.Find(path)?.SceneObject;

    /// <summary>The first of that name among this object and all below it; inactive objects count.</summary>
    public SceneObject? FindDescendant(string name)
    {
        if (IsDestroyed)
            return null;
        if (Name == name)
            return this;
        foreach (Transform child in Transform)
        {
            if (child.SceneObject.FindDescendant(name) is { } found)
                return found;
        }
        return null;
    }
}
