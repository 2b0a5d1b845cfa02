using Engine;

// Listening that ends by itself.
public static partial class Messenger
{
    /// <summary>
    /// Until the component goes, or the life of a pooled object ends in which it began. What begins with the making of a
    /// pooled object counts in all its lives, but not between them.
    /// </summary>
    private sealed class Lifetime(Component owner)
    {
        private readonly int? life = owner.SceneObject.IsSettingUp ? null : owner.SceneObject.Life;

        public bool IsOver => owner.IsDestroyed || life != null && life != owner.SceneObject.Life;

        public bool IsResting => owner.SceneObject.IsResting;
    }

    /// <summary>Listens to an event for as long as the component lives: nobody has to take the handler out again.</summary>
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
