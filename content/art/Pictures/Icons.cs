/*
 * Paints icons from shapes given in code and returns them as named sprites. All gathers the
 * groups, whose entries end in one of two methods: Icon, for coloured pictures with shadow,
 * outline and light, or Sign, for plain white ones that get their colour later. An icon is a list
 * of Patch values that are painted in the order given, so a later patch covers an earlier one.
 * Potion, ClassBadge and Blade build such lists for icons that differ only in a few values. The
 * names end up in the description of the atlas.
 */
using Engine;
using static Art.Areas;

namespace Art;

/// <summary>Icons with a dark outline, a soft fall of colour and a light from above.</summary>
public static class Icons
{
    /// <summary>
    /// With 96 pixels for the range from -1 to 1, one unit is 48 pixels, so the line of 0.085 in
    /// Icon is about 4 pixels wide.
    /// </summary>
    private const int Size = 96;
    /// <summary>
    /// Also fills dark openings, such as the eyes of the skull and the keyhole, so that they match
    /// the line around the icon.
    /// </summary>
    private static readonly Color Outline = Palette.Hex("2E2547");
    private static readonly Color SteelLow = Palette.Hex("8FA0BF");
    private static readonly Color SteelHigh = Palette.Hex("F4F8FF");
    private static readonly Color GoldLow = Palette.Hex("F29A2E");
    private static readonly Color GoldHigh = Palette.Hex("FFE67A");

    /// <summary>One colour area of an icon.</summary>
    private readonly record struct Patch(Area Area, Color Low, Color High, bool HasLine = true);

    /// <summary>
    /// The spreads run the groups to their end, so each call paints the icons anew. The order here
    /// doesn't decide the place in the atlas, because AtlasMaker sorts by height and name.
    /// </summary>
    public static IEnumerable<Sprite> All() =>
        [
            .. Treasures(),
            .. Weapons(),
            .. Elements(),
            .. Belongings(),
            .. Hits(),
            .. Places(),
            .. Enumerable.Range(1, 4).Select(ClassBadge),
            .. Signs(),
            .. Lessons(),
            .. Controls(),
        ];

    private static IEnumerable<Sprite> Treasures()
    {
        // Growing a polygon rounds its outer corners, because the points at a fixed distance from
        // a corner form an arc. The 0.02 takes the sharpness off the tips.
        yield return Icon("Star", new Patch(Star(0.86f, 5, 0.52f).Grow(0.02f), GoldLow, GoldHigh));
        yield return Icon("Heart", new Patch(Heart(0.9f), Palette.Hex("D42F4B"), Palette.Hex("FF7F7A")));
        // Only the outer disc has a line. The inner disc and the star lie wholly within it, so
        // they need no part in the shadow and get no outline or light of their own.
        yield return Icon(
            "Coin",
            new Patch(Circle(0f, 0f, 0.84f), GoldLow, GoldHigh),
            new Patch(Circle(0f, 0f, 0.64f), Palette.Hex("E98A24"), Palette.Hex("F8B93F"), false),
            new Patch(Star(0.5f, 5, 0.5f).Grow(0.03f), GoldHigh, Palette.Hex("FFF3B8"), false)
        );
        // Colours follow the height in the picture, not in the patch. The upper facet lies between
        // 0.26 and 0.55 once Icon has scaled it, so it shows only the stretch from about 66 to 83
        // percent between its two colours.
        yield return Icon(
            "Gem",
            new Patch(
                Polygon(new(-0.5f, 0.7f), new(0.5f, 0.7f), new(0.86f, 0.25f), new(0f, -0.8f), new(-0.86f, 0.25f)),
                Palette.Hex("2A77D8"),
                Palette.Hex("8FE4FF")
            ),
            new Patch(
                Polygon(new(-0.34f, 0.25f), new(0.34f, 0.25f), new(0f, -0.74f)),
                Palette.Hex("55B4F2"),
                Palette.Hex("D6F8FF"),
                false
            ),
            new Patch(
                Polygon(new(-0.4f, 0.62f), new(0.4f, 0.62f), new(0.3f, 0.3f), new(-0.3f, 0.3f)),
                Palette.Hex("9BE6FF"),
                Palette.Hex("F0FDFF"),
                false
            )
        );
    }

