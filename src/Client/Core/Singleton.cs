using Engine;

/// <summary>The one instance of a plain class, made on first use. Another world has another one.</summary>
public abstract class Singleton<T>
    where T : new()
{
    private static T? instance;

    static Singleton() => World.Changed += static () => instance = default;

    public static T Instance => instance ??= new();
}
