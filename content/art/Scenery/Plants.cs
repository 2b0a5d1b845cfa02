/*
 * Builds plants out of the engine's Solid primitives, with y as up and the ground at y = 0. A
 * method that takes a seed makes its own Random from it, so the same arguments give the same plant
 * again. Values are drawn in a fixed order, so a draw that is added, removed or moved changes the
 * ones after it and the look of plants already placed. Round foliage comes from one shared puff
 * helper and grass-like foliage from one shared blade helper, which draws from its caller's
 * Random. Parts are turned and moved into place first and then gathered with Add, which changes
 * the solid it is called on.
 */
using Engine;

namespace Art;

/// <summary>Plants. They are created at the origin, and the seed makes each one different.</summary>
public static class Plants
{
    /// <summary>A soft ball of leaves, light above and deep below.</summary>
    private static Solid Puff(int seed, float width, float height, Color color, int detail = 1)
    {
        var random = new Random(seed);
        float turn = random.Range(0f, 360f);
        return Solid
            .Gem(detail)
            .Shape(point =>
            {
                // The one factor scales x, y and z alike, so the surface swells or shrinks without
                // skewing. Mixing y into the second noise coordinate keeps points above each other
                // from getting the same bump, which would leave vertical ridges.
                float bump = 0.84f + 0.3f * Noise.At(point.x * 2.3f + seed, point.z * 2.3f + point.y * 1.7f, seed);
                return Vector3.Scale(point, new(width * bump, height * bump, width * bump)) / 2f;
            })
            .Turn(0f, turn, 0f)
            .Paint(color.Deeper(0.32f), color.To(Palette.Lemon, 0.22f));
    }

    /// <summary>
    /// A trunk along a bent line, thick at the foot and thin at the top: a radius of 0.17 gives
    /// 0.289 at the foot and 0.119 at the top. The lean is the sideways distance of the top along
    /// x, not an angle, so a crown has to be moved by the same amount to sit on it. The foot starts
    /// 0.1 below the ground, which hides its open end.
    /// </summary>
    public static Solid Bole(float height, float radius, float lean, Color color) =>
        Solid
            .Tube(
                6,
                (new(0f, -0.1f, 0f), radius * 1.7f),
                (new(lean * 0.1f, height * 0.16f, 0f), radius * 1.05f),
                (new(lean * 0.5f, height * 0.6f, 0f), radius * 0.85f),
                (new(lean, height, 0f), radius * 0.7f)
            )
            .Paint(color.Deeper(0.25f), color);

    /// <summary>A round tree of a few puffs.</summary>
    public static Tree Broadleaf(int seed, Color color)
    {
        var random = new Random(seed);
        float tall = random.Range(1.5f, 2.1f);
        float lean = random.Range(-0.25f, 0.25f);
        // The main puff follows the lean to stay over the trunk. Its centre is at tall + 0.75
        // while the trunk ends at tall + 0.3, so the cut top of the wood stays hidden among the
        // leaves.
        var crown = new Solid().Add(Puff(seed, 2.3f, 1.9f, color).Move(lean, tall + 0.75f, 0f));
        int puffs = 3;
        float start = random.Range(0f, 360f);
        for (int i = 0; i < puffs; i++)
        {
            // The smaller puffs stand 120 degrees apart, each off by up to 20, so two neighbours
            // are at least 80 degrees apart and can't gather on one side. Their seeds start at
            // seed + 1, because the main puff already uses the seed itself.
            float size = random.Range(1.15f, 1.5f);
            (float sin, float cos) = Mathf.SinCos((start + i * 360f / puffs + random.Range(-20f, 20f)) * Mathf.Deg2Rad);
            crown.Add(
                Puff(seed + i + 1, size, size * 0.85f, color.To(Palette.Lemon, random.Range(0f, 0.12f)))
                    .Move(lean + cos * 0.85f, tall + random.Range(0.2f, 0.9f), sin * 0.85f)
            );
        }
        return new(Bole(tall + 0.3f, 0.17f, lean, Palette.Bark), crown);
    }

    /// <summary>The height of a fir's lowest branches that leaves room for people below.</summary>
    public const float Headroom = 1.8f;

