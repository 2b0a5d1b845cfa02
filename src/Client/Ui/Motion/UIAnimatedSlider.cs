using Engine;

/// <summary>A bar with a second one behind it, which shrinks slowly to show the latest loss.</summary>
public class UIAnimatedSlider : Component
{
    private ProgressBar? slider;

    public ProgressBar? shandow;

    /// <summary>How much the second bar shrinks per frame, as a share of the whole.</summary>
    public float shandowAnimSpeed = 0.01f;

    [NotData]
    public float value
    {
        get
        {
            EnsureCreated();
            return slider?.Value ?? 0f;
        }
        set
        {
            EnsureCreated();
            if (slider == null || slider.Value == value)
                return;
            slider.Value = value;
            if (shandow.IsAlive() && value > shandow.Value)
                shandow.Value = value;
        }
    }

    /// <summary>Begins with a full bar.</summary>
    protected override void OnCreated()
    {
        slider = GetComponent<ProgressBar>();
        value = 1f;
    }

    protected override void OnFrame()
    {
        if (slider != null && shandow.IsAlive() && shandow.Value > slider.Value)
            shandow.Value = MathF.Max(slider.Value, shandow.Value - shandowAnimSpeed);
    }
}
