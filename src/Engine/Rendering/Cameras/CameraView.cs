namespace Engine;

/// <summary>One camera's picture as it was when asked for: from where it looks and what it shows.</summary>
public sealed class CameraView
{
    /// <summary>Shaders light a surface by the nearest few.</summary>
    public const int MaxLights = 4;

    private readonly LightPoint[] lights = new LightPoint[MaxLights];
    private int lightCount;
    private int maxLights;

    public Camera Camera { get; private set; } = null!;

    /// <summary>Where it is drawn; null for the screen.</summary>
    public RenderTarget? Target { get; internal set; }

    /// <summary>The part of the target that it fills, in pixels from the lower left.</summary>
    public Rect Area { get; internal set; }

    /// <summary>Colours stay as light, without limit, for a <see cref="FrameCommandKind.Develop"/> that follows.</summary>
    public bool IsHighRange { get; internal set; }

    public CameraClear Clear { get; private set; }
    public Color Background { get; private set; }
    public Vector3 Eye { get; private set; }
    public Matrix4x4 WorldToCamera { get; private set; }
    public Matrix4x4 Projection { get; private set; }

    /// <summary>A mirror image: triangles run the other way round.</summary>
    public bool IsMirrored { get; private set; }

    /// <summary>Stands in for the shaders of all pieces, if there is one.</summary>
    public Shader? ReplacementShader { get; private set; }

    public bool IsFoggy { get; private set; }

    /// <summary>The pieces that the camera sees.</summary>
    public DrawList Pieces { get; } = new();

    /// <summary>What is out of sight but throws its shadow into the picture.</summary>
    public DrawList UnseenCasters { get; } = new();

    /// <summary>From the world into the shadow map, -1..1 on all axes; null where no shadows fall.</summary>
    public Matrix4x4? WorldToShadow { get; internal set; }

    /// <summary>The lamps that matter here.</summary>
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
        WorldToShadow = null;
        maxLights = System.Math.Min(settings.MaxLamps, MaxLights);
        lightCount = 0;
        Pieces.Begin(camera, cameraToWorld);
        UnseenCasters.Begin(camera, cameraToWorld);
    }

    /// <summary>Keeps the strongest at the middle of the picture when there are too many.</summary>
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

/// <summary>A lamp as it shines, and how much it matters for the picture.</summary>
public readonly record struct LightPoint(Vector3 Position, float Range, Color Color, float Intensity, float Weight);
