/*
 * Paints the panels, buttons, bars and battle controls, and packs them with the icons, signs and
 * portraits into one atlas. Atlas is the entry point: it runs through the groups, adds every
 * sprite to an AtlasMaker and returns the picture with its description. Plain, Toned and Battle
 * list the sprites of this class, and methods such as Slice, Key and Pill paint the kinds that
 * occur in several colours or sizes. These paint from back to front, so the order of their Paint
 * calls matters. Many widths are multiples of picture.Pixel, which ties them to the pixel grid
 * instead of the size of the picture.
 */
using Engine;
using static Art.Areas;

namespace Art;

/// <summary>The parts that panels are built of. Those in white and grey are tinted where they are used.</summary>
public static class Interface
{
    /// <summary>
    /// The same tone as the outline of the icons, which has its own constant in Icons; change both
    /// to keep them alike.
    /// </summary>
    private static readonly Color Ink = Palette.Hex("2E2547");

    public static (byte[] Png, string Description) Atlas()
    {
        var atlas = new AtlasMaker(1024);
        IEnumerable<Sprite>[] groups =
        [
            Plain(),
            Toned(),
            Battle(),
            Icons.All(),
            StatusIcons.All(),
            MapSigns.All(),
            Portraits.All(),
        ];
        // The iterators of this class paint only now, while they are being read. Names must differ
        // between all groups, as nothing here checks for duplicates.
        foreach (Sprite sprite in groups.SelectMany(static group => group))
            atlas.Add(sprite);
        return atlas.Make("Ui");
    }

    private static IEnumerable<Sprite> Plain()
    {
        yield return new("White", new Picture(4, 4).Fill(static _ => Color.White));
        yield return Slice("Panel", 64, 22, 0.62f, Palette.Hex("E4E4EE"), Color.White, Palette.Hex("A9ABC2"));
        yield return Inset("PanelInset", 48, 16, 0.5f);
        yield return Key("Button", 64, 22, Palette.Hex("C9CBDD"), Color.White, Palette.Hex("8F92AE"));
        yield return Pressed("ButtonPressed", 64, 22, Palette.Hex("D6D8E6"), Palette.Hex("BFC1D4"));
        yield return Inset("InputField", 48, 14, 0.4f);
        yield return Inset("Toggle", 48, 14, 0.42f);
        yield return new(
            "ToggleMark",
            new Picture(48, 48).Paint(
                Line(-0.42f, 0f, -0.12f, -0.32f, 0.14f).Or(Line(-0.12f, -0.32f, 0.46f, 0.36f, 0.14f)),
                Color.White
            )
        );
        yield return new(
            "Radio",
            new Picture(48, 48)
                .Paint(Circle(0f, 0f, 0.92f), Palette.Hex("9B9DB8"))
                .Paint(Circle(0f, -0.03f, 0.78f), Palette.Hex("EDEEF6"))
        );
        yield return new("RadioMark", new Picture(48, 48).Paint(Circle(0f, 0f, 0.46f), Color.White));
        yield return Inset("SliderTrack", 32, 14, 0.9f);
        yield return Pill("SliderFill", 32, 14, Palette.Hex("CFCFDD"), Color.White);
        yield return new(
            "SliderThumb",
            new Picture(56, 56)
                .Paint(Circle(0f, -0.08f, 0.84f), _ => Ink.WithAlpha(0.3f), 0.2f)
                .Paint(Circle(0f, 0f, 0.82f), Palette.Hex("9B9DB8"))
                .Paint(
                    Circle(0f, 0.03f, 0.7f),
                    static point => Color.Lerp(Palette.Hex("D9DAE8"), Color.White, point.y + 0.5f)
                )
        );
        yield return Inset("ScrollTrack", 24, 10, 0.9f);
        yield return Pill("ScrollThumb", 24, 10, Palette.Hex("CFCFDD"), Color.White);
        // The opacity is half its maximum on the edge of the box and fades to nothing 0.5 / 1.35 =
        // 0.37 outside it. As 0.6 + 0.37 = 0.97, the shadow ends before the picture does. The
        // border of 30 leaves 4 of the 64 pixels as the middle slice.
        yield return new(
            "Shadow",
            new Picture(64, 64).Fill(static point =>
                Color.Black.WithAlpha(0.55f * Ease(0.5f - Box(0f, 0f, 0.6f, 0.6f, 0.4f)(point) * 1.35f))
            ),
            30
        );
        yield return new("Circle", new Picture(128, 128).Paint(Circle(0f, 0f, 0.97f), Color.White));
        yield return new("Ring", new Picture(128, 128).Paint(Circle(0f, 0f, 0.9f).Rim(0.12f), Color.White));
        // Squaring makes the light fall off quickly: halfway to the edge it is down to a quarter.
        yield return new(
            "Glow",
            new Picture(96, 96).Fill(static point =>
                Color.White.WithAlpha(Mathf.Pow(Mathf.Clamp01(1f - point.Magnitude), 2f))
            )
        );
        // Brightest on the edge of the box and fading to both sides within 0.36, so it ends at
        // 0.98, just inside the picture.
        yield return new(
            "GlowFrame",
            new Picture(64, 64).Fill(static point =>
                Color.White.WithAlpha(
                    Mathf.Pow(Mathf.Clamp01(1f - MathF.Abs(Box(0f, 0f, 0.62f, 0.62f, 0.4f)(point)) / 0.36f), 2f)
                )
            ),
            30
        );
    }

