/*
 * Builds man-made props, rocks and a few figures from the engine's Solid primitives, each in a
 * method that needs none of the others. Parts are made around the origin, then turned, moved and
 * painted, and gathered with Add, which changes the solid it is called on. Turning is about the
 * origin, so a turn before a move tilts a part in place, while a turn after it swings the part
 * around the axis. Props with a part that needs its own treatment return two solids, which share
 * one origin and must be placed together. Variation comes from a seed or from the caller's Random,
 * and there the order of the draws decides the look.
 */
using Engine;

namespace Art;

/// <summary>Man-made objects: boxes, lamps, flags and the like.</summary>
public static class Props
{
    /// <summary>A rock, for the material <see cref="Materials.Faceted"/>.</summary>
    public static Solid Rock(int seed, float width, float height, float depth, bool mossy = true) =>
        Solid
            .Stone(seed, width, height, depth, cuts: 12)
            .Move(0f, height * 0.32f, 0f)
            .PaintSlopes(
                (_, normal) =>
                    Palette
                        .Hex("AFA9BC")
                        .Deeper(0.12f * (1f - normal.y))
                        .To(Palette.Sand, 0.12f + 0.1f * normal.x)
                        .WithAlpha(mossy ? 0f : 1f)
            );

    public static Solid Crate()
    {
        Color wood = Palette.Oak;
        Solid box = Solid.Box(0.72f, 0.72f, 0.72f, 0f).Paint(wood.Deeper(0.2f));
        var frame = new Solid();
        for (int axis = 0; axis < 3; axis++)
        for (int i = 0; i < 4; i++)
        {
            // The two bits of i pick one of four parallel edges: i = 2 gives y = -0.35 and z =
            // 0.35. Bars reach 0.35 + 0.06 = 0.41 outwards, exactly half their length of 0.82, so
            // the three directions meet flush at the corners. The turns below point the same four
            // bars along y and z, for twelve edges.
            Solid bar = Solid.Box(0.82f, 0.12f, 0.12f, 0f).Move(0f, (i & 1) * 0.7f - 0.35f, (i & 2) * 0.35f - 0.35f);
            frame.Add(
                axis switch
                {
                    0 => bar,
                    1 => bar.Turn(0f, 0f, 90f),
                    _ => bar.Turn(0f, 90f, 0f),
                }
            );
        }
        var braces = new Solid();
        // The first turn makes the plank diagonal, the move brings it to the front, and the second
        // turn swings it to one of the four sides. It lies between 0.34 and 0.39 from the middle,
        // so it stands out from the box at 0.36 but stays behind the frame at 0.41.
        for (int i = 0; i < 4; i++)
            braces.Add(Solid.Box(0.86f, 0.1f, 0.05f, 0f).Turn(0f, 0f, 45f).Move(0f, 0f, 0.365f).Turn(0f, i * 90f, 0f));
        // The crate was built around its centre, so it is raised by 0.41, half its height, to
        // stand on the ground.
        return new Solid()
            .Add(box, frame.Paint(wood.Deeper(0.06f), wood.Lighter(0.12f)), braces.Paint(wood))
            .Move(0f, 0.41f, 0f);
    }

    public static Solid Barrel()
    {
        // The profile is a list of radius and height pairs. It runs from the middle of the bottom
        // up the bulging outside, over the rim at 0.84 and down inside to a lid at 0.8, so the
        // barrel is closed and its lid lies slightly sunken.
        Solid staves = Solid
            .Lathe(
                10,
                (0f, 0f),
                (0.29f, 0f),
                (0.36f, 0.25f),
                (0.37f, 0.42f),
                (0.36f, 0.6f),
                (0.29f, 0.84f),
                (0.25f, 0.84f),
                (0.25f, 0.8f),
                (0f, 0.8f)
            )
            .Smooth(30f)
            .Paint(Palette.Chestnut, Palette.Leather.Lighter(0.1f));
        var hoops = new Solid();
        // Each hoop starts and ends at a radius of 0.3, inside the wood, and bulges to about
        // 0.366, outside it, so no gap shows. The hoops have ten sides like the staves; with
        // another number, corners of the wood could poke through.
        foreach (float height in (float[])[0.13f, 0.62f])
            hoops.Add(
                Solid.Lathe(
                    10,
                    (0.3f, height),
                    (0.362f, height + 0.005f),
                    (0.366f, height + 0.08f),
                    (0.3f, height + 0.085f)
                )
            );
        return staves.Add(hoops.Paint(Palette.Iron));
    }

