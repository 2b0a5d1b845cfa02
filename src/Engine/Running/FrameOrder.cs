namespace Engine;

/// <summary>Order numbers in a frame for types that need a fixed place; lower ones come first.</summary>
public static class FrameOrder
{
    /// <summary>Handles messages from servers.</summary>
    public const int Network = -200;

    /// <summary>Work that other threads posted runs here.</summary>
    public const int PostedWork = -100;

    /// <summary>Copies simulated transforms to the display, before other components read them.</summary>
    public const int DisplayTransforms = -50;

    /// <summary>Poses figures, so that later components find hands and heads in their final position.</summary>
    public const int Animation = -25;

    public const int Default = 0;
    public const int Camera = 100;

    /// <summary>Components placed relative to the camera's view, such as names above heads and the sky.</summary>
    public const int CameraFollowers = 200;

    /// <summary>Particles move last, when the objects that emit them have their final position.</summary>
    public const int Particles = 300;
}

/// <summary>Sets the order of a component type's per-frame calls.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class FrameOrderAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}
