namespace Engine;

public enum TextureFilter
{
    Point,
    Bilinear,
}

public enum TextureWrap
{
    Clamp,
    Repeat,
}

/// <summary>A picture. The back end uploads it when it is first drawn and again whenever <see cref="Version"/> grows.</summary>
public class Texture(string name, int width, int height) : EngineObject
{
    public string Name { get; set; } = name;
    public int Width { get; protected set; } = width;
    public int Height { get; protected set; } = height;
    public TextureFilter Filter { get; set; } = TextureFilter.Bilinear;
    public TextureWrap Wrap { get; set; } = TextureWrap.Clamp;

    /// <summary>A PNG file's bytes; null for a picture of <see cref="Pixels"/>.</summary>
    public byte[]? Encoded { get; init; }

    /// <summary>Red, green, blue, alpha, a byte each, from the top row down; null for one that is <see cref="Encoded"/>.</summary>
    public byte[]? Pixels { get; private set; }

    public int Version { get; private set; }

    public void SetPixels(byte[] pixels)
    {
        if (pixels.Length != Width * Height * 4)
            throw new ArgumentException($"{Name} has {Width} x {Height} pixels, not {pixels.Length / 4}");
        Pixels = pixels;
        Version++;
    }

    /// <summary>Tells that bytes of <see cref="Pixels"/> were changed in place.</summary>
    public void Touch() => Version++;
}

/// <summary>A texture that cameras and post passes draw into.</summary>
public sealed class RenderTarget(string name, int width, int height) : Texture(name, width, height)
{
    public bool HasDepth { get; init; } = true;

    /// <summary>Half floats, which keep colours brighter than 1.</summary>
    public bool IsHighRange { get; init; }

    public void Resize(int width, int height)
    {
        Width = width;
        Height = height;
        Touch();
    }
}