    /// <summary>A post with a lamp; the light itself is the second solid.</summary>
    public static (Solid Post, Solid Light) Lantern()
    {
        // The arm starts inside the post and bends out to x = 0.42. The lamp's parts are made
        // around the y axis and then moved by that same 0.42, so a change of the arm's reach has
        // to be repeated in each of them, also in the bars and the light below.
        Solid post = new Solid().Add(
            Solid
                .Lathe(6, (0.17f, -0.05f), (0.16f, 0.1f), (0.085f, 0.2f), (0.06f, 0.3f), (0.05f, 1.9f), (0f, 1.92f))
                .Smooth(40f)
                .Paint(Palette.Navy.Deeper(0.2f), Palette.Navy.To(Palette.Slate, 0.3f)),
            Solid
                .Tube(
                    5,
                    (new(0f, 1.7f, 0f), 0.03f),
                    (new(0.1f, 1.95f, 0f), 0.032f),
                    (new(0.3f, 2.02f, 0f), 0.028f),
                    (new(0.42f, 1.94f, 0f), 0.022f),
                    (new(0.42f, 1.88f, 0f), 0f)
                )
                .Paint(Palette.Navy.To(Palette.Slate, 0.3f)),
            Solid
                .Lathe(6, (0f, 1.84f), (0.05f, 1.84f), (0.16f, 1.74f), (0.12f, 1.72f))
                .Smooth(30f)
                .Move(0.42f, 0f, 0f)
                .Paint(Palette.Gold),
            Solid
                .Lathe(6, (0.1f, 1.47f), (0.12f, 1.45f), (0.05f, 1.39f), (0f, 1.38f))
                .Smooth(30f)
                .Move(0.42f, 0f, 0f)
                .Paint(Palette.Gold)
        );
        // Three bars around the lamp. They are moved out to 0.115, turned around the lamp's own
        // axis, and only then moved to the arm's end; with the last two steps swapped they would
        // circle the post. Each reaches from 1.46 to 1.73, which joins the base to the roof.
        for (int i = 0; i < 3; i++)
            post.Add(
                Solid
                    .Box(0.018f, 0.27f, 0.018f, 0f)
                    .Move(0.115f, 1.595f, 0f)
                    .Turn(0f, i * 120f + 30f, 0f)
                    .Move(0.42f, 0f, 0f)
                    .Paint(Palette.Gold)
            );
        // The light is at most 0.1 wide from its axis, so it stays inside the bars at 0.115 and
        // doesn't cut through them.
        Solid light = Solid
            .Lathe(6, (0f, 1.46f), (0.08f, 1.48f), (0.1f, 1.6f), (0.07f, 1.7f), (0f, 1.72f))
            .Move(0.42f, 0f, 0f)
            .Paint(Palette.Amber, Palette.Lemon);
        return (post, light);
    }

