/*
 * Builds an inn, a tower and a market stall from boxes, lathed shapes and plates, and holds the
 * helpers that other buildings of this class use too. A public method fixes the main measures as
 * constants, passes them to Gabled, Roof and Beam so that walls, roof and timbers meet, and then
 * moves small parts such as Door or WindowFrame into place. These parts are modelled around their
 * own origin and face along positive z, so the caller only has to move them to the front wall. Lit
 * panes are gathered in a separate solid, at the same positions as their frames.
 */
using Engine;

namespace Art;

/// <summary>Buildings to visit between battles. Fronts face along z; the second solid is the lit windows.</summary>
public static partial class Buildings
{
    private static readonly Color timber = Palette.Chestnut.Deeper(0.25f);
    private static readonly Color stone = Palette.Hex("B9AFC0");

    /// <summary>A house with a steep red roof, and a mug over its door.</summary>
    public static (Solid House, Solid Light) Inn()
    {
        const float Half = 1.6f;
        const float Eaves = 1.8f;
        const float Ridge = 3.5f;
        const float Front = 1.3f;
        // The chimney spans heights from 2.25 to 3.95. At its centre the roof's line is at 3.5 -
        // 0.95 * 1.7 / 1.6 = 2.49, so its foot is hidden in the house and its top clears the
        // ridge.
        Solid house = new Solid().Add(
            Gabled(Half, Eaves, Ridge, Front).Paint(Palette.Cloth.Deeper(0.12f), Palette.Milk),
            Solid.Box(3.4f, 0.5f, 2.8f, 0.05f).Move(0f, 0.15f, 0f).Paint(stone.Deeper(0.2f), stone),
            Solid.Box(0.5f, 1.7f, 0.5f, 0.04f).Move(-0.95f, 3.1f, -0.5f).Paint(stone.Deeper(0.1f), stone),
            Solid.Box(0.62f, 0.14f, 0.62f, 0.03f).Move(-0.95f, 3.95f, -0.5f).Paint(stone.Deeper(0.25f)),
            Roof(Half, Eaves, Ridge, Front + 0.3f, Palette.Ruby),
            Beam(new(-Half, Eaves), new(Half, Eaves), Front),
            Beam(new(-Half + 0.08f, 0.3f), new(-Half + 0.08f, Eaves), Front),
            Beam(new(Half - 0.08f, 0.3f), new(Half - 0.08f, Eaves), Front),
            Beam(new(0f, Eaves), new(0f, Ridge), Front),
            Beam(new(-0.95f, Eaves), new(0f, 2.75f), Front),
            Beam(new(0.95f, Eaves), new(0f, 2.75f), Front),
            Door().Move(0f, 0f, Front),
            Mug().Move(0f, 2.1f, Front + 0.2f)
        );
        var light = new Solid();
        foreach (float side in (float[])[-1f, 1f])
        {
            house.Add(WindowFrame().Move(side * 1f, 1.12f, Front));
            light.Add(Pane().Move(side * 1f, 1.12f, Front));
        }
        return (house, light);
    }

    /// <summary>A round tower under a pointed hat, from which somebody watches the stars.</summary>
    public static (Solid Tower, Solid Light) Study()
    {
        // The tower narrows upwards, so the door stands at 1.23 from the axis but the window at
        // 1.10. The pane that is returned must keep the same offset as the window's frame.
        const float Front = 1.18f;
        Solid tower = new Solid().Add(
            Solid
                .Lathe(10, (1.5f, -0.05f), (1.45f, 0.4f), (1.25f, 0.5f), (1.12f, 3f), (1.4f, 3.3f), (1.4f, 3.6f))
                .Smooth(30f)
                .Paint(stone.Deeper(0.12f), Palette.Milk.Deeper(0.05f)),
            Solid
                .Lathe(10, (1.35f, 3.5f), (1.75f, 3.45f), (1.1f, 4.3f), (0.5f, 5.4f), (0f, 6.4f))
                .Smooth(30f)
                .Paint(Palette.Violet.Deeper(0.25f), Palette.Violet),
            Solid.Star(0.34f, 0.08f).Move(0f, 6.6f, 0f).Paint(Palette.Gold, Palette.Lemon),
            Door().Move(0f, 0f, Front + 0.05f),
            WindowFrame().Move(0f, 2.35f, Front - 0.08f),
            Solid
                .Tube(
                    8,
                    (new(0f, 0f, -0.1f), 0f),
                    (new(0f, 0f, -0.1f), 0.13f),
                    (new(0f, 0.22f, 0.4f), 0.13f),
                    (new(0f, 0.23f, 0.41f), 0.18f),
                    (new(0f, 0.5f, 1f), 0.18f),
                    (new(0f, 0.5f, 1f), 0f)
                )
                .Move(0.75f, 3.75f, 0.95f)
                .Paint(Palette.Gold.Deeper(0.2f), Palette.Gold)
        );
        return (tower, Pane().Move(0f, 2.35f, Front - 0.08f));
    }

