namespace Engine;

/// <summary>Fits the one shadow map to what a camera sees.</summary>
internal static class SunShadow
{
    // The size changes in steps and the position in whole texels, so that shadow edges don't flicker while the camera
    // moves.
    private const float SizeStep = 1.15f;
    private const float Margin = 0.5f;

    private static readonly (int From, int To)[] Edges =
    [
        (0, 1),
        (2, 3),
        (4, 5),
        (6, 7), // near to far
        (0, 2),
        (2, 6),
        (6, 4),
        (4, 0), // around the near side
        (1, 3),
        (3, 7),
        (7, 5),
        (5, 1), // around the far side
    ];

    /// <summary>From the world to the shadow map, -1..1 on all axes; null when nothing is visible.</summary>
    /// <param name="view">The camera.</param>
    /// <param name="content">The box around everything that is seen.</param>
    /// <param name="settings">The sun and its shadows.</param>
    public static Matrix4x4? Fit(CameraView view, in Bounds content, RenderSettings settings)
    {
        Quaternion turn = Quaternion.LookRotation(settings.SunDirection).Inverse;
        Span<Vector3> corners = stackalloc Vector3[8];
        Corners(view, settings.ShadowDistance, corners);

        Vector3 min = Vector3.One * float.MaxValue;
        Vector3 max = Vector3.One * float.MinValue;
        foreach ((int from, int to) in Edges)
        {
            if (!ClipToHeights(corners[from], corners[to], content, out Vector3 a, out Vector3 b))
                continue;
            a = turn * a;
            b = turn * b;
            min = Vector3.Min(min, Vector3.Min(a, b));
            max = Vector3.Max(max, Vector3.Max(a, b));
        }
        Bounds seen = content.Transform(Matrix4x4.Pose(Vector3.Zero, turn, Vector3.One));
        min = Vector3.Max(min, seen.Min) - Vector3.One * Margin;
        max = Vector3.Min(max, seen.Max) + Vector3.One * Margin;
        if (min.x >= max.x || min.y >= max.y || min.z >= max.z)
            return null;

        float width = RoundUp(max.x - min.x);
        float height = RoundUp(max.y - min.y);
        float x = Snap((min.x + max.x) / 2f, width / settings.ShadowResolution);
        float y = Snap((min.y + max.y) / 2f, height / settings.ShadowResolution);
        var toBox = new Matrix4x4
        {
            m00 = 2f / width,
            m03 = -2f * x / width,
            m11 = 2f / height,
            m13 = -2f * y / height,
            m22 = 2f / (max.z - min.z),
            m23 = -(max.z + min.z) / (max.z - min.z),
            m33 = 1f,
        };
        return toBox * Matrix4x4.Pose(Vector3.Zero, turn, Vector3.One);
    }

    /// <summary>The corners of the view frustum up to a distance: each near one, then its far one.</summary>
    private static void Corners(CameraView view, float distance, Span<Vector3> corners)
    {
        // A mirror's oblique projection has a slanted far plane, so the depth row comes from the plain projection.
        Matrix4x4 straight = view.Projection;
        Matrix4x4 lens = view.Camera.LensProjection;
        (straight.m20, straight.m21, straight.m22, straight.m23) = (lens.m20, lens.m21, lens.m22, lens.m23);
        Matrix4x4 toWorld = (straight * view.WorldToCamera).Inverse;
        float reach = MathF.Min(1f, distance / view.Camera.FarPlane);
        for (int i = 0; i < 4; i++)
        {
            float x = (i & 1) * 2f - 1f;
            float y = (i >> 1) * 2f - 1f;
            Vector3 near = toWorld.TransformPoint(new(x, y, -1f));
            Vector3 far = toWorld.TransformPoint(new(x, y, 1f));
            corners[i * 2] = near;
            corners[i * 2 + 1] = near + (far - near) * reach;
        }
    }

    /// <summary>Clips an edge of the frustum to the height range of the visible objects.</summary>
    private static bool ClipToHeights(Vector3 from, Vector3 to, in Bounds content, out Vector3 a, out Vector3 b)
    {
        float rise = to.y - from.y;
        float low = content.Min.y - from.y;
        float high = content.Max.y - from.y;
        (a, b) = (from, to);
        if (MathF.Abs(rise) < 1e-4f)
            return low <= 0f && high >= 0f;
        float start = MathF.Max(0f, MathF.Min(low / rise, high / rise));
        float end = MathF.Min(1f, MathF.Max(low / rise, high / rise));
        a = from + (to - from) * start;
        b = from + (to - from) * end;
        return start <= end;
    }

    private static float RoundUp(float size) =>
        Mathf.Pow(SizeStep, MathF.Ceiling(Mathf.Log(size) / Mathf.Log(SizeStep)));

    private static float Snap(float value, float step) => MathF.Floor(value / step) * step;
}
