namespace Engine;

public enum CameraClear
{
    Skybox,
    Color,
    DepthOnly,
    Nothing,
}

/// <summary>Draws the scene along its z axis, limited to the layers of its mask.</summary>
public sealed class Camera : Component
{
    public float FieldOfView { get; set; } = 60f;
    public bool IsOrthographic { get; set; }

    /// <summary>Half the height of an orthographic camera's view, in world units.</summary>
    public float OrthographicSize { get; set; } = 5f;

    /// <summary>
    /// Width to height of the picture that the view was composed for: a narrower one shows more above and below instead of
    /// less at the sides. 0 where the sides don't matter.
    /// </summary>
    public float DesignAspect { get; set; }

    public float NearPlane { get; set; } = 0.1f;
    public float FarPlane { get; set; } = 200f;

    /// <summary>Cameras of lower depth draw first.</summary>
    public float Depth { get; set; }

    /// <summary>A bit for each layer that is seen.</summary>
    public int CullingMask { get; set; } = -1;

    public CameraClear Clear { get; set; } = CameraClear.Skybox;
    public Color Background { get; set; } = new(0.1f, 0.12f, 0.16f);

    /// <summary>Shown behind everything by <see cref="CameraClear.Skybox"/>; null for the scene's.</summary>
    public Material? Sky { get; set; }

    /// <summary>The picture that the camera draws into; null for the screen.</summary>
    public RenderTarget? Target { get; set; }

    /// <summary>
    /// Draws with high dynamic range, so that bright colours glow. Only applies to a perspective camera that clears its
    /// target: cameras that draw over a picture, and widgets, keep their exact colours.
    /// </summary>
    public bool AllowsHighRange { get; set; } = true;

    /// <summary>Smooths the edges of solid things.</summary>
    public bool AllowsMultisampling { get; set; } = true;

    /// <summary>
    /// Draws everything with another shader, which takes the materials' values; with a tag, only what has a shader of
    /// the same value for it.
    /// </summary>
    public Shader? ReplacementShader { get; set; }
    public string? ReplacementTag { get; set; }

    /// <summary>The part of the screen it fills, 0 to 1.</summary>
    public Rect Viewport { get; set; } = new(0f, 0f, 1f, 1f);

    /// <summary>The camera's picture in pixels, which follows its target.</summary>
    public Rect PixelRect
    {
        get
        {
            float width = Target?.Width ?? World.Screen.Width;
            float height = Target?.Height ?? World.Screen.Height;
            return new(Viewport.x * width, Viewport.y * height, Viewport.width * width, Viewport.height * height);
        }
    }

    public float Aspect => PixelRect.height > 0f ? PixelRect.width / PixelRect.height : 1f;

    /// <summary>From the world into the camera's space: x right, y up, z ahead.</summary>
    public Matrix4x4 WorldToCamera =>
        OwnWorldToCamera ?? Matrix4x4.Pose(Transform.Position, Transform.Rotation, Vector3.One).Inverse;

    /// <summary>From the camera's space to -1..1 on all axes.</summary>
    public Matrix4x4 Projection => OwnProjection ?? LensProjection;

    /// <summary>Half the visible height; for a perspective camera at distance 1.</summary>
    private float HalfHeight =>
        (IsOrthographic ? OrthographicSize : Mathf.Tan(FieldOfView * Mathf.Deg2Rad / 2f))
        * MathF.Max(1f, DesignAspect / Aspect);

    internal Matrix4x4 LensProjection => IsOrthographic ? OrthographicProjection() : PerspectiveProjection();

    /// <summary>
    /// Replaces the matrix that follows from the camera's transform. For a mirror: the viewer's
    /// <see cref="WorldToCamera"/> times the reflection.
    /// </summary>
    [NotData]
    public Matrix4x4? OwnWorldToCamera { get; set; }

    [NotData]
    public Matrix4x4? OwnProjection { get; set; }

    /// <summary>Hides this camera's picture, as a full-screen panel does: while it runs, it saves the drawing.</summary>
    [NotData]
    public Component? Cover { get; set; }

    /// <summary>Draws the camera now, even if it is disabled. True when anything was visible.</summary>
    public bool Render() => World.Graphics.Render(this);