    private static IEnumerable<Sprite> Toned()
    {
        yield return Slice(
            "PanelNavy",
            64,
            22,
            0.62f,
            Palette.Hex("2B2F5E"),
            Palette.Hex("3D447F"),
            Palette.Hex("7079C4")
        );
        yield return Slice(
            "PanelCream",
            64,
            22,
            0.62f,
            Palette.Hex("F7E6C6"),
            Palette.Hex("FFF8E8"),
            Palette.Hex("D6A463")
        );
        // An edge with no opacity makes Slice leave out the shadow and the border, which would
        // otherwise show through this translucent board.
        yield return Slice(
            "PanelDark",
            48,
            18,
            0.6f,
            Palette.Hex("1D1B38").WithAlpha(0.72f),
            Palette.Hex("2A2850").WithAlpha(0.72f),
            Palette.Hex("1D1B38").WithAlpha(0f)
        );
        (string Name, string Low, string High, string Edge)[] tones =
        [
            ("Gold", "F59B2D", "FFD75A", "B5601C"),
            ("Blue", "3A74DB", "6FC0FF", "274A9E"),
            ("Green", "4FA83F", "A4E060", "2F7536"),
            ("Red", "D63E45", "FF8A72", "94283C"),
            ("Violet", "7C4FCB", "BE93F7", "512F94"),
        ];
        // Every tone yields a pair whose names belong together, such as ButtonGold and
        // ButtonGoldPressed. The pressed one takes both its colours from Low, so it is darker than
        // the raised one.
        foreach ((string name, string low, string high, string edge) in tones)
        {
            yield return Key("Button" + name, 64, 22, Palette.Hex(low), Palette.Hex(high), Palette.Hex(edge));
            yield return Pressed($"Button{name}Pressed", 64, 22, Palette.Hex(low), Palette.Hex(low).Deeper(0.1f));
        }
        yield return Ribbon();
    }

