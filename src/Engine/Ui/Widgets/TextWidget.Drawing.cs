/*
 * Turns laid-out text into quads: shadow or outline copies first, then the letters, with pictures
 * and rules among them. Fill brings the layout up to date, FindGlyphs then fetches one bitmap
 * entry per letter, and FillLetters walks the lines once per copy. The glyph list shares its
 * indices with the letters and the layout's arrays, so this order matters.
 */
using System.Runtime.InteropServices;

namespace Engine;

// The quads of the characters.
public abstract partial class TextWidget
{
    // Characters above this size in pixels are drawn at this size and scaled up.
    private const int LargestGlyph = 160;
    /// <summary>
    /// Sideways shift per unit of height for italics: a glyph 20 high leans by 4.2.
    /// </summary>
    private const float Slant = 0.21f;

    /// <summary>
    /// Multiplied by the effect distance. Fill takes these from the start, so the four diagonals
    /// must stay first: a distance of 1 uses only them, 1.5 uses all eight.
    /// </summary>
    private static readonly Vector2[] OutlineSides =
    [
        new(-1f, -1f),
        new(-1f, 1f),
        new(1f, -1f),
        new(1f, 1f),
        new(-1.3f, 0f),
        new(1.3f, 0f),
        new(0f, -1.3f),
        new(0f, 1.3f),
    ];

    /// <summary>
    /// Parallel to the letters, with an empty entry where nothing is drawn from the glyph texture.
    /// LayOut clears it to force a new lookup.
    /// </summary>
    private readonly List<Glyph> glyphs = [];
    private (int Generation, float PixelsPerUnit) glyphKey;
    private bool isBold;
    private bool isItalic;
    private bool hasGradient;
    private Color gradientTop = Color.White;
    private Color gradientBottom = new(0.7f, 0.7f, 0.7f);
    private TextEffect effect;
    private Color effectColor = Color.Black;
    private Vector2 effectDistance = Vector2.One;

    public bool IsBold
    {
        get => isBold;
        // Goes through ChangeText because Arrange receives the bold flag, so the text needs a new
        // layout. Italics, gradient and effect only need a redraw.
        set => ChangeText(ref isBold, value);
    }

    public bool IsItalic
    {
        get => isItalic;
        set => Change(ref isItalic, value);
    }

    /// <summary>Tints the letters from top to bottom.</summary>
    public bool HasGradient
    {
        get => hasGradient;
        set => Change(ref hasGradient, value);
    }

    public Color GradientTop
    {
        get => gradientTop;
        set => Change(ref gradientTop, value);
    }

    public Color GradientBottom
    {
        get => gradientBottom;
        set => Change(ref gradientBottom, value);
    }

    public TextEffect Effect
    {
        get => effect;
        set => Change(ref effect, value);
    }

    public Color EffectColor
    {
        get => effectColor;
        set => Change(ref effectColor, value);
    }

    /// <summary>The offset of the shadow to the right and down, or the width of the outline.</summary>
    public Vector2 EffectDistance
    {
        get => effectDistance;
        set => Change(ref effectDistance, value);
    }

    /// <summary>
    /// Without a draw material the glyph texture is not used, and the symbol atlas serves if the
    /// text contains pictures.
    /// </summary>
    public override Texture? MainTexture =>
        DrawMaterial != null ? World.Glyphs.Texture
        : text.Pictures.Count > 0 ? UsedFont.SymbolAtlas?.MainTexture
        : null;

    /// <summary>Aligns characters with whole pixels, so that they stay sharp.</summary>
    private readonly record struct PixelGrid(float PerUnit, Vector2 Offset, bool Snaps)
    {
        /// <summary>
        /// Rounds in the panel's space, then goes back to the widget's: x 10.3 with offset 0.5 and
        /// 2 pixels per unit gives 21.6, rounded to 22, so 10.5.
        /// </summary>
        public float X(float x) => Snaps ? MathF.Round((x + Offset.x) * PerUnit) / PerUnit - Offset.x : x;

        public float Y(float y) => Snaps ? MathF.Round((y + Offset.y) * PerUnit) / PerUnit - Offset.y : y;
    }

