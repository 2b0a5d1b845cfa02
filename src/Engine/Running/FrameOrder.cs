namespace Engine;

/// <summary>Places in a frame for types that can't take the ordinary one; lower numbers come first.</summary>
public static class FrameOrder
{
    /// <summary>The turn of what arrived from servers.</summary>
    public const int Network = -200;

    /// <summary>Work that other threads posted runs here.</summary>
    public const int PostedWork = -100;

    /// <summary>Display transforms follow the simulated ones, before anything looks at them.</summary>
    public const int DisplayTransforms = -50;

    /// <summary>Figures take their poses, so that everything after finds hands and heads where they show.</summary>
    public const int Animation = -25;

    public const int Default = 0;
    public const int Camera = 100;

    /// <summary>What is placed by where the camera looks: names above heads, sky.</summary>
    public const int CameraFollowers = 200;

    /// <summary>Whatever they come from has reached its place.</summary>
    public const int Particles = 300;
}

/// <summary>Gives all per-frame calls of a component type their place among other types.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class FrameOrderAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}
