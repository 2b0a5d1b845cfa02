/*
 * Checks what widgets, particles and meshes are drawn with by reading shader values and render
 * queues from their materials, without comparing pixels. MaterialOf lets a little time pass and
 * renders before it reads, so each call also moves the clock. Two further tests cover effects
 * whose loading ends late and a texture that follows the window's size.
 */
using Engine;

/// <summary>Widgets with shaders of their own, and particles and effects among them.</summary>
public class WidgetEffectTests : PanelTest
{
    private SceneObject AddItem(string components, string children = "") =>
        AddPanel("GUI", $$"""{ "name": "Item", "components": {{{components}}}, "children": [{{children}}] }""")
            .FindChild("Item")!;

    /// <summary>
    /// The wait and the rendering come first because the widget's draw call is read afterwards.
    /// Each call costs 0.05 seconds, which counts in tests of timing.
    /// </summary>
    private Material MaterialOf(SceneObject item)
    {
        Wait(0.05f);
        World.Graphics.RenderCameras();
        return item.GetComponent<Widget>()!.DrawCall!.Material;
    }

    [Fact]
    public void Light_runs_over_a_sprite_in_bursts()
    {
        SceneObject item = AddItem(
            """ "Sprite": { "atlas": "Ui", "spriteName": "Star" }, "UIEffect": { "isFlow": true, "overrideGlobalSetting": true, "timeInteval": 3 } """
        );
        bool Shines() => MaterialOf(item).GetFloat("_IsFLow") == 1f;
        Assert.True(Shines());
        // With the 0.05 seconds of each check, the looks fall at about 0.05, 4.8, 5.25, 8.0 and
        // 8.45 seconds. That fits a light of 5 seconds followed by the interval of 3.
        Wait(4.7f);
        Assert.True(Shines());
        Wait(0.4f);
        Assert.False(Shines());
        Wait(2.7f);
        Assert.False(Shines());
        Wait(0.4f);
        Assert.True(Shines());
        // Switched off during a burst, so the darkness can't be the pause between two bursts.
        item.GetComponent<UIEffect>()!.isFlow = false;
        Assert.False(Shines());
    }

    [Theory]
    [InlineData("ColorMask", true)]
    [InlineData("ColorMaskX", false)]
    public void A_mask_follows_its_values_and_comes_off_again(string type, bool follows)
    {
        SceneObject item = AddItem(
            $$""" "TextureWidget": { "texture": "Bubble", "shader": "Unlit/Transparent Colored Gray" }, "{{type}}": { "radius": 0.25 } """
        );
        // Finds the mask in both cases, so ColorMaskX is a ColorMask too. It takes the radius at
        // its start but doesn't follow the change to 0.4.
        ColorMask mask = item.GetComponent<ColorMask>()!;
        Assert.Equal((0.25f, 1f), (MaterialOf(item).GetFloat("_Radius"), MaterialOf(item).GetFloat("_IsGray")));
        mask.radius = 0.4f;
        Assert.Equal(follows ? 0.4f : 0.25f, MaterialOf(item).GetFloat("_Radius"));
        mask.Enabled = false;
        Assert.Equal("Unlit/Transparent Colored Gray", MaterialOf(item).Shader.Name);
    }

