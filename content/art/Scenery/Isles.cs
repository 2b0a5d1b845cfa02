/*
 * Makes a model of two parts: a sea that is coloured by the distance to the nearest island, and
 * all islands merged into one solid. Both read the same list, so an island that is moved or
 * resized there takes its shallows along. An island's place in the list also seeds its coastline,
 * so reordering the list reshapes the islands.
 */
using Engine;

namespace Art;

/// <summary>Small islands in a bright sea, for a map. Objects on them stand at height 0.</summary>
public static class Isles
{
    private const float Reach = 60f;
    /// <summary>
    /// Must stay below -0.38, where the beaches begin, or the water would cover them.
    /// </summary>
    private const float SeaLevel = -0.5f;

    /// <summary>The position and radius of each island, and its climate.</summary>
    private static readonly (float X, float Z, float Radius, Climate Climate)[] All =
    [
        (0f, 0f, 4.2f, Climate.Summer),
        (-9.5f, 4.5f, 3.4f, Climate.Summer),
        (9f, 5.5f, 3.6f, Climate.Autumn),
        (-1.5f, 10.5f, 3.5f, Climate.Snow),
        (11f, -4.5f, 3.2f, Climate.Dusk),
        (-9f, -5f, 3.3f, Climate.Autumn),
        (0.5f, -9.4f, 3.5f, Climate.Dusk),
        (-10.5f, 13.5f, 3.5f, Climate.Summer),
        (9.5f, -14f, 3.5f, Climate.Snow),
        (0.5f, -18.6f, 3.5f, Climate.Summer),
    ];

    public static Model Make() =>
        new Model("Isles")
            .With("Sea", MakeSea(), Materials.Ground)
            .With("Land", new Solid().Add([.. All.Select(static (isle, i) => MakeIsle(i, isle))]), Materials.Faceted);

    /// <summary>Light where it is shallow.</summary>
    private static Solid MakeSea()
    {
        const int Cells = 60;
        return Solid
            .Grid(Cells, Cells, static (row, column) => new(Line(column), SeaLevel, Line(row)))
            .Paint(static point =>
            {
                // Negative inside an island. It measures to a plain circle, without the bays that
                // MakeIsle adds.
                float shore = All.Min(isle => (point - new Vector3(isle.X, SeaLevel, isle.Z)).Magnitude - isle.Radius);
                float wave = 0.12f * Noise.Rough(point.x * 0.3f, point.z * 0.3f, 8);
                return Palette
                    .Hex("A8F0E4")
                    .To(Palette.Sky, Mathf.InverseLerp(0.2f, 2f, shore) + wave)
                    .To(Palette.Azure, Mathf.InverseLerp(1.5f, 9f, shore) * 0.8f + wave);
            });

        // Close together in the middle, where the islands are.
        static float Line(int index)
        {
            float share = index * 2f / Cells - 1f;
            // Steps grow from 0.6 in the middle to about 4.7 at the rim, where a share of 1 gives
            // exactly Reach.
            return share * (18f + (Reach - 18f) * share * share);
        }
    }

    private static Solid MakeIsle(int seed, (float X, float Z, float Radius, Climate Climate) isle)
    {
        float size = isle.Radius;
        Climate climate = isle.Climate;
        // The profile starts 0.2 under water, which hides the rim, then rises over a flat beach
        // and a steep bank to level ground at 0. Shaping and painting need the island around the
        // origin, so the move comes last.
        return Solid
            .Lathe(
                26,
                (size + 0.5f, SeaLevel - 0.2f),
                (size + 0.15f, -0.38f),
                (size - 0.2f, -0.3f),
                (size - 0.4f, 0f),
                (size * 0.6f, 0f),
                (0f, 0f)
            )
            .Shape(point =>
            {
                float angle = Mathf.Atan2(point.x, point.z);
                // Scales the outline by 0.84 to 1.16. Whole multiples of the angle make it close
                // without a step where the angle jumps from π to -π.
                float bay = 1f + 0.09f * Mathf.Sin(3f * angle + seed) + 0.07f * Mathf.Sin(5f * angle + 2f * seed);
                return new(point.x * bay, point.y, point.z * bay);
            })
            .PaintSlopes(
                (point, normal) =>
                    point.y < -0.25f ? Palette.Sand.Lighter(0.2f)
                    : normal.y < 0.7f ? Palette.Earth.To(climate.DeepPath, 0.5f)
                    : climate.Grass.To(climate.DeepGrass, 0.5f * Noise.Rough(point.x * 0.5f + seed, point.z * 0.5f, 3))
            )
            .Move(isle.X, 0f, isle.Z);
    }
}
