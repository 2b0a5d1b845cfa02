using Engine;

/// <summary>
/// Makes a flat surface a mirror at any distance, except at the lowest quality. Also reflects objects below the
/// surface.
/// </summary>
public class PlanarReflection : Component, IDrawListener
{
    private const int Size = 1024;
    private const string Switch = "_OpenRef";

    private readonly MirrorCamera mirror = new("RefCam");
    private RenderTarget? reflectionRT;
    private bool isReflectionCameraRendering;

    /// <summary>Divides the size of the reflection texture.</summary>
    public int downSampling = 1;

    public void OnBeforeDraw(Camera camera)
    {
        Camera viewer = GameMainCamera.Instance.camera ?? camera;
        bool isHelper = !camera.Enabled; // For example the camera for glowing objects, or that of another mirror.
        if (isReflectionCameraRendering || camera != viewer || isHelper)
            return;
        if (GetComponent<Renderer>()?.SharedMaterials.FirstOrDefault() is not { } material || !material.IsAlive())
            return;
        int size = Size / Math.Max(1, downSampling);
        reflectionRT ??= World.Graphics.TakeTemporary(size, size, isHighRange: true);
        isReflectionCameraRendering = true;
        try
        {
            mirror.Render(viewer, Transform, reflectionRT, LayerMask.All);
        }
        finally
        {
            isReflectionCameraRendering = false;
        }
        material.SetTexture("_ReflectionTex", reflectionRT);
        material.SetFloat(Switch, 1f);
    }

    public void OnGameQualityChanged() => Enabled = GameSettings.quality != GameQuality.Low;

    protected override void OnCreated()
    {
        this.Listen(MessengerEvents.ON_APPLY_QUALITY, OnGameQualityChanged);
        OnGameQualityChanged();
    }

    protected override void OnDisabled()
    {
        GetComponent<Renderer>()?.SharedMaterials.FirstOrDefault().OrNone()?.SetFloat(Switch, 0f);
        mirror.Destroy();
        World.Graphics.ReleaseTemporary(reflectionRT);
        reflectionRT = null;
    }
}
