/*
 * Tests what panels hand over for drawing: how widgets are joined into draw calls, clipped,
 * updated and filled with geometry. The constructor runs anew for each test and prepares a glyph
 * rasterizer that needs no real font, and an atlas with the one sprite "Box". A test builds a
 * small tree, calls Draw and examines the returned items, often through QuadsOf or CoveredArea.
 * Draw may be called again after a change to see what the change did.
 */
using Engine;

public class PanelTests : UiTest
{
    private readonly Atlas atlas;

    public PanelTests()
    {
        World.Glyphs.Rasterizer = new BlockRasterizer();
        atlas = new SceneObject("Ui").AddComponent<Atlas>();
        atlas.Texture = new Texture("Ui", 100, 100);
        // The sprite is 30 units square with borders of 10. Sliced, it therefore has nine parts,
        // and tiled over 60 by 60 it repeats two by two; the expected quad counts rest on these
        // sizes.
        atlas.Sprites =
        [
            new()
            {
                Name = "Box",
                Width = 30,
                Height = 30,
                Left = 10,
                Right = 10,
                Top = 10,
                Bottom = 10,
            },
        ];
    }

    private Sprite AddSprite(string name, float x = 0f, int size = 50, SceneObject? parent = null)
    {
        Sprite sprite = Add<Sprite>(name, x, 0f, size, size, parent);
        sprite.Atlas = atlas;
        sprite.SpriteName = "Box";
        return sprite;
    }

    [Fact]
    public void Sprites_of_one_atlas_and_text_share_a_draw_call_in_the_order_of_the_tree()
    {
        Sprite back = AddSprite("Back");
        back.Kind = ImageKind.Sliced;
        Add<Label>("Text", 0f, 0f, 50, 20).Text = "Hi";
        AddSprite("Front");
        DrawItem item = Assert.Single(Draw());

        Assert.Equal(atlas.Texture, item.Material.MainTexture);
        // Nine quads for the sliced sprite, two for the letters of "Hi" and one for the front
        // sprite, with six indices each. A quad has four vertices, so the letters start at vertex
        // 36 and the front sprite at vertex 44.
        Assert.Equal((9 + 2 + 1) * 6, item.Mesh.SubMeshes[0].IndexCount);
        // The shader recognises letters by their negative texture coordinates.
        Assert.True(item.Mesh.Uvs![9 * 4].x < -0.5f);
        Assert.True(item.Mesh.Uvs![11 * 4].x >= 0f);
    }

    [Fact]
    public void Symbols_in_a_text_are_sprites_of_the_font_s_atlas()
    {
        Font.SymbolAtlas = atlas;
        Font.Symbols = [new(":box:", "Box")];
        Label label = Add<Label>("Price", 0f, 0f, 200, 20);
        label.Text = "a:box:b :bag:";
        DrawItem item = Assert.Single(Draw());

        Assert.Equal(atlas.Texture, item.Material.MainTexture);
        bool[] areLetters = [.. Enumerable.Range(0, 8).Select(i => item.Mesh.Uvs![i * 4].x < -0.5f)];
        // The quads are a, the symbol, b, and the five characters of ":bag:", which is no known
        // symbol and stays text. The space has no quad.
        Assert.Equal([true, false, true, true, true, true, true, true], areLetters);
        label.HasSymbols = false;
        // Now ":box:" is spelled out as well: 1 + 5 + 1 + 5 = 12 letters.
        Assert.Equal(12, QuadsOf(Assert.Single(Draw())));
        label.HasSymbols = true;
        // Text wrapped by TypedText is shown as it is, so the five characters stay letters
        // although symbols are switched on again.
        label.Text = TypedText.Of(":box:");
        Assert.Equal(5, QuadsOf(Assert.Single(Draw())));
    }

