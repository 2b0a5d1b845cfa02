using Engine;

/// <summary>A value that scripts attach to an object, to a pooled one for its present life.</summary>
public class ExtraInfo : Component, ISpawnListener
{
    [NotData]
    public object? info { get; set; }

    void ISpawnListener.OnSpawned(SpawnPool pool) { }

    void ISpawnListener.OnDespawned(SpawnPool? pool) => info = null;

    protected override void OnDestroyed() => info = null;
}
