using Desktop;
using Engine;

public class PictureTests : WindowTest
{
    /// <summary>Will give all things another shader.</summary>
    private sealed class Painter : Component, IShaderChanger
    {
        [NotData]
        public Shader? Shader { get; set; }

        public IEnumerable<(Renderer, Shader?)> FindLaterShaders() =>
            World.FindAll<Renderer>(includeInactive: true).Select(renderer => (renderer, Shader));
    }

    private static void AssertNear(Color expected, Color found, float tolerance = 0.14f)
    {
        float off = MathF.Max(
            MathF.Abs(expected.r - found.r),
            MathF.Max(MathF.Abs(expected.g - found.g), MathF.Abs(expected.b - found.b))
        );
        Assert.True(off <= tolerance, $"expected {expected}, found {found}");
    }

    private static float Light(Color color) => color.r + color.g + color.b;

    [WindowFact]
    public void A_thing_stands_on_the_ground_before_the_sky_and_throws_a_shadow()
    {
        Material green = new(World.Graphics.FindShader("Painted")) { Color = new(0.3f, 0.7f, 0.3f) };
        Material red = new(World.Graphics.FindShader("Painted")) { Color = new(0.9f, 0.2f, 0.2f) };
        World.RenderSettings.SunDirection = new(1f, -1f, 0f);
        MeshRenderer ground = Add(Square(), green, 0f, 0f, 10f);
        ground.Transform.EulerAngles = new(90f, 0f, 0f);
        ground.Transform.LocalScale = new(20f, 20f, 1f);
        MeshRenderer sign = Add(Square(), red, 0f, 1f, 10f);
        sign.Transform.EulerAngles = new(0f, 60f, 0f);
        Camera.Clear = CameraClear.Skybox;
        Camera.Transform.SetPose(new(0f, 4f, 0f), Quaternion.Euler(new(17f, 0f, 0f)));

        Picture picture = Draw();
        (Color sky, Color figure) = (picture.At(0.5f, 0.95f), picture.At(0.5f, 0.5f));
        (Color shaded, Color lit) = (picture.At(0.555f, 0.43f), picture.At(0.3f, 0.4f));
        Assert.True(sky.b > sky.r + 0.1f, $"sky {sky}");
        Assert.True(figure.r > figure.g * 2f, $"figure {figure}");
        Assert.True(lit.g > lit.r + 0.1f && lit.g > lit.b + 0.1f, $"ground {lit}");
        Assert.True(Light(shaded) < Light(lit) * 0.8f, $"shadow {shaded}, ground {lit}");
        Assert.DoesNotContain(Logged, entry => entry.Level == LogLevel.Error);
    }

    [WindowFact]
    public void Flat_shadows_lie_on_the_ground_and_darken_it_once()
    {
        World.RenderSettings.SunDirection = new(1f, -1f, 0f);
        MeshRenderer ground = Add(Square(), Plain(Color.White), 0f, 0f, 10f);
        ground.Transform.EulerAngles = new(90f, 0f, 0f);
        ground.Transform.LocalScale = new(20f, 20f, 1f);
        Camera.Transform.SetPose(new(0f, 10f, 10f), Quaternion.Euler(new(90f, 0f, 0f)));
        Throw();
        Picture one = Draw();
        Throw();
        Picture two = Draw();

        // The sign stands at x = 0 and reaches up to 2, so its shadow reaches 2 units to the right.
        float place = 0.5f + 1f / (2f * 10f * MathF.Tan(MathF.PI / 6f) * Width / Height);
        (Color shaded, Color lit) = (one.At(place, 0.5f), one.At(1f - place, 0.5f));
        Assert.True(Light(shaded) < Light(lit) * 0.9f, $"shadow {shaded}, ground {lit}");
        AssertNear(shaded, two.At(place, 0.5f), 0.02f);

        void Throw()
        {
            MeshRenderer thrower = Add(Square(), Plain(Color.Red), 0f, 1f, 10f);
            thrower.Transform.EulerAngles = new(0f, 90f, 0f);
            thrower.HasFlatShadow = true;
        }
    }