    /// <summary>A tall pole with a swallow-tailed flag, in a side's colour.</summary>
    public static (Solid Pole, Solid Cloth) Banner(Color color)
    {
        // The crossbar at 2.82 reaches down to 2.79 and so covers the cloth's upper edge at 2.8.
        Solid pole = new Solid().Add(
            Solid
                .Lathe(6, (0.2f, -0.05f), (0.18f, 0.1f), (0.07f, 0.16f), (0.05f, 0.18f))
                .Smooth(30f)
                .Paint(Palette.Stone),
            Solid.Lathe(6, (0.045f, 0f), (0.04f, 3f)).Paint(Palette.Bark, Palette.Oak),
            Solid.Ball(0.085f, 7, 5).Move(0f, 3.04f, 0f).Paint(Palette.Gold),
            Solid.Box(0.9f, 0.06f, 0.06f, 0.015f).Move(0f, 2.82f, 0.02f).Paint(Palette.Oak)
        );
        Solid cloth = Solid.Grid(
            6,
            4,
            (row, column) =>
            {
                // Rows run from 0 to 6 and columns from 0 to 4, so down goes from 0 to 1 and side
                // from -1 to 1. Only the last row is raised, by 0.22 in the middle and by nothing
                // at the corners, which cuts the swallow tail: the middle ends at 1.52 and the
                // corners at 1.3. The sine makes the cloth wave along z.
                float down = row / 6f;
                float side = column / 2f - 1f;
                float tail = row == 6 ? (1f - MathF.Abs(side)) * 0.22f : 0f;
                return new(side * 0.38f, 2.8f - down * 1.5f + tail, 0.07f + 0.05f * Mathf.Sin(down * 5f + side));
            }
        );
        // Only the outer columns, at 0.38, pass the test and become a gold border; the next ones
        // are at 0.19. The colour deepens downwards, from nothing at the top to 0.192 in the
        // middle of the lower edge.
        cloth.Paint(point => MathF.Abs(point.x) > 0.3f ? Palette.Gold : color.Deeper(0.15f * (2.8f - point.y)));
        // The flipped copy makes the back visible too. It is taken after painting, so both sides
        // have the same colours, and before the star is added, so the star is only on the front.
        cloth.Add(cloth.Copy().Flip());
        // The cloth's waves reach z = 0.12 at most, so at 0.13 the star's centre stays in front of
        // them.
        cloth.Add(Solid.Star(0.2f, 0.03f).Move(0f, 2.25f, 0.13f).Paint(Palette.Lemon));
        return (pole, cloth);
    }

    public static Solid Column(int seed, float height)
    {
        var random = new Random(seed);
        Color stone = Palette.Hex("E6DCCB");
        Solid column = new Solid().Add(
            Solid.Box(0.95f, 0.2f, 0.95f, 0.04f).Move(0f, 0.08f, 0f).Paint(stone.Deeper(0.2f), stone),
            Solid.Lathe(8, (0.42f, 0.16f), (0.42f, 0.24f), (0.33f, 0.3f)).Smooth(30f).Paint(stone.Deeper(0.1f))
        );
        // The first drum starts at 0.28, slightly below the top of the base at 0.3, so no gap
        // shows. With a height of 0.28 or less the loop doesn't run and only the base is left.
        float low = 0.28f;
        while (low < height)
        {
            // The last drum is cut so that the column ends between height and height + 0.15: with
            // a height of 2 and low at 1.9, it is 0.25 tall. While the loop runs, the remainder is
            // above 0.15, so each round moves up and the two bevels of 0.03 have room.
            float tall = MathF.Min(random.Range(0.5f, 0.7f), height - low + 0.15f);
            // Each drum is turned and shifted a little against the one below, so the column looks
            // stacked. The shift is at most 0.02 each way, small enough for the drums to still
            // carry each other.
            column.Add(
                Solid
                    .Lathe(
                        8,
                        (0.28f, low),
                        (0.325f, low + 0.03f),
                        (0.315f, low + tall - 0.03f),
                        (0.27f, low + tall),
                        (0f, low + tall)
                    )
                    .Smooth(30f)
                    .Turn(0f, random.Range(0f, 45f), 0f)
                    .Move(random.Range(-0.02f, 0.02f), 0f, random.Range(-0.02f, 0.02f))
                    .Paint(stone.Deeper(random.Range(0.04f, 0.16f)), stone.Deeper(random.Range(0f, 0.06f)))
            );
            low += tall;
        }
        return column;
    }

