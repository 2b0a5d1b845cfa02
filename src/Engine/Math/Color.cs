/*
 * A colour of four floats with arithmetic, blending and hex parsing. The operators treat alpha
 * like the other parts and clamp nothing, so results may leave the range of 0 to 1. Equality comes
 * in two kinds: the == operator allows a small difference, while Equals and GetHashCode go by the
 * exact values, as hashed collections need.
 */
namespace Engine;

/// <summary>Red, green, blue and alpha, each 0 to 1 (brighter than 1 glows).</summary>
public struct Color(float r, float g, float b, float a = 1f) : IEquatable<Color>
{
    public float r = r;
    public float g = g;
    public float b = b;
    public float a = a;

    public static readonly Color White = new(1f, 1f, 1f);
    public static readonly Color Black = new(0f, 0f, 0f);
    public static readonly Color Gray = new(0.5f, 0.5f, 0.5f);
    public static readonly Color Red = new(1f, 0f, 0f);
    public static readonly Color Green = new(0f, 1f, 0f);
    public static readonly Color Blue = new(0f, 0f, 1f);
    public static readonly Color Cyan = new(0f, 1f, 1f);
    /// <summary>
    /// Not the pure mixture of red and green: the parts are 255, 235 and 4 of 255, the same as
    /// "FFEB04".
    /// </summary>
    public static readonly Color Yellow = new(1f, 0.92156863f, 0.015686275f);
    public static readonly Color Clear = new(0f, 0f, 0f, 0f);

    public static Color operator *(Color a, Color b) => new(a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a);

    public static Color operator *(Color a, float b) => new(a.r * b, a.g * b, a.b * b, a.a * b);

    public static Color operator +(Color a, Color b) => new(a.r + b.r, a.g + b.g, a.b + b.b, a.a + b.a);

    /// <summary>
    /// The differences of all four parts are added up before the comparison. One step of an 8-bit
    /// part, about 0.0039, is far above the limit, so neighbouring hex colours stay different.
    /// </summary>
    public static bool operator ==(Color a, Color b) =>
        MathF.Abs(a.r - b.r) + MathF.Abs(a.g - b.g) + MathF.Abs(a.b - b.b) + MathF.Abs(a.a - b.a) < 1e-5f;

    public static bool operator !=(Color a, Color b) => !(a == b);

    /// <summary>
    /// Adding a * -1 stands in for a subtraction, which has no operator here. Since t is clamped,
    /// the result never goes beyond a or b.
    /// </summary>
    public static Color Lerp(Color a, Color b, float t) => a + (b + a * -1f) * Mathf.Clamp01(t);

    public readonly Color WithAlpha(float alpha) => new(r, g, b, alpha);

    /// <summary>Reads "RRGGBB" or "RRGGBBAA", with or without a leading '#'.</summary>
    public static bool TryParseHex(ReadOnlySpan<char> text, out Color color)
    {
        text = text.TrimStart('#');
        color = White;
        if (
            text.Length is not (6 or 8)
            || !uint.TryParse(text, System.Globalization.NumberStyles.AllowHexSpecifier, null, out uint bits)
        )
            return false;
        // Six digits get a full alpha appended, so that both forms are split alike: FF8000 becomes
        // FF8000FF. On failure the caller has already been given white.
        if (text.Length == 6)
            bits = bits << 8 | 0xFF;
        color = new(Part(bits, 24), Part(bits, 16), Part(bits, 8), Part(bits, 0));
        return true;

        static float Part(uint bits, int shift) => (bits >> shift & 0xFF) / 255f;
    }

    public readonly bool Equals(Color other) =>
        r.Equals(other.r) && g.Equals(other.g) && b.Equals(other.b) && a.Equals(other.a);

    public override readonly bool Equals(object? other) => other is Color color && Equals(color);

    public override readonly int GetHashCode() => HashCode.Combine(r, g, b, a);

    public override readonly string ToString() => $"RGBA({r:F3}, {g:F3}, {b:F3}, {a:F3})";
}
