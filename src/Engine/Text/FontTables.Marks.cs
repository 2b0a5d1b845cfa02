using System.Globalization;

namespace Engine;

// Vowels, tones and accents that sit above or below another letter: the font says where, by points that meet.
public sealed partial class FontTables
{
    private const int MarkToLetter = 4;
    private const int MarkToMark = 6;
    private const int Elsewhere = 9;

    /// <summary>Points of one kind of mark: on the marks themselves and on what carries them.</summary>
    private sealed class Anchors
    {
        public Dictionary<int, (int Class, Vector2 Point)> Marks { get; } = [];
        public Dictionary<int, Vector2?[]> Carriers { get; } = [];
    }

    private readonly List<Anchors> anchors = [];

    public static bool IsMark(int codePoint) =>
        codePoint >= 0x300 && CharUnicodeInfo.GetUnicodeCategory(codePoint) == UnicodeCategory.NonSpacingMark;

    /// <summary>Where a mark goes on a letter or another mark, from that one's own place. False when it doesn't fit there.</summary>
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

    /// <summary>The glyphs that a table is about, each with its row there.</summary>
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

    /// <summary>A counted list of offsets from a place.</summary>
    private IEnumerable<int> Offsets(int list, int from)
    {
        int count = UInt16(list);
        for (int i = 0; i < count; i++)
            yield return from + UInt16(list + 2 + i * 2);
    }
}
