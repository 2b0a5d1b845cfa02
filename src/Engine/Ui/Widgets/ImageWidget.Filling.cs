/*
 * Turns the picture of an image widget into quads in the buffer. Fill picks a way by Kind, and
 * each way works on two rectangles in step: the area of the widget and the matching part of the
 * texture. Sliced pictures are split into a grid of nine, whose parts can go on to the tiling
 * code. Radial fills walk round a unit square from corner to corner, and their last step maps
 * those fractions onto both rectangles.
 */
namespace Engine;

// The rectangles of each kind of picture.
public abstract partial class ImageWidget
{
    private const int MaxTiles = 4096;

    protected override void Fill(QuadBuffer quads)
    {
        Color color = FinalColor;
        switch (Kind)
        {
            case ImageKind.Simple:
                quads.Add(Area, Uv, color);
                break;
            case ImageKind.Sliced:
            case ImageKind.Advanced:
                // Only the area is shortened, not the texture part, so the borders keep their size
                // while the middle gives way.
                FillSliced(quads, Shorten(Area, 1f), color);
                break;
            case ImageKind.Tiled:
                FillTiled(quads, Area, Uv, NaturalSize, color);
                break;
            case ImageKind.Filled when FillDirection is FillDirection.Horizontal or FillDirection.Vertical:
                // Area and texture part lose the same share, so the picture is cut off and not
                // squeezed.
                quads.Add(Shorten(Area, 1f), Shorten(Uv, 1f), color);
                break;
            case ImageKind.Filled:
                FillRadial(quads, color);
                break;
        }
    }

    /// <summary>The part of a rectangle that the fill amount leaves.</summary>
    private Rect Shorten(Rect all, float whole)
    {
        float amount = FillAmount * whole;
        // Any direction but Vertical shortens the width, even a radial one on a sliced picture. At
        // a width of 200 and an amount of 0.25, 50 remain, beginning at x + 150 when inverted.
        if (FillDirection == FillDirection.Vertical)
        {
            float height = all.height * amount;
            return new(all.x, IsFillInverted ? all.y + all.height - height : all.y, all.width, height);
        }
        float width = all.width * amount;
        return new(IsFillInverted ? all.x + all.width - width : all.x, all.y, width, all.height);
    }

    private void FillSliced(QuadBuffer quads, Rect area, Color color)
    {
        Vector4 border = Border;
        Vector2 natural = NaturalSize;
        if (natural.x <= 0f || natural.y <= 0f || area.width <= 0f || area.height <= 0f)
            return;
        // In a widget smaller than the borders, the borders shrink.
        float shrinkX = MathF.Min(1f, area.width / MathF.Max(border.x + border.z, 1f));
        // The 1 avoids dividing by zero without borders. Borders of 20 and 20 in a height of 30
        // give 0.75: each becomes 15 and the middle row vanishes.
        float shrinkY = MathF.Min(1f, area.height / MathF.Max(border.y + border.w, 1f));
        Span<float> x = [area.x, area.x + border.x * shrinkX, area.XMax - border.z * shrinkX, area.XMax];
        Span<float> y = [area.y, area.y + border.y * shrinkY, area.YMax - border.w * shrinkY, area.YMax];
        Rect uv = Uv;
        // Texture share per unit of natural size. The cuts in the texture use the full borders
        // even where the drawn ones shrink, so these are squeezed, not cropped.
        float pixelU = uv.width / natural.x;
        float pixelV = uv.height / natural.y;
        Span<float> u = [uv.x, uv.x + border.x * pixelU, uv.XMax - border.z * pixelU, uv.XMax];
        Span<float> v = [uv.y, uv.y + border.y * pixelV, uv.YMax - border.w * pixelV, uv.YMax];
        for (int row = 0; row < 3; row++)
        {
            for (int column = 0; column < 3; column++)
            {
                Rect part = Rect.MinMax(x[column], y[row], x[column + 1], y[row + 1]);
                Rect partUv = Rect.MinMax(u[column], v[row], u[column + 1], v[row + 1]);
                if (part.width <= 0f || part.height <= 0f)
                    continue;
                // Hidden matches neither branch below and draws nothing. A tile has the part's own
                // natural size: a picture 64 wide with borders of 10 gives a middle tile of 44.
                PartKind partKind = KindOf(column, row);
                if (partKind == PartKind.Tiled)
                    FillTiled(quads, part, partUv, new(partUv.width / pixelU, partUv.height / pixelV), color);
                else if (partKind == PartKind.Stretched)
                    quads.Add(part, partUv, color);
            }
        }
    }

    /// <summary>
    /// Row 0 is the lowest, since y grows upwards. Corners have no setting and stay stretched.
    /// </summary>
    private PartKind KindOf(int column, int row)
    {
        if (Kind != ImageKind.Advanced)
            return PartKind.Stretched;
        return (column, row) switch
        {
            (1, 1) => CenterKind,
            (0, 1) => LeftKind,
            (2, 1) => RightKind,
            (1, 0) => BottomKind,
            (1, 2) => TopKind,
            _ => PartKind.Stretched,
        };
    }

