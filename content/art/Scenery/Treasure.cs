/*
 * Builds the chest with its rig and motions, the ice and padlock that go with it, and a set of
 * pickups. Chest and IceBlock return a finished Model, while the others return a bare painted
 * Solid, for the caller to place and give a material. Parts are shaped around the origin, then
 * turned, then moved, because a turn after a move would swing them around the origin. Where this
 * swing is wanted, as for the gems of the crown, the order is reversed.
 */
using Engine;

namespace Art;

/// <summary>The treasure chest, and pickups such as food and potions.</summary>
public static class Treasure
{
    /// <summary>The ice around a frozen chest.</summary>
    public static Model IceBlock() =>
        new Model("IceBlock").With(
            "Mesh",
            Solid
                .Gem(1)
                .Scale(1.15f, 1.05f, 1f)
                .Move(0f, 0.55f, 0f)
                .Paint(Palette.Azure.To(Palette.Sky, 0.5f), Palette.Sky.Lighter(0.6f)),
            Materials.Ice
        );

    /// <summary>A chest. The lid has its own bone, so that it can open.</summary>
    public static Model Chest()
    {
        // The lid's bone sits at the upper back edge of the box, which ends at z = -0.33, and so
        // acts as the hinge. Another place would make the lid swing through the box.
        Rig rig = new Rig()
            .Bone("Hips", null, 0f, 0f, 0f)
            .Bone("Lid", "Hips", 0f, 0.5f, -0.3f)
            .Point("HudPivot", null, 0f, 1.3f, 0f);
        Color wood = Palette.Hex("B0683A");
        Solid box = Solid.Box(1f, 0.5f, 0.66f, 0.03f).Move(0f, 0.26f, 0f).Paint(wood.Deeper(0.2f), wood);
        Solid inside = Solid
            .Box(0.9f, 0.04f, 0.56f, 0.01f)
            .Move(0f, 0.505f, 0f)
            .Paint(Palette.Gold.Deeper(0.1f), Palette.Gold);
        Solid coins = new();
        // Whole-number arithmetic scatters the coins without a random source: four columns in x,
        // three rows in z, and tilts from -25 to 24 degrees. Coin 5 gets 185 % 50 - 25 = 10 and
        // 265 % 50 - 25 = -10 degrees, and lies at x = -0.1, z = 0.
        for (int i = 0; i < 12; i++)
            coins.Add(
                Solid
                    .Lathe(7, (0f, -0.012f), (0.07f, -0.012f), (0.07f, 0.012f), (0f, 0.012f))
                    .Turn(i * 37 % 50 - 25f, 0f, i * 53 % 50 - 25f)
                    .Move(i % 4 * 0.2f - 0.3f, 0.535f, i / 4 * 0.16f - 0.16f)
            );
        // Five strips need six rows of points, 0 to 5, which Arch spreads from the front edge over
        // the top to the back edge.
        Solid lid = Solid
            .Grid(5, 1, (row, side) => Arch(row, 5, side == 0 ? -0.5f : 0.5f, 0.33f))
            .Flip()
            .Smooth(40f)
            .Paint(wood.Lighter(0.05f));
        Solid ends = new();
        foreach (int side in (int[])[-1, 1])
        {
            // The points with half 0 fall together in one place, so the grid becomes a fan that
            // fills the half-round end of the lid.
            Solid end = Solid.Grid(
                5,
                1,
                (row, half) => half == 0 ? new(side * 0.49f, 0.5f, 0f) : Arch(row, 5, side * 0.49f, 0.33f)
            );
            // The two ends mirror each other, which reverses the order of their corners. One is
            // flipped so that both face outwards.
            ends.Add(side < 0 ? end.Flip() : end);
        }
        // Closes the lid from below. It moves with the lid, while the gold surface at the same
        // height stays in the box.
        Solid underside = Solid.Box(0.98f, 0.03f, 0.64f, 0f).Move(0f, 0.505f, 0f).Paint(wood.Deeper(0.4f));
        Solid bands = new();
        Solid lidBands = new();
        // The bands are 0.7 deep against the 0.66 of the box, and their arch has a radius of 0.35
        // against 0.33. Both thus stand out by 0.02 and meet when the lid is closed.
        foreach (float side in (float[])[-0.38f, 0.38f])
        {
            bands.Add(Solid.Box(0.12f, 0.52f, 0.7f, 0.015f).Move(side, 0.26f, 0f));
            lidBands.Add(
                Solid
                    .Grid(5, 1, (row, edge) => Arch(row, 5, side + (edge == 0 ? -0.06f : 0.06f), 0.35f))
                    .Flip()
                    .Smooth(40f)
            );
        }
        bands.Add(Solid.Box(1.03f, 0.07f, 0.69f, 0.015f).Move(0f, 0.035f, 0f));
        lidBands.Add(Solid.Box(1.03f, 0.08f, 0.69f, 0.015f).Move(0f, 0.54f, 0f));
        lidBands.Add(Solid.Box(0.17f, 0.2f, 0.06f, 0.02f).Move(0f, 0.5f, 0.355f));
        // Centred on the front face of the lock, at 0.355 + 0.03 = 0.385, so half of its depth
        // shows.
        Solid hole = Solid.Box(0.035f, 0.07f, 0.02f, 0f).Move(0f, 0.49f, 0.385f).Paint(Palette.Ink);
        // Ride comes before the lid is added, so that "Hips" takes just the parts of the box. The
        // lid is bound to its own bone before it joins them.
        Solid whole = new Solid()
            .Add(box, inside, coins.Paint(Palette.Amber, Palette.Lemon), bands.Paint(Palette.Amber, Palette.Gold))
            .Ride("Hips")
            .Add(
                new Solid()
                    .Add(
                        lid,
                        ends.Paint(wood.Deeper(0.12f)),
                        underside,
                        lidBands.Paint(Palette.Gold, Palette.Lemon),
                        hole
                    )
                    .Ride("Lid")
            );
        // Idle has no tracks and leaves the chest at rest. Open first presses the lid down by 4
        // degrees, throws it back to -118 and lets it settle at -105. Its last keys are at 0.6,
        // the length of the motion, and Stays keeps the chest open. As "Lid" hangs from "Hips", it
        // follows the stretch too.
        return new Model("Chest", rig)
            .With("BodyMesh", whole.Occlude(0.45f, 0.25f))
            .With(
                new Motion("Idle", 1f, loops: true),
                new Motion("Open", 0.6f) { Stays = true }.Sheet(
                    """
                    stretch Hips  0: 1 | .14: .86 | .28: 1.1 | .42: .97 | .6: 1
                    turn    Lid   0: 0 | .14: 4 | .32: -118 | .42: -98 | .52: -108 | .6: -105
                    """
                )
            );

        // A point on the half circle from front (row 0) to back (row = rows), pressed to 0.8 of
        // its height. With a radius of 0.33 and 5 rows, rows 2 and 3 are the highest, at 0.52 +
        // 0.951 * 0.264 = 0.771, which gives the lid a flat top.
        static Vector3 Arch(int row, int rows, float x, float radius)
        {
            (float sin, float cos) = Mathf.SinCos(row * MathF.PI / rows);
            return new(x, 0.52f + sin * radius * 0.8f, cos * radius);
        }
    }