    /// <summary>A fir of stacked skirts.</summary>
    /// <param name="stem">The height of its lowest branches, before they are scaled.</param>
    public static Tree Fir(int seed, Color color, float stem = 0.75f)
    {
        var random = new Random(seed);
        // The size scales the stem as well: the default stem of 0.75 puts the lowest skirt between
        // about 0.64 and 0.9 above the ground.
        float size = random.Range(0.85f, 1.2f);
        float turn = random.Range(0f, 60f);
        var crown = new Solid();
        for (int i = 0; i < 4; i++)
        {
            // Each tier is narrower by 0.28 and higher by 0.72, but 1.15 tall, so it overlaps the
            // next by 0.43 and no trunk shows between them. At size 1 with the default stem, the
            // tip is at 0.75 + 3 * 0.72 + 1.15 = 4.06.
            float wide = (1.25f - i * 0.28f) * size;
            float low = (stem + i * 0.72f) * size;
            float tall = 1.15f * size;
            // A for loop has a single i for all its rounds, so the lambda below captures this
            // copy, which keeps its value however late the lambda runs.
            int tier = i;
            // The profile begins under the skirt, 0.12 above the rim, so the underside is hollow
            // and closed to the eye. The sine then lifts and lowers the rim three times around by
            // 0.07, and its phase differs per tier so that the waves don't line up.
            crown.Add(
                Solid
                    .Lathe(
                        7,
                        (wide * 0.4f, low + 0.12f),
                        (wide, low),
                        (wide * 0.42f, low + tall * 0.6f),
                        (0f, low + tall)
                    )
                    .Shape(point =>
                        point with
                        {
                            y = point.y + 0.07f * Mathf.Sin(Mathf.Atan2(point.x, point.z) * 3f + tier * 2f),
                        }
                    )
                    .Turn(0f, turn + i * 24f, 0f)
                    .Paint(color.Deeper(0.3f), color.To(Palette.Leaf, 0.3f))
            );
        }
        // The trunk ends 0.35 * size above the lowest rim, inside the first skirt, which is 1.15 *
        // size tall.
        return new(Bole((stem + 0.35f) * size, 0.14f, 0f, Palette.Bark.Deeper(0.1f)), crown);
    }

    public static Solid Bush(int seed, Color color, bool berries = false)
    {
        var random = new Random(seed);
        var bush = new Solid();
        for (int i = 0; i < 3; i++)
        {
            float size = random.Range(0.65f, 0.95f);
            (float sin, float cos) = Mathf.SinCos((i * 120f + random.Range(-20f, 20f)) * Mathf.Deg2Rad);
            // The factor 7 leaves room for three puff seeds per bush: seed 1 uses 7 to 9 and seed
            // 2 uses 14 to 16, so bushes with neighbouring seeds share no puff.
            bush.Add(Puff(seed * 7 + i, size, size * 0.85f, color).Move(cos * 0.3f, size * 0.33f, sin * 0.3f));
        }
        // Without berries the condition fails at once. The berries are drawn after the leaves, so
        // a seed gives the same leaves with or without them.
        for (int i = 0; berries && i < 9; i++)
        {
            (float sin, float cos) = Mathf.SinCos(random.Range(0f, MathF.Tau));
            float high = random.Range(0.25f, 0.6f);
            // Higher berries sit closer to the middle, as the bush narrows upwards: 0.53 out at a
            // height of 0.25, and 0.41 at 0.6.
            float far = 0.62f - high * 0.35f;
            bush.Add(
                Solid
                    .Gem(0)
                    .Scale(0.05f)
                    .Move(cos * far, high, sin * far)
                    .Paint(Palette.Ruby.To(Palette.Rose, random.NextSingle() * 0.5f))
            );
        }
        return bush;
    }

    /// <summary>A blade of grass with a random lean. Its material is visible from both sides.</summary>
    private static Solid Blade(Random random, float height, float width, Color root, Color tip, int rows = 1)
    {
        // Two values are taken from the caller's Random, this bend and the turn below, so each
        // blade also shifts what the caller draws next.
        float bend = random.Range(0.15f, 0.45f) * height;
        return Solid
            .Grid(
                rows,
                1,
                (row, side) =>
                {
                    // Runs from 0 at the root to 1 at the tip, and the cast prevents integer
                    // division. The width shrinks to zero at the tip, so one row gives a plain
                    // triangle. With two rows the middle is at half the height, with 75% of the
                    // width and 25% of the bend, which makes the blade curve.
                    float t = (float)row / rows;
                    return new((side - 0.5f) * width * (1f - t * t), height * t, bend * t * t);
                }
            )
            .Turn(0f, random.Range(0f, 360f), 0f)
            .Paint(root, tip)
            .Skyward();
    }

    /// <summary>High grass, in which characters can hide.</summary>
    public static Solid HighGrass(int seed, float radius = 1.5f, float height = 1.05f, int blades = 100)
    {
        var random = new Random(seed);
        var patch = new Solid();
        for (int i = 0; i < blades; i++)
        {
            // The square root spreads the blades evenly over the area instead of crowding them in
            // the middle. With 100 blades and a radius of 1.5, the first is 0.11 out and the last
            // 1.496. A step of 2.39996 radians, about 137.5 degrees, keeps them from forming
            // spokes.
            float far = MathF.Sqrt((i + 0.5f) / blades) * radius;
            (float sin, float cos) = Mathf.SinCos(i * 2.39996f + random.Range(-0.2f, 0.2f));
            // Blades at the rim are about 35% shorter, which rounds off the patch. The radius must
            // not be zero, or this division gives NaN.
            float tall = height * random.Range(0.7f, 1.1f) * (1f - 0.35f * far / radius);
            Color tip = Palette.Leaf.To(Palette.Lemon, random.Range(0.1f, 0.45f));
            patch.Add(
                Blade(random, tall, random.Range(0.2f, 0.3f), Palette.Moss.Deeper(0.12f), tip, rows: 2)
                    .Move(cos * far, 0f, sin * far)
            );
        }
        return patch;
    }