    protected override void Fill(QuadBuffer quads)
    {
        // Must come before FindGlyphs, since a new layout can replace the letters and clears the
        // glyphs.
        LayOut();
        FindGlyphs();
        float alpha = FinalAlpha;
        Color behind = effectColor.WithAlpha(effectColor.a * alpha);
        // The copies are added before the letters so that they lie behind them. Y points up here,
        // hence the minus sign for a downward shadow.
        if (effect == TextEffect.Shadow)
            FillLetters(quads, new(effectDistance.x, -effectDistance.y), behind);
        if (effect == TextEffect.Outline)
        {
            // For a thin outline four copies are enough.
            int sides = MathF.Max(effectDistance.x, effectDistance.y) > 1f ? 8 : 4;
            for (int i = 0; i < sides; i++)
                FillLetters(quads, OutlineSides[i] * effectDistance, behind);
        }
        FillLetters(quads, Vector2.Zero, null);
    }

    private protected virtual Color? ColorOfLink(int link) => null;

    /// <summary>Looks up the characters' bitmaps, once per layout.</summary>
    private void FindGlyphs()
    {
        float pixelsPerUnit = Panel?.PixelsPerUnit ?? 1f;
        GlyphCache cache = World.Glyphs;
        // The cache's generation and the panel's scale are part of the key because either can
        // change while the text stays the same.
        if (glyphs.Count == text.Letters.Count && glyphKey == (cache.Generation, pixelsPerUnit))
            return;
        glyphKey = (cache.Generation, pixelsPerUnit);
        glyphs.Clear();
        foreach (ref readonly Letter letter in CollectionsMarshal.AsSpan(text.Letters))
        {
            Glyph glyph = default;
            if (letter.Picture < 0 && !letter.IsSpace && letter.CodePoint != '\n')
                cache.TryFind(
                    UsedFont.For(letter.CodePoint),
                    letter.CodePoint,
                    PixelSize(letter, pixelsPerUnit),
                    out glyph
                );
            // Added for spaces, line breaks and pictures too, or later indices would no longer
            // match.
            glyphs.Add(glyph);
        }
    }

    /// <summary>
    /// A size of 20 at 1.5 pixels per unit asks for 30 pixels. FillLetter must compute the same
    /// value that the lookup used.
    /// </summary>
    private int PixelSize(in Letter letter, float pixelsPerUnit) =>
        System.Math.Clamp((int)MathF.Round(layout.SizeOf(letter) * pixelsPerUnit), 1, LargestGlyph);

    private void FillLetters(QuadBuffer quads, Vector2 shift, Color? onlyColor)
    {
        Vector2 origin = TextOrigin + shift;
        // Snapping applies only if the widget is neither scaled nor rotated relative to its panel.
        var grid = new PixelGrid(
            Panel?.PixelsPerUnit ?? 1f,
            new(ToPanel.m03, ToPanel.m13),
            ToPanel.m00 == 1f && ToPanel.m11 == 1f && ToPanel.m01 == 0f
        );
        float alpha = FinalAlpha;
        float blockWidth = Area.width;
        foreach (ref readonly TextLine line in layout.Lines)
        {
            float left = origin.x + layout.Indent(line, blockWidth, UsedAlignment);
            float baseLine = grid.Y(origin.y - line.BaseLine);
            for (int i = line.First; i < line.End; i++)
            {
                Letter letter = text.Letters[i];
                ref readonly LetterStyle style = ref text.StyleOf(letter);
                // A given colour already contains the final alpha, so it is used as it stands.
                Color color = onlyColor ?? ColorOf(style, alpha);
                float x = left + layout.Left[i];
                if (letter.Picture >= 0)
                    FillPicture(quads, letter, new(x, baseLine), color, onlyColor == null);
                else if (glyphs[i].Area.width > 0f)
                    FillLetter(quads, i, style, PenOf(i, grid.X(x), baseLine, grid), grid.PerUnit, color);
                if (style.IsUnderlined)
                    FillRule(quads, x, baseLine - line.Size * 0.12f, layout.Widths[i], line.Size, color);
                if (style.IsStruck)
                    FillRule(quads, x, baseLine + line.Size * 0.3f, layout.Widths[i], line.Size, color);
            }
        }
    }

