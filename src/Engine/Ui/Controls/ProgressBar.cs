namespace Engine;

public enum BarDirection
{
    LeftToRight,
    RightToLeft,
    BottomToTop,
    TopToBottom,
}

/// <summary>Shows a value from 0 to 1 as a filled part of a bar.</summary>
public class ProgressBar : Component
{
    private float value = 1f;

    // The widget whose size changes are listened to.
    private Widget? track;

    public float Value
    {
        get => value;
        set => Set(value);
    }

    /// <summary>The number of possible values; 0 for no steps.</summary>
    public int Steps { get; set; }

    public BarDirection Direction { get; set; }

    /// <summary>The widget that shows the filled part.</summary>
    public ImageWidget? Foreground { get; set; }

    /// <summary>An object placed at the end of the filled part.</summary>
    public SceneObject? Thumb { get; set; }

    /// <summary>Called at every change, with the bar.</summary>
    public Action<ProgressBar>? Changed { get; set; }

    protected bool IsUpright => Direction is BarDirection.BottomToTop or BarDirection.TopToBottom;
    protected bool IsReversed => Direction is BarDirection.RightToLeft or BarDirection.TopToBottom;

    protected internal override void OnEnabled()
    {
        track = Track;
        if (track != null)
            track.Resized += ShowValue;
        ShowValue();
    }

    protected internal override void OnDisabled()
    {
        if (track != null)
            track.Resized -= ShowValue;
        track = null;
    }

    /// <summary>Updates the widgets to show the value.</summary>
    protected virtual void ShowValue()
    {
        if (Foreground.IsAlive())
        {
            if (Foreground.Kind is not (ImageKind.Sliced or ImageKind.Filled))
                Foreground.Kind = ImageKind.Filled;
            Foreground.FillDirection = IsUpright ? FillDirection.Vertical : FillDirection.Horizontal;
            Foreground.IsFillInverted = IsReversed;
            Foreground.FillAmount = value;
        }
        if (Thumb.IsAlive() && Track is { } length)
        {
            float along = IsReversed ? 1f - value : value;
            Rect area = length.Area;
            Vector2 place = IsUpright
                ? new(area.Center.x, area.y + area.height * along)
                : new(area.x + area.width * along, area.Center.y);
            Thumb.Transform.Position = length.Transform.TransformPoint(place);
        }
    }

    /// <summary>The widget whose length corresponds to the full range.</summary>
    private protected virtual Widget? Track => Foreground.OrNone() ?? SceneObject.GetComponent<Widget>();

    protected void Set(float newValue, bool tells = true)
    {
        newValue = float.IsNaN(newValue) ? 0f : Mathf.Clamp01(newValue);
        if (Steps > 1)
            newValue = MathF.Round(newValue * (Steps - 1)) / (Steps - 1);
        if (newValue == value)
            return;
        value = newValue;
        if (!IsRunning)
            return;
        ShowValue();
        if (tells)
            Changed?.Invoke(this);
    }
}
