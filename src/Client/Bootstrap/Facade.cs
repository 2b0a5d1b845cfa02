using Engine;

/// <summary>The long-lived managers, each known by a name. They live on one object that outlasts every scene.</summary>
public class Facade
{
    private const string Home = "GameManager";

    private readonly Dictionary<string, Component> managers = [];

    /// <summary>Null when there is none of that name.</summary>
    public T? GetManager<T>(string name)
        where T : class => managers.GetValueOrDefault(name).OrNone() as T;

    /// <summary>The manager of that name, made if there is none. It is known once it has been created.</summary>
    public T AddManager<T>(string name)
        where T : Component, new()
    {
        if (GetManager<T>(name) is { } known)
            return known;
        SceneObject home = World.Current.Find(Home) ?? new(Home);
        home.KeepAcrossScenes();
        T made = home.AddComponent<T>();
        managers[name] = made;
        return made;
    }
}

/// <summary>The managers of this process.</summary>
public class AppFacade : Facade
{
    public static AppFacade Instance { get; } = new();
}
