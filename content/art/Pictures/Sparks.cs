/*
 * Computes small effect pictures from formulas instead of loading them. All pairs each name with a
 * function, so a picture is painted only when its function is called. Some entries paint shapes
 * with Picture.Paint; others give a strength for each point, from -1 to 1 both ways, which Light
 * turns into white with that alpha. Ribbon and MagicCircle fill their pictures without Light and
 * handle their borders themselves.
 */
using Engine;
using static Art.Areas;

namespace Art;

/// <summary>Pictures for particles and trails, all white: their colour comes from the effect.</summary>
public static class Sparks
{
    /// <summary>
    /// Each access builds a new list, and each call of Paint a new picture. Not all are plain
    /// white: BlobShadow is black, and LeafDot, Shard and Daze carry grey shading. The two halves
    /// of Shockwave must meet at 0.92, where both give 1; Ring peaks at 0.78 and is gone at 0.6 and
    /// 0.96.
    /// </summary>
    public static IEnumerable<(string Name, Func<Picture> Paint)> All =>
        [
            ("SoftDot", static () => Light(64, static point => Fall(point.Magnitude, 2f))),
            ("Dot", static () => new Picture(64, 64).Paint(Circle(0f, 0f, 0.8f), _ => Color.White, 0.2f)),
            (
                "Spark",
                static () =>
                    Light(
                        128,
                        static point =>
                            Fall(point.Magnitude, 3f) + 0.9f * Ray(point.x, point.y) + 0.9f * Ray(point.y, point.x)
                    )
            ),
            (
                "Ring",
                static () =>
                    Light(
                        128,
                        static point => Mathf.Pow(Mathf.Clamp01(1f - MathF.Abs(point.Magnitude - 0.78f) / 0.18f), 2f)
                    )
            ),
            (
                "Shockwave",
                static () =>
                    Light(
                        128,
                        static point =>
                            point.Magnitude > 0.92f
                                ? Mathf.Clamp01((1f - point.Magnitude) / 0.08f)
                                : Mathf.Pow(point.Magnitude / 0.92f, 5f)
                    )
            ),
            ("Smoke", static () => Light(128, Smoke)),
            ("Slash", static () => Light(256, Slash)),
            ("StarDot", static () => new Picture(64, 64).Paint(Star(0.84f, 5, 0.5f).Grow(0.04f), Color.White)),
            ("HeartDot", static () => new Picture(64, 64).Paint(Heart(0.84f), Color.White)),
            (
                "PlusDot",
                static () =>
                    new Picture(64, 64).Paint(
                        Box(0f, 0f, 0.26f, 0.8f, 0.1f).Or(Box(0f, 0f, 0.8f, 0.26f, 0.1f)),
                        Color.White
                    )
            ),
            (
                "LeafDot",
                static () =>
                    new Picture(64, 64).Paint(
                        Circle(-0.5f, 0f, 0.95f).And(Circle(0.5f, 0f, 0.95f)),
                        static point => Color.Lerp(Palette.Hex("C8C8C8"), Color.White, MathF.Abs(point.x) * 4f)
                    )
            ),
            (
                "Beam",
                static () =>
                    Light(
                        64,
                        static point => Fall(MathF.Abs(point.x), 2f) * Mathf.Clamp01((1f - MathF.Abs(point.y)) * 1.6f)
                    )
            ),
            (
                "BlobShadow",
                static () =>
                    new Picture(64, 64).Fill(static point =>
                        Color.Black.WithAlpha(0.6f * Mathf.Pow(Mathf.Clamp01(1f - point.Magnitude), 0.8f))
                    )
            ),
            (
                "Mark",
                static () =>
                    new Picture(128, 128)
                        .Paint(Circle(0f, 0f, 0.8f), Color.White.WithAlpha(0.22f))
                        .Paint(
                            Circle(0f, 0f, 0.8f)
                                .Rim(0.11f)
                                .Or(Polygon(new(-0.16f, 0.82f), new(0f, 0.98f), new(0.16f, 0.82f))),
                            Color.White
                        )
            ),
            ("Ribbon", static () => new Picture(64, 64).Fill(Ribbon)),
            ("Flame", static () => Light(64, Flame)),
            (
                "Shard",
                static () =>
                    new Picture(64, 64).Paint(
                        Polygon(new(0f, -0.9f), new(-0.3f, 0.1f), new(0f, 0.9f), new(0.3f, 0.1f)),
                        static point => Color.Lerp(Palette.Hex("B4B4B4"), Color.White, point.x < 0f ? 1f : 0f)
                    )
            ),
            (
                "Bubble",
                static () =>
                    Light(
                        64,
                        static point =>
                            Mathf.Pow(point.Magnitude / 0.8f, 3f)
                                * Mathf.Clamp01((0.86f - point.Magnitude) * 16f)
                                * 0.9f
                            + Fall((point - new Vector2(-0.28f, 0.3f)).Magnitude * 3.4f, 1f)
                    )
            ),
            (
                "Daze",
                static () =>
                    new Picture(128, 128)
                        .Paint(Star(0.27f).Move(0f, 0.68f).Around(3), Palette.Hex("9A9A9A"))
                        .Paint(Star(0.2f).Move(0f, 0.68f).Around(3), Color.White)
            ),
            ("MagicCircle", static () => MagicCircle()),
        ];

    /// <summary>
    /// The second factor fades the outermost twelfth to nothing, so that no strength is cut off
    /// hard at the border: at 0.95 from the centre along either axis, 0.6 of it is left.
    /// </summary>
    private static Picture Light(int size, Func<Vector2, float> strength) =>
        new Picture(size, size).Fill(point =>
            Color.White.WithAlpha(
                Mathf.Clamp01(strength(point))
                    * Mathf.Clamp01((1f - MathF.Max(MathF.Abs(point.x), MathF.Abs(point.y))) * 12f)
            )
        );

