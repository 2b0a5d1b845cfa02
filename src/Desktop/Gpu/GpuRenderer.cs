/*
 * Runs the frame's command list on OpenGL and keeps the GPU copies of engine objects up to date.
 * The world's Drawing event calls Draw, which has the cameras add their commands, executes them
 * and gives the OpenGL state back to the window library. ReadPixels can come in between, so
 * Execute remembers how far it got in the current frame. Textures and targets are looked up in the
 * store at each use and uploaded again when their version differs.
 */
using Engine;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>The back end: executes a frame's drawing commands with OpenGL in the open window.</summary>
internal sealed partial class GpuRenderer : IDisposable
{
    private readonly World world;
    private readonly GL gl;
    private readonly GpuStore store;
    private readonly uint viewBuffer;
    private readonly bool isSoftware;
    private readonly uint emptyVertexArray;
    /// <summary>
    /// Stands in for absent textures in BindTexture, so that a shader multiplying by the texture
    /// leaves its color unchanged.
    /// </summary>
    private readonly Texture white = new("White", 1, 1);
    private int frame;
    /// <summary>
    /// The number of this frame's commands already executed. If ReadPixels runs after three of five
    /// commands were added, Draw later executes only the last two.
    /// </summary>
    private int done;
    private bool isShown;

    public GpuRenderer(World world)
    {
        this.world = world;
        gl = GlLoader.Load();
        store = new(gl);
        isSoftware = IsSoftware(gl.GetStringS(StringName.Renderer));
        compiler = new(gl, isSoftware);
        white.SetPixels([255, 255, 255, 255]);
        emptyVertexArray = gl.GenVertexArray();
        // For shaders that draw each pixel once: the first piece marks the pixel in the stencil buffer.
        gl.StencilFunc(StencilFunction.Equal, 0, 0xFF);
        // With the stencil test on, the first piece finds 0, passes and raises it to 1; the next
        // one compares 1 with 0 and fails.
        gl.StencilOp(StencilOp.Keep, StencilOp.Keep, StencilOp.Incr);
        viewBuffer = gl.GenBuffer();
        matrices = new(gl);
        state = new(gl);
        shadowMap = new(gl);
        copy = new(gl, compiler, "copy");
        glowDown = new(gl, compiler, "glow-down");
        glowUp = new(gl, compiler, "glow-up");
        develop = new(gl, compiler, "develop");
        smooth = new(gl, compiler, "smooth");
        world.Graphics.Samples = isSoftware ? 1 : 4;
        world.Drawing += Draw;
        world.Graphics.Reader = ReadPixels;
    }

    /// <summary>The number of uploaded resources; for tests of leaks.</summary>
    public int ResourceCount => store.Count;

    /// <summary>Called when the GPU has finished a pass. For measuring: waiting makes frames slower.</summary>
    public Action<string>? PassEnded { get; set; }

    /// <summary>Draws the frame to the window's hidden side.</summary>
    public void Draw()
    {
        world.Graphics.RenderCameras();
        Execute();
        store.EndFrame();
        isShown = true;
        HandBack();
    }

    public void Dispose()
    {
        // Unsubscribes first, so that no frame is drawn with resources that are being freed.
        world.Drawing -= Draw;
        world.Graphics.Reader = null;
        store.FreeAll();
        matrices.Free();
        shadowMap.Free();
        foreach (ShaderPrograms programs in compiled)
            programs.Free(gl);
        foreach (ScreenPass pass in new[] { copy, glowDown, glowUp, develop, smooth })
            pass.Free();
        gl.DeleteBuffer(viewBuffer);
        gl.DeleteVertexArray(emptyVertexArray);
    }

    /// <summary>Whether OpenGL runs on the CPU, where multisampling would be far too slow.</summary>
    private static bool IsSoftware(string renderer) =>
        renderer.Contains("llvmpipe") || renderer.Contains("softpipe") || renderer.Contains("Basic Render");

    /// <summary>Executes the commands added since the last call.</summary>
    private void Execute()
    {
        // The command list starts anew with each frame, so the position in it does too.
        if (frame != world.Clock.FrameCount)
            (frame, done, isShown) = (world.Clock.FrameCount, 0, false);
        IReadOnlyList<FrameCommand> commands = world.Graphics.Commands;
        for (; done < commands.Count; done++)
        {
            FrameCommand command = commands[done];
            switch (command.Kind)
            {
                case FrameCommandKind.Draw:
                    DrawView(command.View!);
                    break;
                case FrameCommandKind.Blit:
                    Blit(command);
                    break;
                case FrameCommandKind.CopyDepth:
                    TargetOf(command.Target!).TakeDepth(gl, TargetOf((RenderTarget)command.Source!));
                    break;
                case FrameCommandKind.Develop:
                    Develop(command);
                    break;
            }
        }
    }

