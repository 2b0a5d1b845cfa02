using Engine;

/// <summary>An area to drag in. What was dragged comes in soft steps.</summary>
public class UIRotator : Component
{
    public delegate void RatateDelegate(Vector2 step);

    public Vector2 rotationFactor = new(0.4f, 0.1f);
    public float stepFactor = 0.2f;
    public float minStep = 0.2f;

    [NotData]
    public RatateDelegate? onRotate { get; set; }

    public void Stop() { }
}
