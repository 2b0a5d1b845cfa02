namespace Engine;

public enum WidgetMoment
{
    Click,
    Press,
    Release,
    HoverBegin,
    HoverEnd,
    Enable,
    Disable,
}

/// <summary>Plays a sound at an event of its object, which then makes no general click sound.</summary>
public sealed class WidgetSound : Component
{
    /// <summary>The path of a sound event.</summary>
    public string Sound { get; set; } = "";
    public WidgetMoment Moment { get; set; }
    public float Volume { get; set; } = 1f;
    public float Pitch { get; set; } = 1f;

    protected internal override void OnEnabled() => PlayAt(WidgetMoment.Enable);

    protected internal override void OnDisabled() => PlayAt(WidgetMoment.Disable);

    private void OnClick() => PlayAt(WidgetMoment.Click);

    private void OnPress(bool isPressed) => PlayAt(isPressed ? WidgetMoment.Press : WidgetMoment.Release);

    private void OnHover(bool isOver) => PlayAt(isOver ? WidgetMoment.HoverBegin : WidgetMoment.HoverEnd);

    private void PlayAt(WidgetMoment moment)
    {
        if (moment == Moment && Enabled)
            World.Ui.PlaySound(Sound, Volume, Pitch);
    }
}
