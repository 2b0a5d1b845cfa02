namespace Korvane;

/// <summary>The one instance of a class that has something to do when it is made.</summary>
public abstract class Singleton<T>
    where T : Singleton<T>, new()
{
    private static T? current;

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

    /// <summary>The next use makes a new one.</summary>
    public static void Release() => current = null;

    public virtual void Init() { }
}
