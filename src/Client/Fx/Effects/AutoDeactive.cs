using Engine;

/// <summary>Deactivates its object after a delay.</summary>
public class AutoDeactive : Component
{
    private float remainTime;

    /// <summary>Seconds.</summary>
    public float delay = 1f;

    /// <summary>Restarts the countdown with a new delay, which is kept.</summary>
    public void Reset(float delay) => this.delay = remainTime = delay;

    protected override void OnEnabled() => remainTime = delay;

    protected override void OnPhysicsStep()
    {
        remainTime -= Clock.FixedDelta;
        if (remainTime <= 0f)
            SceneObject.SetActive(false);
    }
}
