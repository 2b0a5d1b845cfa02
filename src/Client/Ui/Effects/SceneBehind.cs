using Engine;

/// <summary>Shows a picture of the scene on the texture beside it, taken when this was created.</summary>
public class SceneBehind : Component
{
    /// <summary>Pixels of the screen for one of the picture, in each direction. It will be blurred anyway.</summary>
    private const int Coarseness = 8;

    private RenderTarget? picture;

    protected override void OnCreated()
    {
        Camera? eye = World.FindAll<Camera>().Where(ShowsScene).MaxBy(static camera => camera.Depth);
        if (eye == null || GetComponent<TextureWidget>() is not { } widget)
            return;
        Rect area = eye.PixelRect;
        picture = World.Graphics.TakeTemporary((int)area.width / Coarseness, (int)area.height / Coarseness);
        eye.Target = picture;
        eye.Render();
        eye.Target = null;
        eye.Cover = this;
        widget.Texture = picture;
    }

    protected override void OnDestroyed() => World.Graphics.ReleaseTemporary(picture);

    private static bool ShowsScene(Camera camera) =>
        camera is { IsRunning: true, Target: null }
        && camera.GetComponent<UiCamera>() is null or { Kind: UiEventKind.World };
}
