using System.Globalization;

namespace Engine;

// The position of combining marks such as accents, vowels and tones: the font defines anchor points that must coincide.
public sealed partial class FontTables
{
    private const int MarkToLetter = 4;
    private const int MarkToMark = 6;
    private const int Elsewhere = 9;

    /// <summary>The anchor points of one table: on the marks, and on the letters or marks that carry them.</summary>
    private sealed class Anchors
    {
        public Dictionary<int, (int Class, Vector2 Point)> Marks { get; } = [];
        public Dictionary<int, Vector2?[]> Carriers { get; } = [];
    }

    private readonly List<Anchors> anchors = [];

    public static bool IsMark(int codePoint) =>
        codePoint >= 0x300 && CharUnicodeInfo.GetUnicodeCategory(codePoint) == UnicodeCategory.NonSpacingMark;

    /// <summary>The offset of a combining mark from its carrier's origin; false if the font has none.</summary>
    public bool TryPlaceMark(int mark, int carrier, out Vector2 place)
    {
        int markGlyph = glyphs.GetValueOrDefault(mark);
        int carrierGlyph = glyphs.GetValueOrDefault(carrier);
        foreach (Anchors table in anchors)
        {
            if (
                table.Marks.TryGetValue(markGlyph, out (int Class, Vector2 Point) own)
                && table.Carriers.TryGetValue(carrierGlyph, out Vector2?[]? points)
                && points[own.Class] is { } point
            )
            {
                place = point - own.Point;
                return true;
            }
        }
        place = default;
        return false;
    }

    private void ReadAnchors(int table, float unitsPerEm)
    {
        int lookups = table + UInt16(table + 8);
        foreach (int lookup in Offsets(lookups, lookups))
        {
            int type = UInt16(lookup);
            foreach (int start in Offsets(lookup + 4, lookup))
            {
                bool isElsewhere = type == Elsewhere;
                int actualType = isElsewhere ? UInt16(start + 2) : type;
                if (actualType is MarkToLetter or MarkToMark)
                    anchors.Add(ReadAnchorTable(isElsewhere ? start + (int)UInt32(start + 4) : start, unitsPerEm));
            }
        }
    }

    private Anchors ReadAnchorTable(int start, float unitsPerEm)
    {
        var read = new Anchors();
        int classes = UInt16(start + 6);
        int marks = start + UInt16(start + 8);
        foreach ((int glyph, int index) in Covered(start + UInt16(start + 2)))
        {
            int record = marks + 2 + index * 4;
            read.Marks[glyph] = (UInt16(record), PointAt(marks + UInt16(record + 2)));
        }
        int carriers = start + UInt16(start + 10);
        foreach ((int glyph, int index) in Covered(start + UInt16(start + 4)))
        {
            var points = new Vector2?[classes];
            for (int i = 0; i < classes; i++)
            {
                int offset = UInt16(carriers + 2 + (index * classes + i) * 2);
                points[i] = offset == 0 ? null : PointAt(carriers + offset);
            }
            read.Carriers[glyph] = points;
        }
        return read;

        Vector2 PointAt(int at) => new Vector2(Int16(at + 2), Int16(at + 4)) / unitsPerEm;
    }

    /// <summary>The glyphs of a coverage table, each with its coverage index.</summary>
    private IEnumerable<(int Glyph, int Index)> Covered(int table)
    {
        bool hasRanges = UInt16(table) == 2;
        int count = UInt16(table + 2);
        for (int i = 0; i < count; i++)
        {
            int record = table + 4 + i * (hasRanges ? 6 : 2);
            int first = UInt16(record);
            int last = hasRanges ? UInt16(record + 2) : first;
            int index = hasRanges ? UInt16(record + 4) : i;
            for (int glyph = first; glyph <= last; glyph++)
                yield return (glyph, index + glyph - first);
        }
    }

    /// <summary>Reads a list of offsets, preceded by its length, and adds them to a start position.</summary>
    private IEnumerable<int> Offsets(int list, int from)
    {
        int count = UInt16(list);
        for (int i = 0; i < count; i++)
            yield return from + UInt16(list + 2 + i * 2);
    }
}
