using Engine;

namespace Art;

/// <summary>Pictures that are laid over the finished view, or projected on the ground as light.</summary>
public static class Veils
{
    public static IEnumerable<(string Name, Func<Picture> Paint)> All =>
        [
            ("HeatNoise", static () => new Picture(128, 128).Fill(Tremble)),
            ("Vignette", static () => new Picture(64, 64).Fill(DarkEdge)),
            ("Dapples", static () => new Picture(256, 256).Fill(Dapple)),
            ("Clouds", static () => new Picture(512, 512).Fill(Cloud)),
        ];

    /// <summary>A distortion map: red shifts sideways, green up. It repeats seamlessly.</summary>
    private static Color Tremble(Vector2 point)
    {
        Vector2 turn = point * MathF.PI;
        float aside = Mathf.Sin(turn.x * 2f + 2f * Mathf.Sin(turn.y * 3f)) + Mathf.Sin(turn.y * 5f + turn.x * 3f);
        float up = Mathf.Sin(turn.y * 3f + 2f * Mathf.Sin(turn.x * 2f)) + Mathf.Sin(turn.x * 4f - turn.y * 4f);
        return new(0.5f + aside * 0.25f, 0.5f + up * 0.25f, 0.5f);
    }

    /// <summary>White clouds with gaps between them. The picture repeats seamlessly.</summary>
    private static Color Cloud(Vector2 point)
    {
        (float x, float y) = ((point.x + 1f) / 2f, (point.y + 1f) / 2f);
        // To repeat seamlessly, each copy of the noise fades out where the next one fades in.
        float upper = Mathf.Lerp(Hills(x, y), Hills(x - 1f, y), x);
        float lower = Mathf.Lerp(Hills(x, y - 1f), Hills(x - 1f, y - 1f), x);
        float levelling = MathF.Sqrt((x * x + (1f - x) * (1f - x)) * (y * y + (1f - y) * (1f - y)));
        float density = Mathf.Clamp01((Mathf.Lerp(upper, lower, y) / levelling - 0.05f) / 0.22f);
        return Color.White.WithAlpha(density * density * (3f - 2f * density));

        static float Hills(float x, float y) => Noise.Rough(x * 8f + 20f, y * 8f + 20f, 7) - 0.5f;
    }

    private static Color DarkEdge(Vector2 point)
    {
        float far = Mathf.Clamp01((point.Magnitude - 0.75f) / 0.65f);
        return Color.Lerp(Color.White, Palette.Hex("2A2450"), far * far * (3f - 2f * far));
    }

    /// <summary>Moonlight that falls through a rose window.</summary>
    private static Color Dapple(Vector2 point)
    {
        float angle = Mathf.Atan2(point.y, point.x);
        float far = point.Magnitude;
        float petals = Mathf.Cos(angle * 8f) * 0.5f + 0.5f;
        float ring = MathF.Abs(far - 0.62f) - 0.18f * petals;
        float heart = far - 0.26f;
        float light = Mathf.Clamp01(0.5f - MathF.Min(ring, heart) / 0.05f);
        Color glass = Color.Lerp(Palette.Sky, Palette.Lilac, Mathf.Sin(angle * 4f) * 0.5f + 0.5f);
        return Color.Lerp(Palette.Hex("6470B0"), heart < 0f ? Palette.Lemon : glass.Lighter(0.35f), light);
    }
}
