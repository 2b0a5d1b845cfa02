using Engine;

/// <summary>
/// Looks beside another camera, but sees only things whose shaders bear the tag of a shader that stands in for theirs.
/// </summary>
internal sealed class SelectiveCamera(string name)
{
    private const string Tag = "RenderType";

    private Camera? eye;

    /// <summary>Tells whether there was anything to see.</summary>
    /// <param name="picture">The viewer's: what stands before something there hides it here too.</param>
    public bool Render(Camera viewer, RenderTarget picture, Shader shader, LayerMask layers, RenderTarget target)
    {
        viewer.World.Graphics.CopyDepth(picture, target);
        Camera camera = eye.OrNone() ?? Make(viewer);
        camera.CopyFrom(viewer);
        (camera.OwnWorldToCamera, camera.OwnProjection) = (viewer.WorldToCamera, viewer.Projection);
        camera.Target = target;
        camera.Viewport = new(0f, 0f, 1f, 1f);
        camera.CullingMask &= layers;
        camera.Clear = CameraClear.Nothing;
        (camera.ReplacementShader, camera.ReplacementTag) = (shader, Tag);
        return camera.Render();
    }

    public void Destroy() => eye.OrNone()?.SceneObject.Destroy();

    private Camera Make(Camera viewer)
    {
        var place = new SceneObject(name);
        place.Transform.SetParent(viewer.Transform, keepWorldPose: false);
        eye = place.AddComponent<Camera>();
        eye.Enabled = false; // It draws only when asked.
        return eye;
    }
}
