/*
 * Builds a square lawn coloured by Land's summer grass and sunny patches, and a second mesh of
 * tufts and flowers that leaves the central rectangle bare. The fixed seed in Growth keeps the
 * plants in the same places.
 */
using Engine;

namespace Art;

/// <summary>A lawn with flowers around an empty area for games.</summary>
public static class Meadow
{
    private const float HalfWidth = 10f;
    private const float HalfDepth = 7.4f;
    private const float Reach = 26f;

    public static Model Make()
    {
        const int Cells = 26;
        Solid ground = Solid
            .Grid(Cells, Cells, static (row, column) => new(Line(column), 0f, Line(row)))
            .Cut(Land.Sunny)
            .PaintRegions(static (point, middle) => Land.GrassAt(Climate.Summer, point, middle));
        return new Model("Meadow").With("Ground", ground, Materials.Ground).With("Grass", Growth(), Materials.Grass);

        // Index 0 gives -26, 13 gives 0 and 26 gives 26, so cells are 2 wide.
        static float Line(int index) => (index * 2f / Cells - 1f) * Reach;
    }

    private static Solid Growth()
    {
        var random = new Random(6);
        var all = new Solid();
        for (int i = 0; i < 420; i++)
        {
            var place = new Vector3(random.Range(-17f, 17f), 0f, random.Range(-11f, 15f));
            if (MathF.Abs(place.x) < HalfWidth && MathF.Abs(place.z) < HalfDepth)
                continue;
            float patch = Noise.At(place.x * 0.25f, place.z * 0.25f, 12);
            // Only every third plant can be a flower, and only where the noise reaches 0.45, so
            // flowers stand in groups, rose at their hearts.
            Solid plant =
                i % 3 > 0 || patch < 0.45f
                    ? Plants.Tuft(i, 4)
                    : Plants.Flower(i, patch > 0.62f ? Palette.Rose : Palette.Milk);
            all.Add(plant.Place(place, random.Range(0f, 360f), 1.3f));
        }
        return all;
    }
}
