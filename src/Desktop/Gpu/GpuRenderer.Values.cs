/*
 * Hands values from the engine to the shaders. SetView fills the uniform buffer that all programs
 * share, while the other methods set uniforms of the program in use, so the caller must have
 * called UseProgram with the same program before. Colors that take part in lighting are converted
 * with ViewBlock.Light on the way.
 */
using Engine;
using Silk.NET.OpenGL;

namespace Desktop;

// Sets the shader values of a view, a material and a piece.
internal sealed partial class GpuRenderer
{
    private const int MaxClips = 4;

    private unsafe void SetView(ViewBlock block)
    {
        gl.BindBufferBase(BufferTargetARB.UniformBuffer, ShaderProgram.ViewBinding, viewBuffer);
        // Replaces the whole buffer. OpenGL copies the block during the call, so the pointer to
        // the parameter needs to live no longer than that.
        gl.BufferData(BufferTargetARB.UniformBuffer, (nuint)sizeof(ViewBlock), &block, BufferUsageARB.StreamDraw);
    }

    private unsafe void SetClips(ShaderProgram program, ClipRange innermost)
    {
        Matrix4x4* ranges = stackalloc Matrix4x4[MaxClips];
        Vector2* sharpness = stackalloc Vector2[MaxClips];
        int count = 0;
        // Walks from the innermost range outwards and stops after MaxClips: of six nested ranges,
        // the four innermost count and the two outermost are ignored.
        for (ClipRange? clip = innermost; clip != null && count < MaxClips; clip = clip.Outer, count++)
            (ranges[count], sharpness[count]) = (clip.WorldToRange, clip.Sharpness);
        // The matrices are stored row by row, and OpenGL expects columns, so it is told to
        // transpose them.
        gl.UniformMatrix4(program.ClipRanges, (uint)count, true, (float*)ranges);
        gl.Uniform2(program.ClipSharpness, (uint)count, (float*)sharpness);
        gl.Uniform1(program.ClipCount, count);
    }

    private void SetLightmap(ShaderProgram program, Lightmap lightmap, Vector4 area)
    {
        RenderSettings settings = world.RenderSettings;
        BindTexture(ShaderProgram.BakedUnit, lightmap.Color);
        BindTexture(ShaderProgram.BakedWayUnit, lightmap.Directional);
        // BindTexture puts white in place of an absent directional texture, so the shader needs
        // this flag to know whether there are real directions to read.
        bool hasWays = settings.LightmapsMode == LightmapsMode.Directional && lightmap.Directional.IsAlive();
        gl.Uniform4(program.BakedArea, area.x, area.y, area.z, area.w);
        gl.Uniform2(program.BakedKind, settings.BakedColorSpace == ColorSpace.Gamma ? 1f : 0f, hasWays ? 1f : 0f);
    }

    /// <summary>Sets the light from above and below: that of a light probe, or else the scene's.</summary>
    private void SetProbe(ShaderProgram program, LightProbe? probe)
    {
        RenderSettings settings = world.RenderSettings;
        Vector4 sky = ViewBlock.Light(probe?.Sky ?? settings.AmbientSky);
        Vector4 ground = ViewBlock.Light(probe?.Ground ?? settings.AmbientGround);
        gl.Uniform4(program.ProbeSky, sky.x, sky.y, sky.z, 0f);
        gl.Uniform4(program.ProbeGround, ground.x, ground.y, ground.z, 0f);
    }

    /// <summary>Sets each property from the material, the global values or the shader's default.</summary>
    private void SetValues(ShaderProgram program, ShaderValues? values)
    {
        foreach (ref readonly ShaderProgram.Slot slot in program.Slots.AsSpan())
        {
            // The material comes first, then the global values, then the default, so a slot always
            // gets a value and none is left over from the previous material.
            if (values == null || !values.TryGet(slot.Name, out ShaderValue value))
            {
                if (!world.RenderSettings.GlobalValues.TryGet(slot.Name, out value))
                    value = slot.Default;
            }
            // Programs that don't calculate with light get the color's numbers as they are.
            Vector4 numbers =
                slot.Kind == ShaderPropertyKind.Color && program.UsesLight
                    ? ViewBlock.Light(value.Color)
                    : value.Numbers;
            switch (slot.Kind)
            {
                case ShaderPropertyKind.Texture:
                    BindTexture(slot.Unit, value.Texture);
                    break;
                case ShaderPropertyKind.Float:
                case ShaderPropertyKind.Keyword:
                    gl.Uniform1(slot.Location, numbers.x);
                    break;
                default:
                    gl.Uniform4(slot.Location, numbers.x, numbers.y, numbers.z, numbers.w);
                    break;
            }
        }
    }
}
