/*
 * Owns a square depth texture and the framebuffer that draws into it. A shadow pass runs between
 * Begin and End; afterwards Bind offers the result to the shaders on ShadowUnit. The GL objects
 * are created at the first Begin and again whenever the resolution changes.
 */
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>The shadow map: the distance of the nearest surface from the sun.</summary>
internal sealed class ShadowMap(GL gl)
{
    private uint frame;
    private uint texture;
    /// <summary>
    /// Zero means that no texture and framebuffer exist.
    /// </summary>
    private int size;

    /// <summary>Binds the shadow map for drawing.</summary>
    public void Begin(int resolution)
    {
        if (size != resolution)
            Create(resolution);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        gl.Viewport(0, 0, (uint)size, (uint)size);
        // Clearing obeys the depth mask, so with writing still off from an earlier draw the old
        // depths would stay.
        gl.DepthMask(true);
        gl.Clear(ClearBufferMask.DepthBufferBit);
        // Objects between the sun and the map's near plane must cast shadows too.
        gl.Enable(EnableCap.DepthClamp);
        gl.Enable(EnableCap.PolygonOffsetFill);
        // Pushes the stored depths away from the sun, more on steep surfaces, so that a lit
        // surface does not shadow itself.
        gl.PolygonOffset(1.5f, 4f);
    }

    public void End()
    {
        // The framebuffer and viewport stay as Begin set them; the caller must bind the next
        // target.
        gl.Disable(EnableCap.DepthClamp);
        gl.Disable(EnableCap.PolygonOffsetFill);
    }

    /// <summary>Binds the shadow map as a texture for the shaders.</summary>
    public void Bind()
    {
        gl.ActiveTexture(TextureUnit.Texture0 + ShaderProgram.ShadowUnit);
        gl.BindTexture(TextureTarget.Texture2D, texture);
    }

    public void Free()
    {
        // Lets Create call this before anything exists, and makes a second call do nothing.
        if (size == 0)
            return;
        gl.DeleteFramebuffer(frame);
        gl.DeleteTexture(texture);
        size = 0;
    }

    private unsafe void Create(int resolution)
    {
        Free();
        size = resolution;
        texture = gl.GenTexture();
        // Binding on the map's own unit leaves the textures of the other units alone.
        gl.ActiveTexture(TextureUnit.Texture0 + ShaderProgram.ShadowUnit);
        gl.BindTexture(TextureTarget.Texture2D, texture);
        gl.TexImage2D(
            TextureTarget.Texture2D,
            0,
            InternalFormat.DepthComponent32f,
            (uint)size,
            (uint)size,
            0,
            PixelFormat.DepthComponent,
            PixelType.Float,
            null
        );
        Set(TextureParameterName.TextureMinFilter, (int)TextureMinFilter.Linear);
        Set(TextureParameterName.TextureMagFilter, (int)TextureMagFilter.Linear);
        Set(TextureParameterName.TextureWrapS, (int)TextureWrapMode.ClampToEdge);
        Set(TextureParameterName.TextureWrapT, (int)TextureWrapMode.ClampToEdge);
        // Sampling returns the result of comparing a reference depth with the stored one, 1 where
        // it is less or equal. With linear filtering, neighbouring results are blended.
        Set(TextureParameterName.TextureCompareMode, (int)TextureCompareMode.CompareRefToTexture);
        Set(TextureParameterName.TextureCompareFunc, (int)DepthFunction.Lequal);

        frame = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        gl.FramebufferTexture2D(
            FramebufferTarget.Framebuffer,
            FramebufferAttachment.DepthAttachment,
            TextureTarget.Texture2D,
            texture,
            0
        );
        // There is no colour attachment, so drawing and reading colours is turned off to keep the
        // framebuffer complete.
        gl.DrawBuffer(DrawBufferMode.None);
        gl.ReadBuffer(ReadBufferMode.None);
    }

    private void Set(TextureParameterName name, int value) => gl.TexParameter(TextureTarget.Texture2D, name, value);
}
