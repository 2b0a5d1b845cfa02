/// <summary>Shared text values by name.</summary>
public static class Global
{
    private static readonly Dictionary<string, string> ShareVars = [];

    /// <exception cref="ArgumentException">The name is taken; its value stays.</exception>
    public static void AddValue(string name, string value) => ShareVars.Add(name, value);

    public static string? GetValue(string name) => ShareVars.GetValueOrDefault(name);

    public static void RemoveValue(string name) => ShareVars.Remove(name);

    public static void ClearShareVars() => ShareVars.Clear();
}
