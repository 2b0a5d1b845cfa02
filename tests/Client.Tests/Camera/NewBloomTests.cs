/*
 * Checks which passes of the composite shader NewBloom draws at different quality levels and with
 * different switches, and that it gives its targets back. The constructor builds a small scene at
 * high quality, with a camera, a glowing thing and a distorting one. Tests change a switch or the
 * quality and then call Draw, which runs one frame and returns the pass numbers in command order.
 * The quality is static, so Dispose puts it back to low for later tests.
 */
using Engine;

public class NewBloomTests : WorldTest
{
    private const int Trembling = 8;
    private const int BlurOutwards = 7;

    private readonly Shader composite;
    private readonly Camera camera;
    private readonly NewBloom bloom;

    public NewBloomTests()
    {
        composite = AddShader("Custom/Kv/Camera/NewBloom");
        AddShader("GlowTool/Blur");
        AddShader("GlowTool/RenderType", "Glow");
        AddShader("DistortionTool/RenderType", "Distortion");
        AddThing(AddShader("Lamp", "Glow"));
        AddThing(AddShader("Heat", "Distortion"));
        GameSettings.quality = GameQuality.High;
        camera = new SceneObject("Camera").AddComponent<Camera>();
        camera.Clear = CameraClear.Color;
        bloom = camera.SceneObject.AddComponent<NewBloom>();
        (bloom.enableMotionBlur, bloom.enableEffectDistortion) = (true, true);
        bloom.distortionNoiseTex = new Texture("Noise", 1, 1);
    }

    public override void Dispose()
    {
        GameSettings.quality = GameQuality.Low;
        base.Dispose();
    }

    [Theory]
    [InlineData(GameQuality.Low, false, new int[0])]
    [InlineData(GameQuality.Med, true, new[] { 0, 2, 3, 2, 3, 4 })]
    [InlineData(GameQuality.High, true, new[] { Trembling, 0, 2, 3, 2, 3, 6 })]
    public void The_quality_decides_what_shines(int quality, bool isEnabled, int[] passes)
    {
        GameSettings.SetQuality(quality);
        // High is already set by the constructor, so in that row this direct call makes the
        // handler run whether or not SetQuality reports an unchanged value.
        bloom.OnGameQualityChanged();
        Assert.Equal(isEnabled, bloom.Enabled);
        Assert.Equal(passes, Draw());
        // The renderer adds its own glow only without this effect.
        Assert.Equal(isEnabled, World.Graphics.Commands[^1].HasGlow);

        // SetQuality alone has to bring the effect back here, even in the first row, where low
        // quality has just disabled it.
        GameSettings.SetQuality(GameQuality.High);
        Assert.True(bloom.Enabled);
    }

    [Fact]
    public void A_scene_can_keep_its_own_choice()
    {
        bloom.ignoreQualitySetting = true;
        bloom.enableBloom = false;
        GameSettings.SetQuality(GameQuality.Low);
        // Low quality would give no passes at all. Here pass 8 still comes first because the
        // quality is ignored, and only pass 5 follows because bloom is off.
        Assert.Equal([Trembling, 5], Draw());
    }

    [Fact]
    public void A_second_blow_blurs_from_then_on_for_the_whole_time()
    {
        // The first blow waits before it blurs: nothing at 0.1 s, blur at 0.6 s. The second starts
        // there and blurs without a new wait at 0.1, 0.5 and 0.7 s of its own time, and is over at
        // 0.9 s.
        bloom.StartMotionBlur(new(0f, 0f, 10f), MotionBlurIntensity.Strong);
        Assert.DoesNotContain(BlurOutwards, Draw(0.1f));
        Assert.Contains(BlurOutwards, Draw(0.5f));
        bloom.StartMotionBlur(new(0f, 0f, 10f), MotionBlurIntensity.Strong);
        Assert.Contains(BlurOutwards, Draw(0.1f));
        Assert.Contains(BlurOutwards, Draw(0.4f));
        Assert.Contains(BlurOutwards, Draw(0.2f));
        Assert.DoesNotContain(BlurOutwards, Draw(0.2f));
    }

    [Fact]
    public void A_picture_leaves_no_target_behind_whatever_it_shows()
    {
        // Four bits stand for four switches, so 0 to 15 covers their mixes. For 5, binary 0101,
        // bloom and distortion are on, glow is off and no new blow starts.
        for (int combination = 0; combination < 16; combination++)
        {
            bloom.enableBloom = (combination & 1) != 0;
            bloom.enableGlow = (combination & 2) != 0;
            bloom.enableEffectDistortion = (combination & 4) != 0;
            if ((combination & 8) != 0)
                bloom.StartMotionBlur(default, MotionBlurIntensity.Weak);
            Draw();
            Draw();
            Assert.Equal(0, World.Graphics.TemporariesInUse);
        }
        camera.SceneObject.DestroyNow();
        World.Step();
        Assert.Null(World.FindFirst<Camera>());
    }

    [Fact]
    public void Without_its_shader_the_scene_still_shows_and_the_log_says_so_once()
    {
        composite.IsSupported = false;
        var errors = new List<string>();
        void Hear(LogEntry entry) => errors.Add(entry.Text);
        Log.Written += Hear;
        Assert.Empty(Draw());
        Draw();
        Log.Written -= Hear;
        Assert.Equal(["[Camera] can't run on the end-users graphics card for PostEffect"], errors);
        // Indexing the last command also proves that something was drawn, since it would throw on
        // an empty list.
        Assert.False(World.Graphics.Commands[^1].HasGlow);
    }

    /// <summary>Returns the passes of the composite shader in one frame.</summary>
    private int[] Draw(float seconds = 1f / 60f)
    {
        World.Step(seconds);
        World.Graphics.RenderCameras();
        return [.. World.Graphics.Commands.Where(command => command.Shader == composite).Select(it => it.Pass)];
    }

    private Shader AddShader(string name, string tag = "None")
    {
        var shader = new Shader(name) { Tags = new Dictionary<string, string> { ["RenderType"] = tag } };
        World.Assets.Add(name, shader);
        return shader;
    }

    private static void AddThing(Shader shader)
    {
        MeshRenderer thing = new SceneObject("Thing").AddComponent<MeshRenderer>();
        thing.Transform.Position = new(0f, 0f, 10f);
        thing.Mesh = new("Box") { SubMeshes = [new(0, 3)], Bounds = new(Vector3.Zero, Vector3.One) };
        thing.SharedMaterials = [new(shader)];
    }
}
