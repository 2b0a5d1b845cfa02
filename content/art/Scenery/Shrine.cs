/*
 * Builds the scenery of a round pool with paving, stones and shore, and lists the obstacles that
 * go with it. Make puts the parts together as separate meshes, because each has its own material.
 * PlaceOf gives the place of a stone to both MakeStones and Bowls, so what is seen and what blocks
 * the way stay in line. Heights are measured from the water at 0.
 */
using Engine;

namespace Art;

/// <summary>A still pool in the hills: a paved place in the middle, six stones for lanterns around it, ruins at the shore.</summary>
public static class Shrine
{
    /// <summary>The radius around the centre that players can reach.</summary>
    public const float Room = 9.4f;

    /// <summary>
    /// The stones reach out to 7.2 + 1 = 8.2, which leaves a strip of 1.2 inside Room, and Room in
    /// turn ends before this shore.
    /// </summary>
    private const float Shore = 11f;
    private const int Stones = 6;
    private const float StonesAt = 7.2f;

    /// <summary>The bowls for the fires, one on each stone.</summary>
    public static IEnumerable<Obstacle> Bowls =>
        Enumerable.Range(0, Stones).Select(static stone => new Obstacle(PlaceOf(stone), 0.35f, 1f));

    public static Model Make()
    {
        // Reaches 0.4 beyond the shore, under the land, so that the edge of the disc is hidden.
        Solid pool = Solid.Lathe(48, (Shore + 0.4f, 0f), (0f, 0f));
        Solid paving = Solid.Lathe(48, (2.7f, 0.03f), (0f, 0.03f)).Paint(Palette.Stone.Lighter(0.5f));
        return new Model("Shrine")
            .With("Pool", pool, Materials.Pool)
            .With("Paving", paving, Materials.Paved)
            .With("Stones", MakeStones(), Materials.Faceted)
            .With("Land", MakeLand(), Materials.Ground)
            .With("Grass", MakeReeds(), Materials.Grass);
    }

    private static Solid MakeStones()
    {
        Solid stones = Solid.Lathe(32, (3.05f, -0.2f), (3f, 0.02f), (2.7f, 0.035f)).Paint(Palette.Slate, Palette.Stone);
        for (int i = 0; i < Stones; i++)
        {
            Vector3 place = PlaceOf(i);
            // Nine sides repeat every 40 degrees, so i * 50 turns the stones by 0, 10, 20, 30, 0
            // and 10 degrees in effect. The bowl stands at 0.05, the top of the stone.
            stones.Add(
                Solid
                    .Lathe(9, (1f, -0.2f), (0.95f, 0.02f), (0.8f, 0.05f), (0f, 0.05f))
                    .Paint(Palette.Slate, Palette.Stone)
                    .Place(place, i * 50f),
                MakeBowl().Move(place.x, 0.05f, place.z)
            );
        }
        return stones;
    }

    /// <summary>
    /// Stone 0 is at (0, 0, 7.2), and the next ones follow towards +x: stone 1 is at about (6.24,
    /// 0, 3.6).
    /// </summary>
    private static Vector3 PlaceOf(int stone)
    {
        (float sin, float cos) = Mathf.SinCos(stone * MathF.Tau / Stones);
        return new(sin * StonesAt, 0f, cos * StonesAt);
    }

    /// <summary>For a fire, 0.8 above the ground.</summary>
    public static Solid MakeBowl() =>
        Solid
            .Lathe(
                8,
                (0.26f, 0f),
                (0.1f, 0.09f),
                (0.08f, 0.5f),
                (0.34f, 0.7f),
                (0.4f, 0.84f),
                (0.32f, 0.8f),
                (0f, 0.74f)
            )
            .Paint(Palette.Navy, Palette.Gold);

    private static Solid MakeLand() =>
        Solid
            .Lathe(56, (42f, 7f), (26f, 2.2f), (17f, 0.7f), (13f, 0.25f), (Shore + 0.3f, 0.03f), (Shore - 0.3f, -0.1f))
            .Shape(static point =>
            {
                float wild = Noise.Rough(point.x * 0.2f, point.z * 0.2f, 5) - 0.5f;
                // Rises from 0 at the shore to 1 at 8 beyond it, so the waterline is shifted
                // sideways but keeps its height. At a distance of 15, a wild of 0.2 moves a point
                // 0.24 outwards and 0.3 up.
                float far = Mathf.Clamp01((point.ClearHeight().Magnitude - Shore) / 8f);
                return point + point.ClearHeight().Normalized * (wild * 1.2f) + Vector3.Up * (wild * 3f * far);
            })
            .Smooth()
            .Paint(static point => Color.Lerp(Palette.Sand, Palette.Meadow, Mathf.Clamp01(point.y * 5f)));

    private static Solid MakeReeds()
    {
        // The fixed seed gives the same reeds in each build. One more draw in the loop would move
        // the tufts that follow.
        var random = new Random(4);
        var all = new Solid();
        for (int i = 0; i < 150; i++)
        {
            (float sin, float cos) = Mathf.SinCos(random.Range(0f, MathF.Tau));
            float far = Shore + random.Range(0.5f, 6f);
            all.Add(Plants.Tuft(i, 4).Place(new(sin * far, 0.15f, cos * far), random.Range(0f, 360f), 1.5f));
        }
        return all;
    }

    private static Vector3 ClearHeight(this Vector3 point) => point with { y = 0f };
}
