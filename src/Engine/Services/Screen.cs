namespace Engine;

/// <summary>The size of the picture in pixels. The window keeps it up to date; without one it stays as set.</summary>
public sealed class Screen
{
    public int Width { get; private set; } = 1280;
    public int Height { get; private set; } = 720;

    /// <summary>Pixels to an inch.</summary>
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
}
