/*
 * Assembles ruined walls and arches from tilted blocks, with rubble in front on the side of
 * positive z. Wall and Arch each create one random source from the seed and hand it to Block and
 * Rubble, so a seed gives the same ruin again, and an added or moved draw changes everything after
 * it.
 */
using Engine;

namespace Art;

/// <summary>The ruins of a city: walls and arches, each broken differently.</summary>
public static class OldStones
{
    private static readonly Color Stone = Palette.Hex("DCCFBB");

    /// <summary>A wall of blocks with random damage.</summary>
    public static Solid Wall(int seed, int columns = 5, int rows = 5)
    {
        var random = new Random(seed);
        var wall = new Solid();
        float end = random.Range(0f, MathF.Tau);
        for (int column = 0; column < columns; column++)
        {
            // A sine wave with a random start shapes the broken top. For 5 rows it asks for 1.75
            // to 5.25 blocks, which becomes 1 to 5; the lower limit keeps every column standing.
            int tall = Math.Clamp((int)(rows * (0.7f + 0.35f * Mathf.Sin(column * 1.3f + end))), 1, rows);
            for (int row = 0; row < tall; row++)
            {
                // Odd rows move by half the column spacing of 0.7, so that joints don't line up.
                float shift = row % 2 * 0.35f + random.Range(-0.03f, 0.03f);
                wall.Add(
                    Block(random, 0.68f, 0.42f, 0.5f)
                        .Move((column - columns / 2f) * 0.7f + shift, row * 0.42f + 0.18f, random.Range(-0.04f, 0.04f))
                );
            }
        }
        return wall.Add(Rubble(random, 4, 1.2f));
    }

    /// <summary>Two pillars and most of the bow between them.</summary>
    public static Solid Arch(int seed)
    {
        var random = new Random(seed);
        var arch = new Solid();
        foreach (float side in (float[])[-1.15f, 1.15f])
        {
            for (int row = 0; row < 5; row++)
                arch.Add(Block(random, 0.62f, 0.46f, 0.62f).Move(side, row * 0.46f + 0.2f, 0f));
        }
        // Picks 2 to 7, so the two lowest stones on the right and the lowest on the left remain.
        int missing = random.Next(2, 8);
        for (int i = 0; i < 9; i++)
        {
            if (i == missing)
                continue;
            float angle = (i + 0.5f) * 180f / 9f;
            (float sin, float cos) = Mathf.SinCos(angle * Mathf.Deg2Rad);
            arch.Add(Block(random, 0.5f, 0.46f, 0.56f).Turn(0f, 0f, angle).Move(cos * 1.15f, 2.35f + sin * 1.15f, 0f));
        }
        return arch.Add(Rubble(random, 3, 0.9f));
    }

    /// <summary>
    /// The tilt comes before the caller's move, so each block leans around its own centre.
    /// </summary>
    private static Solid Block(Random random, float width, float height, float depth) =>
        Solid
            .Box(width, height, depth, 0.045f)
            .Turn(random.Range(-1.5f, 1.5f), random.Range(-4f, 4f), random.Range(-1.5f, 1.5f))
            .Paint(Stone.Deeper(random.Range(0.02f, 0.2f)).To(Palette.Moss, random.Range(0f, 0.16f)));

    private static Solid Rubble(Random random, int count, float reach)
    {
        var rubble = new Solid();
        for (int i = 0; i < count; i++)
        {
            float size = random.Range(0.2f, 0.42f);
            rubble.Add(
                Solid
                    .Stone(random.Next(1000), size * 1.4f, size, size, cuts: 8, detail: 0)
                    .Move(random.Range(-reach, reach), size * 0.25f, random.Range(0.45f, 0.8f))
                    .Paint(Stone.Deeper(random.Range(0.05f, 0.2f)))
            );
        }
        return rubble;
    }
}