    /// <summary>The padlock of a locked chest, as large as it has to be to be seen from above.</summary>
    public static Solid Padlock()
    {
        // Nine points make eight steps, hence the division by Length - 1: the bow runs from x =
        // 0.11 to exactly the other side. Its ends at 0.14 are hidden in the body, which reaches
        // up to 0.15. The origin is the middle of the body, not its foot.
        var bow = new (Vector3 Point, float Radius)[9];
        for (int i = 0; i < bow.Length; i++)
        {
            (float sin, float cos) = Mathf.SinCos(i * MathF.PI / (bow.Length - 1));
            bow[i] = (new(cos * 0.11f, 0.14f + sin * 0.14f, 0f), 0.035f);
        }
        return new Solid().Add(
            Solid.Tube(6, bow).Paint(Palette.Iron, Palette.Steel),
            Solid.Box(0.36f, 0.3f, 0.14f, 0.04f).Paint(Palette.Azure.Deeper(0.2f), Palette.Azure),
            Solid.Box(0.06f, 0.13f, 0.02f, 0f).Move(0f, -0.01f, 0.07f).Paint(Palette.Ink)
        );
    }

    /// <summary>
    /// The ring's profile ends at the point where it began, which makes a closed band around an
    /// open hole. The stem reaches up to 0.36 and so overlaps the ring, whose lower edge is at
    /// 0.33.
    /// </summary>
    public static Solid Key() =>
        new Solid()
            .Add(
                Solid
                    .Lathe(12, (0.07f, -0.04f), (0.17f, -0.04f), (0.17f, 0.04f), (0.07f, 0.04f), (0.07f, -0.04f))
                    .Smooth(30f)
                    .Turn(90f, 0f, 0f)
                    .Move(0f, 0.5f, 0f),
                Solid.Box(0.08f, 0.38f, 0.08f, 0.015f).Move(0f, 0.17f, 0f),
                Solid.Box(0.16f, 0.07f, 0.07f, 0.01f).Move(0.1f, 0.02f, 0f),
                Solid.Box(0.12f, 0.07f, 0.07f, 0.01f).Move(0.08f, 0.14f, 0f)
            )
            .Paint(Palette.Amber, Palette.Lemon);