    [Fact]
    public void Particles_know_their_panels_clip_region_and_effects_their_place_among_widgets()
    {
        SceneObject panel = Add(
            "Clip",
            """
            { "components": { "Panel": { "clipping": "SoftClip", "clipRegion": [0, 0, 400, 200], "clipSoftness": [10, 0] } },
              "children": [
                { "name": "Back", "components": { "Sprite": { "atlas": "Ui", "spriteName": "Star" } } },
                { "name": "Sparks", "components": { "ParticleSystem": { "sharedMaterials": ["StarGlow"] }, "UIParticle": {} } },
                { "name": "Figure", "components": { "MeshRenderer": { "sharedMaterials": ["Glow"] }, "UISpecialEffect": { "refUI": "../Back", "depthMode": "InBackOfUI" } } }
              ] }
            """
        );
        panel.Transform.Position = new(1f, 0f, 0f);
        panel.Transform.LocalScale = new(0.0025f, 0.0025f, 0.0025f);
        Wait(0.05f);
        Material sparks = panel.FindChild("Sparks")!.GetComponent<ParticleSystem>()!.Material!;
        Vector4 range = sparks.GetVector("_ClipRange0");
        // The region of 400 by 200 at a scale of 0.0025 has world half sizes of 0.5 and 0.25. The
        // first two numbers are the negated centre (1, 0) over them, -2 and 0; the others are
        // their inverses, 2 and 4.
        Assert.Equal((-2f, 0f, 2f, 4f), (range.x, range.y, range.z, range.w));
        // Half the width over its softness is 200 / 10 = 20. The height has a softness of 0, which
        // can't be divided by, and gets 1000.
        Assert.Equal($"{new Vector4(20f, 1000f, 0f, 1f)}", $"{sparks.GetVector("_ClipArgs0")}");

        Widget back = panel.FindChild("Back")!.GetComponent<Widget>()!;
        Material figure = panel.FindChild("Figure")!.GetComponent<MeshRenderer>()!.Material!;
        Assert.Equal(back.DrawCall!.RenderQueue - 1, figure.RenderQueue);
        // Another panel can shift the render queues, so the figure is compared with the queue that
        // Back has afterwards.
        AddPanel("Before", """{ "name": "Box", "components": { "Box": {} } }""");
        Wait(0.05f);
        Assert.Equal(back.DrawCall!.RenderQueue - 1, figure.RenderQueue);
    }

    [Fact]
    public void An_effect_that_was_stopped_before_it_came_ends_as_it_comes()
    {
        Action<SceneObject?>? load = null;
        // Only stores the callbacks, so the test itself decides when loading ends. Adding them up
        // keeps every request, also when there are two.
        FXManager.Instance.LoadEffect = (_, loaded) => load += loaded;
        SceneObject item = AddItem(
            """ "Widget": {}, "UIPlayFX": { "fxName": "FxHit", "startCondition": "OnEvent", "eventName": "Play" } """
        );
        World.Step();
        Assert.Null(load);
        Messenger.Broadcast("Play");
        // The object is hidden between request and arrival, so the loaded effect must leave no
        // clone in the world.
        item.SetActive(false);
        load!(World.Assets.Find<SceneObject>("FxHit"));
        World.Step();
        Assert.Null(World.Find("FxHit(Clone)"));

        load = null;
        item.SetActive(true);
        Messenger.Broadcast("Play");
        // Two events before the effect arrives may still yield only one clone.
        Messenger.Broadcast("Play");
        load!(World.Assets.Find<SceneObject>("FxHit"));
        World.Step();
        Assert.Single(World.FindAll<Transform>(), static at => at.SceneObject.Name == "FxHit(Clone)");
    }

    [Fact]
    public void The_scene_behind_a_menu_follows_the_size_of_the_window()
    {
        new SceneObject("Eye").AddComponent<Camera>();
        World.Screen.FitInto(800, 400);
        TextureWidget widget = new SceneObject("Backdrop").AddComponent<TextureWidget>();
        widget.SceneObject.AddComponent<SceneBehind>();
        // The texture has an eighth of the window's size on each side: 800 / 8 = 100 and 400 / 8 =
        // 50.
        Assert.Equal((100, 50), (widget.Texture!.Width, widget.Texture.Height));
        World.Screen.FitInto(1200, 800);
        World.Step();
        Assert.Equal((150, 100), (widget.Texture!.Width, widget.Texture.Height));
        // A count of 1 after the change of size shows that the first texture was given back.
        Assert.Equal(1, World.Graphics.TemporariesInUse);
    }
}
