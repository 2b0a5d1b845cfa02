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

/// <summary>A picture.</summary>
public class Texture(string name, int width, int height) : GraphicsResource(name)
{
    /// <summary>Most devices support this size, and the byte count of such a picture still fits into an int.</summary>
    private const int LongestSide = 16384;

    public int Width { get; private set; } = CheckSide(width);
    public int Height { get; private set; } = CheckSide(height);
    public TextureFilter Filter { get; set; } = TextureFilter.Bilinear;
    public TextureWrap Wrap { get; set; } = TextureWrap.Clamp;

    /// <summary>Adds smaller versions, so that the texture doesn't flicker at a distance.</summary>
    public bool HasMipmaps { get; set; }

    /// <summary>A PNG file's bytes; null for a picture of <see cref="Pixels"/>.</summary>
    public byte[]? Encoded { get; init; }

    /// <summary>Red, green, blue, alpha, a byte each, from the top row down; null for one that is <see cref="Encoded"/>.</summary>
    public byte[]? Pixels { get; private set; }

    /// <summary>The rows from the top that changed since the back end's last upload.</summary>
    public (int First, int End) ChangedRows { get; private set; }

    public override void Touch()
    {
        ChangedRows = (0, Height);
        base.Touch();
    }

    /// <summary>Marks only some rows of <see cref="Pixels"/> as changed, counted from the top.</summary>
    public void TouchRows(int first, int count)
    {
        (int from, int end) = ChangedRows;
        ChangedRows =
            from == end ? (first, first + count) : (System.Math.Min(from, first), System.Math.Max(end, first + count));
        base.Touch();
    }

    /// <summary>Called by the back end when it has taken the changed rows over.</summary>
    public void ForgetChangedRows() => ChangedRows = default;

    public void SetPixels(byte[] pixels)
    {
        if (pixels.Length != Width * Height * 4)
            throw new ArgumentException($"{Name} has {Width} x {Height} pixels, not {pixels.Length / 4}");
        Pixels = pixels;
        Touch();
    }

    protected void SetSize(int width, int height) => (Width, Height) = (CheckSide(width), CheckSide(height));

    private static int CheckSide(int length) =>
        length is >= 0 and <= LongestSide
            ? length
            : throw new ArgumentException($"No picture has a side of {length} pixels");
}
