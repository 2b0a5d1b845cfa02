using Engine;

namespace Desktop;

internal sealed partial class GpuRenderer
{
    private readonly ShaderCompiler compiler;
    private readonly List<ShaderPrograms> compiled = [];

    /// <summary>A shader that does not compile is logged once and shows as a missing one from then on.</summary>
    private ShaderProgram ProgramOf(Shader shader, ShaderUse use, int pass = 0)
    {
        if (
            shader.Prepared is not ShaderPrograms programs
            || programs.Owner != this
            || programs.Version != shader.Version
        )
            programs = Begin(shader);
        if (!shader.IsSupported)
            return ProgramOf(Shader.Missing, use);
        // Without lamps in the picture, the program for some shows the same.
        if (programs[use, pass] == null && programs[use | ShaderUse.Lamps, pass] is { } withLamps)
            return withLamps;
        if ((programs[use, pass] ??= compiler.Compile(shader, use, pass)) is { } program)
            return program;
        if (shader == Shader.Missing)
            throw new InvalidOperationException("The graphics driver takes none of the game's shaders");
        shader.IsSupported = false;
        return ProgramOf(Shader.Missing, use);
    }

    private ShaderPrograms Begin(Shader shader)
    {
        if (shader.Prepared is ShaderPrograms old && compiled.Remove(old))
            old.Free(gl);
        var programs = new ShaderPrograms(this, shader.Version);
        shader.Prepared = programs;
        shader.IsSupported = true;
        compiled.Add(programs);
        return programs;
    }
}
