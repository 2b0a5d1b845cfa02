using Engine;

/// <summary>Draws another picture of what a camera sees, whenever it is asked to.</summary>
internal abstract class SideCamera(string name)
{
    private Camera? eye;

    public void Destroy() => eye.OrNone()?.SceneObject.Destroy();

    /// <summary>Looks as the viewer does at this moment.</summary>
    /// <param name="layers">What it sees of the viewer's layers.</param>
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
