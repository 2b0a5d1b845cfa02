namespace Engine;

/// <summary>A snapshot of one camera's settings and visible objects for one picture.</summary>
public sealed class CameraView
{
    /// <summary>Shaders light a surface by at most this many lamps.</summary>
    public const int MaxLights = 4;

    private readonly LightPoint[] lights = new LightPoint[MaxLights];
    private int lightCount;
    private int maxLights;

    public Camera Camera { get; private set; } = null!;

    /// <summary>Where it is drawn; null for the screen.</summary>
    public RenderTarget? Target { get; internal set; }

    /// <summary>The part of the target that it fills, in pixels from the lower left.</summary>
    public Rect Area { get; internal set; }

    /// <summary>Colours are linear and unlimited, for <see cref="FrameCommandKind.Develop"/>.</summary>
    public bool IsHighRange { get; internal set; }

    public CameraClear Clear { get; private set; }
    public Color Background { get; private set; }
    public Vector3 Eye { get; private set; }
    public Matrix4x4 WorldToCamera { get; private set; }
    public Matrix4x4 Projection { get; private set; }

    /// <summary>The view is mirrored, so the winding order of triangles is reversed.</summary>
    public bool IsMirrored { get; private set; }

    /// <summary>Used in place of every material's shader; null for none.</summary>
    public Shader? ReplacementShader { get; private set; }

    public bool IsFoggy { get; private set; }

    /// <summary>The pieces that the camera sees.</summary>
    public DrawList Pieces { get; } = new();

    /// <summary>Objects outside the view whose shadows may fall into it.</summary>
    public DrawList UnseenCasters { get; } = new();

    /// <summary>From the world into the shadow map, -1..1 on all axes; null where no shadows fall.</summary>
    public Matrix4x4? WorldToShadow { get; internal set; }

    /// <summary>The most important lamps of this view, at most <see cref="MaxLights"/>.</summary>
    public ReadOnlySpan<LightPoint> Lights => lights.AsSpan(0, lightCount);

    internal List<bool> Seen { get; } = [];
    internal List<Component> Listeners { get; } = [];

    internal void Begin(Camera camera, RenderSettings settings)
    {
        Camera = camera;
        Clear = camera.Clear;
        Background = camera.Background;
        WorldToCamera = camera.WorldToCamera;
        Matrix4x4 cameraToWorld = WorldToCamera.Inverse;
        Eye = new(cameraToWorld.m03, cameraToWorld.m13, cameraToWorld.m23);
        Projection = camera.Projection;
        IsMirrored = WorldToCamera.IsMirroring;
        ReplacementShader = camera.ReplacementShader;
        IsFoggy = settings.Fog && !camera.IsOrthographic;
        IsHighRange = false;
        WorldToShadow = null;
        maxLights = System.Math.Min(settings.MaxLamps, MaxLights);
        lightCount = 0;
        Pieces.Begin(camera, cameraToWorld);
        UnseenCasters.Begin(camera, cameraToWorld);
    }

    /// <summary>Adds a lamp. When there are too many, those of the highest weight are kept.</summary>
    internal void Consider(in LightPoint light)
    {
        int place = lightCount;
        while (place > 0 && lights[place - 1].Weight < light.Weight)
            place--;
        if (place >= maxLights)
            return;
        lightCount = System.Math.Min(lightCount + 1, maxLights);
        for (int i = lightCount - 1; i > place; i--)
            lights[i] = lights[i - 1];
        lights[place] = light;
    }
}

/// <summary>A lamp's values for this frame, with its weight: strong, near lamps come first.</summary>
public readonly record struct LightPoint(Vector3 Position, float Range, Color Color, float Intensity, float Weight);
