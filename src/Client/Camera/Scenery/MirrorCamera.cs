using Engine;

/// <summary>Renders the reflection of a camera's view in a flat mirror.</summary>
internal sealed class MirrorCamera(string name) : SideCamera(name)
{
    /// <param name="viewer">The camera that looks into the mirror.</param>
    /// <param name="mirror">A point on the mirror; its up axis is the mirror's normal.</param>
    /// <param name="target">Gets the reflection in the viewer's screen coordinates, not flipped.</param>
    /// <param name="layers">The layers to show, out of the viewer's.</param>
    /// <param name="raise">Clips everything below this height above the mirror; null clips nothing.</param>
    public void Render(Camera viewer, Transform mirror, RenderTarget target, LayerMask layers, float? raise = null)
    {
        Camera camera = Follow(viewer, target, layers);
        camera.OwnWorldToCamera = viewer.WorldToCamera * Reflection(mirror.Position, mirror.Up);
        if (raise is { } height)
            camera.OwnProjection = camera.ObliqueProjection(PlaneSeenFrom(camera, mirror, height));
        camera.Render();
    }

    private static Matrix4x4 Reflection(Vector3 point, Vector3 n)
    {
        float distance = -Vector3.Dot(n, point);
        return new()
        {
            m00 = 1f - 2f * n.x * n.x,
            m01 = -2f * n.x * n.y,
            m02 = -2f * n.x * n.z,
            m03 = -2f * n.x * distance,
            m10 = -2f * n.y * n.x,
            m11 = 1f - 2f * n.y * n.y,
            m12 = -2f * n.y * n.z,
            m13 = -2f * n.y * distance,
            m20 = -2f * n.z * n.x,
            m21 = -2f * n.z * n.y,
            m22 = 1f - 2f * n.z * n.z,
            m23 = -2f * n.z * distance,
            m33 = 1f,
        };
    }

    private static Vector4 PlaneSeenFrom(Camera camera, Transform mirror, float height)
    {
        Matrix4x4 toCamera = camera.WorldToCamera;
        Vector3 point = toCamera.TransformPoint(mirror.Position + mirror.Up * height);
        Vector3 normal = toCamera.TransformVector(mirror.Up).Normalized;
        return new(normal.x, normal.y, normal.z, -Vector3.Dot(point, normal));
    }
}