    private static IEnumerable<Sprite> Weapons()
    {
        yield return Icon("Sword", [.. Blade(45f)]);
        // The first blade leans to the upper left. The second leans to the upper right and is
        // painted later, so it crosses over the first.
        yield return Icon("Attack", [.. Blade(45f), .. Blade(-45f)]);
        // The parts are laid out for a bow that points straight up, and each is then turned by the
        // same 45 degrees, so a new angle must be set in all four. The string comes first so that
        // the wood hides its ends.
        yield return Icon(
            "Bow",
            new Patch(BowString().Turn(45f), Palette.Hex("E4D3B4"), Palette.Milk),
            new Patch(BowWood().Turn(45f), Palette.Hex("8A4A2C"), Palette.Hex("E0A05E")),
            new Patch(Line(0f, -0.5f, 0f, 0.56f, 0.055f).Turn(45f), Palette.Hex("B06A38"), Palette.Hex("F0C080")),
            new Patch(Polygon(new(-0.2f, 0.54f), new(0.2f, 0.54f), new(0f, 0.98f)).Turn(45f), SteelLow, SteelHigh)
        );
        // Upright, the rod would not fit: its end at -1.04 less the radius of 0.085, scaled by
        // 0.88, is -0.99, and the outline would pass the edge. On the diagonal that end lies only
        // about 0.74 from the centre in either direction. The cross-piece is mirrored before it is
        // turned, so that the rod is its mirror axis.
        yield return Icon(
            "Staff",
            new Patch(Line(0f, -1.04f, 0f, 0.1f, 0.085f).Turn(45f), Palette.Hex("8A4A2C"), Palette.Hex("D89A5E")),
            new Patch(
                Polygon(new(-0.34f, 0.52f), new(0f, 0.98f), new(0.34f, 0.52f), new(0f, 0.08f)).Turn(45f),
                Palette.Hex("2A77D8"),
                Palette.Hex("A5F0FF")
            ),
            new Patch(
                Polygon(new(-0.13f, 0.54f), new(0f, 0.8f), new(0.13f, 0.54f), new(0f, 0.26f)).Turn(45f),
                Palette.Hex("8FE4FF"),
                Color.White,
                false
            ),
            new Patch(Line(0f, 0.02f, 0.3f, 0.16f, 0.075f).AndMirror().Turn(45f), GoldLow, GoldHigh)
        );
        // The box and the polygon overlap from -0.22 to 0.1, a height of 0.32. Grow acts on both
        // parts of the union separately, so shrinking by more than 0.16 would open a gap between
        // them. The 0.15 used below stays just under that.
        Area shield = Box(0f, 0.28f, 0.7f, 0.5f, 0.14f)
            .Or(Polygon(new(-0.7f, 0.1f), new(0.7f, 0.1f), new(0.5f, -0.42f), new(0f, -0.84f), new(-0.5f, -0.42f)));
        // The cross is limited by the same shrunken shape as the blue field, which trims the lower
        // corners of its upright where the shield narrows.
        yield return Icon(
            "Shield",
            new Patch(shield, SteelLow, SteelHigh),
            new Patch(shield.Grow(-0.15f), Palette.Hex("2A62C8"), Palette.Hex("62B5FF"), false),
            new Patch(
                Box(0f, 0f, 0.09f, 0.62f).Or(Box(0f, 0.2f, 0.52f, 0.09f)).And(shield.Grow(-0.15f)),
                GoldLow,
                GoldHigh,
                false
            )
        );
        // The sole and the cuff are patches with lines, painted over the boot, so dark borders
        // appear where they meet it. The two strokes at the left have no line and are therefore
        // missing from the shadow too.
        yield return Icon(
            "Boots",
            new Patch(
                Box(-0.18f, 0.2f, 0.3f, 0.56f, 0.1f).Or(Box(0.12f, -0.36f, 0.62f, 0.26f, 0.22f)),
                Palette.Hex("A5562D"),
                Palette.Hex("E99A55")
            ),
            new Patch(Box(0.12f, -0.62f, 0.68f, 0.1f, 0.05f), Palette.Hex("54304A"), Palette.Hex("7A4658")),
            new Patch(Box(-0.18f, 0.66f, 0.38f, 0.14f, 0.08f), Palette.Hex("F0D9B0"), Palette.Hex("FFF6E0")),
            new Patch(
                Line(-0.92f, 0.1f, -0.62f, 0.1f, 0.05f).Or(Line(-0.96f, -0.16f, -0.66f, -0.16f, 0.05f)),
                Palette.Milk,
                Palette.Milk,
                false
            )
        );
    }

