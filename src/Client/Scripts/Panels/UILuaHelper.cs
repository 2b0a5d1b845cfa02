using Engine;

/// <summary>Functions for panels and widgets. Missing objects and components are ignored.</summary>
public static partial class UILuaHelper
{
    public static void AttachExtraInfo(EngineObject? obj, object? value)
    {
        if (obj.Whole() is { } item)
            item.GivePart<ExtraInfo>().info = value;
    }

    public static object? GetExtraInfo(EngineObject? obj) => obj.Part<ExtraInfo>()?.info;

    public static string GenerateGuid() => $"{Guid.NewGuid():N}";
}
