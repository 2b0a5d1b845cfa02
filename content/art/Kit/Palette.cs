/*
 * Fixes each named colour once, when the class is first used, by parsing its hex digits, and
 * offers blends so that other art code can derive shades from these colours. Lighter and To
 * interpolate between two colours, while Deeper hands over to the darkening that ambient occlusion
 * also uses. In all three, a share of 0 leaves the colour's red, green and blue as they are.
 */
using Engine;

namespace Art;

/// <summary>The colours of all art, kept in one place so that everything matches.</summary>
public static class Palette
{
    public static readonly Color Skin = Hex("FFD8B5");
    public static readonly Color Blush = Hex("FF9F8C");
    public static readonly Color Ink = Hex("3A2A3F");
    public static readonly Color Milk = Hex("FFF6E6");
    public static readonly Color Cloth = Hex("F3E3C3");

    public static readonly Color Ruby = Hex("E0484D");
    public static readonly Color Coral = Hex("F47C5C");
    public static readonly Color Amber = Hex("F6A63A");
    public static readonly Color Gold = Hex("FFCB45");
    public static readonly Color Lemon = Hex("FFE27A");
    public static readonly Color Leaf = Hex("7CC04B");
    public static readonly Color Moss = Hex("4E9A4A");
    public static readonly Color Fir = Hex("2F7A56");
    public static readonly Color Teal = Hex("2FB3A3");
    public static readonly Color Sky = Hex("58B7EE");
    public static readonly Color Azure = Hex("3C7FE0");
    public static readonly Color Navy = Hex("35498F");
    public static readonly Color Violet = Hex("8A5BD6");
    public static readonly Color Lilac = Hex("C3A0F2");
    public static readonly Color Rose = Hex("F58FB3");

    public static readonly Color Bark = Hex("8A5A3C");
    public static readonly Color Leather = Hex("A8683C");
    public static readonly Color Oak = Hex("C98F55");
    public static readonly Color Chestnut = Hex("9A4A2C");
    public static readonly Color Steel = Hex("C3CEDD");
    public static readonly Color Iron = Hex("7F8BA3");
    public static readonly Color Stone = Hex("A9A6AE");
    public static readonly Color Slate = Hex("7C8093");
    public static readonly Color Sand = Hex("EBCF94");
    public static readonly Color Earth = Hex("C99B62");
    public static readonly Color Meadow = Hex("6FB14C");

    /// <summary>
    /// Throws on digits that can't be parsed. In a field above, that surfaces as a
    /// TypeInitializationException and makes the whole class unusable.
    /// </summary>
    public static Color Hex(string digits) =>
        Color.TryParseHex(digits, out Color color) ? color : throw new ArgumentException(digits);

    /// <summary>
    /// Aims at Milk rather than pure white, so a share of 1 gives Milk itself.
    /// </summary>
    public static Color Lighter(this Color color, float share) => Color.Lerp(color, Milk, share);

    /// <summary>
    /// Channels fall unevenly: at a share of 0.5, red keeps about 48 %, green 44 % and blue 55 %.
    /// The share must not exceed 1.
    /// </summary>
    public static Color Deeper(this Color color, float share) => Shade.Darker(color, share);

    public static Color To(this Color color, Color other, float share) => Color.Lerp(color, other, share);
}
