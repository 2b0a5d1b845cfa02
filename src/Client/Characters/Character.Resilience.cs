using Engine;

// How much a character takes before a blow breaks its stance. Not part of what clients compare.
public partial class Character
{
    private float resilienceChangeFactor;

    public float resilience;

    [NotData]
    public float maxResilience { get; protected set; }

    /// <summary>The change state may begin.</summary>
    [NotData]
    public bool canGoOnResilienceState { get; set; }

    /// <summary>In the change state the character has more of it, or less.</summary>
    public bool inChangeResilienceState { get; private set; }

    public virtual void StratChangeResilienceState(float factor)
    {
        inChangeResilienceState = true;
        resilienceChangeFactor = factor;
        resilience *= factor;
        maxResilience *= factor;
    }

    public virtual void EndChangeResilienceState()
    {
        inChangeResilienceState = false;
        resilience /= resilienceChangeFactor;
        maxResilience /= resilienceChangeFactor;
    }
}
