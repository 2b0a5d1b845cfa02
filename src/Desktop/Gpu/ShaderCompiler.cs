/*
 * Assembles GLSL source from embedded parts, generated defines and uniforms and a shader's own
 * code, and links it into programs. Compile builds one variant of a shader and returns null on
 * failure, while CompilePass builds an internal pass and throws. Both go through Link, which
 * compiles the two stages, logs any problem and cleans up. The order of the pieces matters, since
 * GLSL must see a name declared before it is used.
 */
using System.Reflection;
using System.Text;
using Engine;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>
/// The variants of a shader; each combination is compiled as a separate program. What changes in the course of a scene,
/// such as fog, is better a value: compiling stops the picture.
/// </summary>
[Flags]
internal enum ShaderUse
{
    Plain = 0,
    Skinned = 1,
    HighRange = 2,
    Shadowed = 4,

    /// <summary>Draws into the shadow map.</summary>
    Depth = 8,
    Clipped = 16,
    Lamps = 32,

    /// <summary>Lit by a lightmap instead of sun and sky.</summary>
    Baked = 64,
    /// <summary>
    /// The sum of the seven flags, 1 to 64. ShaderPrograms sizes its table from it, so a new flag
    /// must raise it as well.
    /// </summary>
    All = 127,
}

/// <summary>Puts a shader's own code between the renderer's and compiles the whole.</summary>
/// <param name="gl">The context.</param>
/// <param name="isSoftware">OpenGL runs on the CPU: shadows get a single sample instead of soft edges.</param>
internal sealed class ShaderCompiler(GL gl, bool isSoftware)
{
    private const string Version = "#version 330 core\n";

    /// <summary>
    /// Source texts by part name, read from the assembly's resources once and shared by all
    /// compilers.
    /// </summary>
    private static readonly Dictionary<string, string> Parts = [];

    /// <summary>Compiles a variant. Null if the shader's code is invalid; the error is logged.</summary>
    public ShaderProgram? Compile(Shader shader, ShaderUse use, int pass)
    {
        string defines = Defines(shader, use);
        // Pass is a constant in the source, so each pass of a shader needs a program of its own.
        string uniforms = $"const int Pass = {pass};\n" + Uniforms(shader);
        // Sky and post shaders get the built-in full-screen vertex stage; their own vertex code
        // and uniforms are left out of it.
        string vertex = IsOverScreen(shader)
            ? Version + defines + Part("view") + Part("screen-main")
            : Version
                + defines
                + Part("view")
                + Part("vertex")
                + uniforms
                + Own(shader.VertexCode)
                + Part("vertex-main");
        // The shader's own code comes after the parts it may call and before the main part that
        // calls it. Depth adds no define; it only swaps the last part for depth-main.
        string fragment =
            Version
            + defines
            + Part("view")
            + Part("surface")
            + Part("light")
            + Part("air")
            + Part("clip")
            + uniforms
            + Own(shader.Code)
            + Part((use & ShaderUse.Depth) != 0 ? "depth-main" : "surface-main");
        return Link(shader.Name, vertex, fragment) is { } program ? new(gl, program, shader) : null;
    }

    /// <summary>Compiles a built-in full-screen pass.</summary>
    public uint CompilePass(string name, string define)
    {
        string defines = $"#define SCREEN\n#define {define}\n";
        // The pass name is also the name of its fragment part. A failure here throws, since no
        // shader written by a user is involved that could be corrected while running.
        return Link(
                name,
                Version + defines + Part("view") + Part("screen-main"),
                Version + defines + Part("view") + Part("surface") + Part(name)
            ) ?? throw new InvalidOperationException($"The GPU does not take the pass {name}");
    }

    private static bool IsOverScreen(Shader shader) => shader.Kind is ShaderKind.Sky or ShaderKind.Post;

