/*
 * Builds the status icons as plain geometry and paints them in code. All makes some basic shapes,
 * then yields one sprite after another through Help or Harm, which only choose the plate and hand
 * over to Paint. The sequence is lazy, so each enumeration paints its pictures again. The two
 * Describe methods write JSON for a finished sprite, one for a material and one for a sign; both
 * refer to the sprite's Name, which ties picture, material and sign together.
 */
using System.Text.Json;
using Engine;
using static Art.Areas;

namespace Art;

/// <summary>
/// Icons of status effects, readable at 28 pixels: a white symbol on a plate in the element's colour. Helpful effects
/// have a round plate, harmful ones a diamond. Each is also an effect of the same name, for above a character's head.
/// </summary>
public static class StatusIcons
{
    /// <summary>
    /// Pixels along each side. Shapes use coordinates from -1 to 1 whatever the size, so a change
    /// here alters sharpness, not layout.
    /// </summary>
    private const int Size = 72;

    /// <summary>
    /// The plate follows from the helper an icon calls, not from its place in the list: Taunt
    /// stands among the helpful ones yet gets a diamond. The first argument becomes part of the
    /// sprite's name, so renaming an icon also changes the name that its material and sign refer
    /// to.
    /// </summary>
    public static IEnumerable<Sprite> All()
    {
        Area drop = Circle(0f, -0.14f, 0.34f).Or(Polygon(new(-0.3f, 0.02f), new(0f, 0.58f), new(0.3f, 0.02f)));
        // Two circles of radius 0.6 overlap in a lens that reaches 0.6 - 0.34 = 0.26 up and down,
        // and about 0.49 to each side.
        Area eye = Circle(0f, -0.34f, 0.6f).And(Circle(0f, 0.34f, 0.6f));
        Area bolt = Polygon(
            new(0.14f, 0.56f),
            new(-0.34f, -0.06f),
            new(-0.04f, -0.06f),
            new(-0.16f, -0.56f),
            new(0.34f, 0.1f),
            new(0.04f, 0.1f)
        );
        // The tip lies at the origin and stays there when turned, so Slow and Haste can place
        // their pairs by the tip, 0.36 apart in both.
        Area chevron = Line(-0.28f, 0.3f, 0f, 0f, 0.09f).Or(Line(0f, 0f, -0.28f, -0.3f, 0.09f));
        Area shield = Polygon(
                new(-0.34f, 0.38f),
                new(0f, 0.5f),
                new(0.34f, 0.38f),
                new(0.3f, -0.14f),
                new(0f, -0.46f),
                new(-0.3f, -0.14f)
            )
            .Grow(0.03f);

        yield return Harm("Burn", Palette.Hex("E8502E"), Icons.Flame().Scale(0.56f).Move(0f, -0.02f));
        // The bar runs through the centre, but the twigs sit on one end only; the six turned
        // copies bring them to all six ends.
        yield return Harm(
            "Freeze",
            Palette.Hex("3E9BE8"),
            Line(0f, -0.5f, 0f, 0.5f, 0.055f).Or(Line(0f, 0.28f, 0.17f, 0.44f, 0.05f).AndMirror()).Around(6)
        );
        yield return Harm("Poison", Palette.Hex("6FA82E"), drop.Without(Circle(0.1f, -0.18f, 0.1f)));
        yield return Harm("Bleed", Palette.Hex("C22B48"), drop.Turn(24f));
        yield return Harm(
            "Stun",
            Palette.Hex("E0A020"),
            Star(0.3f, 5, 0.46f).Move(0f, 0.2f).Or(Star(0.2f, 5, 0.46f).Move(0.32f, -0.2f).AndMirror()).Grow(0.03f)
        );
        yield return Harm("Paraly", Palette.Hex("8A5BD6"), bolt);
        yield return Harm(
            "Slow",
            Palette.Hex("5F6E9E"),
            chevron.Turn(-90f).Move(0f, 0.2f).Or(chevron.Turn(-90f).Move(0f, -0.16f))
        );
        // The slanted line runs from (-0.17, -0.1) to (0.17, 0.22), so it crosses its mirror image
        // at (0, 0.06), the middle of the box.
        yield return Harm(
            "Silence",
            Palette.Hex("7A5A8C"),
            Box(0f, 0.06f, 0.4f, 0.28f, 0.16f)
                .Or(Polygon(new(-0.24f, -0.1f), new(0.04f, -0.16f), new(-0.26f, -0.46f)))
                .Without(Line(-0.17f, -0.1f, 0.17f, 0.22f, 0.05f).AndMirror())
        );
        yield return Help(
            "Regen",
            Palette.Hex("45AE4E"),
            Box(0f, 0f, 0.15f, 0.48f, 0.05f).Or(Box(0f, 0f, 0.48f, 0.15f, 0.05f))
        );
        yield return Help("Shield", Palette.Hex("3F7FE0"), shield);
        yield return Help(
            "Haste",
            Palette.Hex("22AFA0"),
            chevron.Move(0.02f, 0f).Or(chevron.Move(0.38f, 0f)).Move(-0.06f, 0f)
        );
        yield return Help(
            "Thorns",
            Palette.Hex("A8632E"),
            Circle(0f, 0f, 0.24f).Or(Polygon(new(-0.12f, 0.18f), new(0f, 0.56f), new(0.12f, 0.18f)).Around(6))
        );
        yield return Help(
            "Invisible",
            Palette.Hex("7D86B8"),
            eye.Without(Circle(0f, 0f, 0.17f)).Without(Line(-0.42f, -0.36f, 0.42f, 0.36f, 0.07f))
        );
        yield return Help(
            "Might",
            Palette.Hex("E0632E"),
            Polygon(new(-0.1f, -0.16f), new(-0.1f, 0.38f), new(0f, 0.56f), new(0.1f, 0.38f), new(0.1f, -0.16f))
                .Or(Line(-0.24f, -0.18f, 0.24f, -0.18f, 0.06f))
                .Or(Line(0f, -0.2f, 0f, -0.48f, 0.055f))
        );
        yield return Harm(
            "Taunt",
            Palette.Hex("D8433A"),
            Polygon(new(-0.15f, 0.52f), new(0.15f, 0.52f), new(0.08f, -0.14f), new(-0.08f, -0.14f))
                .Grow(0.02f)
                .Or(Circle(0f, -0.38f, 0.13f))
        );
        yield return Help(
            "Comets",
            Palette.Hex("C24FC8"),
            Star(0.34f, 5, 0.5f)
                .Move(-0.18f, -0.2f)
                .Or(Line(0.1f, 0.02f, 0.46f, 0.38f, 0.06f))
                .Or(Line(-0.06f, 0.2f, 0.18f, 0.46f, 0.05f))
                .Or(Line(0.24f, -0.14f, 0.5f, 0.12f, 0.05f))
        );
        yield return Help(
            "Frostblade",
            Palette.Hex("4FB6E8"),
            Polygon(new(-0.12f, -0.16f), new(-0.12f, 0.42f), new(0f, 0.62f), new(0.12f, 0.42f), new(0.12f, -0.16f))
                .Or(Line(-0.26f, -0.2f, 0.26f, -0.2f, 0.07f))
                .Or(Line(0f, -0.2f, 0f, -0.52f, 0.06f))
                .Turn(-45f)
        );
        yield return Help(
            "Splinters",
            Palette.Hex("E0783A"),
            Polygon(new(-0.1f, 0.12f), new(0f, 0.6f), new(0.1f, 0.12f)).Around(5)
        );
        yield return Help("Immune", Palette.Hex("D99A1C"), shield.Rim(0.11f).Or(Star(0.2f, 5, 0.5f).Move(0f, 0.02f)));
    }

