using Engine;

namespace KvPackSystem;

/// <summary>Loaded templates by their kind and name.</summary>
internal sealed class TemplateCache
{
    private readonly Dictionary<(ResourceType, string), SceneObject?> templates = [];

    /// <summary>Null when there is none, or it was destroyed.</summary>
    public SceneObject? Find(ResourceType type, string name) => templates.GetValueOrDefault((type, name)).OrNone();

    /// <summary>Keeps an earlier template of the same name, unless it was destroyed.</summary>
    public void Add(ResourceType type, string name, SceneObject? template)
    {
        if (Find(type, name) == null)
            templates[(type, name)] = template;
    }

    public void Clear() => templates.Clear();
}
