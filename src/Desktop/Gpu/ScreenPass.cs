/*
 * Wraps a full-screen program that is compiled on construction and sets its uniforms by name. Use
 * must come before Set, because the Uniform calls act on the program in use.
 */
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>A built-in full-screen pass that draws one picture into another.</summary>
internal sealed class ScreenPass(GL gl, ShaderCompiler compiler, string name, string define = "PASS")
{
    private readonly uint program = compiler.CompilePass(name, define);
    private readonly Dictionary<string, int> places = [];

    public void Use() => gl.UseProgram(program);

    public void Set(string property, float value) => gl.Uniform1(PlaceOf(property), value);

    public void Set(string property, int unit) => gl.Uniform1(PlaceOf(property), unit);

    public void Set(string property, float x, float y) => gl.Uniform2(PlaceOf(property), x, y);

    public void Free() => gl.DeleteProgram(program);

    private int PlaceOf(string property)
    {
        // A name the program lacks is stored too, as -1, so it is looked up once; GL ignores
        // values set at -1.
        if (!places.TryGetValue(property, out int place))
            places[property] = place = gl.GetUniformLocation(program, property);
        return place;
    }
}
