/*
 * Checks what the renderer decides to draw, by reading the views and the list of frame commands it
 * leaves behind instead of pixels. Tests add renderers, cameras or lamps, draw, then compare the
 * pieces, their order and the commands. The x position of a renderer serves as its label: the
 * expected lists of pieces are lists of x values. Three small components hook into drawing, to add
 * blits, to render a second camera from within the first, and to change settings around one
 * camera.
 */
using Engine;

public class GraphicsTests : RenderingTest
{
    /// <summary>
    /// Goes from source to target through a half-size temporary. The one material holds _Step 1 for
    /// the first blit and 2 for the second, so a command that merely pointed at the material would
    /// show 2 for both.
    /// </summary>
    private sealed class Recolor : Component, IImageEffect
    {
        public Material Material { get; } = new(new("Post") { Kind = ShaderKind.Post });

        public void OnImage(Graphics graphics, RenderTarget source, RenderTarget target)
        {
            RenderTarget half = graphics.TakeTemporary(source.Width / 2, source.Height / 2, hasDepth: false);
            Material.SetFloat("_Step", 1f);
            graphics.Blit(source, half, Material, pass: 2);
            Material.SetFloat("_Step", 2f);
            graphics.Blit(half, target, Material, pass: 3);
            graphics.ReleaseTemporary(half);
        }
    }

    /// <summary>Moves just before it is drawn, and renders another camera first.</summary>
    private sealed class Mirror : Component, IDrawListener
    {
        public Camera? Behind { get; set; }
        public List<Camera> Heard { get; } = [];

        public void OnBeforeDraw(Camera camera)
        {
            // Noted before the check below, so that the nested rendering by Behind shows up in the
            // list too.
            Heard.Add(camera);
            // Behind sees this object as well and calls this method again; without the return,
            // Render would call itself without end.
            if (camera == Behind)
                return;
            // Moved from x = 1 to x = 2 inside the callback. The test finds 2 among the pieces,
            // which proves that positions are read after listeners have run.
            Transform.Position = new(2f, 0f, 9f);
            Behind?.Render();
        }
    }

    /// <summary>Turns off the fog and sets a render target for a single camera.</summary>
    private sealed class ClearAir : Component, ICameraListener
    {
        public RenderTarget Target { get; } = new("Clear", 64, 32);

        public void OnBeforeRender(Camera camera) => (World.RenderSettings.Fog, camera.Target) = (false, Target);

        /// <summary>
        /// Puts back fixed values, not remembered ones, so it suits a camera that had fog on and no
        /// target before.
        /// </summary>
        public void OnAfterRender(Camera camera) => (World.RenderSettings.Fog, camera.Target) = (true, null);
    }

    [Fact]
    public void Pictures_and_shadow_maps_have_a_largest_size()
    {
        // 65536 * 16384 and 32768 * 32768 are both 2^30 pixels. The size -2 by -2 has the harmless
        // product 4, so a check of the product alone would let it through.
        Assert.Throws<ArgumentException>(static () => new Texture("Huge", 65536, 16384));
        Assert.Throws<ArgumentException>(static () => new Texture("Turned", -2, -2));
        Assert.Throws<ArgumentException>(static () => new RenderTarget("Grown", 8, 8).Resize(32768, 32768));
        Assert.Throws<ArgumentException>(() => World.RenderSettings.ShadowResolution = 16384);
    }

    [Fact]
    public void Solid_pieces_stand_together_by_material_small_ones_first_and_clear_ones_follow_from_far_to_near()
    {
        var (red, blue, glass) = (new Material(Solid), new Material(Solid), new Material(Clear));
        // Ground shares its material with Red, but its size puts it behind the small solid pieces,
        // even behind Blue.
        Add("Ground", red, 7f, 0f, 12f).Transform.LocalScale = Vector3.One * 50f;
        Add("Near glass", glass, 0f, 0f, 5f);
        Add("Red", red, 1f, 0f, 9f);
        Add("Blue", blue, 2f, 0f, 8f);
        Add("Far glass", glass, 3f, 0f, 20f);
        Add("Red too", red, 4f, 0f, 12f);
        Add("First", new(Solid) { RenderQueue = Shader.Background }, 5f, 0f, 12f);
        MeshRenderer last = Add("In a slot", red, 6f, 0f, 12f);
        // The slot decides the place instead of the material's queue: this piece comes last, while
        // the others with the same red material stay among the solid ones.
        last.Slot = new(Shader.Overlay);

        // Background 5 leads, then red 1 and 4 together, blue 2 and the large 7. Glass follows
        // from far to near, 3 at depth 20 before 0 at depth 5, and the overlay 6 ends the list.
        Assert.Equal([5f, 1f, 4f, 2f, 7f, 3f, 0f, 6f], Order(Draw().Single().Pieces));
    }

