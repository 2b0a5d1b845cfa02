using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>The per-frame and per-step calls that a component overrides.</summary>
[Flags]
internal enum FramePhases
{
    None = 0,
    FixedStep = 1,
    Frame = 2,
    LateFrame = 4,
    Start = 8,

    /// <summary>The component has no call of its own here, but is listed for drawing.</summary>
    Drawing = 16,
}

/// <summary>Which calls a component type overrides; looked up once per type.</summary>
internal sealed record FrameNeeds(int Order, FramePhases Phases)
{
    private static readonly ConcurrentDictionary<Type, FrameNeeds> Known = new();

    public static FrameNeeds Of(Type type) => Known.GetOrAdd(type, Find);

    private static FrameNeeds Find(Type type)
    {
        FramePhases phases =
            If(nameof(Component.OnPhysicsStep), FramePhases.FixedStep)
            | If(nameof(Component.OnFrame), FramePhases.Frame)
            | If(nameof(Component.OnLateFrame), FramePhases.LateFrame)
            | If(nameof(Component.OnStart), FramePhases.Start);
        return new(type.GetCustomAttribute<FrameOrderAttribute>()?.Order ?? FrameOrder.Default, phases);

        FramePhases If(string method, FramePhases phase) =>
            type.GetMethod(
                method,
                BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public,
                []
            )!.DeclaringType == typeof(Component)
                ? FramePhases.None
                : phase;
    }
}
