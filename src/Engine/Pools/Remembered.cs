namespace Engine;

/// <summary>
/// A scene object or component as it is in its present life: afterwards its pool may reuse it as another one. Converts
/// from the object itself, and is equal only within one life. So it equals null only if nothing was remembered.
/// </summary>
public readonly struct Remembered<T>(T? item) : IEquatable<Remembered<T>>
    where T : EngineObject
{
    private readonly T? item = item;
    private readonly int life = item == null ? 0 : WholeOf(item).Life;

    public static implicit operator Remembered<T>(T? item) => new(item);

    public static bool operator ==(Remembered<T> one, Remembered<T> other) => one.Equals(other);

    public static bool operator !=(Remembered<T> one, Remembered<T> other) => !one.Equals(other);

    /// <summary>The object itself; null once it is destroyed or its life has ended.</summary>
    public T? OrNone() =>
        item.IsAlive() && WholeOf(item) is { IsResting: false } whole && whole.Life == life ? item : null;

    public bool Equals(Remembered<T> other) => ReferenceEquals(item, other.item) && life == other.life;

    public override bool Equals(object? obj) => obj is Remembered<T> other && Equals(other);

    public override int GetHashCode() => HashCode.Combine(item?.InstanceId, life);

    private static SceneObject WholeOf(T item) => item as SceneObject ?? ((Component)(EngineObject)item).SceneObject;
}