    public static Solid Fence(int seed)
    {
        var random = new Random(seed);
        var fence = new Solid();
        // Each post is tilted around its own centre before it is moved to its place. It is 0.95
        // tall with its centre at 0.42, so its foot is sunk about 0.05 into the ground and a tilt
        // doesn't lift it.
        foreach (float side in (float[])[-0.9f, 0f, 0.9f])
            fence.Add(
                Solid
                    .Box(0.13f, 0.95f, 0.13f, 0f)
                    .Turn(random.Range(-4f, 4f), random.Range(-8f, 8f), random.Range(-4f, 4f))
                    .Move(side, 0.42f, 0f)
            );
        // The rails reach from 0.04 to 0.1 along z and the posts' front is near 0.065, so the
        // rails are set into the posts. They extend about 0.12 past the centres of the outer
        // posts, which hides a slight slope at the ends.
        foreach (float height in (float[])[0.38f, 0.7f])
            fence.Add(
                Solid.Box(2.05f, 0.1f, 0.06f, 0f).Turn(0f, 0f, random.Range(-2.5f, 2.5f)).Move(0f, height, 0.07f)
            );
        // Painted after the last Add, so that posts and rails are coloured together.
        return fence.Paint(Palette.Bark.Lighter(0.06f), Palette.Oak.Lighter(0.1f));
    }

    /// <summary>Two bales side by side and one on top.</summary>
    public static Solid StrawBales()
    {
        var bales = new Solid();
        // Bales are 0.56 tall, so the lower two end at 0.3 + 0.28 = 0.58, exactly where the upper
        // one begins, at 0.86 - 0.28. A new height for the bales needs new values here.
        foreach ((float x, float y) in ((float, float)[])[(-0.46f, 0.3f), (0.46f, 0.3f), (0.05f, 0.86f)])
        {
            bales.Add(
                Solid.Box(0.86f, 0.56f, 1.1f, 0.08f).Move(x, y, 0f).Paint(Palette.Amber.Deeper(0.2f), Palette.Lemon)
            );
            // The straps are 0.04 wider and taller than the bale, so they stand out by 0.02 on
            // each side, and the lower ones just touch the ground.
            foreach (float z in (float[])[-0.28f, 0.28f])
                bales.Add(Solid.Box(0.9f, 0.6f, 0.07f, 0f).Move(x, y, z).Paint(Palette.Leather));
        }
        return bales;
    }

    /// <summary>A spectator, simplified because it is only seen from afar, from above and the front.</summary>
    public static Solid Onlooker(Random random)
    {
        Color[] coats = [Palette.Ruby, Palette.Azure, Palette.Gold, Palette.Moss, Palette.Violet, Palette.Coral];
        Color[] hair = [Palette.Bark, Palette.Chestnut, Palette.Gold, Palette.Ink, Palette.Stone];
        // The height, the coat and the hair are drawn in this order from the caller's Random, so a
        // crowd made with one Random varies from figure to figure, and the order in which they are
        // made matters.
        float tall = random.Range(0.5f, 0.66f);
        // The head is moved forwards and the hair backwards, so the face shows towards positive z.
        // Both are placed relative to the figure's height.
        return new Solid().Add(
            Solid.Lathe(5, (0.26f, 0f), (0.2f, tall * 0.7f), (0f, tall)).Paint(coats[random.Next(coats.Length)]),
            Solid.Gem(0).Scale(0.19f).Move(0f, tall + 0.1f, 0.02f).Paint(Palette.Skin),
            Solid
                .Lathe(5, (0.21f, tall + 0.1f), (0.17f, tall + 0.27f), (0f, tall + 0.33f))
                .Move(0f, 0f, -0.04f)
                .Paint(hair[random.Next(hair.Length)])
        );
    }

