namespace Engine;

/// <summary>The size of the picture in pixels. The window keeps it up to date; without one it stays as set.</summary>
public sealed class Screen
{
    // The narrowest supported aspect ratio: 4 to 3.
    private const int MinWidth = 4;
    private const int HeightOfLeastWidth = 3;

    public int Width { get; private set; } = 1280;
    public int Height { get; private set; } = 720;

    /// <summary>The height of the bar below the picture, and of the one above it, in window pixels.</summary>
    public int BarHeight { get; private set; }

    /// <summary>Pixels per inch.</summary>
    public float Dpi { get; set; } = 96f;

    /// <summary>The allowed orientations; with several, the picture follows the device.</summary>
    public ScreenOrientation Orientation { get; set; } = ScreenOrientation.AnyLandscape;

    /// <summary>The target frame rate, in frames a second.</summary>
    public int FrameRate { get; set; } = 60;

    /// <summary>Keeps the screen from turning off while there is no input.</summary>
    public bool NeverSleeps { get; set; }

    public void Resize(int width, int height)
    {
        Width = width;
        Height = height;
    }

    /// <summary>Fits the picture into a window, with bars above and below if that is too narrow.</summary>
    public void FitInto(int windowWidth, int windowHeight)
    {
        int height = System.Math.Min(windowHeight, windowWidth * HeightOfLeastWidth / MinWidth);
        BarHeight = (windowHeight - height) / 2;
        Resize(windowWidth, height);
    }
}
