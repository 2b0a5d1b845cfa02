namespace Engine;

/// <summary>A component that does something when a life of its object begins and ends.</summary>
public interface ISpawnListener
{
    /// <summary>
    /// The object has left its pool. It is in its place and active; its <see cref="Component.OnEnabled"/> calls are
    /// over.
    /// </summary>
    void OnSpawned(SpawnPool pool);

    /// <summary>
    /// Called once at the end of each life, however it ends: before the object returns to its pool or, if it is
    /// destroyed instead, before <see cref="Component.OnDisabled"/>. Then it counts as missing already, like all that
    /// is destroyed with it.
    /// </summary>
    /// <param name="pool">Null for an object that never came from one.</param>
    void OnDespawned(SpawnPool? pool);
}