    /// <summary>Round, in stripes, with its door to the south.</summary>
    public static Solid Tent(Color color) =>
        new Solid().Add(
            Solid
                .Lathe(12, (1.4f, 0f), (1.5f, 1.3f), (1.65f, 1.25f), (0.1f, 2.7f), (0f, 2.7f))
                .Flat()
                .PaintFaces(
                    (middle, _) =>
                        (int)MathF.Floor(Mathf.Atan2(middle.z, middle.x) * 6f / MathF.PI) % 2 == 0
                            ? color
                            : Palette.Cloth
                ),
            Solid.Ball(0.12f, 6, 4).Move(0f, 2.75f, 0f).Paint(Palette.Gold),
            Solid.Box(0.8f, 1.15f, 0.1f, 0f).Move(0f, 0.55f, -1.42f).Paint(Palette.Ink.To(color, 0.3f))
        );

    /// <summary>Logs in a heap.</summary>
    public static Solid Firewood()
    {
        var heap = new Solid();
        // Six logs fill rows of three, two and one: logs 0 to 2 lie in row 0, logs 3 and 4 in row
        // 1, and log 5 in row 2. The number of logs and the cases below belong together.
        for (int i = 0; i < 6; i++)
        {
            (int row, int place) = i switch
            {
                < 3 => (0, i),
                < 5 => (1, i - 3),
                _ => (2, 0),
            };
            // Painted while the log still stands along y, since the test looks for the middle of
            // its two ends; then it is laid along x. The last factor centres each row: row 0 lies
            // at z = -0.38, 0 and 0.38, row 1 at -0.19 and 0.19, and row 2 at 0. The logs have a
            // radius of 0.19, so a step of 0.33 lets the upper ones rest in the hollows.
            heap.Add(
                Solid
                    .Lathe(7, (0f, -0.7f), (0.19f, -0.7f), (0.19f, 0.7f), (0f, 0.7f))
                    .Paint(static point =>
                        MathF.Abs(point.y) > 0.69f && new Vector2(point.x, point.z).Magnitude < 0.1f
                            ? Palette.Sand
                            : Palette.Bark
                    )
                    .Turn(0f, 0f, 90f)
                    .Move(0f, 0.19f + row * 0.33f, (place - (2 - row) / 2f) * 0.38f)
            );
        }
        return heap;
    }

    /// <summary>Three pumpkins of different sizes.</summary>
    public static Solid Pumpkins()
    {
        var all = new Solid();
        // Each ball is squashed to 72% of its height, and a cosine pushes six ribs in and out by
        // 6%; twelve sides give each rib one crest and one valley. The centre is at 0.66 of the
        // size, less than half the squashed height, so the pumpkin sinks in slightly. The stalk
        // starts at 1.32 of the size, just under the top. For a size of 0.5 that is a centre at
        // 0.33 and a stalk from 0.66.
        foreach (
            (float x, float z, float size) in ((float, float, float)[])
                [(-0.3f, 0f, 0.5f), (0.42f, 0.2f, 0.38f), (0.25f, -0.42f, 0.26f)]
        )
            all.Add(
                Solid
                    .Ball(size, 12, 6)
                    .Shape(point =>
                        Vector3.Scale(point, new(1f, 0.72f, 1f))
                        * (1f + 0.06f * Mathf.Cos(Mathf.Atan2(point.z, point.x) * 6f))
                    )
                    .Move(x, size * 0.66f, z)
                    .Paint(Palette.Coral.Deeper(0.2f), Palette.Amber),
                Solid.Lathe(5, (0.06f, 0f), (0.04f, 0.16f), (0f, 0.16f)).Move(x, size * 1.32f, z).Paint(Palette.Moss)
            );
        return all;
    }

    /// <summary>A leaf flat on the ground, for the material <see cref="Materials.Grass"/>.</summary>
    public static Solid FallenLeaf(Random random)
    {
        // Takes a single value from the caller's Random; the shape is the same for each leaf.
        Color color = Palette.Ruby.To(Palette.Amber, random.NextSingle());
        return Solid
            .Slab(0.02f, 0f, new(-0.12f, 0f), new(0f, -0.07f), new(0.14f, 0f), new(0f, 0.07f))
            .Skyward()
            .Paint(color);
    }

