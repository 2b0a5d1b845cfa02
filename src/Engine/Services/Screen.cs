namespace Engine;

/// <summary>The size of the picture in pixels. The window keeps it up to date; without one it stays as set.</summary>
public sealed class Screen
{
    // The narrowest picture that the game is made for: 4 to 3.
    private const int MinWidth = 4;
    private const int HeightOfLeastWidth = 3;

    public int Width { get; private set; } = 1280;
    public int Height { get; private set; } = 720;

    /// <summary>The pixels of the window below the picture, and as many above it.</summary>
    public int BarHeight { get; private set; }

    /// <summary>How many pixels of the screen make an inch.</summary>
    public float Dpi { get; set; } = 96f;

    /// <summary>How the picture may stand on a device that can be turned. With several it follows the device.</summary>
    public ScreenOrientation Orientation { get; set; } = ScreenOrientation.AnyLandscape;

    /// <summary>Frames a second that the program aims at.</summary>
    public int FrameRate { get; set; } = 60;

    /// <summary>Keeps the screen lit while nobody touches anything.</summary>
    public bool NeverSleeps { get; set; }

    /// <summary>Raised after a change of size.</summary>
    public event Action? Resized;

    public void Resize(int width, int height)
    {
        if (width == Width && height == Height)
            return;
        Width = width;
        Height = height;
        Resized?.Invoke();
    }

    /// <summary>Takes up a whole window, or its middle between bars where it is narrower than the game's pictures.</summary>
    public void FitInto(int windowWidth, int windowHeight)
    {
        int height = System.Math.Min(windowHeight, windowWidth * HeightOfLeastWidth / MinWidth);
        BarHeight = (windowHeight - height) / 2;
        Resize(windowWidth, height);
    }
}
