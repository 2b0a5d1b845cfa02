using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// A character's bitmap at one size: its texture coordinates (0 to 1 from the lower left), and its rectangle in pixels
/// relative to the pen position on the base line.
/// </summary>
public readonly record struct Glyph(Rect Uv, Rect Area);

/// <summary>
/// Caches the bitmaps of all characters in use in one texture. A character is drawn on first use. When the texture is
/// full it is cleared, and visible texts request their characters again.
/// </summary>
public sealed class GlyphCache
{
    private const int SmallestSide = 512;
    private const int LargestSide = 4096;
    private const int Gap = 1;

    // A plain white block in the corner, for lines and boxes that are drawn together with text.
    private const int BlockSide = 4;

    // Transparent white rather than black, so that filtering doesn't darken the edges of letters.
    private const uint Uncovered = 0x00FFFFFF;

    private readonly Dictionary<(int Font, int CodePoint, int Size), Glyph> glyphs = [];
    private byte[] pixels = [];
    private int nextX;
    private int rowBottom;
    private int rowHeight;

    public GlyphCache() => Clear(SmallestSide);

    /// <summary>Draws the characters. Without it texts have a layout but no picture.</summary>
    public IGlyphRasterizer? Rasterizer
    {
        get;
        set
        {
            field = value;
            Clear(Texture.Width);
        }
    }

    public Texture Texture { get; private set; } = null!;

    /// <summary>Increases when the texture is cleared, which invalidates all glyphs returned before.</summary>
    public int Generation { get; private set; }

    /// <summary>The middle of the white block.</summary>
    public Vector2 White => new(BlockSide / 2f / Texture.Width, 1f - BlockSide / 2f / Texture.Height);

    /// <summary>Finds or draws a character's bitmap; false if it has none, like a space.</summary>
    public bool TryFind(Font font, int codePoint, int size, out Glyph glyph)
    {
        var key = (font.InstanceId, codePoint, size);
        if (!glyphs.TryGetValue(key, out glyph))
        {
            glyph = Draw(font, codePoint, size);
            glyphs[key] = glyph;
        }
        return glyph.Area.width > 0f;
    }

    private Glyph Draw(Font font, int codePoint, int size)
    {
        if (Rasterizer == null || font.File == null)
            return default;
        if (!font.Tables.Has(codePoint))
            return LeavesGap(codePoint) ? Place(MissingLetter(font.Tables.Width(codePoint), size)) : default;
        return Rasterizer.TryRasterize(font.File.Bytes, codePoint, size, out GlyphImage image) ? Place(image) : default;
    }

    /// <summary>Whether a missing character shows as an empty box, unlike spaces and combining marks.</summary>
    private static bool LeavesGap(int codePoint) =>
        !FontTables.IsMark(codePoint) && !(codePoint <= char.MaxValue && char.IsWhiteSpace((char)codePoint));

    /// <summary>An empty box for a missing character, so that it can't be mistaken for a space.</summary>
    private static GlyphImage MissingLetter(float widthOfEm, int size)
    {
        int line = System.Math.Max(1, size / 16);
        int width = System.Math.Max(3 * line, (int)(widthOfEm * size * 0.8f));
        int height = System.Math.Max(3 * line, (int)(size * 0.72f));
        var coverage = new byte[width * height];
        for (int i = 0; i < coverage.Length; i++)
        {
            int toEdge = System.Math.Min(
                System.Math.Min(i % width, width - 1 - i % width),
                System.Math.Min(i / width, height - 1 - i / width)
            );
            coverage[i] = toEdge < line ? byte.MaxValue : (byte)0;
        }
        return new(coverage, width, height, (int)(widthOfEm * size * 0.1f), 0);
    }

    private Glyph Place(in GlyphImage image)
    {
        if (image.Width <= 0 || image.Height <= 0)
            return default;
        if (!TryPlace(image.Width, image.Height, out int x, out int y))
        {
            Clear(System.Math.Min(Texture.Width * 2, LargestSide));
            if (!TryPlace(image.Width, image.Height, out x, out y))
                return default;
        }
        Copy(image, x, y);
        float side = Texture.Width;
        return new(
            new(x / side, 1f - (y + image.Height) / side, image.Width / side, image.Height / side),
            new(image.OffsetX, image.OffsetY, image.Width, image.Height)
        );
    }

    /// <summary>Finds room for a bitmap, in rows from the top. A row is as high as its tallest bitmap.</summary>
    private bool TryPlace(int width, int height, out int x, out int y)
    {
        if (nextX + width > Texture.Width)
        {
            rowBottom += rowHeight + Gap;
            nextX = 0;
            rowHeight = 0;
        }
        x = nextX;
        y = rowBottom;
        if (x + width > Texture.Width || y + height > Texture.Height)
            return false;
        nextX += width + Gap;
        rowHeight = System.Math.Max(rowHeight, height);
        return true;
    }

    private void Copy(in GlyphImage image, int x, int y)
    {
        for (int row = 0; row < image.Height; row++)
        {
            int to = ((y + row) * Texture.Width + x) * 4 + 3;
            for (int column = 0; column < image.Width; column++)
                pixels[to + column * 4] = image.Coverage[row * image.Width + column];
        }
        Texture.TouchRows(y, image.Height);
    }

    private void Clear(int side)
    {
        Generation++;
        glyphs.Clear();
        nextX = BlockSide + Gap;
        rowBottom = 0;
        rowHeight = BlockSide;
        pixels = new byte[side * side * 4];
        Span<uint> colors = MemoryMarshal.Cast<byte, uint>(pixels.AsSpan());
        colors.Fill(Uncovered);
        for (int row = 0; row < BlockSide; row++)
            colors.Slice(row * side, BlockSide).Fill(uint.MaxValue);
        if (Texture?.Width != side)
        {
            Texture?.Destroy();
            Texture = new Texture("Glyphs", side, side);
        }
        Texture.SetPixels(pixels);
    }
}
