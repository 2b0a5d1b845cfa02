namespace Engine;

/// <summary>
/// Follows the paths by which a file refers to its own objects. "/" is the top, "." the object that refers, ".." its
/// parent; a component's id or type may follow after a colon: "../States:attack".
/// </summary>
internal sealed class ObjectPaths(IReadOnlyList<SceneObject> tops, bool isTemplate)
{
    /// <summary>The referring object, which "." stands for.</summary>
    public SceneObject? Here { get; set; }

    /// <summary>Whether a string is such a path. Otherwise it is the name of something outside the file.</summary>
    public static bool IsPath(string text) => text.StartsWith('/') || text.StartsWith('.');

    public EngineObject Find(string text, Type type)
    {
        int colon = text.IndexOf(':');
        string path = colon < 0 ? text : text[..colon];
        string? component = colon < 0 ? null : text[(colon + 1)..];
        EngineObject? found = FindObject(path) is { } item ? Choose(item, component, type) : null;
        return found ?? throw new DataException($"there is no {type.Name} at \"{text}\"");
    }

    private SceneObject? FindObject(string path)
    {
        // A scene's roots have no parent object, but a path can go on from there to another root.
        SceneObject? at =
            path[0] == '.' ? Here
            : isTemplate ? tops[0]
            : null;
        foreach (string step in path.Split('/', StringSplitOptions.RemoveEmptyEntries))
        {
            at = step switch
            {
                "." => at,
                ".." => at?.Transform.Parent?.SceneObject,
                _ when at == null => tops.FirstOrDefault(top => top.Name == step),
                _ => at.FindChild(step),
            };
            if (at == null && step != "..")
                return null;
        }
        return at;
    }

    private static EngineObject? Choose(SceneObject item, string? component, Type type)
    {
        if (type == typeof(SceneObject))
            return component == null ? item : null;
        return item.Components.FirstOrDefault(each =>
            type.IsInstanceOfType(each)
            && (component == null || each.Id == component || each.GetType().Name == component)
        );
    }
}
