namespace Engine;

public enum BlendMode
{
    Opaque,
    Alpha,
    Additive,
    Multiply,
}

/// <summary>What a shader draws, which decides the inputs its code gets.</summary>
public enum ShaderKind
{
    /// <summary>Lit by the sun, shadowed and fogged.</summary>
    Surface,

    /// <summary>Own colours only, fogged.</summary>
    Unlit,

    /// <summary>Widgets, with the clip range of their panel.</summary>
    Widget,

    /// <summary>A pass over a whole picture.</summary>
    Post,
}

/// <summary>How a material is drawn: state for everybody, code for the back end that has a GPU.</summary>
public sealed class Shader(string name)
{
    /// <summary>The queue numbers that shaders start from; lower ones are drawn first.</summary>
    public const int Background = 1000;
    public const int Geometry = 2000;
    public const int Cutout = 2450;
    public const int Transparent = 3000;
    public const int Overlay = 4000;

    public string Name { get; } = name;
    public ShaderKind Kind { get; init; }
    public int RenderQueue { get; init; } = Geometry;
    public BlendMode Blend { get; init; }
    public bool WritesDepth { get; init; } = true;
    public bool TestsDepth { get; init; } = true;
    public bool IsTwoSided { get; init; }

    /// <summary>The properties a material may set, with their starting values: float, <see cref="Color"/>,
    /// <see cref="Vector4"/>, or null for a texture.</summary>
    public IReadOnlyDictionary<string, object?> Properties { get; init; } = new Dictionary<string, object?>();

    /// <summary>The body of the fragment function, in GLSL.</summary>
    public string Code { get; init; } = "";
}
