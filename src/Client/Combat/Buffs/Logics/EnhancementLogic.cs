namespace StatusEffectNameSpace;

/// <summary>Strengthens or weakens the character while its conditions hold.</summary>
public class EnhancementLogic : ConditionalEnhancementLogic
{
    private bool isEnhanced;

    public override bool IsAvailable() => base.IsAvailable() && conditions.AnyHolds(character!, ConditionArgs.INVALID);

    public override void OnStart()
    {
        base.OnStart();
        isEnhanced = false;
    }

    public override bool OnUpdate()
    {
        base.OnUpdate();
        // An effect that was removed in this step is still updated once.
        Enhance(statusEffect!.isRunning && conditions.AnyHolds(character!, ConditionArgs.INVALID));
        return true;
    }

    public override void OnFinish() => Enhance(false);

    public override void OnAccumulate(StatusEffect.InnerData other)
    {
        base.OnAccumulate(other);
        Refresh();
    }

    public override void OnAccumulationDecrease(StatusEffect.InnerData other)
    {
        base.OnAccumulationDecrease(other);
        Refresh();
    }

    private void Enhance(bool isOn)
    {
        if (isOn == isEnhanced)
            return;
        isEnhanced = isOn;
        if (isOn)
            Refresh();
        else
            character!.UnregisterEnhancement(statusEffect!.name);
    }

    /// <summary>Registers the bonus again, since its values are read only then.</summary>
    private void Refresh()
    {
        if (isEnhanced)
            character!.RegisterEnhancement(statusEffect!.name, accumulatedEnhancement);
    }
}
