using Engine;

namespace Art;

/// <summary>The fillings of long HP bars. They are tinted where they are used.</summary>
public static class BarFills
{
    private const int Height = 32;

    public static IEnumerable<(string Name, Func<Picture> Paint)> All =>
        [
            ("BarHP", static () => new Picture(Height, Height).Fill(Shine)),
            ("BarShield", static () => new Picture(Height, Height).Fill(Stripes)),
        ];

    private static Color Shine(Vector2 point)
    {
        float light = point.y > 0.1f && point.y < 0.7f ? 1f : 0.86f + point.y * 0.08f;
        return new(light, light, light);
    }

    /// <summary>Slanted stripes that continue seamlessly when the picture is repeated.</summary>
    private static Color Stripes(Vector2 point)
    {
        float light = Mathf.Repeat(point.x + point.y, 1f) < 0.5f ? 1f : 0.78f;
        return new(light, light, light);
    }
}
