using Engine;

namespace Art;

/// <summary>Random values that are the same in every build.</summary>
public static class Noise
{
    public static float Range(this Random random, float from, float to) => from + (to - from) * random.NextSingle();

    /// <summary>Soft hills between 0 and 1 over the plane, about one a unit.</summary>
    public static float At(float x, float y, int seed = 0)
    {
        float column = MathF.Floor(x);
        float row = MathF.Floor(y);
        float u = Ease(x - column);
        float v = Ease(y - row);
        float low = Mathf.Lerp(Grain(column, row, seed), Grain(column + 1f, row, seed), u);
        float high = Mathf.Lerp(Grain(column, row + 1f, seed), Grain(column + 1f, row + 1f, seed), u);
        return Mathf.Lerp(low, high, v);
    }

    /// <summary>Smooth noise with a finer layer added.</summary>
    public static float Rough(float x, float y, int seed = 0) =>
        At(x, y, seed) * 0.55f + At(x * 2.1f, y * 2.1f, seed + 1) * 0.3f + At(x * 4.3f, y * 4.3f, seed + 2) * 0.15f;

    private static float Ease(float t) => t * t * (3f - 2f * t);

    private static float Grain(float column, float row, int seed)
    {
        uint bits = (uint)(int)column * 374761393u + (uint)(int)row * 668265263u + (uint)seed * 2246822519u;
        bits = (bits ^ bits >> 13) * 1274126177u;
        return (bits ^ bits >> 16) % 65536u / 65535f;
    }
}