    [Fact]
    public void A_widget_with_a_material_or_a_render_callback_has_a_draw_call_of_its_own()
    {
        AddSprite("Back");
        Sprite special = AddSprite("Special");
        AddSprite("Front");
        special.Material = new Material(atlas.SpriteMaterial.Shader, "Glow");
        var passed = new List<Material>();
        special.BeforeDraw = passed.Add;

        DrawItem[] items = Draw();

        // Front could share a draw call with Back, but then it would no longer be drawn after
        // Special. Keeping the order costs a third item.
        Assert.Equal(3, items.Length);
        Assert.Equal("Glow", items[1].Material.Name);
        // The widget's own material is given the atlas texture for drawing; the test never sets
        // one on it.
        Assert.Equal(atlas.Texture, items[1].Material.MainTexture);
        Assert.Equal([special.Material], passed);
        Assert.Equal(special.DrawCall!.RenderQueue, items[1].Queue);
        Assert.NotSame(items[0].Material, items[1].Material);

        // Without a material of its own the callback gets one that no other widget uses.
        special.Material = null;
        items = Draw();
        // The list holds the materials of both draws, so the last entry is the one passed in this
        // draw.
        Assert.Equal(passed[^1], items[1].Material);
        Assert.NotSame(items[0].Material, items[1].Material);
    }

    [Fact]
    public void A_3D_effect_in_a_panel_stays_between_the_widgets_before_and_behind_it()
    {
        AddSprite("Behind");
        SceneObject place = Add<RendererWidget>("Effect", 0f, 0f, 10, 10).SceneObject;
        SceneObject effect = World.Ui.AddChild(place, "Sparks");
        MeshRenderer sparks = effect.AddComponent<MeshRenderer>();
        sparks.Mesh = FlatMesh();
        sparks.SharedMaterials = [new Material(atlas.SpriteMaterial.Shader, "Sparks")];
        AddSprite("Before");

        Assert.Equal(["Ui", "Sparks", "Ui"], Draw().Select(item => item.Material.Name));

        // A depth of 1 puts the effect after both sprites. Nothing separates these any more, so
        // they join into one draw call.
        place.GetComponent<Widget>()!.Depth = 1;
        Assert.Equal(["Ui", "Sparks"], Draw().Select(item => item.Material.Name));
    }

    [Fact]
    public void Nested_clips_intersect()
    {
        Panel outer = AddWindow("Outer", Root, 200f);
        Panel inner = AddWindow("Inner", outer.SceneObject, 100f);
        // The inner window now covers 30 to 130 and the outer one -100 to 100, which leaves 30 to
        // 100 in common.
        inner.Transform.LocalPosition = new(80f, 0f, 0f);
        AddSprite("Picture", size: 400, parent: inner.SceneObject);

        DrawItem item = Assert.Single(Draw());

        // Each range is -1..1 over its rectangle; both have to hold.
        Vector3 place = Root.Transform.TransformPoint(new(90f, 0f, 0f));
        // At x = 90 the inner range gives (90 - 80) / 50 = 0.2 and the outer one 90 / 100 = 0.9.
        // The chain ends there, because the root's panel doesn't clip.
        Assert.Equal(0.2f, item.Clip!.WorldToRange.TransformPoint(place).x, 0.001f);
        Assert.Equal(0.9f, item.Clip.Outer!.WorldToRange.TransformPoint(place).x, 0.001f);
        Assert.Null(item.Clip.Outer.Outer);

        EventRecorder button = AddTouchable("Button", 0f, 0f, 400, 400, inner.SceneObject);
        World.Step();
        // 110 lies in the inner window but outside the outer one, so touches have to respect both
        // clips just as drawing does.
        Click(110f, 0f);
        Assert.Empty(button.Heard);
        Click(90f, 0f);
        Assert.Contains("click", button.Heard);
    }