    public static Solid Berries()
    {
        var berries = new Solid();
        (float X, float Y, float Z)[] spots =
        [
            (0f, 0.16f, 0.1f),
            (0.13f, 0.17f, -0.03f),
            (-0.12f, 0.15f, -0.02f),
            (0.01f, 0.3f, 0f),
        ];
        foreach ((float x, float y, float z) in spots)
        {
            // The white glint is 0.12 from the centre of a berry with a radius of 0.125, so it
            // sits in the skin and just its outer part shows.
            berries.Add(
                Solid
                    .Ball(0.125f, 8, 6)
                    .Move(x, y, z)
                    .Paint(Palette.Hex("7A2BB5").To(Palette.Ruby, 0.2f), Palette.Hex("C85BE8")),
                Solid.Ball(0.03f, 5, 4).Scale(1f, 1f, 0.5f).Move(x + 0.04f, y + 0.075f, z + 0.085f).Paint(Color.White)
            );
        }
        Solid leaf = Solid
            .Plate(0.02f, 0.012f, 0.004f, new(0f, 0f), new(0.07f, 0.1f), new(0f, 0.25f), new(-0.07f, 0.1f))
            .Paint(Palette.Moss, Palette.Leaf.To(Palette.Lemon, 0.3f));
        // Arguments are evaluated from left to right, so the copy is taken before the second leaf
        // is turned and moved.
        berries.Add(leaf.Copy().Turn(-60f, 40f, 0f).Move(0f, 0.4f, 0f), leaf.Turn(-50f, 190f, 0f).Move(0f, 0.4f, 0f));
        return berries.Add(
            Solid
                .Tube(4, (new(0f, 0.38f, 0f), 0.016f), (new(0.02f, 0.48f, 0f), 0.018f), (new(0.05f, 0.52f, 0f), 0f))
                .Paint(Palette.Bark)
        );
    }

    public static Solid Meat()
    {
        // Shaped upright, with the bone at the top, and laid over as a whole at the end. The turn
        // of -52 degrees about z tips the bone towards +x.
        Solid roast = Solid
            .Lathe(9, (0f, -0.23f), (0.12f, -0.2f), (0.185f, -0.08f), (0.18f, 0.06f), (0.1f, 0.2f), (0.05f, 0.26f))
            .Paint(Palette.Chestnut, Palette.Hex("E08A4A"));
        // Lies 0.015 below the end of the roast and is a little wider there, so it covers the end
        // instead of flickering with it.
        Solid cut = Solid.Lathe(9, (0f, -0.245f), (0.085f, -0.232f), (0.125f, -0.205f)).Paint(Palette.Hex("FFC6A8"));
        Solid bone = new Solid().Add(
            Solid.Lathe(6, (0.036f, 0.2f), (0.03f, 0.42f)),
            Solid.Ball(0.055f, 6, 5).Move(0.038f, 0.44f, 0f),
            Solid.Ball(0.055f, 6, 5).Move(-0.038f, 0.44f, 0f)
        );
        return new Solid().Add(roast, cut, bone.Paint(Palette.Milk)).Turn(0f, 0f, -52f).Move(0f, 0.2f, 0f);
    }

