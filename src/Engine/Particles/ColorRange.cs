namespace Engine;

/// <summary>Any colour between two. In files: "#FFC040", ["#FFC040", "#FF6020"], or in braces.</summary>
public record struct ColorRange(Color From, Color To)
{
    public static implicit operator ColorRange(Color one) => new(one, one);

    public readonly Color At(float chance) => Color.Lerp(From, To, chance);
}

/// <summary>A colour at a time of a gradient, 0 to 1.</summary>
public record struct ColorKey(float Time, Color Color)
{
    /// <summary>The colour between the keys, which go by rising time; white without any.</summary>
    public static Color Evaluate(ColorKey[] keys, float time)
    {
        if (keys.Length == 0)
            return Color.White;
        int next = 0;
        while (next < keys.Length && keys[next].Time <= time)
            next++;
        if (next == 0)
            return keys[0].Color;
        if (next == keys.Length)
            return keys[^1].Color;
        ref readonly ColorKey from = ref keys[next - 1];
        ref readonly ColorKey to = ref keys[next];
        return Color.Lerp(from.Color, to.Color, (time - from.Time) / (to.Time - from.Time));
    }
}
