#!/usr/bin/env python3
"""Makes content/common/fonts/OtherScripts.ttf: the letters that the panels' own font lacks.

Needed only to change the choice of letters. It takes Python's fonttools with brotli (python3-fonttools and
python3-brotli in Debian) and a folder into which these packages were put by 'npm install':
@fontsource/source-sans-3 noto-sans-thai noto-sans-kr noto-sans-tc noto-sans-jp noto-sans-symbols noto-sans-symbols-2

    tools/other-scripts-font.py FOLDER/node_modules/@fontsource
"""
import sys
from pathlib import Path

from fontTools.feaLib.builder import addOpenTypeFeaturesFromString
from fontTools.fontBuilder import FontBuilder
from fontTools.pens.recordingPen import DecomposingRecordingPen
from fontTools.pens.transformPen import TransformPen
from fontTools.pens.ttGlyphPen import TTGlyphPen
from fontTools.ttLib import TTFont

# Half the usual grid: a fifth of a pixel at the largest size, and a smaller file.
EM = 500

# The panels' font has these letters a little larger than the font that they are taken from.
LATIN_SCALE = 1.117

EVERYTHING = range(0x20, 0x20000)
THAI = range(0xE00, 0xE80)
KANA = [*range(0x3001, 0x3020), *range(0x3040, 0x3100), *range(0xFF61, 0xFFA0)]
SIGNS = [*range(0x2600, 0x2700), *range(0x2708, 0x2777)]


def charset(codec, rows, columns=range(0xA1, 0xFF)):
    """The characters of a national standard: what its people write with."""
    characters = set()
    for row in rows:
        for column in columns:
            characters |= {ord(letter) for letter in bytes([row, column]).decode(codec, "ignore") if ord(letter) > 127}
    return characters


def choices(packages):
    """Fonts with the letters that are taken from them, the first one that has a letter giving it."""

    def font(package, part):
        return TTFont(packages / package / "files" / f"{package}-{part}-400-normal.woff2")

    for part in ["latin", "latin-ext", "vietnamese", "greek", "cyrillic", "cyrillic-ext"]:
        yield font("source-sans-3", part), EVERYTHING, LATIN_SCALE
    yield font("noto-sans-thai", "thai"), THAI, 1
    yield font("noto-sans-kr", "korean"), charset("euc_kr", [0xA4, *range(0xB0, 0xC9)]), 1
    big5 = charset("big5", range(0xA4, 0xC7), [*range(0x40, 0x7F), *range(0xA1, 0xFF)])
    yield font("noto-sans-tc", "chinese-traditional"), big5, 1
    yield font("noto-sans-jp", "japanese"), charset("euc_jp", range(0xB0, 0xD0)) | set(KANA), 1
    yield font("noto-sans-symbols-2", "symbols"), SIGNS, 1
    yield font("noto-sans-symbols", "symbols"), SIGNS, 1


def name(code):
    return f"u{code:04X}"


def scaled(font, glyph, scale):
    outline = DecomposingRecordingPen(font.getGlyphSet())
    font.getGlyphSet()[glyph].draw(outline)
    pen = TTGlyphPen(None)
    outline.replay(TransformPen(pen, (scale, 0, 0, scale, 0, 0)))
    drawn = pen.glyph()
    if drawn.numberOfContours:
        drawn.coordinates.toInt()
        drawn.recalcBounds(None)
    return drawn, (round(font["hmtx"][glyph][0] * scale), getattr(drawn, "xMin", 0))


def mark_rules(font):
    """Where Thai vowels and tones go: on the letter, and above each other."""
    letters = {glyph: name(code) for code, glyph in font.getBestCmap().items() if code in THAI}
    classes, rules = [], {"mark": [], "mkmk": []}

    def anchor(point):
        scale = EM / font["head"].unitsPerEm
        return f"<anchor {round(point.XCoordinate * scale)} {round(point.YCoordinate * scale)}>"

    def add(feature, table, marks, records, onto, rows, rule):
        prefix = f"@{feature}{len(classes)}_"
        for glyph, record in zip(marks, records.MarkRecord):
            if glyph in letters:
                classes.append(f"markClass {letters[glyph]} {anchor(record.MarkAnchor)} {prefix}{record.Class};")
        lines = []
        for glyph, anchors in zip(onto, rows):
            places = [f"{anchor(point)} mark {prefix}{i}" for i, point in enumerate(anchors) if point]
            if glyph in letters and places:
                lines.append(f"pos {rule} {letters[glyph]} {' '.join(places)};")
        rules[feature].append(f"lookup {feature}{len(rules[feature])} {{ {' '.join(lines)} }} {feature}{len(rules[feature])};")

    for lookup in font["GPOS"].table.LookupList.Lookup:
        for table in lookup.SubTable:
            if lookup.LookupType == 4:
                bases = [record.BaseAnchor for record in table.BaseArray.BaseRecord]
                add("mark", table, table.MarkCoverage.glyphs, table.MarkArray, table.BaseCoverage.glyphs, bases, "base")
            if lookup.LookupType == 6:
                marks = [record.Mark2Anchor for record in table.Mark2Array.Mark2Record]
                add("mkmk", table, table.Mark1Coverage.glyphs, table.Mark1Array, table.Mark2Coverage.glyphs, marks, "mark")
    features = [f"feature {feature} {{ {' '.join(lines)} }} {feature};" for feature, lines in rules.items()]
    return "\n".join(["languagesystem DFLT dflt;", *classes, *features])


def main():
    fonts = Path(__file__).parent.parent / "content/common/fonts"
    known = set(TTFont(fonts / "NotoSansSC.ttf").getBestCmap())
    glyphs = {".notdef": TTGlyphPen(None).glyph()}
    metrics = {".notdef": (EM // 2, 0)}
    characters = {}
    marks = None
    for font, wanted, size in choices(Path(sys.argv[1])):
        if wanted is THAI:
            marks = mark_rules(font)
        letters = font.getBestCmap()
        for code in sorted(set(wanted) & set(letters) - known - set(characters)):
            characters[code] = name(code)
            scale = size * EM / font["head"].unitsPerEm
            glyphs[name(code)], metrics[name(code)] = scaled(font, letters[code], scale)

    builder = FontBuilder(EM)
    builder.setupGlyphOrder(list(glyphs))
    builder.setupCharacterMap(characters)
    builder.setupGlyf(glyphs)
    builder.setupHorizontalMetrics(metrics)
    # The rasterizer uses these as the highest and lowest point of all letters.
    builder.setupHorizontalHeader(ascent=round(1.16 * EM), descent=round(-0.29 * EM))
    builder.setupNameTable({"familyName": "Other Scripts", "styleName": "Regular"})
    builder.setupOS2(sTypoAscender=round(0.88 * EM), sTypoDescender=round(-0.12 * EM))
    builder.setupPost(keepGlyphNames=False)
    addOpenTypeFeaturesFromString(builder.font, marks)
    builder.save(fonts / "OtherScripts.ttf")


main()
