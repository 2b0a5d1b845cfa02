/*
 * Describes shapes as functions from a point to its distance from the edge. The basic shapes make
 * such a function from numbers, and the operations wrap one or two functions into a new one, so a
 * chain of calls computes nothing until somebody asks for a point. Moving, scaling and turning
 * change the point before the inner call; joining, growing and outlining change the distance after
 * it.
 */
using Engine;

namespace Art;

/// <summary>A shape as a distance function, negative inside. The drawing area runs from -1 to 1.</summary>
public delegate float Area(Vector2 point);

/// <summary>Basic shapes, and operations on them.</summary>
public static class Areas
{
    public static Area Circle(float x, float y, float radius) =>
        point => (point - new Vector2(x, y)).Magnitude - radius;

    public static Area Oval(float x, float y, float wide, float high) =>
        point =>
        {
            Vector2 way = point - new Vector2(x, y);
            float far = new Vector2(way.x / wide, way.y / high).Magnitude;
            float slope = new Vector2(way.x / (wide * wide), way.y / (high * high)).Magnitude;
            // An estimate that is zero on the edge and exact outside on the axes: with wide 0.5, a
            // point 1 to the right gives 2 * (2 - 1) / 4 = 0.5. At the centre the slope is zero,
            // so the smaller half size replaces the division.
            return slope < 1e-5f ? -MathF.Min(wide, high) : far * (far - 1f) / slope;
        };

    /// <summary>A rectangle with round corners, by its centre and half its size.</summary>
    public static Area Box(float x, float y, float wide, float high, float round = 0f) =>
        point =>
        {
            float right = MathF.Abs(point.x - x) - wide + round;
            float up = MathF.Abs(point.y - y) - high + round;
            // The first term counts outside the inner box, the second inside it. For half sizes of
            // 0.5 and round 0.1, the point (0.5, 0) gives 0.1 + 0 - 0.1 = 0, the edge.
            return new Vector2(MathF.Max(right, 0f), MathF.Max(up, 0f)).Magnitude
                + MathF.Min(MathF.Max(right, up), 0f)
                - round;
        };

    /// <summary>A stroke with round ends.</summary>
    public static Area Line(float x, float y, float toX, float toY, float radius)
    {
        var from = new Vector2(x, y);
        Vector2 way = new Vector2(toX, toY) - from;
        return point =>
        {
            // The ends must differ, as this divides by the squared length between them.
            float share = Mathf.Clamp01(Vector2.Dot(point - from, way) / way.SqrMagnitude);
            return (point - from - way * share).Magnitude - radius;
        };
    }

    public static Area Polygon(params Vector2[] corners) =>
        point =>
        {
            float nearest = float.MaxValue;
            bool inside = false;
            // Starts with the edge that closes the shape, from the last corner to the first.
            for (int i = 0, last = corners.Length - 1; i < corners.Length; last = i++)
            {
                Vector2 edge = corners[last] - corners[i];
                Vector2 way = point - corners[i];
                Vector2 off = way - edge * Mathf.Clamp01(Vector2.Dot(way, edge) / edge.SqrMagnitude);
                nearest = MathF.Min(nearest, off.SqrMagnitude);
                // Each edge crossed to the right of the point flips the side, so the direction of
                // the corners doesn't matter. Level edges fail the first test, which keeps edge.y
                // from being zero in the division.
                if (
                    corners[i].y > point.y != corners[last].y > point.y
                    && point.x < corners[i].x + (point.y - corners[i].y) * edge.x / edge.y
                )
                    inside = !inside;
            }
            return MathF.Sqrt(nearest) * (inside ? -1f : 1f);
        };

    public static Area Star(float radius, int tips = 5, float waist = 0.5f) =>
        Polygon([
            .. Enumerable
                .Range(0, tips * 2)
                .Select(i =>
                {
                    (float sin, float cos) = Mathf.SinCos(i * MathF.PI / tips);
                    // Sine as x and cosine as y put the first tip at the top.
                    return new Vector2(sin, cos) * (i % 2 == 0 ? radius : radius * waist);
                }),
        ]);

    public static Area Heart(float size)
    {
        Area lobes = Circle(-0.42f * size, 0.28f * size, 0.46f * size)
            .Or(Circle(0.42f * size, 0.28f * size, 0.46f * size));
        return lobes.Or(
            Polygon(
                new(-0.83f * size, 0.1f * size),
                new(0f, 0.3f * size),
                new(0.83f * size, 0.1f * size),
                new(0f, -0.86f * size)
            )
        );
    }

    public static Area Or(this Area a, Area b) => point => MathF.Min(a(point), b(point));

    public static Area And(this Area a, Area b) => point => MathF.Max(a(point), b(point));

    public static Area Without(this Area a, Area b) => point => MathF.Max(a(point), -b(point));

    public static Area Grow(this Area area, float width) => point => area(point) - width;

    /// <summary>The outline of the shape, as a line.</summary>
    public static Area Rim(this Area area, float width) => point => MathF.Abs(area(point)) - width / 2f;

    public static Area Move(this Area area, float x, float y) => point => area(point - new Vector2(x, y));

    /// <summary>
    /// Multiplying the result back keeps it a true distance, so later widths aren't scaled.
    /// </summary>
    public static Area Scale(this Area area, float factor) => point => area(point / factor) * factor;

    /// <summary>Turned counter-clockwise.</summary>
    public static Area Turn(this Area area, float degrees)
    {
        (float sin, float cos) = Mathf.SinCos(degrees * Mathf.Deg2Rad);
        // Turns the point the other way: at 90 degrees, (0, 1) looks up (1, 0).
        return point => area(new(point.x * cos + point.y * sin, point.y * cos - point.x * sin));
    }

    /// <summary>Repeats the shape around the centre.</summary>
    public static Area Around(this Area area, int times) =>
        Enumerable.Range(1, times - 1).Aggregate(area, (whole, i) => whole.Or(area.Turn(i * 360f / times)));

    public static Area AndMirror(this Area area) => point => MathF.Min(area(point), area(new(-point.x, point.y)));
}