    [Fact]
    public void A_camera_sees_its_layers_and_what_lies_before_it_and_no_destroyed_or_switched_off_thing()
    {
        var material = new Material(Solid);
        Add("Seen", material, 1f, 0f, 10f);
        Add("Behind", material, 2f, 0f, -10f);
        Add("Aside", material, 40f, 0f, 10f);
        Add("Other layer", material, 3f, 0f, 10f).SceneObject.Layer = 5;
        Add("Off", material, 4f, 0f, 10f).Enabled = false;
        MeshRenderer gone = Add("Gone", material, 5f, 0f, 10f);
        // Clears bit 5 alone, so layer 5 is hidden and the other layers stay in sight.
        Camera.CullingMask = ~(1 << 5);
        World.Step();
        // Destroyed after the step and just before drawing, so the renderer must leave it out
        // without another step in between.
        gone.SceneObject.Destroy();
        World.Graphics.RenderCameras();

        Assert.Equal([1f], Order(World.Graphics.Views.Single().Pieces));
    }

    [Fact]
    public void A_camera_rests_while_something_covers_it()
    {
        Add("Thing", new(Solid), 1f, 0f, 10f);
        Camera.Cover = new SceneObject("Window").AddComponent<Widget>();
        Assert.Empty(Draw());
        Camera.Cover.SceneObject.SetActive(false);
        Assert.Single(Draw());
        Camera.Cover.SceneObject.SetActive(true);
        Assert.Empty(Draw());
        // The camera still refers to the destroyed widget here; a destroyed cover must count as
        // none, just as an inactive one does.
        Camera.Cover.SceneObject.Destroy();
        Assert.Single(Draw());
    }

    [Fact]
    public void A_renderer_knows_whether_it_was_seen()
    {
        MeshRenderer ahead = Add("Ahead", new(Solid), 0f, 0f, 10f);
        MeshRenderer behind = Add("Behind", new(Solid), 0f, 0f, -10f);
        Draw();
        // The answer is read after a step that follows the drawing. Turning the camera by 180
        // degrees and repeating both must swap the two answers.
        World.Step();
        Assert.Equal((true, false), (ahead.IsVisible, behind.IsVisible));
        Camera.Transform.EulerAngles = new(0f, 180f, 0f);
        Draw();
        World.Step();
        Assert.Equal((false, true), (ahead.IsVisible, behind.IsVisible));
        // A second step with no drawing before it. With no camera to judge by, a renderer counts
        // as visible, so even the one behind the camera says true.
        World.Step();
        Assert.True(ahead.IsVisible, "nobody draws");
    }

    [Fact]
    public void A_component_hears_before_its_object_is_drawn_and_may_draw_with_another_camera()
    {
        Mirror mirror = Add("Mirror", new(Solid), 1f, 0f, 10f).SceneObject.AddComponent<Mirror>();
        Mirror unseen = Add("Unseen", new(Solid), 1f, 0f, -10f).SceneObject.AddComponent<Mirror>();
        Camera behind = new SceneObject("Behind the mirror").AddComponent<Camera>();
        (behind.Enabled, behind.Target) = (false, new("Mirror", 64, 32));
        // This camera is disabled and therefore draws only when Mirror calls Render on it.
        mirror.Behind = behind;

        Assert.Equal([2f], Order(Draw()[0].Pieces));
        Assert.Equal([Camera, behind], mirror.Heard);
        Assert.Empty(unseen.Heard);
        // The nested camera's draw command comes before that of the camera that set it off, so its
        // picture is ready when the mirror is drawn.
        Assert.Equal(
            [behind, Camera],
            World
                .Graphics.Commands.Where(command => command.Kind == FrameCommandKind.Draw)
                .Select(command => command.View!.Camera)
        );
    }