    [WindowFact]
    public void Painted_light_falls_on_its_part_of_a_thing_in_place_of_the_sun()
    {
        var light = new Texture("Light", 2, 1) { Filter = TextureFilter.Point };
        light.SetPixels([0, 0, 255, 255, 255, 0, 0, 255]);
        World.RenderSettings.Lightmaps = [new(light)];
        MeshRenderer wall = Add(Square(), new(World.Graphics.FindShader("Ground")), 0f, 0f, 2f);
        wall.LightmapIndex = 0;
        Picture picture = Draw();
        AssertNear(Color.Blue, picture.At(0.4f, 0.5f));
        AssertNear(Color.Red, picture.At(0.6f, 0.5f));
        wall.LightmapScaleOffset = new(0.5f, 1f, 0.5f, 0f);
        AssertNear(Color.Red, Draw().At(0.4f, 0.5f));
    }

    [WindowFact]
    public void The_nearest_probe_lights_what_stands_in_the_shade()
    {
        World.RenderSettings.SunIntensity = 0f;
        World.RenderSettings.LightProbes =
        [
            new()
            {
                Position = new(-5f, 0f, 2f),
                Sky = Color.Red,
                Ground = Color.Red,
            },
            new()
            {
                Position = new(5f, 0f, 2f),
                Sky = Color.Blue,
                Ground = Color.Blue,
            },
        ];
        Material white = new(World.Graphics.FindShader("Ground"));
        Add(Square(), white, -0.6f, 0f, 2f);
        Add(Square(), white, 0.6f, 0f, 2f);
        Picture picture = Draw();
        AssertNear(Color.Red, picture.At(0.35f, 0.5f));
        AssertNear(Color.Blue, picture.At(0.65f, 0.5f));
    }

    [WindowFact]
    public void A_pass_that_the_GPU_refuses_is_left_out_and_logged_once()
    {
        Add(Square(), Plain(Color.Green), 0f, 0f, 2f);
        var broken = new Shader("Broken") { Kind = ShaderKind.Post, Code = "no code at all" };
        Camera.SceneObject.AddComponent<ImageEffect>().Material = new(broken);
        AssertNear(Color.Green, Draw().At(0.5f, 0.5f));
        Assert.Single(Logged, entry => entry.Level == LogLevel.Error);
    }

    [WindowFact]
    public void Glowing_particles_keep_their_colour_before_something_white()
    {
        Add(Square(), Plain(Color.White), 0f, 0f, 2f);
        Add(
            Square(),
            new(World.Graphics.FindShader("Particles/Additive")) { Color = new(0.1f, 0.2f, 0.9f) },
            0f,
            0f,
            1.9f
        );
        Color seen = Draw().At(0.5f, 0.5f);
        Assert.True(seen.b > seen.r + 0.3f, $"{seen}");
    }

    [WindowFact]
    public void Bones_carry_the_mesh_and_equal_figures_share_a_draw()
    {
        Mesh mesh = Square();
        mesh.BoneIndices = new byte[16];
        mesh.BoneWeights = [.. Enumerable.Repeat(new Vector4(1f, 0f, 0f, 0f), 4)];
        mesh.BoneNames = ["Bone"];
        mesh.BindPoses = [Matrix4x4.Identity];
        Material white = Plain(Color.White);
        foreach (float x in new[] { -4f, 4f })
        {
            var figure = new SceneObject("Figure");
            figure.Transform.Position = new(0f, 0f, 10f);
            var bone = new SceneObject("Bone");
            bone.Transform.SetParent(figure.Transform, keepWorldPose: false);
            bone.Transform.LocalPosition = new(x, 0f, 0f);
            SkinnedMeshRenderer renderer = figure.AddComponent<SkinnedMeshRenderer>();
            renderer.Mesh = mesh;
            renderer.SharedMaterials = [white];
        }

        Picture picture = Draw();
        AssertNear(Color.White, picture.At(0.5f - 0.195f, 0.5f));
        AssertNear(Color.White, picture.At(0.5f + 0.195f, 0.5f));
        AssertNear(Color.Blue, picture.At(0.5f, 0.5f));
    }

    [WindowFact]
    public void Many_large_pictures_leave_room_for_small_ones()
    {
        byte[] green = ImageFile.Png([0, 255, 0, 255], 1, 1);
        for (int i = 1; i <= 10; i++)
            Show($"Large {i}", 4096, -0.6f, 4f - i * 0.01f);
        Show("Small", 1, 0.6f, 4f);
        Picture picture = Draw();
        AssertNear(new(1f, 0f, 0.6f), picture.At(0.4f, 0.5f));
        AssertNear(Color.Green, picture.At(0.6f, 0.5f));
        Assert.Contains("Large 10 isn't shown", Assert.Single(Logged, entry => entry.Level == LogLevel.Error).Text);

        void Show(string name, int side, float x, float z)
        {
            var texture = new Texture(name, side, side) { Encoded = green };
            Material material = new(World.Graphics.FindShader("Unlit")) { MainTexture = texture };
            Add(Square(), material, x, 0f, z).Transform.LocalScale = new(0.5f, 0.5f, 1f);
        }
    }

