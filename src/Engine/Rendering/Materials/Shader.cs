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

    /// <summary>A pass over a whole picture.</summary>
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

/// <summary>A value that materials may set, and the one it starts from.</summary>
public sealed record ShaderProperty(ShaderPropertyKind Kind, ShaderValue Default);

/// <summary>How a material is drawn: state for everybody, code for the back end that has a GPU.</summary>
public sealed class Shader(string name) : GraphicsResource(name)
{
    /// <summary>The queue numbers that shaders start from; lower ones are drawn first.</summary>
    public const int Background = 1000;
    public const int Geometry = 2000;
    public const int Cutout = 2450;
    public const int Sky = 2600;
    public const int Transparent = 3000;
    public const int Overlay = 4000;

    /// <summary>From here on, pieces go from far to near; before it, as is quickest.</summary>
    public const int FirstSortedByDepth = 2501;

    /// <summary>Added to a texture property's name: the vector with its repetition and shift.</summary>
    public const string AreaSuffix = "_ST";

    /// <summary>Stands in for one that is missing or broken, and is hard to overlook.</summary>
    public static Shader Missing { get; } =
        new("Missing")
        {
            Kind = ShaderKind.Unlit,
            Code = "void surface(inout Surface s) { s.albedo = vec3(1.0, 0.0, 0.6); s.alpha = 1.0; }",
        };

    /// <summary>How much its code may do: 300 for everything, 200 for less, 100 for the least.</summary>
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

    /// <summary>Colours each pixel of a picture once, however many pieces with such shaders lie over it.</summary>
    public bool DrawsOnce { get; init; }

    /// <summary>Pieces of it throw shadows, if their renderers let them.</summary>
    public bool CastsShadows => Blend == BlendMode.Opaque && Kind is (ShaderKind.Surface or ShaderKind.Unlit);

    /// <summary>Has holes, which its shadow shall have too.</summary>
    public bool IsCutout { get; init; }

    /// <summary>Names with values, by which a camera picks what it draws with a replacement shader.</summary>
    public IReadOnlyDictionary<string, string> Tags { get; init; } = new Dictionary<string, string>();

    public IReadOnlyDictionary<string, ShaderProperty> Properties { get; init; } =
        new Dictionary<string, ShaderProperty>();

    /// <summary>The function "surface" in GLSL, which gives each pixel its looks; see docs/shaders.md.</summary>
    public string Code { get; init; } = "";

    /// <summary>The function "vertex", which moves the corners of triangles; empty where they stay as they are.</summary>
    public string VertexCode { get; init; } = "";
}