    private static IEnumerable<Sprite> Elements()
    {
        Area flame = Flame();
        // The inner flame is the outer one at 0.6 of its size. It is scaled before it is moved, so
        // the shift is the full 0.26; the other way round it would shrink to 0.156. Its lowest
        // point is then -0.82 * 0.6 - 0.26 = -0.75, just above the outer one at -0.82.
        yield return Icon(
            "Fire",
            new Patch(flame, Palette.Hex("E2392F"), Palette.Hex("FF9A3C")),
            new Patch(flame.Scale(0.6f).Move(0f, -0.26f), Palette.Hex("FFB23A"), Palette.Hex("FFF0A0"), false)
        );
        // The bar runs through the centre and has branches at both ends, so turns of 0, 120 and
        // 240 degrees already give six arms, 60 degrees apart.
        yield return Icon(
            "Ice",
            new Patch(
                Line(0f, -0.76f, 0f, 0.76f, 0.08f)
                    .Or(Line(0f, 0.44f, 0.24f, 0.66f, 0.07f).AndMirror())
                    .Or(Line(0f, -0.44f, 0.24f, -0.66f, 0.07f).AndMirror())
                    .Around(3),
                Palette.Hex("4FA9F0"),
                Palette.Hex("DFF9FF")
            )
        );
        yield return Icon(
            "Lightning",
            new Patch(
                Polygon(
                    new(0.2f, 0.88f),
                    new(-0.56f, -0.1f),
                    new(-0.08f, -0.1f),
                    new(-0.24f, -0.88f),
                    new(0.56f, 0.18f),
                    new(0.06f, 0.18f)
                ),
                GoldLow,
                GoldHigh
            )
        );
        // Each curl is a ring cut to its right half by a function that is negative to the right of
        // a limit. The ring meets its stroke because the numbers agree: 0.5 - 0.24 = 0.26 is the
        // height of the upper stroke, and half the rim of 0.2 is its radius. The cut lies 0.02
        // before the end of the stroke, so the two overlap.
        yield return Icon(
            "Wind",
            new Patch(
                Line(-0.8f, 0.26f, 0.3f, 0.26f, 0.1f)
                    .Or(Circle(0.3f, 0.5f, 0.24f).Rim(0.2f).And(point => -point.x + 0.3f - 0.02f))
                    .Or(Line(-0.56f, -0.08f, 0.6f, -0.08f, 0.1f))
                    .Or(Line(-0.8f, -0.42f, 0.1f, -0.42f, 0.1f))
                    .Or(Circle(0.1f, -0.62f, 0.2f).Rim(0.2f).And(point => -point.x + 0.08f)),
                Palette.Hex("59CDB4"),
                Palette.Hex("E2FFF3")
            )
        );
        yield return Icon(
            "Heal",
            new Patch(
                Box(0f, 0f, 0.26f, 0.8f, 0.1f).Or(Box(0f, 0f, 0.8f, 0.26f, 0.1f)),
                Palette.Hex("3FA84A"),
                Palette.Hex("B5F06A")
            )
        );
    }