    [WindowFact]
    public void A_changed_texture_and_mesh_show_and_destroyed_ones_are_freed()
    {
        var texture = new Texture("Two rows", 1, 2) { Filter = TextureFilter.Point };
        texture.SetPixels([255, 0, 0, 255, 0, 255, 0, 255]);
        Material material = new(World.Graphics.FindShader("Unlit")) { MainTexture = texture };
        Mesh mesh = Square();
        Add(mesh, material, 0f, 0f, 2f);
        Picture picture = Draw();
        AssertNear(Color.Red, picture.At(0.5f, 0.7f));
        AssertNear(Color.Green, picture.At(0.5f, 0.3f));

        texture.Pixels![5] = 0;
        texture.TouchRows(1, 1);
        for (int i = 0; i < mesh.VertexCount; i++)
            mesh.Positions[i].x += 1.5f;
        mesh.Touch();
        picture = Draw();
        AssertNear(Color.Blue, picture.At(0.4f, 0.5f));
        AssertNear(Color.Red, picture.At(0.7f, 0.7f));
        AssertNear(Color.Black, picture.At(0.7f, 0.3f));

        int held = Window.Renderer.ResourceCount;
        texture.Destroy();
        mesh.Destroy();
        for (int i = 0; i < 70; i++)
            Window.Step(1f / 60f);
        Assert.Equal(held - 2, Window.Renderer.ResourceCount);
    }

    [WindowFact]
    public void Text_is_drawn_in_its_exact_colour_over_the_finished_picture()
    {
        Camera.Background = new(0.2f, 0.2f, 0.2f);
        var eye = new SceneObject("UI Camera") { Layer = Layers.UI };
        Camera camera = eye.AddComponent<Camera>();
        (camera.IsOrthographic, camera.OrthographicSize, camera.Clear) = (true, 1f, CameraClear.DepthOnly);
        (camera.CullingMask, camera.Depth) = (1 << Layers.UI, 10f);
        eye.AddComponent<UiCamera>();
        eye.Transform.Position = new(0f, 0f, -10f);
        var root = new SceneObject("GUI") { Layer = Layers.UI };
        root.AddComponent<UiRoot>();
        root.AddComponent<Panel>();
        Label label = World.Ui.AddChild(root, "Label").AddComponent<Label>();
        label.SetSize(1000, 400);
        (label.FontSize, label.Text, label.Color) = (300, "HHH", new(1f, 0.5f, 0f));

        Picture picture = Draw();
        byte[] pixels = picture.Pixels;
        int inked = Enumerable
            .Range(0, pixels.Length / 4)
            .Count(i => (pixels[i * 4], pixels[i * 4 + 1], pixels[i * 4 + 2]) is (255, 127 or 128, 0));
        Assert.InRange(inked, 300, Width * Height / 3);
        AssertNear(Camera.Background, picture.At(0.02f, 0.02f), 0.02f);
    }

    [WindowFact]
    public void A_panels_rectangle_cuts_its_widgets_softly_also_inside_another()
    {
        Shader widget = ShaderReader.Read(
            "Widget",
            "kind widget\nblend alpha\ndepth none\n---\nvoid surface(inout Surface s) { }"
        );
        Camera.IsOrthographic = true;
        Camera.OrthographicSize = 1f;
        var outer = new ClipRange(
            Matrix4x4.Pose(new(0f, 0.5f, 0f), Quaternion.Identity, Vector3.One),
            new(1000f, 1000f)
        );
        var right = new ClipRange(
            Matrix4x4.Pose(new(-1f, 0f, 0f), Quaternion.Identity, Vector3.One),
            new(4f, 1000f),
            outer
        );
        Add(Square(), new(widget), 0f, 0f, 1f).Slot = new(Shader.Overlay, right);

        Picture picture = Draw();
        AssertNear(Color.White, picture.At(0.7f, 0.5f));
        AssertNear(Color.Blue, picture.At(0.4f, 0.5f));
        AssertNear(Color.Blue, picture.At(0.7f, 0.9f));
        Color edge = picture.At(0.5f + 0.125f / 2f * 9f / 16f, 0.5f, reach: 0);
        Assert.InRange(edge.r, 0.3f, 0.7f);
    }

