using Engine;

/// <summary>A bar with a second one behind it, which follows slowly.</summary>
public class UIAnimatedSlider : Component
{
    public Slider? shandow;

    public float value
    {
        get => GetComponent<Slider>()?.Value ?? 0f;
        set => GetComponent<Slider>()?.Value = value;
    }
}
