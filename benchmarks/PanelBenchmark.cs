/*
 * Builds a user interface in a world of its own and times its refresh while a chosen part of it
 * changes. The constructor sets up the font, the atlas and the root panel; Run adds 250 sprites
 * with 250 labels, measures several kinds of change on them, and then adds a long list and scrolls
 * it. The list comes last because everything below the root stays there, and it would otherwise
 * weigh on the earlier measurements.
 */
using System.Runtime.CompilerServices;
using Engine;

/// <summary>The time that panels need per frame for layout and geometry, without drawing.</summary>
public sealed class PanelBenchmark : IBenchmark
{
    private readonly World world = new();
    private readonly SceneObject root;
    private readonly Atlas atlas;

    public PanelBenchmark()
    {
        // Replaces real glyph drawing, so that the cost of rasterizing a font stays out of the
        // results. The font file is still read for the default font.
        world.Glyphs.Rasterizer = new BlockRasterizer();
        world.Ui.DefaultFont = new Font { File = ReadFont() };
        root = new SceneObject("GUI");
        root.AddComponent<UiRoot>();
        root.AddComponent<Panel>();
        atlas = new SceneObject("Ui").AddComponent<Atlas>();
        atlas.Texture = new Texture("Ui", 64, 64);
        atlas.Sprites =
        [
            new()
            {
                // Borders of 9 on each side leave a middle of 12 by 12 in the 30 by 30 sprite,
                // which AddSprite draws as a sliced image.
                Name = "Box",
                Width = 30,
                Height = 30,
                Left = 9,
                Right = 9,
                Top = 9,
                Bottom = 9,
            },
        ];
    }

    public void Run()
    {
        (Sprite[] sprites, Label[] labels) = AddWidgets();
        string[] texts = [.. Enumerable.Range(0, 1000).Select(i => $"{i} points")];
        // Shared by all the reports below and never reset, so each call sees a number that the
        // call before it didn't, and the values derived from it change from call to call.
        int frame = 0;

        Report("500 widgets, nothing changes", () => { });
        Report(
            "500 widgets, 20 change: 10 move, 10 texts of equal length",
            () =>
            {
                for (int i = 0; i < 10; i++)
                {
                    // Picks every seventh pair, 0 to 63. The y position follows the frame number
                    // and starts again after 100 frames.
                    sprites[i * 7].Transform.LocalPosition = new(i * 10f, frame % 100, 0f);
                    // Stays within texts 100 to 999, which all have three digits, so the length of
                    // the text never changes. Frame 899 with i = 1 wraps to text 100.
                    labels[i * 7].Text = texts[100 + (frame + i) % 900];
                }
            }
        );
        Report(
            "500 widgets, 20 change: 10 hide or show, 10 texts of any length",
            () =>
            {
                for (int i = 0; i < 10; i++)
                {
                    sprites[i * 7].SceneObject.SetActive(frame % 2 == 0);
                    // Steps of 37 mix texts with one, two and three digits: from frame 0 on, the
                    // first label gets 0, 37, 74 and so on. As 37 and 1000 share no factor, a
                    // label meets all 1000 texts before one repeats.
                    labels[i * 7].Text = texts[(frame + i) * 37 % 1000];
                }
            }
        );
        Report("500 widgets fade together", () => root.GetComponent<Panel>()!.Alpha = 0.5f + frame % 50 * 0.01f);

        Measure.Report(
            "A whole idle frame with them, input and clock included",
            200,
            calls =>
            {
                for (int i = 0; i < calls; i++)
                    world.Step();
            }
        );

        ScrollView list = AddList();
        Report("A list of 1000 rows scrolls", () => list.SetDragAmount(0f, frame % 1000 / 1000f));

        void Report(string what, Action change) =>
            Measure.Report(
                what,
                200,
                calls =>
                {
                    // Each call makes its change and then refreshes the interface directly, which
                    // leaves out the rest of World.Step.
                    for (int i = 0; i < calls; i++, frame++)
                    {
                        change();
                        world.Ui.Refresh();
                    }
                }
            );
    }

    private (Sprite[], Label[]) AddWidgets()
    {
        var sprites = new Sprite[250];
        var labels = new Label[250];
        for (int i = 0; i < 250; i++)
        {
            SceneObject group = world.Ui.AddChild(root, "Group");
            // Lays the groups out in 16 columns, 80 apart, and 16 rows, 40 apart. The last one,
            // 249, is in column 9 of row 15, at (120, 300).
            group.Transform.LocalPosition = new(i % 16 * 80f - 600f, i / 16 * 40f - 300f, 0f);
            sprites[i] = AddSprite(group, 70, 30);
            labels[i] = AddLabel(group, $"Item {i} is here");
            labels[i].SetAnchor(sprites[i].SceneObject, 4, 4, -4, -4);
        }
        return (sprites, labels);
    }

    private ScrollView AddList()
    {
        SceneObject list = world.Ui.AddChild(root, "List");
        Panel panel = list.AddComponent<Panel>();
        panel.Clipping = PanelClipping.SoftClip;
        panel.ClipRegion = new(0f, 0f, 400f, 600f);
        for (int i = 0; i < 1000; i++)
        {
            SceneObject row = world.Ui.AddChild(list, $"Row {i}");
            // Rows go down in steps of 40 and are 38 high. All 1000 take up 40,000 units, of which
            // the clip region of 600 shows about 15 rows at a time.
            row.Transform.LocalPosition = new(0f, -i * 40f, 0f);
            AddSprite(row, 400, 38);
            AddLabel(row, $"Player number {i}");
            AddLabel(row, "Level 7").Transform.LocalPosition = new(150f, 0f, 0f);
        }
        return list.AddComponent<ScrollView>();
    }

    private Sprite AddSprite(SceneObject parent, int width, int height)
    {
        Sprite sprite = world.Ui.AddChild(parent, "Sprite").AddComponent<Sprite>();
        (sprite.Atlas, sprite.SpriteName, sprite.Kind) = (atlas, "Box", ImageKind.Sliced);
        sprite.SetSize(width, height);
        return sprite;
    }

    private Label AddLabel(SceneObject parent, string text)
    {
        Label label = world.Ui.AddChild(parent, "Label").AddComponent<Label>();
        label.Text = text;
        return label;
    }

    /// <summary>
    /// The compiler fills in the path of this source file for the omitted argument, so the font is
    /// found from any working directory, but only while the sources are still where they were
    /// built.
    /// </summary>
    private static FontFile ReadFont([CallerFilePath] string here = "") =>
        new(
            "Font",
            File.ReadAllBytes(Path.Combine(Path.GetDirectoryName(here)!, "../content/common/fonts/NotoSansSC.ttf"))
        );

    private sealed class BlockRasterizer : IGlyphRasterizer
    {
        public bool TryRasterize(byte[] font, int codePoint, int size, out GlyphImage image)
        {
            // Gives each character a square of zero bytes with the requested size and never
            // refuses one, so the layout has a glyph for every code point.
            image = new(new byte[size * size], size, size, 0, 0);
            return true;
        }
    }
}