    [Fact]
    public void A_listener_changes_air_and_target_for_one_camera_only()
    {
        Camera other = new SceneObject("Other").AddComponent<Camera>();
        // A higher depth draws later, so the camera with ClearAir comes first and the other one
        // shows whether fog and target were put back in time.
        other.Depth = 1f;
        ClearAir air = Camera.SceneObject.AddComponent<ClearAir>();
        CameraView[] views = Draw();
        Assert.Equal([false, true], views.Select(view => view.IsFoggy));
        Assert.Equal([64f, 1280f], views.Select(view => view.Area.width));
        // By now the listener has set the camera's target back to null; the command must have kept
        // the target that held while it was recorded.
        Assert.Contains(World.Graphics.Commands, command => command.Target == air.Target);
    }

    [Fact]
    public void What_stands_between_the_sun_and_the_picture_throws_its_shadow_into_it()
    {
        // The sun shines straight down. The object at y = 30 is out of the picture but can darken
        // the ground, so it is listed as an unseen caster; the one at y = -30 lies beyond the
        // ground and is left out.
        World.RenderSettings.SunDirection = new(0f, -1f, 0f);
        var material = new Material(Solid);
        Add("Ground", material, 0f, -2f, 10f).Transform.LocalScale = new(20f, 1f, 20f);
        Add("Above", material, 1f, 30f, 10f);
        Add("Above, without shadow", material, 2f, 30f, 10f).CastsShadows = false;
        Add("Below", material, 3f, -30f, 10f);

        CameraView view = Draw().Single();
        Assert.Equal([0f], Order(view.Pieces));
        Assert.Equal([1f], Order(view.UnseenCasters));
        // A point on top of the ground, at -2 + 0.5. Each coordinate must fall between -1 and 1,
        // or the map would not cover what the camera sees.
        Vector3 onMap = view.WorldToShadow!.Value.TransformPoint(new(0f, -1.5f, 10f));
        Assert.True(MathF.Abs(onMap.x) < 1f && MathF.Abs(onMap.y) < 1f && MathF.Abs(onMap.z) < 1f);

        World.RenderSettings.Shadows = false;
        Assert.Null(Draw().Single().WorldToShadow);
    }

    [Fact]
    public void Shadows_keep_still_while_the_camera_moves()
    {
        Add("Ground", new(Solid), 0f, -2f, 0f).Transform.LocalScale = new(200f, 1f, 200f);
        Matrix4x4 before = Draw().Single().WorldToShadow!.Value;
        Camera.Transform.Position += new Vector3(0.13f, 0f, 0.21f);
        Matrix4x4 after = Draw().Single().WorldToShadow!.Value;

        // The map spans -1 to 1, two units, so half the resolution turns an offset into texels.
        // The matrix may shift only by whole texels and must keep its scale, otherwise shadow
        // edges would flicker as the camera moves.
        float texels = World.RenderSettings.ShadowResolution / 2f;
        Assert.Equal(before.m00, after.m00);
        Assert.Equal(0f, Fraction((after.m03 - before.m03) * texels), 0.02f);
        Assert.Equal(0f, Fraction((after.m13 - before.m13) * texels), 0.02f);

        // Measures the distance to the nearest whole number, with sign: 2.99 gives -0.01, not
        // 0.99, so tiny errors on either side pass.
        static float Fraction(float value) => value - MathF.Round(value);
    }

    [Fact]
    public void Cameras_draw_by_depth_and_only_those_that_begin_a_picture_develop_it()
    {
        Camera widgets = new SceneObject("Widgets").AddComponent<Camera>();
        (widgets.IsOrthographic, widgets.Clear, widgets.Depth) = (true, CameraClear.DepthOnly, 10f);
        Camera mirror = new SceneObject("Mirror").AddComponent<Camera>();
        (mirror.Target, mirror.Depth) = (new("Mirror", 64, 32), -1f);
        mirror.Clear = CameraClear.Color;
        new SceneObject("Asleep").AddComponent<Camera>().Enabled = false;

        Assert.Equal([mirror, Camera, widgets], Draw().Select(view => view.Camera));
        // A camera that clears depth only draws over the finished picture of the one before. It
        // gets no develop command and no high range, hence five commands for three cameras.
        Assert.Equal(
            [
                (FrameCommandKind.Draw, new(0f, 0f, 64f, 32f)),
                (FrameCommandKind.Develop, new(0f, 0f, 64f, 32f)),
                (FrameCommandKind.Draw, new(0f, 0f, 1280f, 720f)),
                (FrameCommandKind.Develop, new(0f, 0f, 1280f, 720f)),
                (FrameCommandKind.Draw, new Rect(0f, 0f, 1280f, 720f)),
            ],
            World.Graphics.Commands.Select(command => (command.Kind, command.Area))
        );
        Assert.Equal([true, true, false], World.Graphics.Views.Select(view => view.IsHighRange));
    }