    private Vector2 PenOf(int letter, float x, float baseLine, in PixelGrid grid)
    {
        Vector2 shift = layout.MarkShifts[letter];
        // A shifted mark is snapped again, as the shift can move it off the pixel grid.
        return shift == Vector2.Zero ? new(x, baseLine) : new(grid.X(x + shift.x), grid.Y(baseLine + shift.y));
    }

    private Color ColorOf(in LetterStyle style, float alpha)
    {
        // A link's colour comes first, then the style's, then the widget's. The latter's alpha is
        // replaced by 1 because the fade comes from the alpha argument.
        Color own = (style.Link >= 0 ? ColorOfLink(style.Link) : null) ?? style.Color ?? Color.WithAlpha(1f);
        return own.WithAlpha(own.a * alpha) * Tint;
    }

    private void FillLetter(
        QuadBuffer quads,
        int index,
        in LetterStyle style,
        Vector2 pen,
        float pixelsPerUnit,
        Color color
    )
    {
        Letter letter = text.Letters[index];
        Glyph glyph = glyphs[index];
        float size = layout.SizeOf(letter);
        int pixels = PixelSize(letter, pixelsPerUnit);
        // Units per bitmap pixel. At the size limit the bitmap is stretched: a size of 200 drawn
        // from 160 pixels gives 1.25.
        float unit = pixels == LargestGlyph ? size / pixels : 1f / pixelsPerUnit;
        var area = new Rect(
            pen.x + glyph.Area.x * unit,
            pen.y + glyph.Area.y * unit,
            glyph.Area.width * unit,
            glyph.Area.height * unit
        );
        // The gradient runs from the baseline to one font size above it, not over each glyph's own
        // box, so a low letter gets only the lower part and neighbours match.
        Color bottom = hasGradient ? color * Color.Lerp(gradientBottom, gradientTop, (area.y - pen.y) / size) : color;
        Color top = hasGradient ? color * Color.Lerp(gradientBottom, gradientTop, (area.YMax - pen.y) / size) : color;
        float lean = 0f;
        if (isItalic || style.IsItalic)
        {
            lean = area.height * Slant;
            // Slants around the baseline: a glyph that starts 5 below it begins 1.05 further left.
            area.x += (area.y - pen.y) * Slant;
        }
        quads.AddLetter(area, glyph.Uv, bottom, top, lean);
        if (!isBold && !style.IsBold)
            return;
        // Bold is a second copy slightly to the right, by at least half a bitmap pixel so that it
        // shows at small sizes.
        area.x += MathF.Max(size * TextLayout.BoldWidth, unit / 2f);
        quads.AddLetter(area, glyph.Uv, bottom, top, lean);
    }

    private void FillPicture(QuadBuffer quads, in Letter letter, Vector2 pen, Color color, bool isFront)
    {
        Atlas? atlas = UsedFont.SymbolAtlas;
        // Pictures are left out of shadow and outline passes.
        if (quads.HasOnlyLetters || !isFront || atlas?.Find(text.Pictures[letter.Picture].Sprite) is not { } sprite)
            return;
        Vector2 size = layout.PictureSize(letter);
        float descent = layout.SizeOf(letter) * UsedFont.Tables.Descent;
        // The bottom edge lies one descent below the baseline. White keeps the picture's own
        // colours, and only the text's alpha carries over.
        quads.Add(new(new Vector2(pen.x, pen.y - descent), size), atlas.UvOf(sprite), Color.White.WithAlpha(color.a));
    }

    private void FillRule(QuadBuffer quads, float x, float y, float width, float size, Color color)
    {
        // Never thinner than one unit: a line size of 32 gives 2, and 16 or less gives 1.
        float thickness = MathF.Max(1f, size / 16f);
        // Takes its colour from a single point of the glyph texture, so rules go into the same
        // quads as letters.
        quads.AddLetter(
            new(x, y - thickness / 2f, width, thickness),
            new(World.Glyphs.White, Vector2.Zero),
            color,
            color
        );
    }

    private void Change<T>(ref T field, T value)
    {
        // An equal value returns early, so setting a property again causes no redraw.
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        NoteChange();
    }
}