    [WindowFact]
    public void A_shader_that_does_not_compile_is_logged_once_with_its_line_and_shows_in_pink()
    {
        Shader broken = ShaderReader.Read(
            "Broken",
            "kind unlit\n---\nvoid surface(inout Surface s) {\n    s.albedo = nonsense;\n}"
        );
        Add(Square(), new(broken), 0f, 0f, 2f);
        Picture picture = Draw();

        Color found = picture.At(0.5f, 0.5f);
        Assert.True(found.r > 0.9f && found.g < 0.2f, found.ToString());
        Assert.False(broken.IsSupported);
        string message = Assert.Single(Logged, entry => entry.Level == LogLevel.Error).Text;
        Assert.Contains("Broken", message);
        Assert.Contains("0:4(", message);
    }

    [WindowFact]
    public void A_camera_draws_into_a_target_that_an_effect_changes_and_a_surface_shows()
    {
        Shader swap = ShaderReader.Read(
            "Swap",
            "kind post\ntexture _MainTex\n---\nvoid surface(inout Surface s) { s.albedo = paint(_MainTex, s.uv).brg; }"
        );
        Camera inner = new SceneObject("Inner").AddComponent<Camera>();
        (inner.Depth, inner.CullingMask, inner.Clear, inner.Background) = (-1f, 0, CameraClear.Color, Color.Red);
        inner.Target = new("Inner", 64, 64);
        inner.SceneObject.AddComponent<ImageEffect>().Material = new(swap);
        Add(Square(), new(World.Graphics.FindShader("Unlit")) { MainTexture = inner.Target }, 0f, 0f, 2f);

        AssertNear(Color.Green, Draw().At(0.5f, 0.5f));
        AssertNear(Color.Green, Draw(inner.Target).At(0.5f, 0.5f));
        inner.Target.Resize(48, 32);
        AssertNear(Color.Green, Draw().At(0.5f, 0.5f));
    }

    [WindowFact]
    public void A_target_of_several_samples_shows_what_a_camera_or_a_copy_put_there()
    {
        Camera inner = new SceneObject("Inner").AddComponent<Camera>();
        (inner.Depth, inner.CullingMask, inner.Clear, inner.Background) = (-1f, 0, CameraClear.Color, Color.Red);
        inner.Target = new("Inner", 64, 64) { Samples = 4 };
        var copy = new RenderTarget("Copy", 64, 64) { Samples = 4 };
        inner.SceneObject.AddComponent<AfterRender>().Run = () => World.Graphics.Blit(inner.Target, copy);
        Shader unlit = World.Graphics.FindShader("Unlit");
        Add(Square(), new(unlit) { MainTexture = inner.Target }, -1f, 0f, 3f);
        Add(Square(), new(unlit) { MainTexture = copy }, 1f, 0f, 3f);

        Picture picture = Draw();
        AssertNear(Color.Red, picture.At(0.4f, 0.5f));
        AssertNear(Color.Red, picture.At(0.6f, 0.5f));
    }

    private sealed class AfterRender : Component, ICameraListener
    {
        public Action? Run { get; set; }

        public void OnAfterRender(Camera camera) => Run?.Invoke();
    }

    [WindowFact]
    public void Bright_things_glow_and_a_new_size_takes_the_whole_picture()
    {
        Camera.Background = Color.Black;
        Material lamp = new(World.Graphics.FindShader("Glow")) { Color = Color.White };
        Add(Square(), lamp, 0f, 0f, 8f);
        Assert.True(Light(Draw().At(0.5f, 0.75f)) > 0.02f);
        World.RenderSettings.Bloom = 0f;
        AssertNear(Color.Black, Draw().At(0.5f, 0.75f), 0.01f);

        World.RenderSettings.Bloom = 0.8f;
        Raylib_cs.Raylib.SetWindowSize(500, 375);
        Assert.True(Light(Draw().At(0.5f, 0.7f)) > 0.02f);
        Camera.Background = Color.Green;
        Picture picture = Draw();
        Assert.Equal((500, 375), (picture.Width, picture.Height));
        AssertNear(Color.Green, picture.At(0.98f, 0.97f));
        AssertNear(Color.Green, picture.At(0.02f, 0.03f));
    }

