using Engine;

/// <summary>An area to drag in, for turning something. It passes drags on in smoothed steps.</summary>
public class UIRotator : Component
{
    public delegate void RatateDelegate(Vector2 step);

    public Vector2 rotationFactor = new(0.4f, 0.1f);

    /// <summary>The share of the remaining drag that is passed on per frame.</summary>
    public float stepFactor = 0.2f;

    /// <summary>A remaining drag up to this length is passed on as a whole.</summary>
    public float minStep = 0.2f;

    private Vector2 accumulation;

    [NotData]
    public RatateDelegate? onRotate { get; set; }

    /// <summary>Drops the remaining drag.</summary>
    public void Stop() => accumulation = Vector2.Zero;

    protected override void OnLateFrame()
    {
        if (onRotate == null || accumulation == Vector2.Zero)
            return;
        bool isLast = accumulation.SqrMagnitude <= minStep * minStep;
        Vector2 step = isLast ? accumulation : accumulation * stepFactor;
        accumulation = isLast ? Vector2.Zero : accumulation - step;
        onRotate(step * rotationFactor);
    }

    private void OnPress(bool isPressed)
    {
        if (isPressed)
            Stop();
    }

    private void OnDrag(Vector2 way) => accumulation += way;
}
