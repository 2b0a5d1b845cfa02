/*
 * Manages the enlarged texture and the second camera that shows it. StartAntialiasing creates
 * both, OnBeforeRender directs the object's own camera to the texture, and StopAntialiasing undoes
 * all this. Enabling starts the process, disabling stops it, and OnFrame restarts it when the
 * screen size differs from the stored one.
 */
using Engine;

/// <summary>
/// Supersampling: its camera renders to a larger texture, which another one scales down to the screen.
/// </summary>
public class Antialiasing : Component, ICameraListener
{
    private const int SizeWithoutScreen = 100;
    private const float JustAfter = 0.5f;

    private Camera? selCamera;
    private RenderTarget? renderTexture;
    private SceneObject? renderTargetCamera;
    private bool rendering;

    // The screen size for which the texture was created.
    private int screenX;
    private int screenY;

    /// <summary>The texture's size as a multiple of the screen's.</summary>
    public float scale = 2f;

    public void StartAntialiasing()
    {
        if (!selCamera.IsAlive())
        {
            Log.Warning("no Camera");
            return;
        }
        (screenX, screenY) = (World.Screen.Width, World.Screen.Height);
        World.Graphics.ReleaseTemporary(renderTexture);
        renderTexture = World.Graphics.TakeTemporary(Enlarge(screenX), Enlarge(screenY));
        // A repeated start keeps the existing target camera and only hands it the new texture.
        if (!renderTargetCamera.IsAlive())
            renderTargetCamera = MakeTargetCamera(selCamera);
        renderTargetCamera.GetComponent<TextureRenderer>()!.renderTexture = renderTexture;
        rendering = true;
    }

    public void StopAntialiasing()
    {
        // Cleared first, so that OnBeforeRender no longer sets the texture. The camera then lets
        // go of its target before the texture is released.
        rendering = false;
        selCamera.OrNone()?.Target = null;
        renderTargetCamera.OrNone()?.Destroy();
        renderTargetCamera = null;
        World.Graphics.ReleaseTemporary(renderTexture);
        renderTexture = null;
    }

    public void Restart()
    {
        StopAntialiasing();
        StartAntialiasing();
    }

    public void OnBeforeRender(Camera camera)
    {
        if (rendering)
            camera.Target = renderTexture;
    }

    protected override void OnEnabled()
    {
        selCamera = GetComponent<Camera>();
        if (selCamera != null)
        {
            StartAntialiasing();
            return;
        }
        Log.Warning("on Camera");
        Enabled = false;
    }

    protected override void OnFrame()
    {
        if (rendering && (World.Screen.Width != screenX || World.Screen.Height != screenY))
            Restart();
    }

    protected override void OnDisabled() => StopAntialiasing();

    /// <summary>
    /// With a scale of 2, a width of 1920 gives 3840. A product below 1, as with a screen size of
    /// 0, gives 100, so that the texture never has an empty side.
    /// </summary>
    private int Enlarge(int size) => (int)(size * scale) is >= 1 and var enlarged ? enlarged : SizeWithoutScreen;

    private static SceneObject MakeTargetCamera(Camera shown)
    {
        var place = new SceneObject("TargetCamera");
        Camera camera = place.AddComponent<Camera>();
        // Comes before the other settings, since it would overwrite them. The copy then draws no
        // scene objects and has no target texture; its depth, such as 1.5 for a shown camera at 1,
        // places it after that camera.
        camera.CopyFrom(shown);
        camera.Target = null;
        camera.CullingMask = 0;
        camera.Clear = CameraClear.Color;
        camera.AllowsHighRange = false; // The texture already has its final colours.
        camera.Depth = shown.Depth + JustAfter;
        place.AddComponent<TextureRenderer>();
        return place;
    }
}
