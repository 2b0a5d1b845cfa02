/*
 * Paints three faces into one wide picture. Sheet builds each set of features around the origin,
 * and Draw lays a dark disc, a lighter one and the shifted features over each other, in that
 * order.
 */
using Engine;
using static Art.Areas;

namespace Art;

/// <summary>A round face in three moods side by side: awake, blinking, and in a fight.</summary>
public static class Moods
{
    private const int Size = 128;

    public static Picture Sheet()
    {
        Area awake = Oval(-0.3f, 0.12f, 0.13f, 0.21f).AndMirror().Or(Line(-0.2f, -0.36f, 0.2f, -0.36f, 0.07f));
        Area blinking = Line(-0.4f, 0.08f, -0.16f, 0.08f, 0.07f)
            .AndMirror()
            .Or(Line(-0.2f, -0.36f, 0.2f, -0.36f, 0.07f));
        Area fighting = Line(-0.42f, 0.28f, -0.16f, 0.12f, 0.08f)
            .Or(Line(-0.42f, -0.04f, -0.16f, 0.12f, 0.08f))
            .AndMirror()
            .Or(Oval(0f, -0.4f, 0.2f, 0.15f));
        // The shorter side spans -1 to 1, so this sheet runs from -3 to 3 across, and centres at
        // -2, 0 and 2 give each face its own square.
        var sheet = new Picture(3 * Size, Size);
        Draw(sheet, awake, -2f);
        Draw(sheet, blinking, 0f);
        Draw(sheet, fighting, 2f);
        return sheet;
    }

    private static void Draw(Picture sheet, Area features, float x) =>
        sheet
            .Paint(Circle(x, 0f, 0.94f), Palette.Hex("3A2B4E"))
            .Paint(Circle(x, 0f, 0.84f), Palette.Hex("FFE9A8"))
            .Paint(features.Move(x, 0f), Palette.Hex("3A2B4E"));
}