    private static IEnumerable<Sprite> Belongings()
    {
        yield return Icon(
            "Arrows",
            new Patch(Line(0f, -0.7f, 0f, 0.3f, 0.07f), Palette.Hex("B06A38"), Palette.Hex("E9B06A")),
            new Patch(Polygon(new(-0.3f, 0.28f), new(0.3f, 0.28f), new(0f, 0.88f)), SteelLow, SteelHigh),
            new Patch(
                Polygon(
                    new(0f, -0.5f),
                    new(0.3f, -0.3f),
                    new(0.3f, -0.66f),
                    new(0f, -0.86f),
                    new(-0.3f, -0.66f),
                    new(-0.3f, -0.3f)
                ),
                Palette.Ruby,
                Palette.Hex("FF8F7A")
            )
        );
        // The rings are this disc made smaller, with radii of 0.78, 0.58 and 0.36. Its centre is
        // off to the lower left to leave room for the arrow.
        Area target = Circle(-0.08f, -0.08f, 0.78f);
        yield return Icon(
            "Target",
            new Patch(target, Palette.Hex("C9304A"), Palette.Hex("FF7D8E")),
            new Patch(target.Grow(-0.2f), Palette.Hex("E4D3B4"), Palette.Milk, false),
            new Patch(target.Grow(-0.42f), Palette.Hex("C9304A"), Palette.Hex("FF7D8E"), false),
            new Patch(Line(-0.04f, -0.04f, 0.66f, 0.66f, 0.06f), Palette.Hex("B06A38"), Palette.Hex("F0C080")),
            new Patch(
                Polygon(new(0.44f, 0.6f), new(0.6f, 0.44f), new(0.96f, 0.7f), new(0.78f, 0.78f), new(0.7f, 0.96f)),
                SteelLow,
                SteelHigh
            )
        );
        yield return Potion("Potion", Palette.Hex("C9304A"), Palette.Hex("FF7D8E"));
        yield return Potion("PotionBlue", Palette.Hex("2A6BD2"), Palette.Hex("7FC4FF"));
        yield return Icon(
            "Crown",
            new Patch(
                Polygon(
                        new(-0.8f, 0.5f),
                        new(-0.4f, 0.08f),
                        new(0f, 0.74f),
                        new(0.4f, 0.08f),
                        new(0.8f, 0.5f),
                        new(0.64f, -0.58f),
                        new(-0.64f, -0.58f)
                    )
                    .Grow(0.03f),
                GoldLow,
                GoldHigh
            ),
            new Patch(Circle(0f, -0.26f, 0.13f), Palette.Ruby, Palette.Hex("FF9A94"), false),
            new Patch(Circle(0.38f, -0.3f, 0.09f).AndMirror(), Palette.Azure, Palette.Sky, false)
        );
        // Turn goes around the middle of the picture, not around the shape. The light spot at
        // (-0.2, 0) therefore swings to about (-0.16, -0.11) when turned by 35 degrees, and Move
        // then takes it to (-0.24, -0.01).
        yield return Icon(
            "Meat_B",
            new Patch(
                Line(0.2f, 0.2f, 0.62f, 0.62f, 0.11f).Or(Circle(0.72f, 0.56f, 0.15f)).Or(Circle(0.56f, 0.72f, 0.15f)),
                Palette.Hex("E8D6BC"),
                Palette.Milk
            ),
            new Patch(
                Oval(0f, 0f, 0.74f, 0.5f).Turn(45f).Move(-0.16f, -0.16f),
                Palette.Hex("A8432B"),
                Palette.Hex("F09A58")
            ),
            new Patch(
                Oval(-0.2f, 0f, 0.18f, 0.08f).Turn(35f).Move(-0.08f, 0.1f),
                Palette.Hex("FFC08A"),
                Palette.Hex("FFD8B0"),
                false
            )
        );
    }

    /// <summary>Icons shown above damage numbers in battle.</summary>
    private static IEnumerable<Sprite> Hits()
    {
        Area burst = Star(0.94f, 9, 0.62f).Grow(0.02f);
        yield return Icon(
            "CriticalHit",
            new Patch(burst, Palette.Hex("D6413C"), Palette.Hex("FF9A3C")),
            new Patch(
                Polygon(new(-0.13f, 0.52f), new(0.13f, 0.52f), new(0.07f, -0.12f), new(-0.07f, -0.12f))
                    .Or(Circle(0f, -0.34f, 0.12f)),
                GoldHigh,
                Color.White,
                false
            )
        );
        // Turned by 180 degrees, the blade points down. The gradient isn't turned with it, so here
        // the tip is the darker end.
        yield return Icon("BackAttack", [new(burst, Palette.Hex("5A36A8"), Palette.Hex("A77BF2")), .. Blade(180f)]);
        yield return Icon(
            "Skull",
            new Patch(
                Circle(0f, 0.16f, 0.68f).Or(Box(0f, -0.5f, 0.36f, 0.28f, 0.1f)),
                Palette.Hex("D9CFC4"),
                Palette.Hex("FFFDF6")
            ),
            new Patch(
                Oval(0.27f, 0.08f, 0.18f, 0.21f)
                    .AndMirror()
                    .Or(Polygon(new(0f, -0.1f), new(-0.09f, -0.28f), new(0.09f, -0.28f))),
                Outline,
                Outline,
                false
            ),
            new Patch(Line(0.11f, -0.54f, 0.11f, -0.7f, 0.025f).AndMirror(), Outline, Outline, false)
        );
    }

