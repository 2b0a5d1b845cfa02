namespace Engine;

/// <summary>A component that does something each time its object leaves a pool and returns to it.</summary>
public interface ISpawnListener
{
    /// <summary>The object is in its place and active; its <see cref="Component.OnEnabled"/> calls are over.</summary>
    void OnSpawned(SpawnPool pool);

    /// <summary>The object is still active.</summary>
    void OnDespawned(SpawnPool pool);
}