    public static Solid Snowman()
    {
        Color snow = Palette.Hex("EEF4FC");
        // The balls overlap so that they look pressed together: they span -0.12 to 1.08, 0.82 to
        // 1.66 and 1.5 to 2.1. The scarf covers the upper joint. The nose is made along y, so it
        // is tipped by 90 degrees to point along z, and it starts inside the head.
        var man = new Solid().Add(
            Solid.Ball(0.6f, 10, 6).Move(0f, 0.48f, 0f).Paint(snow.Deeper(0.15f), snow),
            Solid.Ball(0.42f, 10, 6).Move(0f, 1.24f, 0f).Paint(snow.Deeper(0.1f), snow),
            Solid.Ball(0.3f, 10, 6).Move(0f, 1.8f, 0f).Paint(snow.Deeper(0.05f), snow),
            Solid.Lathe(6, (0.07f, 0f), (0f, 0.36f)).Turn(90f, 0f, 0f).Move(0f, 1.8f, 0.26f).Paint(Palette.Coral),
            Solid.Lathe(10, (0.34f, 1.96f), (0.34f, 2f), (0.22f, 2.02f), (0.2f, 2.34f), (0f, 2.36f)).Paint(Palette.Ink),
            Solid.Lathe(10, (0.3f, 1.48f), (0.38f, 1.54f), (0.3f, 1.64f)).Paint(Palette.Ruby)
        );
        // The eyes' centres are about 0.31 from the head's centre, whose radius is 0.3, so they
        // are half sunk into the snow.
        foreach (float side in (float[])[-0.11f, 0.11f])
            man.Add(Solid.Ball(0.045f, 5, 4).Move(side, 1.9f, 0.27f).Paint(Palette.Ink));
        return man;
    }

    /// <summary>An arrow on the ground that points along z.</summary>
    public static Solid WayArrow() =>
        Solid
            .Plate(
                0.06f,
                0.04f,
                0.02f,
                new(0f, 0.55f),
                new(-0.42f, 0f),
                new(-0.16f, 0f),
                new(-0.16f, -0.4f),
                new(0.16f, -0.4f),
                new(0.16f, 0f),
                new(0.42f, 0f)
            )
            .Turn(90f, 0f, 0f)
            .Paint(Palette.Amber);

    /// <summary>A board to read, under a small roof.</summary>
    public static Solid Signboard()
    {
        Color wood = Palette.Oak;
        var board = new Solid();
        // The side is -1 or 1 and mirrors both the position and the tilt of a post and a roof
        // half. Each part is tilted before it is moved, so it turns around its own centre. The
        // roof halves reach about 0.43 inwards from centres at 0.39, so they cross in the middle
        // and close the ridge.
        foreach (float side in (float[])[-1f, 1f])
        {
            board.Add(
                Solid
                    .Box(0.12f, 1.75f, 0.12f, 0.02f)
                    .Turn(0f, 0f, -2f * side)
                    .Move(0.62f * side, 0.82f, 0f)
                    .Paint(Palette.Bark, wood.Deeper(0.1f))
            );
            board.Add(
                Solid
                    .Box(0.92f, 0.07f, 0.42f, 0.02f)
                    .Turn(0f, 0f, -22f * side)
                    .Move(0.39f * side, 1.78f, 0f)
                    .Paint(Palette.Ruby.Deeper(0.15f), Palette.Ruby)
            );
        }
        // Planks 0.24 high at steps of 0.25 leave a thin gap between them. Only the middle one has
        // an odd index and becomes a little darker, which sets it off from the others.
        for (int i = 0; i < 3; i++)
        {
            board.Add(
                Solid
                    .Box(1.2f, 0.24f, 0.06f, 0.015f)
                    .Move(0f, 0.85f + i * 0.25f, 0f)
                    .Paint(wood.Deeper(0.06f * (i & 1)))
            );
        }
        // The layers are stacked along z: the planks end at 0.03, the paper at 0.055 and the
        // writing at 0.062. Surfaces at the same depth would flicker, so these distances have to
        // stay apart.
        board.Add(Solid.Box(0.86f, 0.58f, 0.02f, 0f).Turn(0f, 0f, 2f).Move(0f, 1.1f, 0.045f).Paint(Palette.Cloth));
        foreach (
            (float width, float height) in ((float, float)[])
                [(0.5f, 1.26f), (0.62f, 1.13f), (0.62f, 1.02f), (0.38f, 0.91f)]
        )
        {
            // The shift along x aligns the lines on the left: widths of 0.5, 0.62 and 0.38 give
            // centres at -0.06, 0 and -0.12, and each then begins at about -0.31. They have the
            // same tilt of 2 degrees as the paper.
            board.Add(
                Solid
                    .Box(width, 0.035f, 0.02f, 0f)
                    .Turn(0f, 0f, 2f)
                    .Move((width - 0.62f) / 2f, height, 0.052f)
                    .Paint(Palette.Leather)
            );
        }
        return board.Add(Solid.Ball(0.045f, 6, 4).Move(0f, 1.36f, 0.06f).Paint(Palette.Ruby));
    }