    private static IEnumerable<Sprite> Places()
    {
        // The legs are 0.085 to either side of 0.36, which is just the rim of 0.17 around the
        // radius of the ring, so they continue it without a step. The body is painted afterwards
        // and hides the lower part of the ring.
        yield return Icon(
            "Lock",
            new Patch(
                Circle(0f, 0.3f, 0.36f).Rim(0.17f).Or(Box(0.36f, 0.12f, 0.085f, 0.24f).AndMirror()),
                SteelLow,
                SteelHigh
            ),
            new Patch(Box(0f, -0.3f, 0.62f, 0.46f, 0.14f), GoldLow, GoldHigh),
            new Patch(Circle(0f, -0.22f, 0.12f).Or(Line(0f, -0.26f, 0f, -0.48f, 0.06f)), Outline, Outline, false)
        );
        yield return Icon(
            "News",
            new Patch(Circle(0f, 0f, 0.8f), Palette.Hex("D42F4B"), Palette.Hex("FF7F7A")),
            new Patch(Line(0f, 0.46f, 0f, -0.06f, 0.13f).Or(Circle(0f, -0.42f, 0.14f)), Color.White, Color.White, false)
        );
        yield return Icon(
            "Key",
            new Patch(
                Circle(-0.4f, 0.4f, 0.34f)
                    .Rim(0.2f)
                    .Or(Line(-0.16f, 0.16f, 0.62f, -0.62f, 0.1f))
                    .Or(Line(0.62f, -0.62f, 0.82f, -0.42f, 0.09f))
                    .Or(Line(0.34f, -0.34f, 0.52f, -0.16f, 0.09f)),
                GoldLow,
                GoldHigh
            )
        );
        yield return Icon(
            "Chat",
            new Patch(
                Box(0f, 0.14f, 0.82f, 0.56f, 0.3f).Or(Polygon(new(-0.5f, -0.2f), new(0f, -0.3f), new(-0.5f, -0.82f))),
                Palette.Hex("CFE2F5"),
                Color.White
            ),
            new Patch(
                Circle(0f, 0.14f, 0.1f).Or(Circle(0.34f, 0.14f, 0.1f).AndMirror()),
                Palette.Azure,
                Palette.Azure,
                false
            )
        );
        // The lid is a rounded box cut off below 0.06, which leaves its top round and its lower
        // edge straight. The gold band comes after it and covers the outline along that edge; the
        // clasp follows last, on top of the band.
        yield return Icon(
            "Chest",
            new Patch(Box(0f, -0.28f, 0.8f, 0.42f, 0.08f), Palette.Hex("9A5228"), Palette.Hex("D58A48")),
            new Patch(
                Box(0f, 0.22f, 0.8f, 0.42f, 0.34f).And(point => -point.y + 0.06f),
                Palette.Hex("B4622F"),
                Palette.Hex("EBA55C")
            ),
            new Patch(Box(0f, 0.02f, 0.8f, 0.08f), GoldLow, GoldHigh, false),
            new Patch(Box(0f, -0.06f, 0.17f, 0.21f, 0.05f), GoldLow, GoldHigh)
        );
    }

    /// <summary>White symbols, tinted where they are used.</summary>
    private static IEnumerable<Sprite> Signs()
    {
        // Around repeats only the tooth, at steps of 45 degrees. The teeth begin at 0.5, inside
        // the disc of 0.56, so no gap shows. The hole is taken away last, from the whole shape.
        yield return Sign(
            "Gear",
            Circle(0f, 0f, 0.56f).Or(Box(0f, 0.7f, 0.16f, 0.2f, 0.05f).Around(8)).Without(Circle(0f, 0f, 0.26f))
        );
        yield return Sign("Close", Line(-0.56f, -0.56f, 0.56f, 0.56f, 0.16f).AndMirror());
        yield return Sign(
            "Check",
            Line(-0.6f, -0.04f, -0.18f, -0.46f, 0.15f).Or(Line(-0.18f, -0.46f, 0.62f, 0.46f, 0.15f))
        );
        yield return Sign("Plus", Line(-0.6f, 0f, 0.6f, 0f, 0.16f).Or(Line(0f, -0.6f, 0f, 0.6f, 0.16f)));
        yield return Sign("Minus", Line(-0.6f, 0f, 0.6f, 0f, 0.16f));
    }