    /// <summary>Copies all settings except the transform.</summary>
    public void CopyFrom(Camera other)
    {
        FieldOfView = other.FieldOfView;
        IsOrthographic = other.IsOrthographic;
        OrthographicSize = other.OrthographicSize;
        DesignAspect = other.DesignAspect;
        NearPlane = other.NearPlane;
        FarPlane = other.FarPlane;
        Depth = other.Depth;
        CullingMask = other.CullingMask;
        Clear = other.Clear;
        Background = other.Background;
        Sky = other.Sky;
        Target = other.Target;
        AllowsHighRange = other.AllowsHighRange;
        AllowsMultisampling = other.AllowsMultisampling;
        ReplacementShader = other.ReplacementShader;
        ReplacementTag = other.ReplacementTag;
        Viewport = other.Viewport;
        OwnWorldToCamera = other.OwnWorldToCamera;
        OwnProjection = other.OwnProjection;
    }

    /// <summary>
    /// The projection with a near plane at any angle, so that a mirror's camera shows nothing that is behind the
    /// mirror.
    /// </summary>
    /// <param name="plane">In this camera's space: its normal towards what is seen, and minus its distance along it.</param>
    public Matrix4x4 ObliqueProjection(Vector4 plane)
    {
        Matrix4x4 oblique = Projection;
        Vector4 corner = oblique.Inverse * new Vector4(MathF.Sign(plane.x), MathF.Sign(plane.y), 1f, 1f);
        float scale = 2f / (plane.x * corner.x + plane.y * corner.y + plane.z * corner.z + plane.w * corner.w);
        oblique.m20 = plane.x * scale - oblique.m30;
        oblique.m21 = plane.y * scale - oblique.m31;
        oblique.m22 = plane.z * scale - oblique.m32;
        oblique.m23 = plane.w * scale - oblique.m33;
        return oblique;
    }

    /// <summary>x and y in pixels from the lower left corner, z the distance ahead.</summary>
    public Vector3 WorldToScreen(Vector3 point)
    {
        Vector3 viewport = WorldToViewport(point);
        Rect rect = PixelRect;
        return new(rect.x + viewport.x * rect.width, rect.y + viewport.y * rect.height, viewport.z);
    }

    /// <summary>x and y from 0 to 1 over the picture, z the distance ahead.</summary>
    public Vector3 WorldToViewport(Vector3 point)
    {
        Vector3 seen = WorldToCamera.TransformPoint(point);
        Vector4 clip = Projection * new Vector4(seen.x, seen.y, seen.z, 1f);
        float w = clip.w == 0f ? 1e-6f : clip.w;
        return new(clip.x / w / 2f + 0.5f, clip.y / w / 2f + 0.5f, seen.z);
    }

    /// <summary>The point at distance <c>z</c> ahead that shows at a place of the picture, 0 to 1.</summary>
    public Vector3 ViewportToWorld(Vector3 place)
    {
        Rect rect = PixelRect;
        return ScreenToWorld(new(rect.x + place.x * rect.width, rect.y + place.y * rect.height, place.z));
    }

    /// <summary>The point at distance <c>z</c> ahead that shows at a pixel.</summary>
    public Vector3 ScreenToWorld(Vector3 screen)
    {
        Rect rect = PixelRect;
        float x = (screen.x - rect.x) / rect.width * 2f - 1f;
        float y = (screen.y - rect.y) / rect.height * 2f - 1f;
        float halfHeight = IsOrthographic ? HalfHeight : HalfHeight * screen.z;
        var seen = new Vector3(x * halfHeight * Aspect, y * halfHeight, screen.z);
        return Transform.Position + Transform.Rotation * seen;
    }

    /// <summary>The ray from the near plane through a pixel.</summary>
    public Ray ScreenRay(Vector2 screen)
    {
        Vector3 near = ScreenToWorld(new(screen.x, screen.y, NearPlane));
        Vector3 far = ScreenToWorld(new(screen.x, screen.y, FarPlane));
        return new(near, (far - near).Normalized);
    }

    private Matrix4x4 PerspectiveProjection()
    {
        float scale = 1f / HalfHeight;
        return new()
        {
            m00 = scale / Aspect,
            m11 = scale,
            m22 = (FarPlane + NearPlane) / (FarPlane - NearPlane),
            m23 = -2f * FarPlane * NearPlane / (FarPlane - NearPlane),
            m32 = 1f,
        };
    }

    private Matrix4x4 OrthographicProjection() =>
        new()
        {
            m00 = 1f / (HalfHeight * Aspect),
            m11 = 1f / HalfHeight,
            m22 = 2f / (FarPlane - NearPlane),
            m23 = -(FarPlane + NearPlane) / (FarPlane - NearPlane),
            m33 = 1f,
        };
}