    public static Solid Tuft(int seed, int blades = 5)
    {
        var random = new Random(seed);
        var tuft = new Solid();
        for (int i = 0; i < blades; i++)
        {
            (float sin, float cos) = Mathf.SinCos(random.Range(0f, MathF.Tau));
            // The blades start almost at one point and spread only through their own bend and
            // turn.
            float far = random.Range(0f, 0.1f);
            tuft.Add(
                Blade(random, random.Range(0.2f, 0.38f), 0.1f, Palette.Meadow, Palette.Leaf.To(Palette.Lemon, 0.3f))
                    .Move(cos * far, 0f, sin * far)
            );
        }
        return tuft;
    }

    public static Solid Flower(int seed, Color color)
    {
        var random = new Random(seed);
        float tall = random.Range(0.16f, 0.3f);
        Solid stem = Blade(random, tall, 0.035f, Palette.Moss, Palette.Moss);
        // Painted before it is turned and moved, because the test measures the distance from the
        // bloom's own axis: the points at 0.03 and 0 become gold, and the rim at 0.075 takes the
        // colour.
        Solid bloom = Solid
            .Lathe(5, (0f, -0.01f), (0.075f, 0.03f), (0.03f, 0.022f), (0f, 0.03f))
            .Skyward()
            .Paint(point => new Vector2(point.x, point.z).Magnitude < 0.04f ? Palette.Gold : color)
            .Turn(random.Range(-25f, 25f), random.Range(0f, 360f), 0f)
            .Move(0f, tall, 0.03f);
        return stem.Add(bloom);
    }

    public static Solid Reeds(int seed)
    {
        var random = new Random(seed);
        var reeds = new Solid();
        for (int i = 0; i < 7; i++)
        {
            // The roots are 0.2 below the origin, so they stay hidden under the surface on which
            // the reeds are placed.
            var spot = new Vector3(random.Range(-0.25f, 0.25f), -0.2f, random.Range(-0.25f, 0.25f));
            float tall = random.Range(0.9f, 1.4f);
            reeds.Add(Blade(random, tall, 0.07f, Palette.Fir, Palette.Leaf).Move(spot));
            // The first three also get a thin stalk as long as the blade, with a head that starts
            // exactly at its end. They take no random values, so this count can change without
            // altering the blades.
            if (i < 3)
            {
                reeds.Add(
                    Solid.Lathe(4, (0.01f, 0f), (0.01f, tall)).Move(spot).Paint(Palette.Moss),
                    Solid
                        .Lathe(5, (0f, 0f), (0.04f, 0.03f), (0.04f, 0.2f), (0f, 0.24f))
                        .Move(spot + Vector3.Up * tall)
                        .Paint(Palette.Bark)
                );
            }
        }
        return reeds;
    }

    public static Solid LilyPad(int seed, bool blooms)
    {
        var random = new Random(seed);
        float size = random.Range(0.25f, 0.42f);
        var outline = new Vector2[9];
        for (int i = 0; i < 9; i++)
        {
            (float sin, float cos) = Mathf.SinCos((20f + i * 40f) * Mathf.Deg2Rad);
            // Eight points go round the rim from 20 to 300 degrees, and the ninth is the centre.
            // That leaves a notch of 80 degrees, from 300 round to 20.
            outline[i] = i == 8 ? Vector2.Zero : new Vector2(cos, sin) * size;
        }
        Solid pad = Solid
            .Plate(0.02f, 0.01f, 0.01f, outline)
            .Turn(90f, random.Range(0f, 360f), 0f)
            .Paint(Palette.Moss.To(Palette.Leaf, 0.5f));
        // Added after the pad was tipped flat, so the bloom stays upright. The inner petals are
        // turned by 30 degrees, half of a six-sided step, to stand in the gaps of the outer ones.
        if (blooms)
        {
            pad.Add(
                Solid
                    .Lathe(6, (0f, 0f), (0.14f, 0.09f), (0.05f, 0.05f), (0f, 0.06f))
                    .Flat()
                    .Paint(Palette.Rose.To(Palette.Milk, 0.3f)),
                Solid
                    .Lathe(6, (0f, 0.03f), (0.07f, 0.13f), (0.02f, 0.07f), (0f, 0.08f))
                    .Turn(0f, 30f, 0f)
                    .Flat()
                    .Paint(Palette.Milk)
            );
        }
        return pad;
    }
}

/// <summary>A tree, with wood and leaves separate, since only leaves sway in the wind.</summary>
public sealed record Tree(Solid Wood, Solid Leaves);
