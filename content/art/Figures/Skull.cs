/*
 * Turns directions on an egg-shaped head into points, and builds face parts and coverings from
 * them. At does the mapping, and Shell, Spot, Smile and Stroke call it for the points of their
 * grids, so the parts follow the head when its centre or radii change. Eyes and Cheeks are made of
 * Spots, Brows of Strokes. Lift is the distance off the skin, and it alone keeps stacked pieces
 * apart. Nothing here ties a solid to a bone; callers do that with Ride.
 */
using Engine;

namespace Art;

/// <summary>A round head that hair, eyes and hats are fitted to by angles: degrees to the right and up from the nose.</summary>
public sealed class Skull(Vector3 center, Vector3 radii, float chin = 0.16f)
{
    public Vector3 Center { get; } = center;
    public Vector3 Radii { get; } = radii;

    /// <summary>
    /// With both angles 0 the result lies straight ahead on +z; 90 to the right is +x and 90 up is
    /// the top. Lift is added to the three radii, so a lifted piece lies on a slightly larger
    /// ellipsoid.
    /// </summary>
    public Vector3 At(float right, float up, float lift = 0f)
    {
        (float side, float front) = Mathf.SinCos(right * Mathf.Deg2Rad);
        (float high, float level) = Mathf.SinCos(up * Mathf.Deg2Rad);
        // Narrows only the lower half, growing with the square of the depth: with chin 0.16, 45
        // degrees down gives 1 - 0.16 * 0.5 = 0.92. A chin of 0 leaves a plain ellipsoid.
        float narrow = 1f - chin * MathF.Max(0f, -high) * MathF.Max(0f, -high);
        var way = new Vector3(side * level * narrow, high, front * level * narrow);
        return Center + Vector3.Scale(way, Radii + Vector3.One * lift);
    }

    /// <summary>
    /// Spans the full circle, for which Shell reuses the first column's angle in the last one, so
    /// the seam closes on identical points despite rounding.
    /// </summary>
    public Solid Head(Color skin, int sides = 12, int rings = 8) =>
        Shell(0f, 360f, -90f, 90f, 0f, rings, sides).Paint(skin.To(Palette.Blush, 0.08f), skin.Lighter(0.1f));

    /// <summary>A piece of the surface between two directions, lifted off the skin.</summary>
    public Solid Shell(float from, float to, float low, float high, float lift, int rows = 4, int columns = 12) =>
        Solid
            .Grid(
                rows,
                columns,
                (row, column) =>
                    At(
                        to - from >= 360f && column == columns ? from : from + (to - from) * column / columns,
                        low + (high - low) * row / rows,
                        lift
                    )
            )
            .Flip();

    /// <summary>A painted oval. Large ones need more rings to follow the head.</summary>
    public Solid Spot(
        float right,
        float up,
        float wide,
        float high,
        float lift = 0.002f,
        int sides = 10,
        int rings = 1
    ) =>
        Solid.Grid(
            rings,
            sides,
            (ring, side) =>
            {
                (float sin, float cos) = Mathf.SinCos(side % sides * MathF.Tau / sides);
                // Runs from 0, where the whole ring falls on the centre, to 1 at the edge, so wide
                // and high are half-widths in degrees. With one ring nothing lies between, and a
                // large oval would cut through the curve.
                float far = (float)ring / rings;
                return At(right + cos * wide * far, up + sin * high * far, lift);
            }
        );

    /// <summary>Both eyes: an iris that is brighter below within a dark rim, and two lights in each.</summary>
    public Solid Eyes(Color iris, float apart = 25f, float up = -4f, float wide = 10f, float high = 15.5f)
    {
        var eyes = new Solid();
        foreach (int side in (int[])[-1, 1])
        {
            // The rising lifts stack rim, iris and lights in that order. Side multiplies only
            // apart, so the lights sit on the same side in both eyes, as from one lamp.
            eyes.Add(
                Spot(side * apart, up, wide, high, 0.002f, 12).Paint(Palette.Ink),
                Spot(side * apart, up - high * 0.16f, wide * 0.78f, high * 0.74f, 0.004f, 10)
                    .Paint(iris.Lighter(0.25f), Palette.Ink.To(iris, 0.3f)),
                Spot(side * apart - wide * 0.26f, up + high * 0.36f, wide * 0.42f, high * 0.3f, 0.007f, 8)
                    .Paint(Color.White),
                Spot(side * apart + wide * 0.34f, up - high * 0.44f, wide * 0.22f, high * 0.15f, 0.007f, 5)
                    .Paint(iris.Lighter(0.8f))
            );
        }
        return eyes;
    }

    /// <summary>
    /// A positive slope lowers the inner ends into a frown: the defaults give 17 inside and 18.4
    /// outside. Both strokes run from left to right, since the opposite direction would turn their
    /// faces inward.
    /// </summary>
    public Solid Brows(Color color, float apart = 26f, float up = 18f, float slope = 1f) =>
        new Solid().Add(
            Stroke(apart - 8f, up - slope, apart + 8f, up + slope * 0.4f, 3f).Paint(color),
            Stroke(-apart - 8f, up + slope * 0.4f, -apart + 8f, up - slope, 3f).Paint(color)
        );

    public Solid Cheeks(Color color, float apart = 40f, float up = -21f) =>
        new Solid().Add(Spot(-apart, up, 7f, 4.5f, 0.001f, 8), Spot(apart, up, 7f, 4.5f, 0.001f, 8)).Paint(color);

    /// <summary>A line whose ends curl up; opened, a laugh that shows the tongue.</summary>
    public Solid Smile(float up = -27f, float wide = 7f, float curl = 2.5f, float open = 0f)
    {
        const int Parts = 6;
        Color inside = Palette.Hex("8C3B3F");
        return Solid
            .Grid(
                2,
                Parts,
                (row, i) =>
                {
                    float t = i * 2f / Parts - 1f;
                    // Row 2 is the upper edge and ignores thick; opening the mouth only pushes the
                    // lower edge down. At the corners t is exactly -1 or 1, so the root is 0 and
                    // the mouth stays closed there.
                    float thick = 2.2f * (1f - t * t * 0.8f) + open * MathF.Sqrt(1f - t * t);
                    return At(t * wide, up + curl * t * t + 1.1f - thick * (1f - row / 2f), 0.002f);
                }
            )
            .Flip()
            .Paint(open > 0f ? Palette.Coral : inside, inside);
    }

    private Solid Stroke(float right, float up, float toRight, float toUp, float thick) =>
        Solid
            .Grid(
                1,
                3,
                (row, i) =>
                {
                    float t = i / 3f;
                    // Tapers both ends to 0.4 of the thickness, so a brow of 3 degrees ends at
                    // 1.2.
                    float width = thick * (i == 0 || i == 3 ? 0.4f : 1f);
                    float bow = 1.5f * (1f - (2f * t - 1f) * (2f * t - 1f));
                    return At(
                        Mathf.Lerp(right, toRight, t),
                        Mathf.Lerp(up, toUp, t) + bow + (row - 0.5f) * width,
                        0.003f
                    );
                }
            )
            .Flip();
}
