using Engine;

/// <summary>Shows a picture of the scene on the texture beside it, taken when this appeared or the window was resized.</summary>
public class SceneBehind : Component
{
    /// <summary>Pixels of the screen for one of the picture, in each direction. It will be blurred anyway.</summary>
    private const int Coarseness = 8;

    private Camera? eye;
    private TextureWidget? widget;
    private RenderTarget? picture;
    private Rect taken;

    protected override void OnEnabled()
    {
        eye = World.FindAll<Camera>().Where(ShowsScene).MaxBy(static camera => camera.Depth);
        widget = GetComponent<TextureWidget>();
        Take();
    }

    protected override void OnFrame()
    {
        if (eye.IsAlive() && eye.PixelRect != taken)
            Take();
    }

    protected override void OnDestroyed() => World.Graphics.ReleaseTemporary(picture);

    private void Take()
    {
        if (!eye.IsAlive() || widget == null)
            return;
        World.Graphics.ReleaseTemporary(picture);
        taken = eye.PixelRect;
        picture = World.Graphics.TakeTemporary((int)taken.width / Coarseness, (int)taken.height / Coarseness);
        eye.Target = picture;
        eye.Render();
        eye.Target = null;
        eye.Cover = this;
        widget.Texture = picture;
    }

    private static bool ShowsScene(Camera camera) =>
        camera is { IsRunning: true, Target: null }
        && camera.GetComponent<UiCamera>() is null or { Kind: UiEventKind.World };
}
