using Engine;

public partial class Character
{
    private readonly ResilienceGauge resilienceGauge;

    public float resilience;

    /// <summary>
    /// The state of a broken stance; "Injury" where none is named. Whoever leaves it has all resilience back.
    /// </summary>
    public string breakResilienceState = "";

    public float maxResilience => resilienceGauge.Max;

    /// <summary>The change state may begin.</summary>
    [NotData]
    public bool canGoOnResilienceState
    {
        get => resilienceGauge.CanChange;
        set => resilienceGauge.CanChange = value;
    }

    /// <summary>In the change state the character has more of it, or less.</summary>
    public bool inChangeResilienceState => resilienceGauge.IsChanged;

    public virtual void CheckResilienceRevertInterval() => resilienceGauge.Update();

    public virtual void StratChangeResilienceState(float factor) => resilienceGauge.BeginChange(factor);

    public virtual void EndChangeResilienceState() => resilienceGauge.EndChange();

    public virtual void ExitChangeResilienceState() => resilienceGauge.Break();

    public virtual void ResetResilience() => resilienceGauge.Refill();

    public virtual void ResetResilienceRevertTime() => resilienceGauge.RestartRevertTime();

    public virtual void OnResilienceChanged(float change) { }
}
