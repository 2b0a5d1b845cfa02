using Engine;

/// <summary>Applies a scene's colours to the battle camera, if that has a <see cref="ColorAdjustment"/>.</summary>
public class CameraColorSetting : Component
{
    private ColorAdjustment? filter;

    public float red;
    public float green;
    public float blue;
    public float brightness;

    protected override void OnEnabled() => filter.OrNone()?.Enabled = true;

    protected override void OnDisabled() => filter.OrNone()?.Enabled = false;

    /// <summary>Waits for the camera, which may be created after the scene.</summary>
    protected override void OnFrame()
    {
        if (filter.IsAlive() || GameMainCamera.Instance.camera?.GetComponent<ColorAdjustment>() is not { } found)
            return;
        filter = found;
        (filter.red, filter.green, filter.blue, filter.brightness) = (red, green, blue, brightness);
        filter.Enabled = true;
    }
}