    private static IEnumerable<Sprite> Battle()
    {
        // The ground gets denser outwards, from an opacity of 0.28 in the middle to about 0.41 at
        // the rim. One arrow head at the top is repeated at steps of 90 degrees.
        yield return new(
            "JoystickRing",
            new Picture(224, 224)
                .Paint(
                    Circle(0f, 0f, 0.94f),
                    static point => Palette.Hex("1D1B38").WithAlpha(0.28f + 0.14f * point.Magnitude)
                )
                .Paint(Circle(0f, 0f, 0.93f).Rim(0.045f), Color.White.WithAlpha(0.75f))
                .Paint(
                    Polygon(new(0f, 0.84f), new(-0.1f, 0.73f), new(0.1f, 0.73f)).Around(4),
                    Color.White.WithAlpha(0.8f)
                )
        );
        // The outer face is lightest at the top and the inner one at the bottom, which makes the
        // middle look hollow.
        yield return new(
            "JoystickKnob",
            new Picture(112, 112)
                .Paint(Circle(0f, -0.07f, 0.88f), _ => Ink.WithAlpha(0.35f), 0.14f)
                .Paint(Circle(0f, 0f, 0.86f), Palette.Hex("8086B8"))
                .Paint(
                    Circle(0f, 0.02f, 0.78f),
                    static point => Color.Lerp(Palette.Hex("C6CBEA"), Color.White, point.y * 0.6f + 0.5f)
                )
                .Paint(
                    Circle(0f, 0f, 0.46f),
                    static point => Color.Lerp(Color.White, Palette.Hex("C6CBEA"), point.y * 0.9f + 0.5f)
                )
        );
        yield return Round("RoundAttack", 168, "D6413C", "FF9A5C");
        yield return Round("RoundSkill", 128, "3466C9", "72C6FF");
        yield return Round("RoundResting", 128, "1F2C54", "3A5482");
        yield return Round("RoundItem", 112, "5A9C3A", "B4E36A");
        yield return Round("RoundPlain", 112, "9A9CBA", "F4F5FB");
        // Its radius of 0.84 covers the face of the buttons from Round, which ends at 0.77, and
        // most of the light ring up to 0.86.
        yield return new(
            "RoundMask",
            new Picture(128, 128).Paint(Circle(0f, 0f, 0.84f), Palette.Hex("15132B").WithAlpha(0.62f))
        );
        yield return Table("HP_Mine", "2F7536", "1B3F2C");
        yield return Table("HP_Enemy", "94283C", "4A1B2E");
        yield return Pill("HP_Fill", 24, 10, Palette.Hex("C4C4D2"), Color.White);
        // On wide pictures, x goes as far as the width divided by the height, here 256 / 28 =
        // 9.14, so the box of 9.1 nearly fills it.
        yield return new("HP_Long", new Picture(256, 28).Paint(Box(0f, 0f, 9.1f, 0.96f, 0.9f), Color.White));
        // As wide as the bar that it divides, with a line at its end. Scaled down and repeated, the lines get thinner.
        yield return new(
            "HP_Ticks",
            new Picture(300, 18).Paint(Box(15.8f, 0f, 0.8f, 1f), Palette.Hex("15132B").WithAlpha(0.6f))
        );
        (string Branch, string Low, string High)[] branches =
        [
            ("A", "E8862B", "FFD662"),
            ("B", "3B7FE0", "7FD4FF"),
            ("C", "7C4FCB", "D3A8FF"),
            ("D", "3F9E4A", "B8EE70"),
        ];
        yield return Pill("XP_Bar", 24, 10, Palette.Hex("E8862B"), Palette.Hex("FFD662"));
        yield return Pill("XP_Bg", 24, 10, Palette.Hex("241F40"), Palette.Hex("15132B"));
        foreach ((string branch, string low, string high) in branches)
        {
            yield return Pill("XP_Bar_" + branch, 24, 10, Palette.Hex(low), Palette.Hex(high));
            // Both colours come from Low, with the stronger darkening at the top, so that the
            // background looks sunken beside its bar.
            yield return Pill("XP_Bg_" + branch, 24, 10, Palette.Hex(low).Deeper(0.7f), Palette.Hex(low).Deeper(0.8f));
        }
    }

    /// <summary>
    /// A smooth step with level ends: 0.25 gives 0.16 and 0.5 stays 0.5. Values beyond 0 and 1 are
    /// clamped first, since the curve would turn back there.
    /// </summary>
    private static float Ease(float t)
    {
        t = Mathf.Clamp01(t);
        return t * t * (3f - 2f * t);
    }

