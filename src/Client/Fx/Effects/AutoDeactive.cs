using Engine;

/// <summary>Switches its object off after a while.</summary>
public class AutoDeactive : Component
{
    private float remainTime;

    /// <summary>Seconds.</summary>
    public float delay = 1f;

    /// <summary>The time begins anew, and is another one from now on.</summary>
    public void Reset(float delay) => this.delay = remainTime = delay;

    protected override void OnEnabled() => remainTime = delay;

    protected override void OnPhysicsStep()
    {
        remainTime -= Clock.FixedDelta;
        if (remainTime <= 0f)
            SceneObject.SetActive(false);
    }
}
