using Engine;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>The programs of one shader, compiled when a use first comes up.</summary>
internal sealed class ShaderPrograms(GpuRenderer owner, int version)
{
    private readonly ShaderProgram?[] programs = new ShaderProgram?[(int)ShaderUse.All + 1];

    public GpuRenderer Owner => owner;

    /// <summary>The shader's when they were begun.</summary>
    public int Version => version;

    /// <summary>Shaders over whole pictures have several passes but only one use, the others many uses and one pass.</summary>
    public ref ShaderProgram? this[ShaderUse use, int pass] => ref programs[(int)use + pass];

    public void Free(GL gl)
    {
        foreach (ShaderProgram? program in programs)
        {
            if (program != null)
                gl.DeleteProgram(program.Id);
        }
    }
}
