using Engine;

/// <summary>A bar with a second one behind it, which shrinks slowly to show the latest loss.</summary>
public class UIAnimatedSlider : Component
{
    private ProgressBar? slider;
    private bool isReady;

    public ProgressBar? shandow;

    /// <summary>How much the second bar shrinks per frame, as a share of the whole.</summary>
    public float shandowAnimSpeed = 0.01f;

    [NotData]
    public float value
    {
        get
        {
            Prepare();
            return slider?.Value ?? 0f;
        }
        set
        {
            Prepare();
            if (slider == null || slider.Value == value)
                return;
            slider.Value = value;
            if (shandow.IsAlive() && value > shandow.Value)
                shandow.Value = value;
        }
    }

    protected override void OnCreated() => Prepare();

    protected override void OnFrame()
    {
        if (slider != null && shandow.IsAlive() && shandow.Value > slider.Value)
            shandow.Value = MathF.Max(slider.Value, shandow.Value - shandowAnimSpeed);
    }

    /// <summary>Begins with a full bar. The first value may come before the bar is first shown.</summary>
    private void Prepare()
    {
        if (isReady)
            return;
        isReady = true;
        slider = GetComponent<ProgressBar>();
        value = 1f;
    }
}