    [Fact]
    public void Only_widgets_in_the_clip_region_are_drawn_also_after_scrolling()
    {
        Panel window = AddWindow("List", Root, 100f);
        for (int i = 0; i < 20; i++)
            AddSprite($"Row {i}", i * 100f, parent: window.SceneObject);
        // The window shows -50 to 50. Row 0 covers -25 to 25, while Row 1 starts at 75 and is left
        // out.
        Assert.Equal(1, QuadsOf(Assert.Single(Draw())));

        window.ClipOffset = new(250f, 0f);
        // The window now shows 200 to 300. Row 2 (175 to 225) and Row 3 (275 to 325) are each half
        // inside, and being partly visible is enough to be drawn.
        Assert.Equal(2, QuadsOf(Assert.Single(Draw())));
    }

    [Fact]
    public void A_change_shows_in_the_next_frame_wherever_it_comes_from()
    {
        SceneObject group = World.Ui.AddChild(Root, "Group");
        Sprite sprite = AddSprite("Sprite", parent: group);
        Assert.Equal(-25f, Corner().x);

        group.Transform.LocalPosition = new(100f, 0f, 0f);
        Assert.Equal(75f, Corner().x);

        sprite.SetSize(20, 20);
        Assert.Equal(90f, Corner().x);

        Add<Widget>("Other", 0f, 0f, 10, 10);
        // The group keeps its local 100 under the new parent at -100, so the sprite's centre is at
        // 0 and its left edge at -10.
        group.Transform.SetParent(Root.FindChild("Other")!.Transform, keepWorldPose: false);
        Root.FindChild("Other")!.Transform.LocalPosition = new(-100f, 0f, 0f);
        Assert.Equal(-10f, Corner().x);

        // The alpha reaches the sprite's vertices through the group in between, which is no widget
        // itself.
        Root.FindChild("Other")!.GetComponent<Widget>()!.Alpha = 0.5f;
        Assert.Equal(0.5f, Assert.Single(Draw()).Mesh.Colors![0].a);

        sprite.SceneObject.SetActive(false);
        Assert.Empty(Draw());

        // The first vertex of the mesh lies on the sprite's left edge, so x is the centre less
        // half the width.
        Vector3 Corner() => Assert.Single(Draw()).Mesh.Positions[0];
    }

    /// <summary>
    /// The number of quads shows how a kind divides the picture, and the summed area shows that the
    /// pieces fill the widget: 3600 units, or 1800 when half filled.
    /// </summary>
    [Theory]
    [InlineData(ImageKind.Simple, 1f, 1)]
    [InlineData(ImageKind.Sliced, 1f, 9)]
    [InlineData(ImageKind.Tiled, 1f, 4)]
    [InlineData(ImageKind.Filled, 0.5f, 1)]
    public void Pictures_cover_exactly_their_widget(ImageKind kind, float amount, int quads)
    {
        Sprite sprite = AddSprite("Sprite", size: 60);
        (sprite.Kind, sprite.FillAmount) = (kind, amount);

        DrawItem item = Assert.Single(Draw());

        Assert.Equal(quads, QuadsOf(item));
        Assert.Equal(60f * 60f * amount, CoveredArea(item), 0.5f);
    }

    [Theory]
    [InlineData(FillDirection.Radial90)]
    [InlineData(FillDirection.Radial180)]
    [InlineData(FillDirection.Radial360)]
    public void Radial_pictures_cover_as_much_as_is_filled(FillDirection direction)
    {
        Sprite sprite = AddSprite("Sprite", size: 60);
        (sprite.Kind, sprite.FillDirection) = (ImageKind.Filled, direction);
        Assert.Equal(3600f, CoveredArea(Assert.Single(Draw())), 0.5f);

        sprite.FillAmount = 0.5f;
        Assert.Equal(1800f, CoveredArea(Assert.Single(Draw())), 0.5f);

        // Inverting swaps the filled and the empty part. At one half both are equally large, so
        // the area remains 1800.
        sprite.IsFillInverted = true;
        Assert.Equal(1800f, CoveredArea(Assert.Single(Draw())), 0.5f);
    }