    /// <summary>A slab with a sign that shines while it can be used. The sign is the second solid.</summary>
    public static (Solid Slab, Solid Sign) RunePlate(Color color)
    {
        Color stone = Palette.Hex("8E88A6");
        // The outer ring rises to 0.1 and the floor within it lies at 0.06. The sign is placed
        // around 0.07, so it lies above the floor but below the rim.
        Solid slab = new Solid().Add(
            Solid
                .Lathe(10, (0.95f, -0.05f), (0.95f, 0.05f), (0.86f, 0.1f), (0.72f, 0.1f))
                .Smooth(25f)
                .Paint(stone.Deeper(0.1f), stone.Lighter(0.15f)),
            Solid.Lathe(10, (0.73f, 0.1f), (0.68f, 0.06f), (0f, 0.06f)).Smooth(25f).Paint(stone.Deeper(0.35f))
        );
        // A flat band between the radii 0.54 and 0.6. Twenty steps need 21 columns, the last of
        // which falls on the first and closes the band.
        Solid sign = new Solid().Add(Solid.Grid(1, 20, (row, side) => Ring(side, 20, row == 0 ? 0.54f : 0.6f)));
        for (int i = 0; i < 3; i++)
        {
            // The shape is drawn upright from 0.04 to 0.46, tipped flat, and swung to one of three
            // directions 120 degrees apart. Its outer end stays clear of the band, which begins at
            // 0.54.
            sign.Add(
                Solid
                    .Plate(
                        0.02f,
                        0f,
                        0.02f,
                        new(-0.05f, 0.1f),
                        new(0f, 0.04f),
                        new(0.05f, 0.1f),
                        new(0.13f, 0.34f),
                        new(0f, 0.46f),
                        new(-0.13f, 0.34f)
                    )
                    .Turn(90f, i * 120f, 0f)
                    .Move(0f, 0.07f, 0f)
            );
        }
        // Painted once the parts lie flat, because the distance from the middle is measured in x
        // and z. The share of white falls from 0.35 at the centre to 0 at the band's outer edge of
        // 0.6; a larger band would need a larger divisor, or the share would turn negative.
        return (
            slab,
            sign.Paint(point => color.To(Color.White, 0.35f * (1f - new Vector2(point.x, point.z).Magnitude / 0.6f)))
        );

        // The remainder gives column 20 the very same angle as column 0, so the ends meet without
        // a seam from rounding.
        static Vector3 Ring(int side, int sides, float radius)
        {
            (float sin, float cos) = Mathf.SinCos(side % sides * MathF.Tau / sides);
            return new(sin * radius, 0.075f, cos * radius);
        }
    }
}