    private string Defines(Shader shader, ShaderUse use)
    {
        var defines = new StringBuilder();
        // The kind becomes a define in capitals, so ShaderKind.Sky yields "#define SKY".
        Add(true, shader.Kind.ToString().ToUpperInvariant());
        // The value follows the name after a space, so a MaxDetail of 3 yields "#define DETAIL 3".
        Add(true, $"DETAIL {shader.MaxDetail}");
        Add(IsOverScreen(shader), "SCREEN");
        Add(shader.VertexCode.Length > 0, "MOVES");
        Add(shader.IsCutout, "CUTOUT");
        Add(shader.IsTwoSided, "TWO_SIDED");
        Add(shader.Blend == BlendMode.Opaque, "OPAQUE");
        Add(shader.Blend == BlendMode.Additive, "ADDITIVE");
        Add(shader.Blend == BlendMode.Multiply, "MULTIPLY");
        Add((use & ShaderUse.Skinned) != 0, "SKINNED");
        Add((use & ShaderUse.HighRange) != 0, "HIGH_RANGE");
        Add((use & ShaderUse.Shadowed) != 0, "SHADOWED");
        Add((use & ShaderUse.Clipped) != 0, "CLIPPED");
        Add((use & ShaderUse.Lamps) != 0, "LAMPS");
        Add((use & ShaderUse.Baked) != 0, "BAKED");
        Add(isSoftware, "SOFTWARE");
        return defines.ToString();

        void Add(bool on, string name)
        {
            if (on)
                defines.Append("#define ").Append(name).Append('\n');
        }
    }

    private static string Uniforms(Shader shader)
    {
        var uniforms = new StringBuilder();
        foreach ((string name, ShaderProperty property) in shader.Properties)
        {
            // A keyword is an ordinary float uniform, so switching it needs no new variant. Kinds
            // not named here become vec4.
            string type = property.Kind switch
            {
                ShaderPropertyKind.Float or ShaderPropertyKind.Keyword => "float",
                ShaderPropertyKind.Texture => "sampler2D",
                _ => "vec4",
            };
            uniforms.Append("uniform ").Append(type).Append(' ').Append(name).Append(";\n");
            // Each texture brings a second uniform, its name plus AreaSuffix, which
            // ShaderProgram.FindSlots looks up under the same name.
            if (property.Kind == ShaderPropertyKind.Texture)
                uniforms.Append("uniform vec4 ").Append(name).Append(Shader.AreaSuffix).Append(";\n");
        }
        return uniforms.ToString();
    }

    /// <summary>Marks the shader's own code, so that error messages count its lines from 1.</summary>
    private static string Own(string code) => "#line 1\n" + code + "\n#line 10000\n";

    /// <summary>
    /// The name without ".glsl" is the key. A missing resource throws instead of being logged,
    /// because the program itself was then built without it.
    /// </summary>
    private static string Part(string name)
    {
        if (Parts.TryGetValue(name, out string? text))
            return text;
        using Stream stream =
            Assembly.GetExecutingAssembly().GetManifestResourceStream(name + ".glsl")
            ?? throw new InvalidOperationException($"{name}.glsl is not part of the program");
        using var reader = new StreamReader(stream);
        return Parts[name] = reader.ReadToEnd();
    }

    private uint? Link(string name, string vertex, string fragment)
    {
        // Neither stage is checked after compiling: a stage that failed makes linking fail too, so
        // the link status covers both.
        uint program = gl.CreateProgram();
        uint vertexShader = Compile(ShaderType.VertexShader, vertex);
        uint fragmentShader = Compile(ShaderType.FragmentShader, fragment);
        gl.AttachShader(program, vertexShader);
        gl.AttachShader(program, fragmentShader);
        gl.LinkProgram(program);
        gl.GetProgram(program, ProgramPropertyARB.LinkStatus, out int linked);
        string problem = gl.GetShaderInfoLog(vertexShader) + gl.GetShaderInfoLog(fragmentShader);
        // The shaders are still attached, so this only marks them; GL frees them together with the
        // program.
        gl.DeleteShader(vertexShader);
        gl.DeleteShader(fragmentShader);
        if (linked != 0)
            return program;
        // When both stages compiled without a message, the fault lies between them, such as
        // mismatched inputs, and only the program's log tells about it.
        Log.Error(
            $"Shader {name} does not compile:\n{(problem.Length > 0 ? problem : gl.GetProgramInfoLog(program)).Trim()}"
        );
        gl.DeleteProgram(program);
        return null;
    }

    /// <summary>
    /// Returns the shader even if its code is invalid; Link reads the log and deletes it.
    /// </summary>
    private uint Compile(ShaderType type, string source)
    {
        uint shader = gl.CreateShader(type);
        gl.ShaderSource(shader, source);
        gl.CompileShader(shader);
        return shader;
    }
}
