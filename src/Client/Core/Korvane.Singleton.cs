using Engine;

namespace Korvane;

/// <summary>
/// A class with a single instance, which is created and initialised on first use. For other rooms; the game's own
/// classes derive from the one without a namespace.
/// </summary>
public abstract class Singleton<T>
    where T : Singleton<T>, new()
{
    private static T? current;

    static Singleton() => World.Changed += Release;

    public static T instance
    {
        get
        {
            if (current == null)
            {
                current = new();
                current.Init();
            }
            return current;
        }
    }

    /// <summary>Drops the instance; the next use creates a new one.</summary>
    public static void Release() => current = null;

    public virtual void Init() { }
}
