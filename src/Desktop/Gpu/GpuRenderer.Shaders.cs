using Engine;

namespace Desktop;

internal sealed partial class GpuRenderer
{
    private readonly ShaderCompiler compiler;
    private readonly List<ShaderPrograms> compiled = [];

    /// <summary>A shader that does not compile is logged once and shows as a missing one from then on.</summary>
    private ShaderProgram ProgramOf(Shader shader, ShaderUse use)
    {
        if (shader.Prepared is not ShaderPrograms programs || programs.Owner != this)
        {
            programs = new(this);
            shader.Prepared = programs;
            compiled.Add(programs);
        }
        return programs[use] ??= compiler.Compile(shader, use) ?? ProgramOf(Shader.Missing, use);
    }
}
