/*
 * Describes the arena through fields over x and z, and builds the ground and the pond's water from
 * them. Height, colours, cuts and the test for free room read the same fields, so a change to one
 * moves them together. Ground lays an uneven grid, cuts it along the fields' outlines, then gives
 * it height and colours each triangle by its middle. Water makes a separate surface that reaches
 * under the shore.
 */
using Engine;

namespace Art;

/// <summary>The layout of the arena: distance functions for paths, square, pond and border, negative inside.</summary>
public static class Land
{
    /// <summary>Half the width of the ground that players can reach.</summary>
    public const float Half = 19.5f;
    public static readonly Vector3 PondCenter = new(10.5f, 0f, -9.5f);
    /// <summary>
    /// Lies between the flat ground at 0 and the pond's bed at -0.75, so the visible shore is where
    /// the slope in Height passes -0.16, at a Pond value of about -0.13.
    /// </summary>
    public const float WaterLevel = -0.16f;

    /// <summary>How far paths extend beyond the border, where rocks hide their ends.</summary>
    private const float PathEnd = 1f;

    public static float Square(Vector3 point) => Flat(point).Magnitude - 3.9f;

    public static float Path(Vector3 point)
    {
        // Measured along x only, so a bend in the strip makes the value larger than the true
        // distance. The middle line swings 1.6 to both sides and passes through x = 0 at z = 0.
        float north =
            MathF.Abs(point.x - 1.6f * Mathf.Sin(point.z * 0.21f)) - 1.15f - 0.25f * Noise.At(point.z * 0.6f, 3f);
        float east =
            MathF.Abs(point.z - 1.9f * Mathf.Sin(point.x * 0.19f)) - 1.15f - 0.25f * Noise.At(point.x * 0.6f, 9f);
        return MathF.Min(north, east);
    }

    public static float Pond(Vector3 point)
    {
        // The radius depends on the direction: 3.9 plus two waves keeps it between 2.95 and 4.85.
        // For angle 0 it is about 4.28.
        Vector3 way = point - PondCenter;
        float angle = Mathf.Atan2(way.x, way.z);
        return Flat(way).Magnitude - 3.9f - 0.5f * Mathf.Sin(3f * angle) - 0.45f * Mathf.Sin(2f * angle + 1f);
    }

    /// <summary>The square with round corners where the rocks begin.</summary>
    public static float Border(Vector3 point) =>
        Mathf.Pow(Mathf.Pow(MathF.Abs(point.x), 5f) + Mathf.Pow(MathF.Abs(point.z), 5f), 0.2f) - Half;

    public static bool IsFree(Vector3 point, float room) =>
        Path(point) > room && Pond(point) > room + 0.5f && Square(point) > room && Border(point) < -room;

    /// <summary>Where the grass is short and light.</summary>
    // Three crossing sine waves give round patches; noise would show its grid. Beyond the border they fade out.
    public static float Sunny(Vector3 point) =>
        0.35f
        - Mathf.Sin(point.x * 0.31f + point.z * 0.13f + 1f)
        - Mathf.Sin(point.z * 0.34f - point.x * 0.12f)
        - Mathf.Sin(point.x * 0.23f - point.z * 0.26f + 2.4f)
        + 2f * MathF.Max(0f, Border(point));

    private static float Height(Vector3 point)
    {
        float pond = Pond(point);
        // The bed sinks from Pond 0.5 down to -1.6. Halfway, at -0.55, Ease gives 0.5 and the
        // height is -0.375.
        if (pond < 0.7f)
            return -0.75f * Ease(Mathf.InverseLerp(0.5f, -1.6f, pond));
        float border = Border(point);
        // The land stays flat up to 1.5 beyond the border, which is past the ends of the paths at
        // PathEnd. Bumps join the slope from 3 on.
        return border > 1.5f
            ? 0.9f * Ease(Mathf.InverseLerp(1.5f, 6f, border))
                + 1.2f * Noise.Rough(point.x * 0.14f, point.z * 0.14f) * Mathf.InverseLerp(3f, 9f, border)
            : 0f;
    }