    /// <summary>A board with a border, a light upper edge and a soft shadow below.</summary>
    private static Sprite Slice(string name, int size, int border, float round, Color low, Color high, Color edge)
    {
        var picture = new Picture(size, size);
        float line = picture.Pixel * 3f;
        if (edge.a > 0f)
        {
            picture
                .Paint(Box(0f, -0.04f, 0.94f, 0.92f, round), _ => Ink.WithAlpha(0.35f), picture.Pixel * 4f)
                .Paint(Box(0f, 0.04f, 0.92f, 0.9f, round), edge);
        }
        // Half sizes and rounding shrink by the same amount, so the border is equally wide along
        // the sides and around the corners.
        Area inner = Box(0f, 0.04f, 0.92f - line, 0.9f - line, round - line);
        picture.Paint(inner, point => Color.Lerp(low, high, point.y * 0.5f + 0.5f));
        // Removing a copy moved down by two pixels leaves a strip of light at the top. Its
        // strength follows the opacity of the board: 0.72 gives 0.25 instead of 0.35.
        picture.Paint(inner.Without(inner.Move(0f, -picture.Pixel * 2f)), Color.White.WithAlpha(0.35f * high.a));
        return new(name, picture, border);
    }

    /// <summary>A key cap that is raised from its base, so that it can look pressed.</summary>
    private static Sprite Key(string name, int size, int border, Color low, Color high, Color edge)
    {
        var picture = new Picture(size, size);
        float pixel = picture.Pixel;
        picture
            .Paint(Box(0f, -0.03f, 0.94f, 0.94f, 0.56f), _ => Ink.WithAlpha(0.35f), pixel * 3f)
            .Paint(Box(0f, 0f, 0.92f, 0.93f, 0.56f), edge);
        // The face is moved up by 3 pixels and is 5 less in half height. The base therefore shows
        // 5 - 3 = 2 pixels at the top, 2 at the sides and 5 + 3 = 8 at the bottom, which is the
        // visible height of the key.
        Area face = Box(0f, pixel * 3f, 0.92f - pixel * 2f, 0.93f - pixel * 5f, 0.5f);
        picture.Paint(face, point => Color.Lerp(low, high, point.y * 0.62f + 0.5f));
        picture.Paint(face.Without(face.Move(0f, -pixel * 2.5f)), _ => Color.White.WithAlpha(0.6f), pixel * 1.5f);
        return new(name, picture, border);
    }

    private static Sprite Pressed(string name, int size, int border, Color low, Color high)
    {
        var picture = new Picture(size, size);
        float pixel = picture.Pixel;
        // Keeps the lower edge of Key at -0.93 but lowers the upper one by 3 pixels, so the button
        // seems to sink when the two pictures are swapped.
        Area face = Box(0f, -pixel * 1.5f, 0.92f, 0.93f - pixel * 1.5f, 0.56f);
        picture
            .Paint(face, low.Deeper(0.45f))
            .Paint(face.Grow(-pixel * 2f), point => Color.Lerp(low, high, point.y * 0.6f + 0.5f));
        Area inner = face.Grow(-pixel * 2f);
        // The same cut as for a light edge, but in dark ink: a shadow that the rim casts onto the
        // sunken face.
        picture.Paint(inner.Without(inner.Move(0f, -pixel * 3f)), _ => Ink.WithAlpha(0.3f), pixel * 2f);
        return new(name, picture, border);
    }

    /// <summary>
    /// The gradient runs against that of raised parts, with the darker tone at the top, which makes
    /// the field look hollow.
    /// </summary>
    private static Sprite Inset(string name, int size, int border, float round)
    {
        var picture = new Picture(size, size);
        float pixel = picture.Pixel;
        Area hole = Box(0f, 0f, 1f - pixel, 1f - pixel, round);
        picture
            .Paint(hole, Palette.Hex("8D8FAB"))
            .Paint(
                hole.Grow(-pixel * 1.5f),
                static point => Color.Lerp(Palette.Hex("ECEDF5"), Palette.Hex("CFD1E0"), point.y * 0.5f + 0.5f)
            );
        return new(name, picture, border);
    }