    /// <summary>A market stall with a striped awning, where coats hang.</summary>
    public static Solid Stall()
    {
        const int Stripes = 8;
        const float Width = 3f;
        // The back wall's front side is at -0.66, and the coats hang just before it at -0.6. A
        // coat's origin is its collar, so 1.75 is the height from which it hangs down.
        Solid stall = new Solid().Add(
            Solid
                .Box(Width - 0.3f, 0.85f, 0.6f, 0.02f)
                .Move(0f, 0.42f, 0.55f)
                .Paint(Palette.Oak, Palette.Oak.Lighter(0.2f)),
            Solid.Box(Width - 0.1f, 0.1f, 0.8f, 0.02f).Move(0f, 0.9f, 0.55f).Paint(Palette.Oak.Lighter(0.4f)),
            Solid
                .Box(Width - 0.3f, 1.9f, 0.08f, 0.01f)
                .Move(0f, 0.95f, -0.7f)
                .Paint(Palette.Bark, Palette.Bark.Lighter(0.2f)),
            Coat(Palette.Azure).Move(-0.85f, 1.75f, -0.6f),
            Coat(Palette.Moss).Move(0f, 1.75f, -0.6f),
            Coat(Palette.Violet).Move(0.85f, 1.75f, -0.6f)
        );
        foreach (float side in (float[])[-1f, 1f])
        {
            // The front post is shorter because the awning slopes down towards the customers.
            stall.Add(Post(side, 0.85f, 2.05f), Post(side, -0.7f, 2.6f));
        }
        for (int i = 0; i < Stripes; i++)
        {
            // The awning is 0.3 wider than the stall, which gives stripes of 3.3 / 8 = 0.4125 with
            // centres from -1.44 to 1.44.
            const float Stripe = (Width + 0.3f) / Stripes;
            Color color = i % 2 == 0 ? Palette.Ruby : Palette.Milk;
            float x = (i + 0.5f) * Stripe - (Width + 0.3f) / 2f;
            // Tilted by 17 degrees, the cloth of length 2.2 ends at about z = 0.15 + 1.1 * cos 17°
            // = 1.2 and height 2.35 - 1.1 * sin 17° = 2.03. The hanging strip reaches up to 2.06
            // there; a change of tilt or length must move it too.
            stall.Add(
                Solid.Box(Stripe, 0.06f, 2.2f, 0f).Turn(17f, 0f, 0f).Move(x, 2.35f, 0.15f).Paint(color),
                Solid.Box(Stripe, 0.28f, 0.05f, 0f).Move(x, 1.92f, 1.2f).Paint(color.Deeper(0.1f), color)
            );
        }
        return stall;

        // Half the height is also the box's centre, so that a post of any height stands on the
        // ground.
        static Solid Post(float side, float z, float height) =>
            Solid.Box(0.11f, height, 0.11f, 0.01f).Move(side * (Width / 2f - 0.1f), height / 2f, z).Paint(timber);
    }

    /// <summary>Four walls under a ridge that runs along z.</summary>
    private static Solid Gabled(float half, float eaves, float ridge, float front) =>
        Solid.Plate(
            front * 2f,
            0f,
            front * 2f,
            new(-half, 0f),
            new(half, 0f),
            new(half, eaves),
            new(0f, ridge),
            new(-half, eaves)
        );

    /// <summary>Rows of shingles on both sides of a ridge that runs along z.</summary>
    private static Solid Roof(float half, float eaves, float ridge, float depth, Color color)
    {
        const int Rows = 5;
        // Points from the ridge down to the eaves, so the angle is negative: for the inn (1.6,
        // -1.7) gives about -47 degrees.
        var slope = new Vector2(half, eaves - ridge);
        float angle = Mathf.Atan2(slope.y, slope.x) * Mathf.Rad2Deg;
        // The extra 0.45 lets the roof hang over beyond the eaves.
        float length = slope.Magnitude + 0.45f;
        var side = new Solid();
        // The rows are laid out flat along x, starting at the ridge. Each is a quarter longer than
        // its share and tilted by 5 degrees, which lifts its lower edge over the upper edge of the
        // next row.
        for (int row = 0; row < Rows; row++)
            side.Add(
                Solid
                    .Box(length / Rows * 1.25f, 0.12f, depth * 2f, 0f)
                    .Turn(0f, 0f, 5f)
                    .Move((row + 0.5f) * length / Rows, 0.07f, 0f)
                    .Paint(color.Deeper(row % 2 == 0 ? 0.1f : 0.22f))
            );
        // This changes the solid in place, and must happen before mirroring, so that both halves
        // meet at x = 0 under the ridge.
        side.Turn(0f, 0f, angle).Move(0f, ridge, 0f);
        // The cap covers the seam between the halves. It is 0.08 longer than the rows, so that its
        // ends don't coincide with theirs.
        return side.AddMirrored()
            .Add(Solid.Box(0.3f, 0.16f, depth * 2f + 0.08f, 0f).Move(0f, ridge + 0.12f, 0f).Paint(color.Deeper(0.35f)));
    }

