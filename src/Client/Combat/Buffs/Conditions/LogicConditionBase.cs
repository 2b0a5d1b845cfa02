using Engine;

namespace StatusEffectNameSpace;

/// <summary>
/// The base of the conditions of status effects. If it has sub-conditions, one of them has to hold as well.
/// </summary>
public abstract class LogicConditionBase : Component
{
    public enum CheckTarget
    {
        Self,
        Target,
    }

    public bool invertResult;
    public CheckTarget checkTarget;
    public LogicConditionBase[] subConditions = [];

    public StatusEffect? statusEffect { get; private set; }

    /// <summary>Set by some logics, without effect.</summary>
    [NotData]
    public bool ignoreResetOnEvaluating { get; set; }

    public StatusEffectData? effectData => statusEffect?.effectData;

    public virtual bool canInvertResult => true;
    public virtual bool allowSpecifyCheckTarget => true;

    /// <summary>Called when the logic starts.</summary>
    public virtual void Init(FightableCharacter character) { }

    /// <summary>Whether the condition holds.</summary>
    public abstract bool Evaluate(FightableCharacter character, ConditionArgs args);

    /// <summary>The condition's part of a simulated step.</summary>
    public virtual void UpdateStatus(FightableCharacter character) => subConditions.UpdateStatus(character);

    public void HandleInit(FightableCharacter character, StatusEffect effect)
    {
        statusEffect = effect;
        Init(character);
        subConditions.HandleInit(character, effect);
    }

    /// <summary>Whether the condition holds and, if it has sub-conditions, one of them does.</summary>
    public bool HandleEvaluate(FightableCharacter self, ConditionArgs args)
    {
        FightableCharacter? character =
            allowSpecifyCheckTarget && checkTarget == CheckTarget.Target ? args.target : self;
        if (!character.IsAlive() || !Enabled)
            return false;
        bool isInverted = canInvertResult && invertResult;
        return Evaluate(character, args) != isInverted && CheckSubConditions(self, args);
    }

    public bool CheckSubConditions(FightableCharacter self, ConditionArgs args) => subConditions.AnyHolds(self, args);
}
