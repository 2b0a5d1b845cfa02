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

    /// <summary>Draws what is behind everything.</summary>
    Sky,

    /// <summary>A full-screen pass.</summary>
    Post,
}

public enum ShaderPropertyKind
{
    Float,
    Color,
    Vector,
    Texture,

    /// <summary>A switch: 1 for on, 0 for off.</summary>
    Keyword,
}

/// <summary>A property that materials can set, and its default value.</summary>
public sealed record ShaderProperty(ShaderPropertyKind Kind, ShaderValue Default);

/// <summary>How a material is drawn: render state, and GLSL code for the GPU.</summary>
public sealed class Shader(string name) : GraphicsResource(name)
{
    /// <summary>The queue numbers that shaders start from; lower ones are drawn first.</summary>
    public const int Background = 1000;
    public const int Geometry = 2000;
    public const int Cutout = 2450;
    public const int Sky = 2600;
    public const int Transparent = 3000;
    public const int Overlay = 4000;

    /// <summary>From this queue on, pieces are sorted from far to near; before it, for speed.</summary>
    public const int FirstSortedByDepth = 2501;

    /// <summary>Added to a texture property's name to get the property with the texture's scale and offset.</summary>
    public const string AreaSuffix = "_ST";

    /// <summary>Replaces a missing or broken shader, in bright pink.</summary>
    public static Shader Missing { get; } =
        new("Missing")
        {
            Kind = ShaderKind.Unlit,
            Code = "void surface(inout Surface s) { s.albedo = vec3(1.0, 0.0, 0.6); s.alpha = 1.0; }",
        };

    /// <summary>The level of detail its code may use: 300 is full, 200 reduced, 100 minimal.</summary>
    public int MaxDetail
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Touch();
        }
    } = 300;

    /// <summary>False once the GPU has refused its code; set by the back end.</summary>
    public bool IsSupported { get; set; } = true;

    public ShaderKind Kind { get; init; }
    public int RenderQueue { get; init; } = Geometry;
    public BlendMode Blend { get; init; }
    public bool WritesDepth { get; init; } = true;
    public bool TestsDepth { get; init; } = true;
    public bool IsTwoSided { get; init; }

    /// <summary>Draws each pixel at most once, however many pieces with such shaders overlap there.</summary>
    public bool DrawsOnce { get; init; }

    /// <summary>Whether pieces with this shader can cast shadows; the renderer decides as well.</summary>
    public bool CastsShadows => Blend == BlendMode.Opaque && Kind is (ShaderKind.Surface or ShaderKind.Unlit);

    /// <summary>Discards transparent pixels, in the shadow as well.</summary>
    public bool IsCutout { get; init; }

    /// <summary>Named values that a camera's <see cref="Camera.ReplacementTag"/> is compared with.</summary>
    public IReadOnlyDictionary<string, string> Tags { get; init; } = new Dictionary<string, string>();

    public IReadOnlyDictionary<string, ShaderProperty> Properties { get; init; } =
        new Dictionary<string, ShaderProperty>();

    /// <summary>The GLSL function "surface", which sets each pixel's colour; see docs/shaders.md.</summary>
    public string Code { get; init; } = "";

    /// <summary>The GLSL function "vertex", which moves vertices; empty for none.</summary>
    public string VertexCode { get; init; } = "";
}
