/*
 * Renders the head of each character in a fixed table and sets it on a coloured disc. All turns
 * the whole table into sprites, while Icon paints one entry at a size the caller chooses. Both end
 * in the same Paint, which takes a Photo of the model and stacks plate, photo and rim in one
 * picture.
 */
using Engine;
using static Art.Areas;

namespace Art;

/// <summary>The faces of all characters on round plates, for lists, bars and dialogues.</summary>
public static class Portraits
{
    private const int Size = 112;

    /// <summary>The position of the face, the radius shown around it, and the plate's colour.</summary>
    private sealed record Sitter(Func<Model> Make, Vector3 Face, float Reach, Color Plate, float Heading = 24f);

    /// <summary>
    /// Icon takes the first entry, so a change of order here can change the program's icon.
    /// </summary>
    private static readonly Sitter[] Sitters =
    [
        new(Knight.Make, new(0f, 1.14f, 0f), 0.5f, Palette.Sky),
        new(Mage.Make, new(0f, 1.24f, 0f), 0.56f, Palette.Lilac),
        new(Ranger.Make, new(0f, 1.14f, 0f), 0.5f, Palette.Leaf),
        new(Pip.Make, new(0f, 0.62f, 0f), 0.34f, Palette.Teal),
        new(Shroom.Make, new(0f, 0.4f, 0f), 0.47f, Palette.Lemon),
        new(Puffball.Make, new(0f, 0.48f, 0f), 0.5f, Palette.Teal),
        new(Troll.Make, new(0f, 1.5f, 0.2f), 0.62f, Palette.Amber),
        new(Boar.Make, new(0f, 0.72f, 0.5f), 0.5f, Palette.Moss),
        new(Wisp.Make, new(0f, 1f, 0f), 0.44f, Palette.Navy),
        new(ShadowKnight.Make, new(0f, 1.2f, 0f), 0.52f, Palette.Rose),
        new(Golem.Make, new(0f, 2.75f, 0.4f), 0.95f, Palette.Violet),
    ];

    /// <summary>
    /// AsOrdered keeps the table's order although the painting runs in parallel. Several Make
    /// functions may run at once, so they must not depend on each other.
    /// </summary>
    public static IEnumerable<Sprite> All() => Sitters.AsParallel().AsOrdered().Select(Paint);

    /// <summary>The program's icon.</summary>
    public static Picture Icon(int size) => Paint(Sitters[0], Sitters[0].Make(), size);

    private static Sprite Paint(Sitter sitter)
    {
        Model model = sitter.Make();
        return new("Portrait" + model.Name, Paint(sitter, model, Size));
    }

    /// <summary>
    /// Photo.At is clear beside the model, so the gradient shows through there, and the plate's
    /// shape cuts off what reaches past it. The rim comes last to cover that cut.
    /// </summary>
    private static Picture Paint(Sitter sitter, Model model, int size)
    {
        var photo = new Photo(model, size, sitter.Face, sitter.Reach, sitter.Heading, pitch: 12f);
        Area plate = Circle(0f, 0f, 0.9f);
        return new Picture(size, size)
            .Paint(plate.Grow(0.07f), Palette.Hex("2E2547"))
            .Paint(
                plate,
                point => Color.Lerp(sitter.Plate.Deeper(0.3f), sitter.Plate.Lighter(0.35f), point.y * 0.5f + 0.5f)
            )
            .Paint(plate, photo.At)
            .Paint(plate.Rim(0.07f), Palette.Milk);
    }
}
