using Engine;

/// <summary>
/// The component of a type that the rest of the game asks for: of those that live, the one that was created last. Its type
/// names it <c>Instance</c>, and says in <c>OnCreated</c> that it is there.
/// </summary>
public static class Living<T>
    where T : Component
{
    private static readonly List<T> known = [];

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
            known.RemoveAll(static one => one.IsDestroyed);
            if (value != null)
                known.Add(value);
        }
    }

    /// <summary>For a type whose work outlasts scenes: the one that was created first.</summary>
    public static T? Oldest => known.Find(static one => !one.IsDestroyed);
}