    [Fact]
    public void An_image_effect_stands_between_drawing_and_developing_with_the_values_of_each_call()
    {
        Camera.SceneObject.AddComponent<Recolor>();
        Draw();
        FrameCommand[] commands = [.. World.Graphics.Commands];
        Assert.Equal(
            [FrameCommandKind.Draw, FrameCommandKind.Blit, FrameCommandKind.Blit, FrameCommandKind.Develop],
            commands.Select(command => command.Kind)
        );
        Assert.Equal([(2, 1f), (3, 2f)], commands[1..3].Select(blit => (blit.Pass, Step(blit))));
        // Each step reads what the step before wrote. The last one writes to null, which is the
        // screen.
        Assert.Same(commands[0].Target, commands[1].Source);
        Assert.Same(commands[1].Target, commands[2].Source);
        Assert.Same(commands[2].Target, commands[3].Source);
        Assert.Null(commands[3].Target);

        static float Step(FrameCommand blit) =>
            blit.Values!.TryGet("_Step", out ShaderValue value) ? value.Numbers.x : 0f;
    }

    [Fact]
    public void A_camera_can_be_asked_for_one_picture_and_draw_with_a_replacement()
    {
        var glowing = new Shader("Ember") { Tags = new Dictionary<string, string> { ["RenderType"] = "Glow" } };
        Add("Stone", new(Solid), 1f, 0f, 10f);
        Add("Ember", new(glowing), 2f, 0f, 10f);
        Camera.Enabled = false;
        // Only pieces whose shader has the same RenderType value as the replacement are drawn.
        // Both share one tag table with Glow, so Ember stays and Stone drops out.
        Camera.ReplacementShader = new("Mask") { Tags = glowing.Tags };
        Camera.ReplacementTag = "RenderType";
        Assert.Empty(Draw());

        Camera.Render();
        Assert.Equal([2f], Order(World.Graphics.Views.Single().Pieces));
    }

    [Fact]
    public void The_strongest_lamps_in_sight_count()
    {
        for (int i = 1; i <= 6; i++)
        {
            PointLight lamp = new SceneObject("Lamp").AddComponent<PointLight>();
            // The sixth lamp is the strongest but stands 50 behind the camera, so it must not take
            // a place. Of the other five, the weakest falls to the limit of four.
            lamp.Transform.Position = new(0f, 0f, i == 6 ? -50f : 10f);
            lamp.Intensity = i;
        }
        Assert.Equal([5f, 4f, 3f, 2f], Draw().Single().Lights.ToArray().Select(light => light.Intensity));
        World.RenderSettings.MaxLamps = 1;
        Assert.Equal(5f, Assert.Single(Draw().Single().Lights.ToArray()).Intensity);
    }

    [Fact]
    public void A_frame_allocates_nothing_once_warm()
    {
        var (stone, glass) = (new Material(Solid), new Material(Clear));
        // Gives ten columns from x = -5 to 4 and twenty rows at depths 20 to 39, with solid and
        // clear material taking turns.
        for (int i = 0; i < 200; i++)
            Add("Piece", i % 2 == 0 ? stone : glass, i % 10 - 5f, 0f, 20f + i / 10);
        // The first frames may allocate while buffers grow to the size of the scene; counting
        // starts after them.
        for (int i = 0; i < 3; i++)
            Frame();
        Assert.Equal(0, Allocations.Of(Frame));

        void Frame()
        {
            World.Step();
            World.Graphics.RenderCameras();
        }
    }

    [Fact]
    public void A_renderer_that_fails_is_logged_and_the_others_are_drawn()
    {
        // The missing list of parts makes this renderer throw while it is gathered. The failure
        // must cost only this one object and leave a single log entry with its name.
        Add("Broken", new(Solid), 1f, 0f, 10f).Mesh = new("No parts") { SubMeshes = null! };
        Add("Whole", new(Solid), 2f, 0f, 10f);
        Assert.Equal([2f], Order(Draw().Single().Pieces));
        Assert.Contains("Broken", Assert.Single(Logged).Text);
    }
}
