using System.Reflection;

namespace Engine;

/// <summary>
/// Finds types by the names in data: by full name, then by bare name where only one type bears it. Nested types are
/// written with a point.
/// </summary>
public sealed class TypeRegistry
{
    private readonly HashSet<Assembly> assemblies = [];
    private readonly Dictionary<string, Type> byFullName = [];
    private readonly Dictionary<string, List<Type>> byBareName = [];

    public IReadOnlyCollection<Assembly> Assemblies => assemblies;

    internal TypeRegistry(Assembly own) => Add(own);

    /// <summary>Registers the types of an assembly. Call it at start-up.</summary>
    public void Add(Assembly assembly)
    {
        if (!assemblies.Add(assembly))
            return;
        foreach (Type type in assembly.GetTypes().Where(type => !type.Name.Contains('<')))
            Add(type);
    }

    public void Add(Type type)
    {
        byFullName.TryAdd(FullName(type), type);
        if (type.IsEnum) // Data files name only an enum's values, never the enum.
            return;
        if (!byBareName.TryGetValue(type.Name, out List<Type>? bearers))
            byBareName.Add(type.Name, bearers = []);
        if (!bearers.Contains(type))
            bearers.Add(type);
    }

    /// <summary>The type of that name; null if there is none, or if several types share the short name.</summary>
    public Type? Find(string name) =>
        byFullName.TryGetValue(name, out Type? type) ? type
        : byBareName.TryGetValue(name, out List<Type>? bearers) && bearers.Count == 1 ? bearers[0]
        : null;

    /// <summary>The error message for a name that <see cref="Find"/> can't resolve.</summary>
    internal string Explain(string name) =>
        byBareName.TryGetValue(name, out List<Type>? bearers)
            ? $"{name} may be any of {string.Join(", ", bearers.Select(FullName))}: write its full name"
            : $"there is no type {name}";

    private static string FullName(Type type) => type.FullName!.Replace('+', '.');
}