    private static Sprite Pill(string name, int size, int border, Color low, Color high)
    {
        var picture = new Picture(size, size);
        float pixel = picture.Pixel;
        // The rounding stays below the half size, so the sides keep a short straight stretch.
        // Callers must give a border that holds the round ends.
        Area pill = Box(0f, 0f, 1f - pixel / 2f, 1f - pixel / 2f, 0.7f);
        picture.Paint(pill, point => Color.Lerp(low, high, point.y * 0.5f + 0.5f));
        picture.Paint(Box(0f, 0.45f, 0.75f, 0.16f, 0.16f), Color.White.WithAlpha(0.35f));
        return new(name, picture, border);
    }

    /// <summary>The frame that a hit-point bar lies in.</summary>
    private static Sprite Table(string name, string edge, string ground)
    {
        // Three layers of one shape, each smaller than the one before, leave an ink line and a
        // coloured rim around the ground. The border of 13 keeps 6 of the 32 pixels as the middle
        // slice.
        var picture = new Picture(32, 32);
        Area frame = Box(0f, 0f, 0.97f, 0.97f, 0.6f);
        picture
            .Paint(frame, Ink)
            .Paint(frame.Grow(-0.1f), Palette.Hex(edge))
            .Paint(frame.Grow(-0.22f), Palette.Hex(ground));
        return new(name, picture, 13);
    }

    private static Sprite Round(string name, int size, string low, string high)
    {
        var picture = new Picture(size, size);
        Color deep = Palette.Hex(low);
        Color light = Palette.Hex(high);
        // From back to front: shadow, ink rim, light ring, dark groove, face and gloss. The face
        // sits 0.02 lower than the groove, so the groove is 0.04 wide at the top and vanishes at
        // the bottom. The gloss fades downwards, from an opacity of 0.46 at its top, 0.66, to 0.13
        // at its lower end.
        picture
            .Paint(Circle(0f, -0.06f, 0.92f), _ => Ink.WithAlpha(0.4f), 0.1f)
            .Paint(Circle(0f, 0f, 0.92f), Ink)
            .Paint(Circle(0f, 0f, 0.86f), point => Color.Lerp(deep.Lighter(0.1f), Palette.Milk, point.y * 0.5f + 0.5f))
            .Paint(Circle(0f, 0f, 0.77f), deep.Deeper(0.35f))
            .Paint(Circle(0f, -0.02f, 0.75f), point => Color.Lerp(deep, light, point.y * 0.62f + 0.45f))
            .Paint(Oval(0f, 0.42f, 0.5f, 0.24f), point => Color.White.WithAlpha(Mathf.Clamp01(point.y * 0.7f)), 0.1f);
        return new(name, picture);
    }

    private static Sprite Ribbon()
    {
        var picture = new Picture(192, 64);
        Color low = Palette.Hex("C93646");
        Color high = Palette.Hex("FF7F6B");
        // The picture is three times as wide as high, so x runs from -3 to 3, and the tails with
        // their line end at 2.96. The corner at 2.5 cuts the notch. The inner ends at 1.5 are
        // hidden by the middle, which reaches 2.25 and is painted later.
        Area tails = Polygon(
                new(1.5f, 0.42f),
                new(2.9f, 0.42f),
                new(2.5f, -0.22f),
                new(2.9f, -0.86f),
                new(1.5f, -0.86f)
            )
            .AndMirror();
        Area middle = Box(0f, 0.12f, 2.25f, 0.7f, 0.12f);
        picture
            .Paint(tails.Grow(0.06f), Ink)
            .Paint(tails, low.Deeper(0.25f))
            .Paint(middle.Grow(0.06f), Ink)
            .Paint(middle, point => Color.Lerp(low, high, point.y * 0.6f + 0.4f))
            .Paint(Box(0f, 0.62f, 2.15f, 0.05f, 0.05f), Color.White.WithAlpha(0.5f));
        return new("Ribbon", picture);
    }
}
