using Engine;

/// <summary>
/// The component of a type that the rest of the game asks for: the one that was created last, as long as it lives. Its type
/// names it <c>Instance</c>, and says in <c>OnCreated</c> that it is there.
/// </summary>
public static class Living<T>
    where T : Component
{
    private static T? newest;

    public static T? Instance
    {
        get => newest.OrNone();
        set => newest = value;
    }
}
