using Engine;

/// <summary>An additional camera that renders another camera's view on demand.</summary>
internal abstract class SideCamera(string name)
{
    private Camera? eye;

    public void Destroy() => eye.OrNone()?.SceneObject.Destroy();

    /// <summary>Copies the viewer's current pose and settings.</summary>
    /// <param name="layers">The layers to show, out of the viewer's.</param>
    protected Camera Follow(Camera viewer, RenderTarget target, LayerMask layers)
    {
        eye = eye.OrNone() ?? Make(viewer);
        eye.CopyFrom(viewer);
        (eye.OwnWorldToCamera, eye.OwnProjection) = (viewer.WorldToCamera, viewer.Projection);
        eye.Target = target;
        eye.Viewport = new(0f, 0f, 1f, 1f);
        eye.CullingMask &= layers;
        return eye;
    }

    private Camera Make(Camera viewer)
    {
        var place = new SceneObject(name);
        place.Transform.SetParent(viewer.Transform, keepWorldPose: false);
        Camera made = place.AddComponent<Camera>();
        made.Enabled = false;
        return made;
    }
}
