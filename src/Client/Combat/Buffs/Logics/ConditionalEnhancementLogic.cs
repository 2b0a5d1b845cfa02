namespace StatusEffectNameSpace;

/// <summary>The base of logics that strengthen or weaken the character under conditions.</summary>
public abstract class ConditionalEnhancementLogic : CharacterBaseLogic
{
    private static readonly CharacterEnhancement share = new();

    /// <summary>The conditions for the bonus, of which one that holds is enough.</summary>
    public LogicConditionBase[] conditions = [];

    /// <summary>What one stack adds to the character's strength.</summary>
    public CharacterEnhancement enhancement = new();

    /// <summary>What all stacks together add to the character's strength.</summary>
    public CharacterEnhancement accumulatedEnhancement { get; } = new();

    public override void OnStart()
    {
        if (effectData is { } row)
            enhancement.From(row);
        conditions.HandleInit(character!, statusEffect!);
        accumulatedEnhancement.Reset(enhancement);
    }

    public override bool OnUpdate()
    {
        conditions.UpdateStatus(character!);
        return true;
    }

    public override void OnAccumulate(StatusEffect.InnerData other) => accumulatedEnhancement.Merge(GetShare(other));

    public override void OnAccumulationDecrease(StatusEffect.InnerData other) =>
        accumulatedEnhancement.Subtract(GetShare(other));

    private CharacterEnhancement GetShare(StatusEffect.InnerData stack)
    {
        if (stack.effectData is not { } row)
            return enhancement;
        share.From(row);
        return share;
    }
}
