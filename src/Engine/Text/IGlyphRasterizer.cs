namespace Engine;

/// <summary>
/// Turns letters into pictures. Widths and line heights come from the font's own tables, so that layout is the same
/// without one.
/// </summary>
public interface IGlyphRasterizer
{
    /// <summary>Coverage, a byte a pixel, of one letter at a font size in pixels; false when the font lacks it.</summary>
    bool TryRasterize(byte[] font, int codePoint, int size, out GlyphImage image);
}

/// <summary>The picture's lower left corner stands at the offset from the pen on the base line, y up.</summary>
public readonly record struct GlyphImage(byte[] Coverage, int Width, int Height, int OffsetX, int OffsetY);
