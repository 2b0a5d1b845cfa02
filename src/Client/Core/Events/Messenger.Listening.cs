using Engine;

// Listeners that are removed automatically.
public static partial class Messenger
{
    /// <summary>
    /// How long a listener stays: until its component is destroyed or, on a pooled object, until the life ends in which
    /// it was added. One added while the pooled object is being created stays for all its lives and pauses between
    /// them.
    /// </summary>
    private sealed class Lifetime(Component owner)
    {
        private readonly int? life = owner.SceneObject.IsSettingUp ? null : owner.SceneObject.Life;

        public bool IsOver => owner.IsDestroyed || life != null && life != owner.SceneObject.Life;

        public bool IsResting => owner.SceneObject.IsResting;
    }

    /// <summary>Listens to an event until the component is destroyed or its pooled object's life ends.</summary>
    public static void Listen(this Component owner, string eventType, Callback handler) =>
        Add(eventType, handler, new(owner));

    /// <inheritdoc cref="Listen(Component, string, Callback)"/>
    public static void Listen<T>(this Component owner, string eventType, Callback<T> handler) =>
        Add(eventType, handler, new(owner));

    /// <inheritdoc cref="Listen(Component, string, Callback)"/>
    public static void Listen<T, U>(this Component owner, string eventType, Callback<T, U> handler) =>
        Add(eventType, handler, new(owner));

    /// <inheritdoc cref="Listen(Component, string, Callback)"/>
    public static void Listen<T, U, V>(this Component owner, string eventType, Callback<T, U, V> handler) =>
        Add(eventType, handler, new(owner));
}
