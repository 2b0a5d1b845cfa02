/*
 * Turns one character of a font file into a coverage picture placed relative to the base line.
 * TryRasterize takes the font's measures from its tables, converts the em size into the library's
 * line height, and copies the result out of the library's memory.
 */
using System.Buffers.Binary;
using System.Runtime.CompilerServices;
using Engine;
using Raylib_cs;

namespace Desktop;

/// <summary>Draws characters with the window library's font functions, which also work without a window.</summary>
internal sealed unsafe class RaylibGlyphs : IGlyphRasterizer
{
    /// <summary>From the font's own tables, in its units.</summary>
    private sealed record Lines(int Ascent, int Descent, int UnitsPerEm);

    /// <summary>
    /// Finds a font by the identity of its array, not its content, and doesn't keep the array
    /// alive.
    /// </summary>
    private readonly ConditionalWeakTable<byte[], Lines> known = [];

    public bool TryRasterize(byte[] font, int codePoint, int size, out GlyphImage image)
    {
        image = default;
        if (!known.TryGetValue(font, out Lines? lines))
            known.Add(font, lines = ReadLines(font));

        // The library's size is the line height, from the highest to the lowest point; ours is the em size.
        int lineHeight = (int)MathF.Round((float)size * (lines.Ascent - lines.Descent) / lines.UnitsPerEm);
        GlyphInfo* glyph;
        fixed (byte* bytes = font)
            glyph = Raylib.LoadFontData(bytes, font.Length, lineHeight, &codePoint, 1, FontType.Default);
        if (glyph == null)
            return false;
        try
        {
            // No advance and no picture counts as a missing character. An advance without a
            // picture still succeeds, with empty coverage.
            if (glyph->AdvanceX == 0 && glyph->Image.Data == null)
                return false;
            // Measured down from the line's top. With ascent 900, descent -300 and 1000 units per
            // em, size 20 gives a line height of 24 and a base line at 18.
            int baseLine = (int)(lines.Ascent * (float)lineHeight / (lines.Ascent - lines.Descent));
            (int width, int height) = (glyph->Image.Width, glyph->Image.Height);
            byte[] coverage =
                glyph->Image.Data == null ? [] : new ReadOnlySpan<byte>(glyph->Image.Data, width * height).ToArray();
            // Converts the offset from the line's top into the height of the picture's bottom edge
            // above the base line: 18 - 4 - 14 = 0 stands on it, and a negative result reaches
            // below.
            image = new(coverage, width, height, glyph->OffsetX, baseLine - glyph->OffsetY - height);
            return true;
        }
        finally
        {
            Raylib.UnloadFontData(glyph, 1);
        }
    }

    private static Lines ReadLines(ReadOnlySpan<byte> font)
    {
        ReadOnlySpan<byte> lines = FindTable(font, "hhea"u8);
        ReadOnlySpan<byte> head = FindTable(font, "head"u8);
        return new(
            BinaryPrimitives.ReadInt16BigEndian(lines[4..]),
            BinaryPrimitives.ReadInt16BigEndian(lines[6..]),
            BinaryPrimitives.ReadUInt16BigEndian(head[18..])
        );
    }

    private static ReadOnlySpan<byte> FindTable(ReadOnlySpan<byte> font, ReadOnlySpan<byte> name)
    {
        int count = BinaryPrimitives.ReadUInt16BigEndian(font[4..]);
        for (int i = 0; i < count; i++)
        {
            // Entries of 16 bytes follow a header of 12, so the third starts at byte 44. Each has
            // its name first and the table's offset at byte 8.
            ReadOnlySpan<byte> entry = font.Slice(12 + i * 16, 16);
            // The result runs on to the end of the font, not of the table.
            if (entry[..4].SequenceEqual(name))
                return font[(int)BinaryPrimitives.ReadUInt32BigEndian(entry[8..])..];
        }
        throw new InvalidDataException("The font lacks a table that every font has");
    }
}
