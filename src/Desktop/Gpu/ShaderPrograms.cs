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

    public ref ShaderProgram? this[ShaderUse use] => ref programs[(int)use];

    public void Free(GL gl)
    {
        foreach (ShaderProgram? program in programs)
        {
            if (program != null)
                gl.DeleteProgram(program.Id);
        }
    }
}
