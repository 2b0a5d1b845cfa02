using Engine;

/// <summary>What scripts do with panels. Nothing happens to objects and parts that aren't there.</summary>
public static partial class UILuaHelper
{
    public static void AttachExtraInfo(EngineObject? obj, object? value)
    {
        if (obj.Whole() is { } item)
            item.GetOrAddComponent<ExtraInfo>().info = value;
    }

    public static object? GetExtraInfo(EngineObject? obj) => obj.Part<ExtraInfo>()?.info;

    public static string GenerateGuid() => $"{Guid.NewGuid():N}";
}
