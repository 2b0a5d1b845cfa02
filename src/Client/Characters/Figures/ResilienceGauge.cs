using Lockstep;

/// <summary>
/// A character's resilience, without which its stance breaks. States scale it for a while, and
/// <see cref="Damage.OnResilienceDamage"/> lowers it. The current value is <see cref="Character.resilience"/>. Clients
/// don't compare it.
/// </summary>
public sealed class ResilienceGauge(Character character)
{
    private float changeFactor;
    private float timeSinceHit;

    public float Max { get; private set; }

    /// <summary>Whether the gauge may be changed now.</summary>
    public bool CanChange { get; set; }

    /// <summary>Whether the gauge is scaled at the moment.</summary>
    public bool IsChanged { get; private set; }

    /// <summary>Starts a life with the template's resilience.</summary>
    public void Reset()
    {
        Max = character.resilience;
        CanChange = true;
        IsChanged = false;
        timeSinceHit = 0f;
    }

    public void BeginChange(float factor)
    {
        IsChanged = true;
        changeFactor = factor;
        character.resilience *= factor;
        Max *= factor;
    }

    public void EndChange()
    {
        if (!IsChanged)
            return;
        IsChanged = false;
        character.resilience /= changeFactor;
        Max /= changeFactor;
    }

    /// <summary>Ends the scaling when the stance breaks, and allows no other until the character recovers.</summary>
    public void Break()
    {
        CanChange = false;
        if (IsChanged)
            character.EndChangeResilienceState();
    }

    /// <summary>
    /// Whether the character recovers when it leaves this state. If it names no state for that, it is the default
    /// injury state, provided that no resilience is left.
    /// </summary>
    public bool IsEndOfBreak(string state) =>
        character.breakResilienceState != ""
            ? state == character.breakResilienceState
            : state == Damage.DefaultInjureState && Max > 0f && character.resilience <= 0f;

    /// <summary>Ends the broken stance with full resilience.</summary>
    public void Recover()
    {
        CanChange = true;
        character.ResetResilience();
    }

    public void Refill()
    {
        character.resilience = Max;
        character.OnResilienceChanged(0f);
    }

    public void RestartRevertTime() => timeSinceHit = 0f;

    /// <summary>
    /// Restores the resilience if the character hasn't been hit for some seconds, unless the stance is broken.
    /// </summary>
    public void Update()
    {
        if (character.resilience <= 0f || GameGlobalSettings.Instance is not { } settings)
            return;
        timeSinceHit += LockstepManager.DeltaTime.ToFloat();
        if (timeSinceHit < settings.battleFormulaOptions.revertResilienceInterval)
            return;
        character.ResetResilienceRevertTime();
        character.ResetResilience();
    }
}