    /// <summary>
    /// Returns four bytes per pixel, the top row first. Commands still waiting are executed before,
    /// so the result shows everything requested so far.
    /// </summary>
    private unsafe byte[] ReadPixels(RenderTarget? target)
    {
        // The back buffer is undefined after it was shown, so the frame is drawn again.
        if (isShown && target == null)
            done = 0;
        Execute();
        int width = target?.Width ?? world.Screen.Width;
        int height = target?.Height ?? world.Screen.Height;
        // The window's lowest BarHeight rows don't belong to the game's picture and are skipped.
        int bottom = target == null ? world.Screen.BarHeight : 0;
        if (target == null)
            gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, 0);
        else
            TargetOf(target).BeginReading(gl);
        var upwards = new byte[width * height * 4];
        fixed (byte* start = upwards)
            gl.ReadPixels(0, bottom, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, start);
        HandBack();
        var pixels = new byte[upwards.Length];
        // OpenGL delivers the bottom row first, so the rows are turned around: of three rows, row
        // 0 goes to place 2 and row 2 to place 0.
        for (int row = 0; row < height; row++)
            upwards.AsSpan(row * width * 4, width * 4).CopyTo(pixels.AsSpan((height - 1 - row) * width * 4));
        for (int alpha = 3; target == null && alpha < pixels.Length; alpha += 4)
            pixels[alpha] = byte.MaxValue; // The window's picture is always opaque.
        return pixels;
    }

    private void EndPass(string name)
    {
        if (PassEnded == null)
            return;
        // OpenGL only queues the work, so without waiting a listener would measure the time for
        // issuing commands, not for drawing. With no listener, the method returns before this.
        gl.Finish();
        PassEnded(name);
    }

    private void BeginTarget(RenderTarget? target, Rect area)
    {
        if (target == null)
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        else
            TargetOf(target).Begin(gl);
        // The viewport isn't part of a framebuffer, so it has to be set for each target.
        gl.Viewport((int)area.x, (int)area.y, (uint)area.width, (uint)area.height);
    }

    /// <summary>Finishes drawing, so that the target can be read as a texture.</summary>
    private void EndTarget(RenderTarget? target)
    {
        if (target != null)
            TargetOf(target).Merge(gl);
    }

    /// <summary>
    /// Creates the target's GPU side on first use and again when its version changed, for a new
    /// GpuTarget starts at -1. Creating binds other framebuffers, so callers bind theirs after
    /// this.
    /// </summary>
    private GpuTarget TargetOf(RenderTarget target)
    {
        GpuTarget known = store.Get<GpuTarget>(target);
        if (known.Version != target.Version)
            known.Create(gl, target);
        return known;
    }

    private void BindTexture(int unit, Texture? texture)
    {
        texture = texture.OrNone() ?? white;
        // Must come first, as uploading and binding below act on whichever unit is active.
        gl.ActiveTexture(TextureUnit.Texture0 + unit);
        // Has to be tested before the general case: asking the store for a GpuTexture could create
        // a plain texture without the framebuffers that drawing needs.
        if (texture is RenderTarget target)
        {
            GpuTarget picture = TargetOf(target);
            picture.Bind(gl, texture);
            return;
        }
        GpuTexture known = store.Get<GpuTexture>(texture);
        if (known.Version != texture.Version)
            known.Upload(gl, texture);
        known.Bind(gl, texture);
    }

    /// <summary>Restores the OpenGL state that the window library expects.</summary>
    private void HandBack()
    {
        // These calls bypass the state object, which is why DrawView makes it forget before
        // drawing.
        gl.BindVertexArray(0);
        gl.UseProgram(0);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        gl.ActiveTexture(TextureUnit.Texture0);
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.StencilTest);
        gl.Enable(EnableCap.Blend);
        gl.BlendFunc(BlendingFactor.SrcAlpha, BlendingFactor.OneMinusSrcAlpha);
        gl.Enable(EnableCap.CullFace);
        gl.FrontFace(FrontFaceDirection.Ccw);
        gl.DepthMask(true);
        gl.Viewport(0, 0, (uint)world.Screen.Width, (uint)world.Screen.Height);
    }
}
