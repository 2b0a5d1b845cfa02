/*
 * An event sets hopTime back to zero, and OnFrame then derives position and scale from it until it
 * reaches Duration.
 */
using Engine;

/// <summary>Hops when its number is called, and a little when a round begins.</summary>
public class Hopper : Component
{
    private const float Duration = 0.45f;
    private const float Squash = 0.25f;

    private Vector3 ground;
    private float hopHeight;
    /// <summary>
    /// Starts at the end, so that nothing hops before the first event.
    /// </summary>
    private float hopTime = Duration;

    public string beatEvent = "OnBeat";
    public string roundEvent = "OnRound";
    public int number;
    public float height = 1.2f;

    protected override void OnCreated()
    {
        ground = Transform.LocalPosition;
        this.Listen<int>(beatEvent, OnBeat);
        this.Listen(roundEvent, OnRound);
    }

    protected override void OnFrame()
    {
        if (hopTime >= Duration)
            return;
        // Clamped, so that the last step lands on the ground at normal scale, however long the
        // frame was.
        hopTime = Math.Min(hopTime + World.Clock.Delta, Duration);
        float arc = Mathf.Sin(hopTime / Duration * MathF.PI);
        Transform.LocalPosition = ground + Vector3.Up * (arc * hopHeight);
        // Stretched while high in the air, flattened just after take-off and before landing.
        float stretch = -Squash * Mathf.Sin(3f * MathF.PI * hopTime / Duration);
        // At 1/6 of the time this is 1.125 wide and 0.75 high, at half time 0.875 wide and 1.25
        // high.
        Transform.LocalScale = new(1f - stretch / 2f, 1f + stretch, 1f - stretch / 2f);
    }

    private void OnBeat(int called)
    {
        if (called == number)
            Hop(height);
    }

    private void OnRound() => Hop(height / 3f);

    private void Hop(float to)
    {
        hopHeight = to;
        hopTime = 0f;
    }
}