    public static Solid Ground(Climate climate)
    {
        float[] columns = [.. Lines(PondCenter.x)];
        float[] rows = [.. Lines(PondCenter.z)];
        // Each cut matches a threshold in ColorOf or GrassAt, so that no triangle lies across two
        // colours; change both together. Shape comes after the cuts so that the new corners get
        // their height too.
        return Solid
            .Grid(rows.Length - 1, columns.Length - 1, (row, column) => new(columns[column], 0f, rows[row]))
            .Cut(Sunny)
            .Cut(Path)
            .Cut(static point => Border(point) - PathEnd)
            .Cut(Square)
            .Cut(static point => Pond(point) - 0.75f)
            .Cut(static point => Pond(point) + 0.25f)
            .Shape(static point => point with { y = Height(point) })
            .PaintRegions((point, middle) => ColorOf(climate, point, middle));
    }

    /// <summary>Grid lines of the ground: dense where players walk, densest at the pond.</summary>
    private static IEnumerable<float> Lines(float pond)
    {
        // The step depends on the line just reached. For a pond at 10.5 the lines run 4, 6, 7 and
        // so on to 17, then 19, 21, 25, and end at 41.
        for (
            float line = -42f;
            line <= 42.01f;
            line +=
                    MathF.Abs(line - pond) < 6f ? 1f
                    : MathF.Abs(line + 0.1f) < 21f ? 2f
                    : 4f
        )
            yield return line;
    }

    private static Color ColorOf(Climate climate, Vector3 point, Vector3 middle)
    {
        float soft = Soft(point);
        float fine = Fine(point);
        // The first match wins, so the pond and its shore cover the square and paths. The middle
        // picks the region and the corner only shades it.
        if (Pond(middle) < -0.25f)
            return climate.PondBed.To(Palette.Navy, Mathf.InverseLerp(0f, -3f, Pond(point)) * 0.6f);
        if (Pond(middle) < 0.75f)
            return climate.Path.Lighter(0.25f).Deeper(0.1f * fine);
        if (Square(middle) < 0f)
            return Palette.Hex("B9AFA6").Deeper(0.1f * fine);
        if (Path(middle) < 0f && Border(middle) < PathEnd)
            return climate.Path.To(climate.DeepPath, 0.25f + 0.4f * soft + 0.2f * fine);
        return GrassAt(climate, point, middle).Deeper(0.14f * Mathf.InverseLerp(0.5f, 0f, Path(point)));
    }

    /// <summary>The grass at a triangle's corner; its centre decides whether it is a sunny patch.</summary>
    public static Color GrassAt(Climate climate, Vector3 point, Vector3 middle)
    {
        Color grass = climate.Grass.To(climate.DeepGrass, Mathf.InverseLerp(0.25f, 0.72f, Soft(point)));
        if (Sunny(middle) < 0f)
            grass = grass.To(climate.SunnyGrass, 0.26f);
        return grass.To(climate.SunnyGrass, 0.3f * Mathf.InverseLerp(0.6f, 0.95f, Fine(point)));
    }

    private static float Soft(Vector3 point) => Noise.Rough(point.x * 0.16f, point.z * 0.16f, 4);

    private static float Fine(Vector3 point) => Noise.At(point.x * 0.9f, point.z * 0.9f, 7);

    /// <summary>The pond's surface: clear and light at the shore, deep in the middle.</summary>
    public static Solid Water(Climate climate)
    {
        const int Sides = 30;
        const int Rings = 5;
        return Solid
            .Grid(
                Rings,
                Sides,
                (ring, side) =>
                {
                    (float sin, float cos) = Mathf.SinCos(side % Sides * MathF.Tau / Sides);
                    var way = new Vector3(sin, 0f, cos);
                    float edge = 0f;
                    // Pond grows steadily along a ray from its centre, so the walk ends, less than
                    // 0.05 past the outline. At 0.45 the ground is higher than the water and hides
                    // its rim.
                    while (Pond(PondCenter + way * edge) < 0.45f)
                        edge += 0.05f;
                    // The power pushes rings towards the shore: ring 1 of 5 lies at 0.38 of the
                    // way instead of 0.2.
                    float share = Mathf.Pow((float)ring / Rings, 0.6f);
                    return PondCenter + way * (edge * share) + Vector3.Up * WaterLevel;
                }
            )
            .Paint(point =>
            {
                float deep = Mathf.InverseLerp(0.3f, -2.4f, Pond(point));
                return climate.Shallows.To(climate.Depths, deep).WithAlpha(0.5f + 0.35f * deep);
            });
    }

    private static Vector3 Flat(Vector3 way) => way with { y = 0f };

    /// <summary>
    /// Expects 0 to 1 and starts and ends without slope, so that the pond and the hills join the
    /// flat ground without a crease.
    /// </summary>
    private static float Ease(float t) => t * t * (3f - 2f * t);
}