    /// <summary>Repeats the picture from the lower left. Tiles at the right and upper edge are cut off.</summary>
    private static void FillTiled(QuadBuffer quads, Rect area, Rect uv, Vector2 tile, Color color)
    {
        // Falls back to one stretched quad. This also protects the loops below, which would not
        // end with a step of 0.
        if (tile.x < 1f || tile.y < 1f || area.width / tile.x * (area.height / tile.y) > MaxTiles)
        {
            quads.Add(area, uv, color);
            return;
        }
        // The 0.01 keeps a rounding remainder from adding a sliver of a tile.
        for (float y = 0f; y < area.height - 0.01f; y += tile.y)
        {
            float height = MathF.Min(tile.y, area.height - y);
            for (float x = 0f; x < area.width - 0.01f; x += tile.x)
            {
                float width = MathF.Min(tile.x, area.width - x);
                var part = new Rect(area.x + x, area.y + y, width, height);
                // A cut tile shows the same share of the texture: with tiles of 40 on a width of
                // 100, the third is 20 wide and takes half of it.
                var partUv = new Rect(uv.x, uv.y, uv.width * width / tile.x, uv.height * height / tile.y);
                quads.Add(part, partUv, color);
            }
        }
    }

    /// <summary>A fan from the point of turning to the edges; one triangle between each two corners.</summary>
    private void FillRadial(QuadBuffer quads, Color color)
    {
        // Angles go clockwise from the top; 1 is a full turn.
        (Vector2 hub, float start, float sweep) = FillDirection switch
        {
            FillDirection.Radial90 => (new Vector2(0f, 0f), 0f, 0.25f),
            FillDirection.Radial180 => (new Vector2(0.5f, 0f), -0.25f, 0.5f),
            _ => (new Vector2(0.5f, 0.5f), 0f, 1f),
        };
        // Inverting keeps the far end instead: half a turn filled to 0.25 covers -0.25 to -0.125,
        // or 0.125 to 0.25 when inverted.
        float end = start + sweep * FillAmount;
        if (IsFillInverted)
            (start, end) = (start + sweep - sweep * FillAmount, start + sweep);
        float from = start;
        while (from < end - 1e-5f)
        {
            // Stops at each corner, as a triangle reaching past one would cut it off. Half of a
            // full turn goes 0, 0.125, 0.375, 0.5.
            float to = MathF.Min(NextCorner(hub, from), end);
            Vector2 first = EdgeAt(hub, from);
            Vector2 second = EdgeAt(hub, to);
            AddTriangle(quads, hub, first, second, color);
            from = to;
        }
    }

    private static float NextCorner(Vector2 hub, float after)
    {
        float next = after + 0.5f;
        for (int i = 0; i < 4; i++)
        {
            Vector2 way = new Vector2(i & 1, i >> 1) - hub;
            if (way == Vector2.Zero)
                continue;
            // Passing x before y makes 0 point up and angles grow clockwise.
            float turn = Mathf.Atan2(way.x, way.y) / (2f * Mathf.Pi);
            float ahead = Mathf.Repeat(turn - after, 1f);
            // Skips the corner just reached, which rounding may put slightly ahead or almost a
            // full turn away.
            if (ahead > 1e-4f && ahead < 0.9999f)
                next = MathF.Min(next, after + ahead);
        }
        return next;
    }

    /// <summary>Where a direction from the hub leaves the unit square.</summary>
    private static Vector2 EdgeAt(Vector2 hub, float turn)
    {
        float x = Mathf.Sin(turn * 2f * Mathf.Pi);
        float y = Mathf.Cos(turn * 2f * Mathf.Pi);
        float reachX =
            x > 1e-5f ? (1f - hub.x) / x
            : x < -1e-5f ? -hub.x / x
            : float.MaxValue;
        // A direction almost parallel to a side never meets it. Without this limit, a tiny
        // negative y from rounding at hub.y 0 would give a reach of 0.
        float reachY =
            y > 1e-5f ? (1f - hub.y) / y
            : y < -1e-5f ? -hub.y / y
            : float.MaxValue;
        float reach = MathF.Min(reachX, reachY);
        return hub + new Vector2(x, y) * reach;
    }

    private void AddTriangle(QuadBuffer quads, Vector2 a, Vector2 b, Vector2 c, Color color)
    {
        Rect area = Area;
        Rect uv = Uv;
        // The third corner is repeated because the buffer takes four; the quad's other half has no
        // area.
        quads.Add(
            [At(area, a), At(area, b), At(area, c), At(area, c)],
            [At(uv, a), At(uv, b), At(uv, c), At(uv, c)],
            color
        );

        static Vector2 At(Rect rect, Vector2 part) => new(rect.x + rect.width * part.x, rect.y + rect.height * part.y);
    }
}
