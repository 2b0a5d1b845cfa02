using Engine;
using KvPackSystem;

/// <summary>Loads templates of one kind and fills their pool before a battle, so that it never has to wait.</summary>
/// <param name="pool">A <see cref="PoolKey"/>.</param>
public abstract class Preloader<T>(IReadOnlyCollection<T> elements, string pool)
{
    protected static GameGlobalSettings.ResourceOptions Limits => GameGlobalSettings.Instance?.resourceOptions ?? new();

    /// <summary>How many templates may load at a time.</summary>
    protected virtual int MaxParallel => 10;

    public void Execute(Action? onCompleted) =>
        Async.Parallel(
            elements,
            (element, done) => Preload(element, () => done(null)),
            _ => onCompleted?.Invoke(),
            MaxParallel
        );

    /// <param name="cb">Has to be called once, even if loading fails.</param>
    protected abstract void Preload(T element, Action cb);

    /// <param name="use">Gets null where there is no such template.</param>
    protected static void Load(string? name, ResourceType type, Action<SceneObject?> use, Action cb)
    {
        if (string.IsNullOrEmpty(name))
        {
            cb();
            return;
        }
        ResourceManager.Instance.LoadResourceGameObject(
            name,
            type,
            template =>
            {
                use(template);
                cb();
            }
        );
    }

    protected void Warm(SceneObject template, int count, Action<SceneObject>? prepare = null) =>
        World.Current.Pools.Find(pool)?.Warm(template, count, prepare);
}
