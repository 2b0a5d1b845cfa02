namespace Engine;

/// <summary>Shows and moves the visible part of a view; <see cref="ProgressBar.Foreground"/> is the thumb.</summary>
public sealed class ScrollBar : Slider
{
    private const float ShortestThumb = 24f;

    private float barSize = 1f;
    private float grip;

    /// <summary>The visible part of the content, 0 to 1.</summary>
    public float BarSize
    {
        get => barSize;
        set
        {
            barSize = Mathf.Clamp01(value);
            if (IsRunning)
                ShowValue();
        }
    }

    private protected override Widget? Track => SceneObject.GetComponent<Widget>();

    /// <summary>The thumb's length relative to the track. It has a minimum, so that it can be touched.</summary>
    private float ShownSize
    {
        get
        {
            float length =
                Track is not { } rail ? 0f
                : IsUpright ? rail.Height
                : rail.Width;
            return length <= 0f ? 1f : MathF.Min(1f, MathF.Max(barSize, ShortestThumb / length));
        }
    }

    protected override void ShowValue()
    {
        if (!Foreground.IsAlive() || Track is not { } rail)
            return;
        Rect area = rail.Area;
        float size = ShownSize;
        float from = (IsReversed ? 1f - Value : Value) * (1f - size);
        Rect piece = IsUpright
            ? new(area.x, area.y + area.height * from, area.width, area.height * size)
            : new(area.x + area.width * from, area.y, area.width * size, area.height);
        Foreground.SetSize(Mathf.RoundToInt(piece.width), Mathf.RoundToInt(piece.height));
        Vector2 pivot = Foreground.PivotOffset;
        Foreground.Transform.Position = rail.Transform.TransformPoint(
            new Vector2(piece.x + piece.width * pivot.x, piece.y + piece.height * pivot.y)
        );
    }

    /// <summary>Shows the scroll view's position without calling <see cref="ProgressBar.Changed"/>.</summary>
    internal void Show(float value, float size)
    {
        Set(value, tells: false);
        if (size != barSize)
            BarSize = size;
    }

    internal override void OnPress(bool isPressed)
    {
        if (isPressed)
            grip = FindGrip();
        base.OnPress(isPressed);
    }

    /// <summary>Where the thumb was gripped, so that it doesn't jump; touched beside it, its centre.</summary>
    private float FindGrip()
    {
        float size = ShownSize;
        float inPiece = (TouchedShare() ?? 0f) - Value * (1f - size);
        return inPiece >= 0f && inPiece <= size ? inPiece : size / 2f;
    }

    private protected override float ValueAt(float share)
    {
        float room = 1f - ShownSize;
        return room <= 0f ? Value : (share - grip) / room;
    }
}