    /// <summary>A timber on the front of a house.</summary>
    private static Solid Beam(Vector2 from, Vector2 to, float front)
    {
        // Works for any direction. The inn's left brace from (-0.95, 1.8) to (0, 2.75) becomes a
        // box of length 1.34, turned by 45 degrees around (-0.475, 2.275).
        Vector2 way = to - from;
        Vector2 middle = (from + to) / 2f;
        return Solid
            .Box(way.Magnitude, 0.15f, 0.1f, 0f)
            .Turn(0f, 0f, Mathf.Atan2(way.y, way.x) * Mathf.Rad2Deg)
            .Move(middle.x, middle.y, front)
            .Paint(timber);
    }

    /// <summary>
    /// The origin is on the ground in the plane of the wall: the back of the frame sinks into the
    /// wall, and the doorstep reaches 0.5 out.
    /// </summary>
    private static Solid Door() =>
        new Solid().Add(
            Solid.Box(0.86f, 1.5f, 0.12f, 0.02f).Move(0f, 0.75f, 0f).Paint(timber),
            Solid.Box(0.66f, 1.38f, 0.16f, 0.02f).Move(0f, 0.69f, 0.02f).Paint(Palette.Oak.Deeper(0.15f), Palette.Oak),
            Solid.Ball(0.05f, 6, 4).Move(0.22f, 0.7f, 0.13f).Paint(Palette.Gold),
            Solid.Box(1.1f, 0.16f, 0.5f, 0.03f).Move(0f, 0.06f, 0.25f).Paint(stone.Deeper(0.15f), stone.Lighter(0.2f))
        );

    /// <summary>
    /// The origin is the window's centre. The bars are deeper than the pane, and the pane deeper
    /// than the backing (0.2, 0.14 and 0.1), so that glass shows in front of the wood and bars in
    /// front of the glass.
    /// </summary>
    private static Solid WindowFrame() =>
        new Solid().Add(
            Solid.Box(0.62f, 0.72f, 0.1f, 0f).Paint(timber),
            Solid.Box(0.05f, 0.6f, 0.2f, 0f).Paint(timber),
            Solid.Box(0.5f, 0.05f, 0.2f, 0f).Paint(timber),
            Solid.Box(0.74f, 0.08f, 0.26f, 0f).Move(0f, -0.38f, 0.05f).Paint(timber.Lighter(0.2f))
        );

    /// <summary>
    /// Smaller than the backing of WindowFrame by 0.14 both ways, which leaves a wooden rim of
    /// 0.07.
    /// </summary>
    private static Solid Pane() => Solid.Box(0.48f, 0.58f, 0.14f, 0f).Paint(Palette.Amber, Palette.Lemon);

    /// <summary>
    /// A signboard around its own centre. Foam stands out further than the mug, and the handle
    /// less.
    /// </summary>
    private static Solid Mug() =>
        new Solid().Add(
            Solid.Box(0.9f, 0.62f, 0.08f, 0.03f).Paint(Palette.Navy.Deeper(0.2f)),
            Solid.Box(0.26f, 0.3f, 0.12f, 0.03f).Move(-0.04f, -0.05f, 0.06f).Paint(Palette.Amber, Palette.Gold),
            Solid.Box(0.32f, 0.12f, 0.16f, 0.04f).Move(-0.04f, 0.14f, 0.06f).Paint(Palette.Milk),
            Solid.Box(0.14f, 0.18f, 0.06f, 0.02f).Move(0.14f, -0.04f, 0.06f).Paint(Palette.Gold)
        );

    /// <summary>
    /// The outline runs from the collar at height 0 around sleeves and hem at -0.8 and back; both
    /// halves mirror each other.
    /// </summary>
    private static Solid Coat(Color color) =>
        Solid
            .Plate(
                0.12f,
                0.03f,
                0.04f,
                new(-0.1f, 0f),
                new(-0.36f, -0.2f),
                new(-0.3f, -0.4f),
                new(-0.2f, -0.34f),
                new(-0.26f, -0.8f),
                new(0.26f, -0.8f),
                new(0.2f, -0.34f),
                new(0.3f, -0.4f),
                new(0.36f, -0.2f),
                new(0.1f, 0f)
            )
            .Paint(color.Deeper(0.25f), color);
}
