using Engine;
using Raylib_cs;

namespace Desktop;

/// <summary>The window with picture, sound and input. One per process, used by one thread.</summary>
internal sealed class GameWindow : IDisposable
{
    public const string Title = "Arena";
    private const float UsualDpi = 96f;

    private readonly World world;
    private readonly GpuRenderer renderer;
    private readonly WindowInput input;
    private readonly RaylibSound? sound;
    private int? framesPerSecond;
    private bool keepsAwake;
    private bool isClosed;

    /// <param name="framesPerSecond">The frame rate until the game sets another one. Null for no limit.</param>
    public GameWindow(World world, int width, int height, bool isHidden = false, int? framesPerSecond = null)
    {
        this.world = world;
        this.framesPerSecond = framesPerSecond;
        RaylibLog.Connect();
        Raylib.SetConfigFlags(
            ConfigFlags.ResizableWindow
                | ConfigFlags.AlwaysRunWindow // A fight with others goes on while it is minimised.
                | (framesPerSecond != null ? ConfigFlags.VSyncHint : 0)
                | (isHidden ? ConfigFlags.HiddenWindow : 0)
        );
        Raylib.InitWindow(width, height, Title);
        Raylib.SetExitKey(KeyboardKey.Null);
        WindowIcon.Show();
        Raylib.SetTargetFPS(framesPerSecond ?? 0);
        world.Screen.FitInto(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        world.Screen.Dpi = UsualDpi * Raylib.GetWindowScaleDPI().X;
        renderer = new(world);
        input = new(world);
        world.Input.Clipboard = new SystemClipboard();
        world.Input.HasTouch = TouchScreen.IsPresent;
        world.WebPages = new SystemBrowser();
        world.Glyphs.Rasterizer = new RaylibGlyphs();
        sound = RaylibSound.TryOpen();
        if (sound != null)
            world.Audio.Output = sound.Mixer;
    }

    public bool IsClosing => input.HasClosed || Raylib.WindowShouldClose();

    public GpuRenderer Renderer => renderer;

    /// <summary>One frame of the game and its picture.</summary>
    public void Step(float seconds)
    {
        FollowWindow();
        input.Read();
        Raylib.BeginDrawing();
        // The picture may not cover the whole window, and the first scene may draw none yet.
        Raylib.ClearBackground(Raylib_cs.Color.Black);
        world.Step(seconds);
        Raylib.EndDrawing();
    }

    /// <summary>Saves a screenshot of the whole window, including bars beside the picture.</summary>
    public void SaveScreenshot(string path)
    {
        int rowLength = world.Screen.Width * 4;
        int height = world.Screen.Height + 2 * world.Screen.BarHeight;
        var pixels = new byte[rowLength * height];
        for (int alpha = 3; alpha < pixels.Length; alpha += 4)
            pixels[alpha] = byte.MaxValue;
        world.Graphics.ReadPixels(null).CopyTo(pixels, rowLength * world.Screen.BarHeight);
        WholeFile.Write(path, ImageFile.Png(pixels, world.Screen.Width, height));
    }

    public void Dispose()
    {
        if (isClosed)
            return;
        isClosed = true;
        if (sound != null)
            world.Audio.Output = new SilentSoundOutput(world.Clock);
        sound?.Dispose();
        world.Input.Clipboard = new();
        world.WebPages = new();
        renderer.Dispose();
        Raylib.CloseWindow();
    }

    private void FollowWindow()
    {
        world.IsPaused = Raylib.IsWindowMinimized();
        if (!world.IsPaused)
            world.Screen.FitInto(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        if (framesPerSecond != null && framesPerSecond != world.Screen.FrameRate)
            Raylib.SetTargetFPS((framesPerSecond = world.Screen.FrameRate).Value);
        if (keepsAwake != world.Screen.NeverSleeps)
            SystemSleep.Prevent(keepsAwake = world.Screen.NeverSleeps);
    }
}