    [WindowFact]
    public void What_glows_by_itself_does_not_shine_through_walls()
    {
        NewBloom bloom = Camera.SceneObject.AddComponent<NewBloom>();
        (bloom.ignoreQualitySetting, bloom.enableBloom, bloom.Enabled) = (true, false, true);
        Camera.Background = Color.Black;
        Add(Square(), new(World.Graphics.FindShader("Glow")), 0f, 0f, 4f);
        Assert.True(Light(Draw().At(0.5f, 0.5f)) > 2f);
        Add(Square(), Plain(Color.Black), 0f, 0f, 2f);
        Assert.True(Light(Draw().At(0.5f, 0.5f)) < 0.1f);
    }

    [WindowFact]
    public void Mirror_images_show_their_outside()
    {
        Add(Square(), Plain(Color.Red), -2f, 0f, 5f);
        Add(Square(), Plain(Color.Green), 2f, 0f, 5f).Transform.LocalScale = new(-1f, 1f, 1f);
        Picture direct = Draw();
        AssertNear(Color.Red, direct.At(0.3f, 0.5f));
        AssertNear(Color.Green, direct.At(0.7f, 0.5f));

        Camera.OwnWorldToCamera =
            Camera.WorldToCamera * Matrix4x4.Pose(Vector3.Zero, Quaternion.Identity, new(-1f, 1f, 1f));
        Picture mirrored = Draw();
        AssertNear(Color.Green, mirrored.At(0.3f, 0.5f));
        AssertNear(Color.Red, mirrored.At(0.7f, 0.5f));
    }

    [WindowFact]
    public void A_shader_knows_how_much_detail_is_wanted_and_reads_rows_of_numbers()
    {
        Shader shader = ShaderReader.Read(
            "Rows",
            """
            kind unlit
            vector _Rows
            ---
            void surface(inout Surface s) {
            #if DETAIL >= 200
                s.albedo = vec3(_Rows[0], _Rows[1], _Rows[2]);
            #else
                s.albedo = vec3(0.0);
            #endif
            }
            """
        );
        var material = new Material(shader);
        material.SetFloats("_Rows", [0f, 1f, 0f]);
        Add(Square(), material, 0f, 0f, 2f);
        AssertNear(Color.Green, Draw().At(0.5f, 0.5f));
        shader.MaxDetail = 100;
        AssertNear(Color.Black, Draw().At(0.5f, 0.5f));
    }

    [WindowFact]
    public void What_appears_later_is_ready_after_a_rehearsal()
    {
        Material plain = Plain(Color.Red);
        Add(Square(), plain, 0f, 0f, 2f).SceneObject.SetActive(false);
        var later = new Shader("Later") { Code = "void surface(inout Surface s) { s.albedo = vec3(0.0); }" };
        Camera.SceneObject.AddComponent<Painter>().Shader = later;
        AssertNear(Color.Blue, Draw().At(0.5f, 0.5f));
        Assert.Equal((null, null), (plain.Shader.Prepared, later.Prepared));

        World.Graphics.Rehearse();
        AssertNear(Color.Blue, Draw().At(0.5f, 0.5f));
        Assert.NotNull(plain.Shader.Prepared);
        Assert.NotNull(later.Prepared);
    }

    [WindowFact]
    public void Shaders_are_not_compiled_again_when_the_light_or_the_air_changes()
    {
        var material = new Material(World.Graphics.FindShader("Faceted"));
        Add(Square(), material, 0f, 0f, 2f);
        PointLight lamp = new SceneObject("Lamp").AddComponent<PointLight>();
        Draw();
        var programs = (ShaderPrograms)material.Shader.Prepared!;
        int compiled = Count();
        lamp.Enabled = false;
        Draw();
        World.RenderSettings.Fog = true;
        Draw();
        World.RenderSettings.LightProbes = [new()];
        Draw();
        Assert.Equal(compiled, Count());

        int Count() => Enumerable.Range(0, (int)ShaderUse.All + 1).Count(use => programs[(ShaderUse)use, 0] != null);
    }

    [WindowFact]
    public void The_window_opens_again_with_the_same_things_in_the_world()
    {
        Add(Square(), Plain(Color.Red), 0f, 0f, 2f);
        AssertNear(Color.Red, Draw().At(0.5f, 0.5f));
        Window.Dispose();
        using var second = new Desktop.GameWindow(World, 200, 100, isHidden: true);
        second.Step(1f / 60f);
        var picture = new Picture(World.Graphics.ReadPixels(null), 200, 100);
        AssertNear(Color.Red, picture.At(0.5f, 0.5f));
    }
}
