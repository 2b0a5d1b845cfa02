/*
 * Checks that a camera below a hero panel gets an enlarged, antialiased picture, that other
 * cameras are left alone, and that render targets are freed with their camera. MakeEye builds the
 * chain of objects whose top name decides the treatment, and DrawnSize renders and reads the size
 * of the last developed target.
 */
using Engine;

/// <summary>Antialiasing and glow for the heroes that panels show.</summary>
public class ShowcaseTests : WorldTest
{
    public override void Dispose()
    {
        GameSettings.quality = GameQuality.Low;
        base.Dispose();
    }

    [Fact]
    public void A_showcase_is_drawn_larger_than_the_screen_and_leaves_nothing_behind()
    {
        SceneObject eye = MakeEye("UIHero(Clone)");
        World.Step();
        // The helper component is gone after one step, here and on the Battle camera, so its
        // decision falls in that step.
        Assert.Null(eye.GetComponent<AddCameraAntialiasing>());
        Assert.Equal((2560, 1440), DrawnSize());
        World.Screen.Resize(720, 1280);
        World.Step();
        // Both sides are doubled, 720 by 1280 to 1440 by 2560, and the target follows a resize of
        // the screen.
        Assert.Equal((1440, 2560), DrawnSize());

        eye.Destroy();
        World.Step();
        Assert.Null(World.FindFirst<Camera>());
        Assert.Equal(0, World.Graphics.TemporariesInUse);
    }

    [Fact]
    public void Other_cameras_stay_as_they_are()
    {
        SceneObject eye = MakeEye("Battle");
        World.Step();
        Assert.Null(eye.GetComponent<AddCameraAntialiasing>());
        Assert.Null(eye.GetComponent<Antialiasing>());
    }

    [Fact]
    public void The_showcases_glow_frees_its_pictures()
    {
        GameSettings.quality = GameQuality.High;
        foreach (string part in new[] { "", "_Light", "_1", "_2", "_3", "_4", "_All", "_Combai" })
            World.Assets.Add("Lensmark/Hdr" + part, new Shader("Lensmark/Hdr" + part) { Kind = ShaderKind.Post });
        Camera camera = new SceneObject("Camera").AddComponent<Camera>();
        camera.Clear = CameraClear.Color;
        camera.SceneObject.AddComponent<Lensmark_Hdr>();
        World.Step();
        World.Graphics.RenderCameras();
        RenderTarget[] targets =
        [
            .. World.Graphics.Commands.Select(command => command.Target).OfType<RenderTarget>().Distinct(),
        ];
        RenderTarget[] own = [.. targets.Where(target => target.Name == "Lensmark")];
        // The exact count also keeps the last check from passing on an empty list. Distinct is
        // needed because several commands may draw into the same target.
        Assert.Equal(14, own.Length);
        camera.SceneObject.DestroyNow();
        // No step lies in between, so the targets must be freed during the destruction itself.
        Assert.All(own, target => Assert.False(target.IsAlive()));
    }

    private (int, int) DrawnSize()
    {
        World.Graphics.RenderCameras();
        RenderTarget target = World.Graphics.Commands.Last(command => command.Kind == FrameCommandKind.Develop).Target!;
        return (target.Width, target.Height);
    }

    private static SceneObject MakeEye(string panel)
    {
        // The first object has no parent and becomes the root; after the loop this variable holds
        // the innermost one, the camera.
        Transform? parent = null;
        foreach (string name in new[] { panel, "Show", "Stand", "Camera" })
        {
            var item = new SceneObject(name);
            item.Transform.SetParent(parent);
            parent = item.Transform;
        }
        SceneObject eye = parent!.SceneObject;
        eye.AddComponent<Camera>().Clear = CameraClear.Color;
        eye.AddComponent<AddCameraAntialiasing>();
        return eye;
    }
}
