using Engine;

namespace Art;

/// <summary>Pictures that are laid over others: over the finished view, or as light over the ground.</summary>
public static class Veils
{
    public static IEnumerable<(string Name, Func<Picture> Paint)> All =>
        [
            ("HeatNoise", static () => new Picture(128, 128).Fill(Tremble)),
            ("Vignette", static () => new Picture(64, 64).Fill(DarkEdge)),
            ("Dapples", static () => new Picture(256, 256).Fill(Dapple)),
        ];

    /// <summary>Red pushes sideways and green up; it meets itself where the picture repeats.</summary>
    private static Color Tremble(Vector2 point)
    {
        Vector2 turn = point * MathF.PI;
        float aside = MathF.Sin(turn.x * 2f + 2f * MathF.Sin(turn.y * 3f)) + MathF.Sin(turn.y * 5f + turn.x * 3f);
        float up = MathF.Sin(turn.y * 3f + 2f * MathF.Sin(turn.x * 2f)) + MathF.Sin(turn.x * 4f - turn.y * 4f);
        return new(0.5f + aside * 0.25f, 0.5f + up * 0.25f, 0.5f);
    }

    private static Color DarkEdge(Vector2 point)
    {
        float far = Mathf.Clamp01((point.Magnitude - 0.75f) / 0.65f);
        return Color.Lerp(Color.White, Palette.Hex("2A2450"), far * far * (3f - 2f * far));
    }

    /// <summary>Moonlight that falls through a rose window.</summary>
    private static Color Dapple(Vector2 point)
    {
        float angle = MathF.Atan2(point.y, point.x);
        float far = point.Magnitude;
        float petals = MathF.Cos(angle * 8f) * 0.5f + 0.5f;
        float ring = MathF.Abs(far - 0.62f) - 0.18f * petals;
        float heart = far - 0.26f;
        float light = Mathf.Clamp01(0.5f - MathF.Min(ring, heart) / 0.05f);
        Color glass = Color.Lerp(Palette.Sky, Palette.Lilac, MathF.Sin(angle * 4f) * 0.5f + 0.5f);
        return Color.Lerp(Palette.Hex("6470B0"), heart < 0f ? Palette.Lemon : glass.Lighter(0.35f), light);
    }
}