    private static IEnumerable<Sprite> Lessons()
    {
        // The creases have the same colour twice, which turns the gradient into a plain tone.
        yield return Icon(
            "Finger",
            new Patch(
                Line(-0.22f, -0.1f, -0.22f, 0.72f, 0.17f)
                    .Or(Box(0.08f, -0.16f, 0.47f, 0.36f, 0.2f))
                    .Or(Line(-0.3f, -0.34f, -0.62f, 0.02f, 0.14f)),
                Palette.Hex("F0B98C"),
                Palette.Hex("FFF0DC")
            ),
            new Patch(
                Line(0.1f, 0.02f, 0.1f, -0.16f, 0.022f).Or(Line(0.34f, 0.0f, 0.34f, -0.16f, 0.022f)),
                Palette.Hex("B5764E"),
                Palette.Hex("B5764E"),
                false
            ),
            new Patch(Box(0.06f, -0.68f, 0.44f, 0.18f, 0.08f), Palette.Hex("2A62C8"), Palette.Hex("62B5FF"))
        );
        yield return Icon(
            "Book",
            new Patch(Box(0f, 0f, 0.66f, 0.82f, 0.12f), Palette.Hex("94283C"), Palette.Hex("E0605A")),
            new Patch(Box(0.08f, -0.68f, 0.56f, 0.08f, 0.04f), Palette.Hex("E9D9BC"), Palette.Hex("FFF8E8"), false),
            new Patch(Box(-0.5f, 0.08f, 0.04f, 0.64f), Palette.Hex("74203A"), Palette.Hex("A83A48"), false),
            new Patch(Star(0.36f, 5, 0.5f).Grow(0.03f).Move(0.1f, 0.14f), GoldLow, GoldHigh, false)
        );
    }

    /// <summary>White symbols of controls, tinted where they are used.</summary>
    private static IEnumerable<Sprite> Controls()
    {
        // Points to the right. The other directions are turns of it, counter-clockwise, so 90
        // degrees points up and -90 down.
        Area arrow = Polygon(
                new(0.72f, 0f),
                new(0.02f, 0.66f),
                new(0.02f, 0.24f),
                new(-0.7f, 0.24f),
                new(-0.7f, -0.24f),
                new(0.02f, -0.24f),
                new(0.02f, -0.66f)
            )
            .Grow(0.05f);
        yield return Sign("Arrow", arrow);
        yield return Sign("ArrowLeft", arrow.Turn(180f));
        yield return Sign("ArrowUp", arrow.Turn(90f));
        yield return Sign("ArrowDown", arrow.Turn(-90f));
        yield return Sign(
            "Menu",
            Line(-0.6f, 0.46f, 0.6f, 0.46f, 0.12f)
                .Or(Line(-0.6f, 0f, 0.6f, 0f, 0.12f))
                .Or(Line(-0.6f, -0.46f, 0.6f, -0.46f, 0.12f))
        );
        yield return Sign("Pause", Box(0.32f, 0f, 0.18f, 0.62f, 0.08f).AndMirror());
        yield return Sign("Play", Polygon(new(-0.44f, 0.66f), new(0.7f, 0f), new(-0.44f, -0.66f)).Grow(0.06f));
        Area speaker = Box(-0.56f, 0f, 0.2f, 0.24f, 0.05f)
            .Or(Polygon(new(-0.6f, 0.2f), new(-0.08f, 0.64f), new(-0.08f, -0.64f), new(-0.6f, -0.2f)));
        // The last function is negative where x is more than |y| / 0.85, a wedge that opens to the
        // right by about 40 degrees up and down. It cuts both rings to arcs, and since And is
        // applied before the outer Or, the speaker stays whole.
        yield return Sign(
            "Sound",
            speaker.Or(
                Circle(0f, 0f, 0.42f)
                    .Rim(0.13f)
                    .Or(Circle(0f, 0f, 0.74f).Rim(0.13f))
                    .And(point => MathF.Abs(point.y) - point.x * 0.85f)
            )
        );
        yield return Sign(
            "SoundOff",
            speaker.Or(Line(0.2f, -0.28f, 0.74f, 0.28f, 0.08f)).Or(Line(0.2f, 0.28f, 0.74f, -0.28f, 0.08f))
        );
        // The door is taken away after roof and walls are joined, so it cuts through both.
        yield return Sign(
            "Home",
            Polygon(new(-0.84f, 0.04f), new(0f, 0.8f), new(0.84f, 0.04f))
                .Or(Box(0f, -0.3f, 0.54f, 0.44f, 0.05f))
                .Without(Box(0f, -0.48f, 0.16f, 0.3f))
        );
        // The shoulders are a disc cut off below -0.7. Its top, -0.62 + 0.64 = 0.02, just touches
        // the lower end of the head, 0.38 - 0.36.
        yield return Sign(
            "Person",
            Circle(0f, 0.38f, 0.36f).Or(Circle(0f, -0.62f, 0.64f).And(point => -point.y - 0.7f))
        );
        yield return Sign(
            "Clock",
            Circle(0f, 0f, 0.74f).Rim(0.18f).Or(Line(0f, 0f, 0f, 0.42f, 0.08f)).Or(Line(0f, 0f, 0.3f, -0.12f, 0.08f))
        );
    }

