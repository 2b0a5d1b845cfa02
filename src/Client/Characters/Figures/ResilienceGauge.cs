using Lockstep;

/// <summary>
/// How firmly a character stands. States change that for a while, and <see cref="Damage.OnResilienceDamage"/> lowers it. What
/// is left of it is in <see cref="Character.resilience"/>. Not part of what clients compare.
/// </summary>
public sealed class ResilienceGauge(Character character)
{
    private float changeFactor;
    private float timeSinceHit;

    public float Max { get; private set; }

    /// <summary>Whether the gauge may be changed now.</summary>
    public bool CanChange { get; set; }

    /// <summary>For a while the character has more of it, or less.</summary>
    public bool IsChanged { get; private set; }

    /// <summary>Each life begins with what the template has.</summary>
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

    /// <summary>A broken stance ends the change and allows no other one.</summary>
    public void Break()
    {
        CanChange = false;
        if (IsChanged)
            character.EndChangeResilienceState();
    }

    /// <summary>Whether a broken stance ends with this state. Where none is named, others end in the usual one, too.</summary>
    public bool IsEndOfBreak(string state) =>
        character.breakResilienceState != ""
            ? state == character.breakResilienceState
            : state == Damage.DefaultInjureState && Max > 0f && character.resilience <= 0f;

    /// <summary>The character is on its feet again.</summary>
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

    /// <summary>Who isn't hit for some seconds has it all back, unless the stance is broken.</summary>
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