    public static Solid Star() =>
        Solid
            .Star(0.34f, 0.2f, 0.52f)
            .Paint(Palette.Lemon.Lighter(0.35f), Palette.Lemon.Lighter(0.75f))
            .Move(0f, 0.32f, 0f);

    /// <summary>
    /// Stalk and leaf are fitted to the star at the origin, and the last step lifts them together.
    /// </summary>
    public static Solid StarFruit() =>
        new Solid()
            .Add(Solid.Star(0.25f, 0.2f, 0.55f).Paint(Palette.Amber, Palette.Lemon))
            .Add(
                Solid
                    .Tube(4, (new(0f, 0.22f, 0f), 0.02f), (new(0.03f, 0.32f, 0f), 0.022f), (new(0.06f, 0.34f, 0f), 0f))
                    .Paint(Palette.Moss),
                Solid
                    .Plate(0.02f, 0.01f, 0f, new(0f, 0f), new(0.06f, 0.05f), new(0.17f, 0.03f), new(0.06f, -0.03f))
                    .Move(0.02f, 0.27f, 0f)
                    .Paint(Palette.Leaf)
            )
            .Move(0f, 0.25f, 0f);

    public static Solid Crown()
    {
        // Column 10 closes the ring. The remainder gives it exactly the angle of column 0, as the
        // sine of a full turn in floats is not quite 0 and would leave a seam. Even columns rise
        // to 0.28 and odd ones to 0.15, which makes five points.
        Solid band = Solid.Grid(
            2,
            10,
            (row, side) =>
            {
                (float sin, float cos) = Mathf.SinCos(side % 10 * MathF.Tau / 10f);
                float radius = 0.21f + row * 0.02f;
                float height =
                    row == 0 ? 0f
                    : row == 1 ? 0.12f
                    : side % 2 == 0 ? 0.28f
                    : 0.15f;
                return new(cos * radius, height, sin * radius);
            }
        );
        // A narrower copy, turned inside out, gives the band an inner side, which can be seen from
        // above.
        Solid crown = new Solid()
            .Add(band, band.Copy().Scale(0.94f, 1f, 0.94f).Flip())
            .Smooth(40f)
            .Paint(Palette.Amber, Palette.Lemon);
        // A pearl for each point and a jewel below it. Turn runs the other way round than the
        // angles of the grid, but in steps of 72 degrees both meet the same five places.
        for (int i = 0; i < 5; i++)
        {
            crown.Add(
                Solid.Ball(0.035f, 6, 5).Move(0.25f, 0.3f, 0f).Turn(0f, i * 72f, 0f).Paint(Palette.Milk),
                Solid
                    .Ball(0.032f, 6, 4)
                    .Move(0.222f, 0.065f, 0f)
                    .Turn(0f, i * 72f, 0f)
                    .Paint(i % 2 == 0 ? Palette.Ruby : Palette.Azure)
            );
        }
        return crown;
    }

    /// <summary>A potion bottle. Its colour shows the effect.</summary>
    public static Solid Potion(Color color) =>
        new Solid().Add(
            Solid
                .Lathe(9, (0f, 0f), (0.12f, 0f), (0.19f, 0.09f), (0.19f, 0.18f), (0.1f, 0.29f), (0.06f, 0.33f))
                .Paint(color.Deeper(0.12f), color.Lighter(0.25f)),
            Solid
                .Lathe(8, (0.06f, 0.32f), (0.062f, 0.4f), (0.085f, 0.41f), (0.085f, 0.45f), (0f, 0.45f))
                .Smooth(30f)
                .Paint(Palette.Milk),
            Solid.Lathe(7, (0.05f, 0.44f), (0.055f, 0.52f), (0f, 0.53f)).Smooth(40f).Paint(Palette.Oak),
            Solid.Ball(0.035f, 6, 4).Scale(1f, 1.5f, 0.4f).Move(-0.07f, 0.19f, 0.155f).Paint(Color.White)
        );
}
