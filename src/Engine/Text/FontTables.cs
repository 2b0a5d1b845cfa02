using System.Buffers.Binary;

namespace Engine;

/// <summary>
/// The metrics in a TrueType file: its characters, their widths and the line height. All are relative to the font size,
/// so they are read only once.
/// </summary>
public sealed partial class FontTables
{
    /// <summary>A font without characters; each is half as wide as the font size.</summary>
    public static readonly FontTables Empty = new();

    private readonly byte[] file = [];
    private readonly Dictionary<int, ushort> glyphs = [];
    private readonly float[] widths = [0.5f];

    private FontTables() { }

    public FontTables(byte[] file)
    {
        this.file = file;
        try
        {
            float unitsPerEm = UInt16(Table("head") + 18);
            int lineTable = Table("hhea");
            // The typographic metrics describe the characters themselves; the others include line spacing.
            int measures = TryFindTable("OS/2", out int designTable) ? designTable + 68 : lineTable + 4;
            Ascent = Int16(measures) / unitsPerEm;
            Descent = -Int16(measures + 2) / unitsPerEm;
            widths = ReadWidths(UInt16(lineTable + 34), UInt16(Table("maxp") + 4), unitsPerEm);
            ReadCharacters(Table("cmap"));
            if (TryFindTable("GPOS", out int placeTable))
                ReadAnchors(placeTable, unitsPerEm);
        }
        catch (Exception exception) when (exception is ArgumentException or IndexOutOfRangeException)
        {
            throw new InvalidDataException("This is no complete TrueType font", exception);
        }
    }

    /// <summary>The height above the base line, relative to the font size.</summary>
    public float Ascent { get; } = 0.88f;

    /// <summary>The depth below the base line, relative to the font size.</summary>
    public float Descent { get; } = 0.12f;

    public bool Has(int codePoint) => glyphs.ContainsKey(codePoint);

    /// <summary>The advance width of a character; if the font lacks it, that of the replacement glyph.</summary>
    public float Width(int codePoint) => widths[glyphs.GetValueOrDefault(codePoint)];

    private float[] ReadWidths(int listed, int glyphCount, float unitsPerEm)
    {
        int table = Table("hmtx");
        var read = new float[System.Math.Max(glyphCount, 1)];
        for (int i = 0; i < read.Length; i++)
            read[i] = UInt16(table + System.Math.Min(i, listed - 1) * 4) / unitsPerEm; // The last is for all others.
        return read;
    }

    private void ReadCharacters(int table)
    {
        int count = UInt16(table + 2);
        for (int i = 0; i < count; i++)
        {
            int record = table + 4 + i * 8;
            bool isUnicode = UInt16(record) is 0 or 3;
            int start = table + (int)UInt32(record + 4);
            if (isUnicode && UInt16(start) == 4)
                ReadShortRanges(start);
            else if (isUnicode && UInt16(start) == 12)
                ReadLongRanges(start);
        }
    }

    private void ReadShortRanges(int start)
    {
        int doubled = UInt16(start + 6);
        int lasts = start + 14;
        int firsts = lasts + doubled + 2;
        for (int i = 0; i < doubled; i += 2)
        {
            int last = UInt16(lasts + i);
            int first = UInt16(firsts + i);
            int delta = UInt16(firsts + doubled + i);
            int offsetAt = firsts + doubled * 2 + i;
            int offset = UInt16(offsetAt);
            for (int codePoint = first; codePoint <= last && codePoint != 0xFFFF; codePoint++)
            {
                int glyph = offset == 0 ? codePoint : UInt16(offsetAt + offset + (codePoint - first) * 2);
                if (glyph != 0)
                    Add(codePoint, glyph + delta & 0xFFFF);
            }
        }
    }

    private void ReadLongRanges(int start)
    {
        uint count = UInt32(start + 12);
        for (int i = 0; i < count; i++)
        {
            int group = start + 16 + i * 12;
            uint first = UInt32(group);
            uint last = System.Math.Min(UInt32(group + 4), 0x10FFFF);
            uint glyph = UInt32(group + 8);
            for (uint codePoint = first; codePoint <= last && glyph < widths.Length; codePoint++, glyph++)
                Add((int)codePoint, (int)glyph);
        }
    }

    private void Add(int codePoint, int glyph)
    {
        if (glyph > 0 && glyph < widths.Length)
            glyphs[codePoint] = (ushort)glyph;
    }

    private int Table(string tag) =>
        TryFindTable(tag, out int start) ? start : throw new ArgumentException($"The font has no table '{tag}'");

    private bool TryFindTable(string tag, out int start)
    {
        int count = UInt16(4);
        for (int i = 0; i < count; i++)
        {
            int record = 12 + i * 16;
            if (!System.Text.Ascii.Equals(file.AsSpan(record, 4), tag))
                continue;
            start = (int)UInt32(record + 8);
            return true;
        }
        start = 0;
        return false;
    }

    private ushort UInt16(int at) => BinaryPrimitives.ReadUInt16BigEndian(file.AsSpan(at, 2));

    private short Int16(int at) => BinaryPrimitives.ReadInt16BigEndian(file.AsSpan(at, 2));

    private uint UInt32(int at) => BinaryPrimitives.ReadUInt32BigEndian(file.AsSpan(at, 4));
}