    /// <summary>
    /// The patches are in painting order: the blade, the grip, then the guard with the pommel,
    /// which covers the joint of the first two. All are turned around the middle of the picture, so
    /// one call gives a finished sword at any angle, ready to be spread into a longer list.
    /// </summary>
    private static Patch[] Blade(float turn) =>
        [
            new(
                Polygon(new(-0.14f, -0.34f), new(-0.14f, 0.7f), new(0f, 0.92f), new(0.14f, 0.7f), new(0.14f, -0.34f))
                    .Turn(turn),
                SteelLow,
                SteelHigh
            ),
            new(Line(0f, -0.4f, 0f, -0.8f, 0.08f).Turn(turn), Palette.Hex("8A4A2C"), Palette.Hex("C98350")),
            new(Line(-0.32f, -0.36f, 0.32f, -0.36f, 0.09f).Or(Circle(0f, -0.88f, 0.12f)).Turn(turn), GoldLow, GoldHigh),
        ];

    /// <summary>A bow that is drawn and points upwards.</summary>
    private static Area BowWood() => Circle(0f, -0.36f, 0.86f).Rim(0.15f).And(static point => -point.y - 0.08f);

    /// <summary>
    /// Runs from (0, -0.5), where the arrow begins, to (0.72, 0) and its mirror image. Those ends
    /// are about 0.81 from the centre of the bow's ring, within its wood, which reaches from 0.785
    /// to 0.935.
    /// </summary>
    private static Area BowString() => Line(0f, -0.5f, 0.72f, 0f, 0.03f).AndMirror();

    /// <summary>
    /// A disc for the round base, a polygon for the high tips and a triangle for the small tongue
    /// at the right. They overlap, so the union shows no seams.
    /// </summary>
    internal static Area Flame()
    {
        Area drop = Circle(0f, -0.24f, 0.58f)
            .Or(Polygon(new(-0.5f, 0.04f), new(-0.12f, 0.9f), new(0.14f, 0.42f), new(0.5f, 0.04f)));
        return drop.Or(Polygon(new(0.1f, 0.1f), new(0.52f, 0.56f), new(0.58f, -0.2f)));
    }

