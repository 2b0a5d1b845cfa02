using Engine;

/// <summary>
/// Makes a flat surface reflect the objects above it, for shaders that read "_ReflectionTex". Works only at the highest
/// quality and for surfaces near the camera.
/// </summary>
public class PlaneReflection : Component, IDrawListener
{
    private const string Image = "_ReflectionTex";
    private const string Switch = "_OpenRef";

    /// <summary>The surfaces that have rendered their reflection in this frame.</summary>
    private static readonly List<PlaneReflection> drawn = World.ListUntilChange<PlaneReflection>();

    private readonly MirrorCamera mirror = new("PlanarReflectionCamera");
    private Material?[] materials = [];
    private RenderTarget? reflectionTexture;
    private int drawnInFrame;

    /// <summary>Renders the reflection without lamps and shadows.</summary>
    public bool m_DisablePixelLights = true;

    /// <summary>The texture's size as a share of the screen's.</summary>
    public float m_TextureSizeRate = 0.8f;

    /// <summary>Objects are clipped below this height above the surface.</summary>
    public float m_ClipPlaneOffset = 0.07f;
    public LayerMask m_ReflectLayers = LayerMask.All;

    public void OnGameQualityChanged() => Enabled = GameSettings.quality == GameQuality.High;

    /// <summary>Renders the reflection only when the player's camera is about to draw the surface.</summary>
    public void OnBeforeDraw(Camera camera)
    {
        if (!ViewerCamera.Is(camera) || materials.Length == 0 || !IsInValidDistanceToSceneCamera())
            return;
        RenderTarget image = FindImageOfSamePlane() ?? Draw(camera);
        foreach (Material? material in materials)
        {
            if (material.IsAlive() && material.HasProperty(Image))
                material.SetTexture(Image, image);
        }
    }

    public bool IsInValidDistanceToSceneCamera()
    {
        if (GameMainCamera.Instance.camera is not { } viewer)
            return true;
        float farthest = (GameGlobalSettings.Instance?.planerReflectionOptions ?? new()).validDistanceToMainCamera;
        return (viewer.Transform.Position - Transform.Position).SqrMagnitude < farthest * farthest;
    }

    protected override void OnCreated()
    {
        m_ReflectLayers &= ~GameLayer.Bit.InvalidToPlanarRef;
        materials = GetComponent<Renderer>()?.SharedMaterials ?? [];
        this.Listen(MessengerEvents.ON_APPLY_QUALITY, OnGameQualityChanged);
        OnGameQualityChanged();
    }

    protected override void OnEnabled() => SwitchMaterials(1f);

    protected override void OnDisabled()
    {
        SwitchMaterials(0f);
        drawn.Remove(this);
        mirror.Destroy();
        World.Graphics.ReleaseTemporary(reflectionTexture);
        reflectionTexture = null;
    }

    /// <summary>Surfaces in the same plane, such as the parts of a lake, share a texture.</summary>
    private RenderTarget? FindImageOfSamePlane()
    {
        int now = World.Clock.FrameCount;
        drawn.RemoveAll(other => other.drawnInFrame != now);
        PlaneReflection? same = drawn.Find(HasSamePlane);
        return same?.reflectionTexture;
    }

    private bool HasSamePlane(PlaneReflection other) =>
        other.World == World
        && other.m_TextureSizeRate == m_TextureSizeRate
        && other.m_ClipPlaneOffset == m_ClipPlaneOffset
        && other.m_ReflectLayers == m_ReflectLayers
        && Vector3.Dot(other.Transform.Up, Transform.Up) > 0.9999f
        && MathF.Abs(Vector3.Dot(other.Transform.Position - Transform.Position, Transform.Up)) < 0.001f;

    private RenderTarget Draw(Camera viewer)
    {
        RenderTarget image = FitImage();
        RenderSettings settings = World.RenderSettings;
        (int lamps, bool shadows) = (settings.MaxLamps, settings.Shadows);
        if (m_DisablePixelLights)
            (settings.MaxLamps, settings.Shadows) = (0, false);
        try
        {
            mirror.Render(viewer, Transform, image, m_ReflectLayers, m_ClipPlaneOffset);
        }
        finally
        {
            (settings.MaxLamps, settings.Shadows) = (lamps, shadows);
        }
        drawnInFrame = World.Clock.FrameCount;
        drawn.Add(this);
        return image;
    }

    private RenderTarget FitImage()
    {
        int width = Math.Max(1, (int)(World.Screen.Width * m_TextureSizeRate));
        int height = Math.Max(1, (int)(World.Screen.Height * m_TextureSizeRate));
        if (reflectionTexture is { } known && known.Width == width && known.Height == height)
            return known;
        World.Graphics.ReleaseTemporary(reflectionTexture);
        return reflectionTexture = World.Graphics.TakeTemporary(width, height, isHighRange: true);
    }

    private void SwitchMaterials(float on)
    {
        foreach (Material? material in materials)
        {
            if (material.IsAlive() && material.HasProperty(Switch))
                material.SetFloat(Switch, on);
        }
    }
}
