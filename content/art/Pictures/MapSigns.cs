/*
 * Paints the signs and the frame of a minimap, and the picture of the ground beneath them. All
 * hands out named sprites one by one as the caller enumerates, and all but the frame pass through
 * Mark, which lays a white shape over a wider dark one. MapOf works apart from them: it renders a
 * model from above with Photo and copies the result into a picture.
 */
using Engine;
using static Art.Areas;

namespace Art;

/// <summary>The parts of the minimap. Marks are white with a dark edge, and tinted by team.</summary>
public static class MapSigns
{
    private const int MapSize = 256;

    private static readonly Color Ink = Palette.Hex("2E2547");

    public static IEnumerable<Sprite> All()
    {
        Area pointer = Polygon(new(0f, 0.8f), new(0.56f, -0.6f), new(0f, -0.3f), new(-0.56f, -0.6f));
        yield return Mark("MapSelf", pointer);
        yield return Mark("MapPlayer", Circle(0f, 0f, 0.62f));
        yield return Mark("MapMonster", Box(0f, 0f, 0.48f, 0.48f, 0.08f).Turn(45f));
        yield return Mark(
            "MapBoss",
            Circle(0f, 0.12f, 0.52f)
                .Or(Box(0f, -0.42f, 0.28f, 0.22f, 0.06f))
                .Without(Oval(0.2f, 0.08f, 0.14f, 0.17f).AndMirror())
        );
        yield return Mark("MapTreasure", Star(0.78f, 5, 0.48f));
        yield return Mark(
            "MapGate",
            Box(0f, -0.1f, 0.62f, 0.56f)
                .Or(Circle(0f, 0.3f, 0.62f))
                .Without(Box(0f, -0.3f, 0.2f, 0.4f))
                .Without(Circle(0f, 0.1f, 0.2f))
        );
        yield return new(
            "MapFrame",
            new Picture(72, 72)
                .Paint(Box(0f, 0f, 0.95f, 0.95f, 0.3f).Rim(0.1f).Grow(0.05f), Ink)
                .Paint(
                    Box(0f, 0f, 0.95f, 0.95f, 0.3f).Rim(0.1f),
                    static point => Color.Lerp(Palette.Hex("B5701F"), Palette.Lemon, point.y * 0.5f + 0.5f)
                ),
            24
        );
    }

    /// <summary>A map of a place: north is up, and its edges are those of the area that players can reach.</summary>
    public static Picture MapOf(Model place)
    {
        // Heading 180 cancels the half turn that Photo gives a model, and pitch 90 looks straight
        // down. As photo and picture share MapSize, each pixel averages exactly its own 3 by 3
        // samples.
        var photo = new Photo(place, MapSize, Vector3.Zero, Land.Half, heading: 180f, pitch: 90f);
        return new Picture(MapSize, MapSize).Fill(photo.At);
    }

    /// <summary>
    /// Scaling by 0.86 before growing by 0.14 keeps a shape that reaches 1 within the picture, as
    /// 0.86 + 0.14 = 1. The dark layer must come first, or it would cover the white.
    /// </summary>
    private static Sprite Mark(string name, Area area) =>
        new(name, new Picture(40, 40).Paint(area.Scale(0.86f).Grow(0.14f), Ink).Paint(area.Scale(0.86f), Color.White));
}
