using Engine;

/// <summary>Attaches an effect to the battle camera while it is on, and again whenever the camera is replaced.</summary>
public class CameraFXLoader : Component
{
    private Transform? root;

    /// <summary>The effect's template.</summary>
    public SceneObject? fxObject;
    public Vector3 localPosition;

    /// <summary>Degrees.</summary>
    public Vector3 localRotation;

    protected override void OnFrame()
    {
        if (root.IsAlive() || !fxObject.IsAlive() || GameMainCamera.Instance.camera is not { } camera)
            return;
        root = new SceneObject(fxObject.Name + "_Root").Transform;
        fxObject.Copy().Transform.AttachToParent(root);
        root.AttachToParent(camera.Transform);
        root.LocalPosition = localPosition;
        root.LocalEulerAngles = localRotation;
    }

    protected override void OnDisabled() => root.OrNone()?.SceneObject.Destroy();
}
