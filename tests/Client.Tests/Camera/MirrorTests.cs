/*
 * Checks when reflecting surfaces cost an extra picture and when their temporary textures are
 * given back. The constructor sets up a camera that looks down at the origin, AddPool and Add
 * place small meshes there, and Draw renders a frame and returns its views. These are sorted by
 * width, so a mirror image comes before the 1920 wide screen. The quality and the GameMainCamera
 * are static, so Dispose puts them back.
 */
using Engine;

public class MirrorTests : WorldTest
{
    private readonly Camera camera;
    /// <summary>
    /// Declares the two properties in which the tests find the result: the mirror image and the
    /// switch that turns it on.
    /// </summary>
    private readonly Shader shader = new("Pool")
    {
        Properties = new Dictionary<string, ShaderProperty>
        {
            ["_ReflectionTex"] = new(ShaderPropertyKind.Texture, default),
            ["_OpenRef"] = new(ShaderPropertyKind.Float, default),
        },
    };

    public MirrorTests()
    {
        GameSettings.quality = GameQuality.High;
        World.Screen.Resize(1920, 1080);
        var place = new SceneObject("Camera") { Tag = "MainCamera" };
        place.Transform.SetPose(new(0f, 5f, -5f), Quaternion.Euler(45f, 0f, 0f));
        camera = place.AddComponent<Camera>();
        camera.Clear = CameraClear.Color;
    }

    public override void Dispose()
    {
        GameSettings.quality = GameQuality.Low;
        GameMainCamera.Instance.SetGameMainCamera(null);
        base.Dispose();
    }

    [Fact]
    public void Water_mirrors_at_the_highest_quality_without_lamps_or_what_lies_below()
    {
        MeshRenderer pool = AddPool(0f);
        MeshRenderer post = Add("Post", new(0f, 1f, 1f), new(new Shader("Wood")));
        Add("Fish", new(0f, -3f, 0f), new(new Shader("Fish")));
        World.RenderSettings.MaxLamps = 3;

        CameraView[] views = Draw();
        Assert.Equal([1536, 1920], views.Select(view => (int)view.Area.width));
        Assert.True(views[0].IsMirrored);
        // Only the post is in the mirror image: the pool doesn't mirror itself, and the fish at y
        // = -3 lies below the surface.
        Assert.Equal([post.Transform.LocalToWorld], views[0].Pieces.Items.ToArray().Select(item => item.World));
        // Drawing the mirror must leave the settings for lamps and shadows as they were.
        Assert.Equal((3, true), (World.RenderSettings.MaxLamps, World.RenderSettings.Shadows));
        Material water = pool.SharedMaterials[0]!;
        Assert.Same(views[0].Target, water.GetTexture("_ReflectionTex"));
        Assert.Equal(1f, water.GetFloat("_OpenRef"));
        Assert.Equal(1, World.Graphics.TemporariesInUse);

        // Below the highest quality only the screen is drawn, the material is told so, and the
        // temporary texture is returned.
        GameSettings.SetQuality(GameQuality.Med);
        Assert.Single(Draw());
        Assert.Equal(0f, water.GetFloat("_OpenRef"));
        Assert.Equal(0, World.Graphics.TemporariesInUse);
    }

    [Fact]
    public void Surfaces_of_one_height_share_an_image()
    {
        AddPool(0f);
        AddPool(0f);
        AddPool(0.5f);
        // One image for both pools at height 0, one for the pool at 0.5, and the screen.
        Assert.Equal(3, Draw().Length);
    }

    [Theory]
    [InlineData(199f, 2)]
    [InlineData(200f, 1)]
    public void Far_water_mirrors_nothing(float distance, int pictures)
    {
        GameMainCamera.Instance.SetGameMainCamera(camera);
        // The far plane lies well beyond 200, so it is the distance limit of the mirror that
        // counts: at 199 there are two pictures, at 200 only the screen.
        camera.FarPlane = 500f;
        camera.Transform.SetPose(new(0f, distance, 0f), Quaternion.Euler(90f, 0f, 0f));
        AddPool(0f);
        Assert.Equal(pictures, Draw().Length);
    }

    [Fact]
    public void A_plain_mirror_works_unless_the_quality_is_low_and_gives_its_image_back()
    {
        GameSettings.quality = GameQuality.Med;
        MeshRenderer glass = Add("Glass", default, new(shader));
        var mirror = glass.SceneObject.AddComponent<PlanarReflection>();
        mirror.downSampling = 2;
        // The image is 512 wide and 512 high, although the screen is not square.
        Assert.Equal([512, 1920], Draw().Select(view => (int)view.Area.width));
        Assert.Equal(512, glass.SharedMaterials[0]!.GetTexture("_ReflectionTex")!.Height);
        GameSettings.SetQuality(GameQuality.Low);
        Assert.Single(Draw());
        Assert.Equal(0, World.Graphics.TemporariesInUse);
    }

    private MeshRenderer AddPool(float height)
    {
        MeshRenderer pool = Add("Pool", new(0f, height, 0f), new(shader));
        pool.SceneObject.AddComponent<PlaneReflection>();
        return pool;
    }

    private static MeshRenderer Add(string name, Vector3 place, Material material)
    {
        MeshRenderer thing = new SceneObject(name).AddComponent<MeshRenderer>();
        thing.Transform.Position = place;
        thing.Mesh = new(name) { SubMeshes = [new(0, 3)], Bounds = new(Vector3.Zero, Vector3.One * 0.05f) };
        thing.SharedMaterials = [material];
        return thing;
    }

    private CameraView[] Draw()
    {
        World.Step();
        World.Graphics.RenderCameras();
        return [.. World.Graphics.Views.OrderBy(view => view.Area.width)];
    }
}