    /// <summary>
    /// The kinds 1 to 3 have signs of their own and any other number gets the heart; All asks for 1
    /// to 4. Both tones of the plate come from the one colour of the kind, so a new kind needs just
    /// a shape and a colour.
    /// </summary>
    private static Sprite ClassBadge(int kind)
    {
        Area plate = Circle(0f, 0f, 0.82f);
        (Area sign, Color color) = kind switch
        {
            1 => (
                Polygon(new(-0.08f, -0.2f), new(-0.08f, 0.42f), new(0f, 0.56f), new(0.08f, 0.42f), new(0.08f, -0.2f))
                    .Or(Line(-0.22f, -0.2f, 0.22f, -0.2f, 0.06f))
                    .Or(Line(0f, -0.2f, 0f, -0.5f, 0.05f)),
                Palette.Azure
            ),
            2 => (Star(0.54f, 5, 0.48f), Palette.Violet),
            3 => (
                Circle(-0.24f, 0f, 0.56f)
                    .Rim(0.11f)
                    .And(point => -point.x - 0.02f)
                    .Or(Line(-0.34f, 0f, 0.5f, 0f, 0.05f)),
                Palette.Moss
            ),
            _ => (Heart(0.5f), Palette.Rose.Deeper(0.1f)),
        };
        return Icon(
            $"class_{kind}",
            new Patch(plate, color.Deeper(0.2f), color.Lighter(0.25f)),
            new Patch(sign, Palette.Milk, Color.White, false)
        );
    }

    /// <summary>
    /// Has no outline or shadow, since a tint would colour them as well. That is why 0.92 is enough
    /// of a margin here, where Icon uses 0.88.
    /// </summary>
    private static Sprite Sign(string name, Area area)
    {
        var picture = new Picture(64, 64);
        return new(name, picture.Paint(area.Scale(0.92f), Color.White));
    }

    /// <summary>
    /// The liquid is a smaller disc in the glass, cut off above -0.08 to give it a level surface.
    /// It has no line, so a rim of glass of 0.12 stays visible around it. The cork comes last and
    /// covers the end of the neck.
    /// </summary>
    private static Sprite Potion(string name, Color low, Color high) =>
        Icon(
            name,
            new Patch(
                Circle(0f, -0.24f, 0.58f).Or(Box(0f, 0.4f, 0.2f, 0.36f, 0.05f)),
                Palette.Hex("C8D8EE"),
                Palette.Hex("F6FBFF")
            ),
            new Patch(Circle(0f, -0.24f, 0.46f).And(point => point.y + 0.08f), low, high, false),
            new Patch(Box(0f, 0.78f, 0.26f, 0.12f, 0.05f), Palette.Hex("A5622F"), Palette.Hex("DE9C5C"))
        );

    /// <summary>
    /// At least one patch must have a line, because Aggregate without a start value throws on an
    /// empty sequence.
    /// </summary>
    private static Sprite Icon(string name, params Patch[] patches)
    {
        const float Line = 0.085f;
        var picture = new Picture(Size, Size);
        // The shadow is painted once, under everything, from the union of the patches with a line.
        // One shadow for each patch would fall onto the patches before it and darken where two
        // overlap.
        picture.Paint(
            patches
                .Where(patch => patch.HasLine)
                .Select(patch => Fit(patch.Area))
                .Aggregate(static (whole, part) => whole.Or(part))
                .Grow(Line * 0.8f)
                .Move(0f, -0.05f),
            _ => Outline.WithAlpha(0.3f),
            0.1f
        );
        foreach (Patch patch in patches)
        {
            Area area = Fit(patch.Area);
            // Painted as a larger shape under the patch, so only the part that sticks out remains
            // as a line. It also covers earlier patches, which separates the parts of an icon.
            // Growing after Fit keeps the width the same for every patch.
            if (patch.HasLine)
                picture.Paint(area.Grow(Line), Outline);
            // The middle of the picture gets the even mix. Low is reached at a height of about
            // -0.83 and High at 0.83.
            picture.Paint(area, point => Color.Lerp(patch.Low, patch.High, point.y * 0.6f + 0.5f));
            if (patch.HasLine)
            {
                // Takes the shape, drawn in by 0.05, and removes a copy of it shifted down and a
                // little to the right. What remains is a thin strip along the upper left edges.
                Area light = area.Grow(-0.05f).Without(area.Grow(-0.05f).Move(0.02f, -0.085f));
                picture.Paint(light, _ => Color.White.WithAlpha(0.55f), 0.04f);
            }
        }
        return new(name, picture);

        // Leaves room for the line: a shape that reaches 1 ends at 0.88 + 0.085 = 0.965.
        static Area Fit(Area area) => area.Scale(0.88f);
    }
}
