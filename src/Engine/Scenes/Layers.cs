namespace Engine;

/// <summary>The names of the 32 layers that objects lie on. The game adds its own when it starts.</summary>
public static class Layers
{
    public const int Count = 32;
    public const int Default = 0;
    public const int UI = 5;

    private static readonly string?[] Names = new string?[Count];

    static Layers()
    {
        Names[Default] = "Default";
        Names[UI] = "UI";
    }

    public static void Define(int layer, string name) => Names[layer] = name;

    /// <summary>The number of a layer; -1 when no layer bears that name.</summary>
    public static int Find(string name) => Array.IndexOf(Names, name);

    /// <summary>The name of a layer; empty if it has none.</summary>
    public static string NameOf(int layer) => Names[layer] ?? "";
}
