/*
 * Looks up the uniforms of a linked program once and ties its samplers and view block to fixed
 * places. The constructor makes the program current, because the sampler units are set right there
 * and stay stored in the program. Slots then lists the material properties that the program really
 * uses, each with its location and, for textures, its unit.
 */
using Engine;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>A linked program, with the locations of its uniforms.</summary>
internal sealed class ShaderProgram
{
    /// <summary>The texture units. Those after the last one are for the material's textures.</summary>
    public const int MatricesUnit = 0;
    public const int ShadowUnit = 1;
    public const int BakedUnit = 2;
    public const int BakedWayUnit = 3;
    /// <summary>
    /// Material textures count up from here, so a new fixed unit must be placed below it and this
    /// number raised.
    /// </summary>
    public const int FirstFreeUnit = 4;

    /// <summary>
    /// The binding point of the uniform block "View"; the buffer with the view's values has to be
    /// bound to the same one.
    /// </summary>
    public const uint ViewBinding = 0;

    /// <summary>Where a property is set: the location of its uniform and, for a texture, the texture unit.</summary>
    public readonly record struct Slot(
        string Name,
        ShaderPropertyKind Kind,
        ShaderValue Default,
        int Location,
        int Unit
    );

    /// <summary>
    /// Set before FindSlots runs, which reads it.
    /// </summary>
    public uint Id { get; }
    public int Instances { get; }
    public int ClipCount { get; }
    public int ClipRanges { get; }
    public int ClipSharpness { get; }
    public int BakedArea { get; }
    public int BakedKind { get; }
    public int ProbeSky { get; }
    public int ProbeGround { get; }
    public Slot[] Slots { get; }

    /// <summary>Calculates with light from all around.</summary>
    public bool HasProbe => ProbeSky >= 0;

    /// <summary>Calculates with linear light, not with sRGB colours.</summary>
    public bool UsesLight { get; }

    public ShaderProgram(GL gl, uint id, Shader shader)
    {
        Id = id;
        UsesLight = shader.Kind is ShaderKind.Surface or ShaderKind.Unlit or ShaderKind.Sky;
        gl.UseProgram(id);
        // As with the locations below, -1 means that the variant does not use the uniform.
        // HasProbe relies on this.
        Instances = gl.GetUniformLocation(id, "Instances");
        ClipCount = gl.GetUniformLocation(id, "ClipCount");
        ClipRanges = gl.GetUniformLocation(id, "ClipRanges");
        ClipSharpness = gl.GetUniformLocation(id, "ClipSharpness");
        BakedArea = gl.GetUniformLocation(id, "BakedArea");
        BakedKind = gl.GetUniformLocation(id, "BakedKind");
        ProbeSky = gl.GetUniformLocation(id, "ProbeSky");
        ProbeGround = gl.GetUniformLocation(id, "ProbeGround");
        uint block = gl.GetUniformBlockIndex(id, "View");
        // GetUniformBlockIndex answers uint.MaxValue, GL's invalid index, when the program has no
        // such block.
        if (block != uint.MaxValue)
            gl.UniformBlockBinding(id, block, ViewBinding);
        // Samplers the variant lacks have location -1, for which GL ignores the call, so no check
        // is needed.
        gl.Uniform1(gl.GetUniformLocation(id, "Matrices"), MatricesUnit);
        gl.Uniform1(gl.GetUniformLocation(id, "ShadowMap"), ShadowUnit);
        gl.Uniform1(gl.GetUniformLocation(id, "Baked"), BakedUnit);
        gl.Uniform1(gl.GetUniformLocation(id, "BakedWay"), BakedWayUnit);
        // The spread runs the iterator to its end here, while the program is still current;
        // FindSlots sets uniforms as it goes and would otherwise write them to another program.
        Slots = [.. FindSlots(gl, shader.Properties)];
    }

    private IEnumerable<Slot> FindSlots(GL gl, IReadOnlyDictionary<string, ShaderProperty> properties)
    {
        int unit = FirstFreeUnit;
        foreach ((string name, ShaderProperty property) in properties)
        {
            int location = gl.GetUniformLocation(Id, name);
            if (property.Kind == ShaderPropertyKind.Texture)
            {
                int area = gl.GetUniformLocation(Id, name + Shader.AreaSuffix);
                // The area is checked apart from the texture, since GL may drop either when
                // unused. Its slot is a plain vector with a default of its own, as the shader's
                // properties hold only the texture.
                if (area >= 0)
                    yield return new(
                        name + Shader.AreaSuffix,
                        ShaderPropertyKind.Vector,
                        new(new Vector4(1f, 1f, 0f, 0f)),
                        area,
                        0
                    );
                // A dropped texture takes no unit: of three textures with the second unused, the
                // others get units 4 and 5.
                if (location < 0)
                    continue;
                gl.Uniform1(location, unit);
                yield return new(name, property.Kind, property.Default, location, unit++);
            }
            else if (location >= 0)
            {
                yield return new(name, property.Kind, property.Default, location, 0);
            }
        }
    }
}
