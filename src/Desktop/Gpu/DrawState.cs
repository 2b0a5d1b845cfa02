using Engine;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>Caches the OpenGL state, so that it is only changed where a piece needs another one.</summary>
internal sealed class DrawState(GL gl)
{
    private (Shader? Shader, bool IsDepthOnly, bool IsInsideOut) current;

    public ShaderProgram? Program { get; set; }

    /// <summary>The material whose values were last set on <see cref="Program"/>.</summary>
    public Material? Material { get; set; }

    /// <summary>The light probe that was last set on it; null for the scene's own light.</summary>
    public LightProbe? Probe { get; set; }

    /// <summary>Clears the cache, after other code has used the context.</summary>
    public void Forget()
    {
        current = default;
        Program = null;
        Material = null;
        Probe = null;
    }

    /// <summary>Sets culling, depth test and blending for a shader.</summary>
    public void Use(Shader shader, ShaderUse use, bool isInsideOut)
    {
        bool depthOnly = (use & ShaderUse.Depth) != 0;
        if (current == (shader, depthOnly, isInsideOut))
            return;
        current = (shader, depthOnly, isInsideOut);
        gl.FrontFace(isInsideOut ? FrontFaceDirection.Ccw : FrontFaceDirection.CW);
        bool isOneSided = !shader.IsTwoSided && shader.Kind is ShaderKind.Surface or ShaderKind.Unlit;
        Switch(EnableCap.CullFace, isOneSided);
        Switch(EnableCap.DepthTest, shader.TestsDepth);
        gl.DepthMask(shader.WritesDepth && shader.Kind != ShaderKind.Sky);
        gl.DepthFunc(DepthFunction.Lequal);
        Switch(EnableCap.StencilTest, shader.DrawsOnce && !depthOnly);
        Switch(EnableCap.Blend, shader.Blend != BlendMode.Opaque && !depthOnly);
        switch (shader.Blend)
        {
            case BlendMode.Alpha:
                Blend(BlendingFactor.SrcAlpha, BlendingFactor.OneMinusSrcAlpha, BlendingFactor.One);
                break;
            case BlendMode.Additive:
                Blend(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha, BlendingFactor.One);
                break;
            case BlendMode.Multiply:
                Blend(BlendingFactor.DstColor, BlendingFactor.Zero, BlendingFactor.Zero);
                break;
        }
    }

    /// <summary>Keeps the target's alpha growing, so that the picture can be shown over something else.</summary>
    private void Blend(BlendingFactor source, BlendingFactor target, BlendingFactor sourceAlpha) =>
        gl.BlendFuncSeparate(
            source,
            target,
            sourceAlpha,
            sourceAlpha == BlendingFactor.One ? BlendingFactor.OneMinusSrcAlpha : BlendingFactor.One
        );

    private void Switch(EnableCap what, bool on)
    {
        if (on)
            gl.Enable(what);
        else
            gl.Disable(what);
    }
}