    public static byte[] DescribeMaterial(Sprite icon) =>
        JsonSerializer.SerializeToUtf8Bytes(new { shader = "Particles/Alpha", _MainTex = icon.Name });

    /// <summary>
    /// The material slot holds the sprite's name, so the material from DescribeMaterial has to be
    /// found under that same name.
    /// </summary>
    public static byte[] DescribeSign(Sprite icon) =>
        JsonSerializer.SerializeToUtf8Bytes(
            new
            {
                template = "HeadSign",
                components = new { ParticleSystem = new { sharedMaterials = new[] { icon.Name } } },
            }
        );

    /// <summary>
    /// With the outline of 0.08 that Paint adds, this plate reaches 0.92 and stays within the
    /// picture's edge at 1.
    /// </summary>
    private static Sprite Help(string name, Color color, Area sign) => Paint(name, color, sign, Circle(0f, 0f, 0.84f));

    private static Sprite Harm(string name, Color color, Area sign) =>
        Paint(name, color, sign, Box(0f, 0f, 0.66f, 0.66f, 0.16f).Turn(45f));

    /// <summary>
    /// Later layers cover earlier ones, so the order counts: dark outline, plate, the sign's
    /// shadow, then the white sign. The plate blends from a deeper colour at the bottom (y = -1
    /// gives 0) to a lighter one at the top (y = 1 gives 1).
    /// </summary>
    private static Sprite Paint(string name, Color color, Area sign, Area plate)
    {
        Picture picture = new Picture(Size, Size)
            .Paint(plate.Grow(0.08f), Palette.Hex("2E2547"))
            .Paint(plate, point => Color.Lerp(color.Deeper(0.2f), color.Lighter(0.25f), point.y * 0.5f + 0.5f))
            .Paint(sign.Move(0f, -0.06f), Palette.Hex("2E2547").WithAlpha(0.45f))
            .Paint(sign, Color.White);
        return new("Status" + name, picture);
    }
}
