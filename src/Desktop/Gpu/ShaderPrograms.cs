using Engine;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>The compiled variants of one shader. Each is compiled on first use.</summary>
internal sealed class ShaderPrograms(GpuRenderer owner, int version)
{
    private readonly ShaderProgram?[] programs = new ShaderProgram?[(int)ShaderUse.All + 1];

    public GpuRenderer Owner => owner;

    /// <summary>The shader's version that these programs were compiled from.</summary>
    public int Version => version;

    /// <summary>Full-screen shaders have several passes but one use, all others several uses and one pass.</summary>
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
