using Engine;

/// <summary>Gives the battle's picture the colours of a scene, if its camera has a <see cref="ColorAdjustment"/>.</summary>
public class CameraColorSetting : Component
{
    private ColorAdjustment? filter;

    public float red;
    public float green;
    public float blue;
    public float brightness;

    /// <summary>The lowest quality does without.</summary>
    public void OnGameQualityChanged() =>
        filter.OrNone()?.Enabled = IsRunning && GameSettings.quality != GameQuality.Low;

    protected override void OnCreated() => this.Listen(MessengerEvents.ON_APPLY_QUALITY, OnGameQualityChanged);

    protected override void OnEnabled() => OnGameQualityChanged();

    protected override void OnDisabled() => filter.OrNone()?.Enabled = false;

    /// <summary>The camera may come later than the scene.</summary>
    protected override void OnFrame()
    {
        if (filter.IsAlive() || GameMainCamera.Instance.camera?.GetComponent<ColorAdjustment>() is not { } found)
            return;
        filter = found;
        (filter.red, filter.green, filter.blue, filter.brightness) = (red, green, blue, brightness);
        OnGameQualityChanged();
    }
}
