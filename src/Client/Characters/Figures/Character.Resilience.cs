using Engine;

public partial class Character
{
    private readonly ResilienceGauge resilienceGauge;

    public float resilience;

    /// <summary>
    /// The state of a broken stance; "Injury" if it is empty. Leaving the state restores all resilience.
    /// </summary>
    public string breakResilienceState = "";

    public float maxResilience => resilienceGauge.Max;

    /// <summary>Whether a state may scale the resilience now.</summary>
    [NotData]
    public bool canGoOnResilienceState
    {
        get => resilienceGauge.CanChange;
        set => resilienceGauge.CanChange = value;
    }

    /// <summary>Whether a state scales the resilience at the moment.</summary>
    public bool inChangeResilienceState => resilienceGauge.IsChanged;

    public virtual void CheckResilienceRevertInterval() => resilienceGauge.Update();

    public virtual void StratChangeResilienceState(float factor) => resilienceGauge.BeginChange(factor);

    public virtual void EndChangeResilienceState() => resilienceGauge.EndChange();

    public virtual void ExitChangeResilienceState() => resilienceGauge.Break();

    public virtual void ResetResilience() => resilienceGauge.Refill();

    public virtual void ResetResilienceRevertTime() => resilienceGauge.RestartRevertTime();

    public virtual void OnResilienceChanged(float change) { }
}
