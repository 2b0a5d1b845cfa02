using Engine;

/// <summary>
/// The long-lived managers, each known by a name, and the commands and views that handle messages. The managers are on
/// one object, which is kept across scenes.
/// </summary>
public class Facade
{
    private const string Home = "GameManager";

    private readonly Dictionary<string, Component> managers = [];
    private readonly Dictionary<string, Func<ControllerCommand>> commands = [];
    private readonly Dictionary<string, List<View>> views = [];
    private SceneObject? home;

    /// <summary>Null when there is none of that name.</summary>
    public T? GetManager<T>(string name)
        where T : class => managers.GetValueOrDefault(name).OrNone() as T;

    /// <summary>The manager of that type, which is created if there is none. Its name is that of its type.</summary>
    public T AddManager<T>()
        where T : Component, new()
    {
        string name = typeof(T).Name;
        if (GetManager<T>(name) is { } known)
            return known;
        T made = FindHome().AddComponent<T>();
        managers[name] = made;
        return made;
    }

    /// <summary>From now on each message of that name runs a new command.</summary>
    public void RegisterCommand<T>(string message)
        where T : ControllerCommand, new() => commands[message] = static () => new T();

    public void RemoveCommand(string message) => commands.Remove(message);

    /// <summary>Registers a view for messages. It gets those that have no command.</summary>
    public void RegisterView(View view, params ReadOnlySpan<string> messages)
    {
        foreach (string message in messages)
        {
            if (!views.TryGetValue(message, out List<View>? known))
                views[message] = known = [];
            known.Add(view);
        }
    }

    /// <summary>The message has been handled when the call returns.</summary>
    public void SendMessageCommand(string name, object? body = null)
    {
        var message = new FacadeMessage(name, body);
        if (commands.TryGetValue(name, out Func<ControllerCommand>? make))
            make().Execute(message);
        else if (views.TryGetValue(name, out List<View>? known))
            known.FindAll(static view => view.IsAlive()).ForEach(view => view.OnMessage(message));
    }

    private SceneObject FindHome()
    {
        if (home.IsAlive())
            return home;
        home = World.Current.Find(Home) ?? new(Home);
        home.KeepAcrossScenes();
        return home;
    }
}