    /// <summary>
    /// Gives 1 at distance 0 and 0 from distance 1 on; half way, a power of 2 leaves 0.25. Clamping
    /// first keeps the base of the power from going negative.
    /// </summary>
    private static float Fall(float distance, float power) => Mathf.Pow(Mathf.Clamp01(1f - distance), power);

    /// <summary>
    /// A thin streak along one axis: it ends at 1 along its length, and 0.1 to the side only about
    /// 7% is left. Spark adds it twice with the coordinates swapped, which makes a cross.
    /// </summary>
    private static float Ray(float along, float aside) =>
        Mathf.Pow(Mathf.Clamp01(1f - MathF.Abs(along)), 1.5f) * Mathf.Exp(-MathF.Abs(aside) * 26f);

    private static float Smoke(Vector2 point)
    {
        // The noise eats into a round falloff, so the outline is ragged. Where cloud is 0.5, the
        // smoke is full up to about 0.35 from the centre and ends at about 0.77.
        float cloud = Noise.Rough(point.x * 2.4f + 9f, point.y * 2.4f + 4f, 3);
        return Mathf.Clamp01((1f - point.Magnitude) * 2.4f - (1f - cloud) * 1.1f) * 0.9f;
    }

    /// <summary>The trail of a blade: a crescent, bright in front and thinner behind.</summary>
    private static float Slash(Vector2 point)
    {
        float far = point.Magnitude;
        // Turns start at the bottom and run counterclockwise: right is 0.25, top 0.5, left 0.75.
        // The crescent fills the first 0.62 of the circle, about 223 degrees, with course going
        // from 0 at its tail to 1 at its front.
        float turn = Mathf.Repeat(Mathf.Atan2(point.y, point.x) / MathF.Tau + 0.25f, 1f);
        float course = turn / 0.62f;
        if (course is < 0f or > 1f)
            return 0f;
        // The width grows towards the front, then closes to a point over the last tenth; at course
        // 0.9 it is about 0.31.
        float wide = 0.34f * Mathf.Pow(course, 0.8f) * MathF.Min(1f, (1f - course) * 10f);
        // Runs from 0 at the outer radius of 0.93 to 1 at the inner edge. The lower limit avoids a
        // division by zero at both tips, where the width vanishes.
        float across = (0.93f - far) / MathF.Max(wide, 0.01f);
        if (across is < 0f or > 1f)
            return 0f;
        // Brightest near the outer edge, which is softened over a fourteenth of the width. The
        // check above keeps the base of the power from going negative.
        return Mathf.Pow(1f - across, 1.4f) * MathF.Min(1f, across * 14f) * (0.25f + 0.75f * course);
    }

    /// <summary>A blade's trail: new on the left, old on the right, its sharp edge at the top.</summary>
    private static Color Ribbon(Vector2 point)
    {
        float age = (point.x + 1f) / 2f;
        float tip = (point.y + 1f) / 2f;
        // The lower edge climbs with age, so the trail narrows towards its sharp top. As low stays
        // below 0.55, the division that follows cannot hit zero.
        float low = 0.55f * age;
        float inside = Mathf.Clamp01((tip - low) / (1f - low));
        // The eighth power adds light only close to the top edge: half way up it gives 0.004, at
        // the edge 1. Light would dim that edge, as it lies on the picture's border.
        return Color.White.WithAlpha((0.75f * inside + 0.25f * Mathf.Pow(inside, 8f)) * MathF.Sqrt(1f - age));
    }

    /// <summary>A tongue of fire: round below, drawn out above.</summary>
    private static float Flame(Vector2 point)
    {
        // Half the flame's width at this height: the root tapers it slowly up to 0.95, and the
        // last factor closes it quickly down to -0.95. At height 0 it is about 0.49, and the alpha
        // is full up to 0.29 from the middle.
        float wide =
            0.62f * MathF.Sqrt(Mathf.Clamp01((0.95f - point.y) / 1.5f)) * Mathf.Clamp01((point.y + 0.95f) * 1.8f);
        return Mathf.Clamp01((wide - MathF.Abs(point.x)) * 5f);
    }

    private static Picture MagicCircle()
    {
        Area signs = Box(0f, 0f, 0.47f, 0.47f).Rim(0.035f).Or(Box(0f, 0f, 0.47f, 0.47f).Turn(45f).Rim(0.035f));
        Area rings = Circle(0f, 0f, 0.93f)
            .Rim(0.035f)
            .Or(Circle(0f, 0f, 0.7f).Rim(0.025f))
            .Or(Circle(0f, 0f, 0.3f).Rim(0.025f));
        Area runes = Line(-0.05f, 0.77f, 0f, 0.86f, 0.014f).Or(Line(0f, 0.86f, 0.05f, 0.77f, 0.014f)).Around(12);
        Area all = signs.Or(rings).Or(runes).Or(Circle(0f, 0.66f, 0.05f).Around(8));
        // An area is negative inside its shape, so the first term draws the lines with an edge
        // 0.012 wide. The second adds a glow that starts at 0.35, drops to about 0.04 at a
        // distance of 0.1 and fades out before the circle of radius 1. On a line the sum can pass
        // 1, which Picture.Read limits to a full byte.
        return new Picture(256, 256).Fill(point =>
            Color.White.WithAlpha(
                Mathf.Clamp01(0.5f - all(point) / 0.012f)
                    + 0.35f * Mathf.Exp(-MathF.Max(0f, all(point)) * 22f) * Mathf.Clamp01((1f - point.Magnitude) * 12f)
            )
        );
    }
}
