/*
 * Collects sprites and lays them out on shelves, rows as high as their tallest sprite. Make first
 * finds all the places, since the height of the picture follows from them, and then copies the
 * pixels and writes the JSON description. It leaves the collected sprites as they are, so more can
 * be added and Make called again.
 */
using System.Text.Json.Nodes;

namespace Art;

/// <summary>A sprite of the atlas. The border, in pixels on all sides, divides it into nine slices.</summary>
public sealed record Sprite(string Name, Picture Picture, int Border = 0);

/// <summary>Packs sprites into one picture and describes where each one is.</summary>
public sealed class AtlasMaker(int width)
{
    /// <summary>
    /// Leaves room between neighbours for one repeated edge pixel from each.
    /// </summary>
    private const int Gap = 2;

    private readonly List<Sprite> sprites = [];

    public AtlasMaker Add(Sprite sprite)
    {
        sprites.Add(sprite);
        return this;
    }

    /// <param name="texture">The name under which the picture will be found.</param>
    public (byte[] Png, string Description) Make(string texture)
    {
        var places = new List<(Sprite Sprite, int X, int Y)>();
        int x = Gap;
        int y = Gap;
        int shelf = 0;
        // Tall sprites first wastes little height on a shelf, and ordering by name makes the
        // layout independent of the order of Add.
        foreach (
            Sprite sprite in sprites
                .OrderByDescending(sprite => sprite.Picture.Height)
                .ThenBy(sprite => sprite.Name, StringComparer.Ordinal)
        )
        {
            // At width 200, two sprites of 96 fit, at 2 and 100, as 100 + 96 + 2 = 198; a third
            // starts a new shelf. A sprite may be at most width - 2 * Gap wide.
            if (x + sprite.Picture.Width + Gap > width)
            {
                x = Gap;
                y += shelf + Gap;
                shelf = 0;
            }
            places.Add((sprite, x, y));
            x += sprite.Picture.Width + Gap;
            shelf = Math.Max(shelf, sprite.Picture.Height);
        }
        // Rounds up to a multiple of 4, such as 198 to 200.
        int height = (y + shelf + Gap + 3) / 4 * 4;
        var pixels = new byte[width * height * 4];
        var list = new JsonArray();
        foreach ((Sprite sprite, int left, int top) in places)
        {
            byte[] own = sprite.Picture.ToBytes();
            // One pixel more on every side repeats the edge, for filtering.
            for (int row = -1; row <= sprite.Picture.Height; row++)
            for (int column = -1; column <= sprite.Picture.Width; column++)
            {
                int fromRow = Math.Clamp(row, 0, sprite.Picture.Height - 1);
                int fromColumn = Math.Clamp(column, 0, sprite.Picture.Width - 1);
                own.AsSpan((fromRow * sprite.Picture.Width + fromColumn) * 4, 4)
                    .CopyTo(pixels.AsSpan(((top + row) * width + left + column) * 4));
            }
            list.Add(Describe(sprite, left, top));
        }
        var atlas = new JsonObject { ["texture"] = texture, ["sprites"] = list };
        var template = new JsonObject { ["components"] = new JsonObject { ["Atlas"] = atlas } };
        return (Png.Write(width, height, pixels), template.ToJsonString());
    }

    /// <summary>
    /// The place excludes the repeated edge pixels. The four sides are written only for sprites
    /// with a border.
    /// </summary>
    private static JsonObject Describe(Sprite sprite, int x, int y)
    {
        var entry = new JsonObject
        {
            ["name"] = sprite.Name,
            ["x"] = x,
            ["y"] = y,
            ["width"] = sprite.Picture.Width,
            ["height"] = sprite.Picture.Height,
        };
        if (sprite.Border > 0)
        {
            foreach (string side in (string[])["left", "right", "top", "bottom"])
                entry[side] = sprite.Border;
        }
        return entry;
    }
}