    [Fact]
    public void Screen_panels_show_only_through_cameras_for_widgets()
    {
        AddSprite("Sprite");
        var eye = new SceneObject("Eye");
        eye.AddComponent<Camera>().Depth = -1f;
        Root.Layer = Layers.Default;
        World.Step();
        World.Graphics.RenderCameras();
        Assert.All(World.Graphics.Views, view => Assert.DoesNotContain(view.Pieces.Items.ToArray(), IsWidget));

        // Widgets drawn from the atlas are recognised by the name of their material.
        static bool IsWidget(DrawItem item) => item.Material.Name == "Ui";
    }

    [Fact]
    public void Text_is_placed_anew_when_the_letters_texture_overflows()
    {
        Label label = Add<Label>("Label", 0f, 0f, 900, 600);
        label.FontSize = 100;
        label.Text = "ABC";
        Draw();
        int generation = World.Glyphs.Generation;
        Label many = Add<Label>("Many", 0f, 0f, 1000, 700);
        many.FontSize = 100;
        many.Overflow = TextOverflow.ResizeHeight;
        // 49 more letters of 100 by 100 pixels don't fit beside the first three, which makes the
        // glyph texture start over during the next draw.
        many.Text = "DEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz";

        DrawItem item = Assert.Single(Draw());

        Assert.NotEqual(generation, World.Glyphs.Generation);
        Assert.Equal(World.Glyphs.Texture, item.Material.GetTexture("_GlyphTex"));
        Assert.True(World.Glyphs.TryFind(Font, 'A', 100, out Glyph glyph));
        // The first label didn't change itself, yet its A has to use the place in the new texture.
        // Letters store -1 - u, which keeps their coordinate at -1 or below and tells them from
        // sprites.
        Assert.Equal(-1f - glyph.Uv.x, item.Mesh.Uvs![0].x, 1e-5f);
    }

    private Panel AddWindow(string name, SceneObject parent, float size)
    {
        Panel panel = World.Ui.AddChild(parent, name).AddComponent<Panel>();
        panel.Clipping = PanelClipping.SoftClip;
        // Centre and size: the window reaches half of size to each side of its own object.
        panel.ClipRegion = new(0f, 0f, size, size);
        return panel;
    }

    /// <summary>
    /// Holds for meshes made of quads, with two triangles and thus six indices each; it reads the
    /// first submesh.
    /// </summary>
    private static int QuadsOf(DrawItem item) => item.Mesh.SubMeshes[0].IndexCount / 6;

    /// <summary>
    /// Adds up the signed areas of the triangles, half the cross product of two edges each. For (0,
    /// 0), (0, 1), (1, 0) this gives (1 * 1 - 0 * 0) / 2 = 0.5. A triangle wound the other way
    /// would be subtracted and show up as a wrong total.
    /// </summary>
    private static float CoveredArea(DrawItem item)
    {
        float sum = 0f;
        for (int i = 0; i < item.Mesh.SubMeshes[0].IndexCount; i += 3)
        {
            Vector3 a = item.Mesh.Positions[item.Mesh.Indices[i]];
            Vector3 b = item.Mesh.Positions[item.Mesh.Indices[i + 1]] - a;
            Vector3 c = item.Mesh.Positions[item.Mesh.Indices[i + 2]] - a;
            sum += (b.y * c.x - b.x * c.y) / 2f; // Clockwise triangles count as positive.
        }
        return sum;
    }

    private static Mesh FlatMesh() =>
        new("Sparks")
        {
            VertexCount = 3,
            Positions = [Vector3.Zero, Vector3.Up, Vector3.Right],
            Indices = [0, 1, 2],
            SubMeshes = [new(0, 3)],
            Bounds = new(Vector3.Zero, Vector3.One),
        };
}

/// <summary>Draws every letter as a full block.</summary>
public sealed class BlockRasterizer : IGlyphRasterizer
{
    /// <summary>
    /// Succeeds for every code point and ignores the font's bytes. Each letter takes size by size
    /// pixels, so the tests can tell how many fill the texture.
    /// </summary>
    public bool TryRasterize(byte[] font, int codePoint, int size, out GlyphImage image)
    {
        image = new(new byte[size * size], size, size, 0, 0);
        return true;
    }
}
