using Engine;

/// <summary>
/// Finds a manager by its type: the most recently created component of that type that isn't destroyed. The type exposes
/// it as <c>Instance</c> and registers itself in <c>OnCreated</c>.
/// </summary>
public static class Living<T>
    where T : Component
{
    private static readonly List<T> known = World.ListUntilChange<T>();

    static Living() => World.SceneUnloaded += RemoveDestroyed;

    public static T? Instance
    {
        get
        {
            while (known.Count > 0 && known[^1].IsDestroyed)
                known.RemoveAt(known.Count - 1);
            return known.Count > 0 ? known[^1] : null;
        }
        set
        {
            RemoveDestroyed();
            if (value != null)
                known.Add(value);
        }
    }

    /// <summary>The first created instance that isn't destroyed, for types whose work outlasts scenes.</summary>
    public static T? Oldest => known.Find(static one => !one.IsDestroyed);

    private static void RemoveDestroyed() => known.RemoveAll(static one => one.IsDestroyed);
}
