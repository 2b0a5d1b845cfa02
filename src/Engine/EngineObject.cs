using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>What can be destroyed while others still hold it: scene objects, components, textures, materials.</summary>
public abstract class EngineObject
{
    private static int lastInstanceId;

    /// <summary>Unique in this process; never given out again.</summary>
    public int InstanceId { get; } = Interlocked.Increment(ref lastInstanceId);

    /// <summary>True from the moment of destruction, even for references taken before.</summary>
    public bool IsDestroyed { get; internal set; }
}

/// <summary>Tests of references to objects that may be destroyed.</summary>
public static class EngineObjectExtensions
{
    /// <summary>Neither null nor destroyed. Use this in place of a null check.</summary>
    public static bool IsAlive([NotNullWhen(true)] this EngineObject? value) => value is { IsDestroyed: false };

    /// <summary>The object itself, or null when it is destroyed: for <c>?.</c> and <c>??</c>.</summary>
    public static T? OrNone<T>(this T? value)
        where T : EngineObject => value.IsAlive() ? value : null;
}
