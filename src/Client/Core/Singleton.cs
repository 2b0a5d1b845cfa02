/// <summary>The one instance of a plain class, made on first use.</summary>
public abstract class Singleton<T>
    where T : new()
{
    private static T? instance;

    public static T Instance => instance ??= new();
}
