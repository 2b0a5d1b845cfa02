namespace Engine;

/// <summary>
/// Draws characters as bitmaps. Layout doesn't depend on it, since widths and line heights come from the font's own
/// tables.
/// </summary>
public interface IGlyphRasterizer
{
    /// <summary>Draws a character at a size in pixels, a byte of coverage each; false if the font lacks it.</summary>
    bool TryRasterize(byte[] font, int codePoint, int size, out GlyphImage image);
}

/// <summary>A character's bitmap. The offset leads from the pen to its lower left corner, y up.</summary>
public readonly record struct GlyphImage(byte[] Coverage, int Width, int Height, int OffsetX, int OffsetY);
