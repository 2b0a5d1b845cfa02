/*
 * Manages the framebuffers behind a render target. Without multisampling, drawing goes straight
 * into the texture; with it, drawing goes into a sampled renderbuffer, and Merge has to resolve
 * that into the texture before anyone reads it. Begin notes that a merge is due and Merge clears
 * the note, so repeated merges cost nothing. Create must run before any other use, and again after
 * each change of the source's version.
 */
using Engine;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>A texture to draw into; with multisampling through a buffer that is resolved into it.</summary>
internal sealed class GpuTarget : GpuTexture
{
    /// <summary>
    /// The framebuffer whose color is the texture itself; the one in sampledFrame exists only with
    /// multisampling and is 0 otherwise.
    /// </summary>
    private uint frame;
    private uint depth;
    private uint sampledFrame;
    private uint sampledColor;
    private int width;
    private int height;
    private bool needsMerging;

    public void Create(GL gl, RenderTarget target)
    {
        // Size, format or sample count may have changed, so the old objects are dropped and
        // everything is built from scratch.
        if (Id != 0)
            Free(gl);
        Version = target.Version;
        (width, height) = (target.Width, target.Height);
        InternalFormat format = target.IsHighRange ? InternalFormat.Rgba16f : InternalFormat.Rgba8;
        // Capped by what the driver offers: 8 requested samples become 4 if it allows no more.
        int samples = Math.Min(target.Samples, gl.GetInteger(GLEnum.MaxSamples));
        bool isSampled = samples > 1;

        Id = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, Id);
        AllocateTexture(gl, format);
        frame = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        gl.FramebufferTexture2D(
            FramebufferTarget.Framebuffer,
            FramebufferAttachment.ColorAttachment0,
            TextureTarget.Texture2D,
            Id,
            0
        );
        if (isSampled)
        {
            sampledFrame = gl.GenFramebuffer();
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, sampledFrame);
            sampledColor = Attach(gl, format, FramebufferAttachment.ColorAttachment0, samples);
        }
        // Attaches to the framebuffer bound last: the sampled one if there is one, otherwise the
        // plain one. The depth needs the same sample count as the color there, or the framebuffer
        // would be incomplete.
        if (target.HasDepth)
            depth = Attach(gl, InternalFormat.Depth24Stencil8, FramebufferAttachment.DepthStencilAttachment, samples);
        // New storage has undefined contents, so a target read before anything was drawn would
        // show garbage.
        Clear(gl);
    }

    /// <summary>Binds the target for drawing.</summary>
    public void Begin(GL gl)
    {
        needsMerging = sampledFrame != 0;
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, needsMerging ? sampledFrame : frame);
    }

    /// <summary>Resolves a multisampled buffer, so that the texture can be read.</summary>
    public void Merge(GL gl)
    {
        if (!needsMerging)
            return;
        needsMerging = false;
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, sampledFrame);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, frame);
        // Resolving requires rectangles of equal size. The scissor would clip this copy, so it
        // must be off by now.
        gl.BlitFramebuffer(
            0,
            0,
            width,
            height,
            0,
            0,
            width,
            height,
            ClearBufferMask.ColorBufferBit,
            BlitFramebufferFilter.Nearest
        );
    }

    /// <summary>Clears the target and copies the depth of another one, of any size.</summary>
    public void TakeDepth(GL gl, GpuTarget other)
    {
        gl.DepthMask(true);
        Clear(gl);
        // Without depth on both sides there is nothing to copy, and OpenGL can't scale from a
        // multisampled buffer. The target then keeps the cleared depth.
        if (depth == 0 || other.depth == 0 || other.sampledFrame != 0)
            return;
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, other.frame);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, frame);
        // Scales if the sizes differ; depth allows only the nearest filter. From 1920 by 1080 to
        // 960 by 540, each target pixel takes one of the four source values it covers.
        gl.BlitFramebuffer(
            0,
            0,
            other.width,
            other.height,
            0,
            0,
            width,
            height,
            ClearBufferMask.DepthBufferBit,
            BlitFramebufferFilter.Nearest
        );
    }

    /// <summary>Binds the target for reading its pixels.</summary>
    public void BeginReading(GL gl)
    {
        Merge(gl);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, frame);
    }

    public override void Free(GL gl)
    {
        // OpenGL ignores deleting the name 0, so parts that were never made need no check. Setting
        // all names to 0 afterwards makes a second call harmless.
        base.Free(gl);
        gl.DeleteFramebuffer(frame);
        gl.DeleteFramebuffer(sampledFrame);
        gl.DeleteRenderbuffer(depth);
        gl.DeleteRenderbuffer(sampledColor);
        Id = frame = sampledFrame = depth = sampledColor = 0;
    }

    /// <summary>
    /// Reserves storage without filling it; the pixel format and type describe the absent data and
    /// don't affect how the texture is stored.
    /// </summary>
    private unsafe void AllocateTexture(GL gl, InternalFormat format) =>
        gl.TexImage2D(
            TextureTarget.Texture2D,
            0,
            format,
            (uint)width,
            (uint)height,
            0,
            PixelFormat.Rgba,
            PixelType.Float,
            null
        );

    private uint Attach(GL gl, InternalFormat format, FramebufferAttachment place, int samples)
    {
        uint buffer = gl.GenRenderbuffer();
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
        // Zero samples means an ordinary buffer, so a target with one sample can share this path.
        gl.RenderbufferStorageMultisample(
            RenderbufferTarget.Renderbuffer,
            samples > 1 ? (uint)samples : 0,
            format,
            (uint)width,
            (uint)height
        );
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, place, RenderbufferTarget.Renderbuffer, buffer);
        return buffer;
    }

    private void Clear(GL gl)
    {
        // A scissor left on would limit clearing and merging to a part of the target.
        gl.Disable(EnableCap.ScissorTest);
        gl.ClearColor(0f, 0f, 0f, 0f);
        Begin(gl);
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit);
        Merge(gl);
    }
}
