/*
 * Compares a fighter's current HP with a threshold that is either fixed or a share of its maximum
 * HP. Evaluate keeps its latest result in triggered, which matters only with triggerOnce: after a
 * success it returns false until OnReset clears the flag. To get that call, Init registers the
 * trigger as a listener of the fighter, and OnDestroyed unregisters it.
 */
using Lockstep.Math;

/// <summary>Holds while the character's HP compare to a value as wanted.</summary>
public class CharacterHPTrigger : CharacterBaseTrigger, ICharactertListener
{
    public enum CompareType
    {
        LessThan,
        LessThanOrEquals,
        GreaterThan,
        GreaterThanOrEquals,
        Equals,
    }

    private bool triggered;

    public LFloat value;

    /// <summary>The value is a fraction of the character's maximum HP.</summary>
    public bool valueAsPercentage = true;
    public CompareType compareType = CompareType.LessThanOrEquals;

    /// <summary>Holds only once in each of the character's lives.</summary>
    public bool triggerOnce;

    public override void Init(Vantrels machine)
    {
        base.Init(machine);
        if (triggerOnce)
            fightableCharacter?.RegisterCharacterListener(this);
    }

    public override bool Evaluate(Vantrels machine)
    {
        if (fightableCharacter == null || triggerOnce && triggered)
            return false;
        // A failed comparison leaves triggered false, so a trigger that holds only once keeps
        // trying until its first success.
        return triggered = Compare(fightableCharacter.curHP, GetTarget(fightableCharacter));
    }

    public void OnReset() => triggered = false;

    public override void Dump(JsonObject j)
    {
        base.Dump(j);
        if (fightableCharacter == null)
            return;
        j["value"] = value.RawValue;
        j["tarVal"] = GetTarget(fightableCharacter);
        j["curVal"] = fightableCharacter.curHP;
    }

    protected override void OnDestroyed() => fightableCharacter?.UnregisterCharacterListener(this);

    /// <summary>
    /// A share becomes a whole number of HP: 0.5 of 300 gives 150. It is worked out anew in each
    /// call, so a changed maximum HP moves the threshold.
    /// </summary>
    private LFloat GetTarget(FightableCharacter fighter) => valueAsPercentage ? (value * fighter.maxHP).ToInt() : value;

    private bool Compare(LFloat hp, LFloat target) =>
        compareType switch
        {
            CompareType.LessThan => hp < target,
            CompareType.LessThanOrEquals => hp <= target,
            CompareType.GreaterThan => hp > target,
            CompareType.GreaterThanOrEquals => hp >= target,
            CompareType.Equals => hp == target,
            _ => false,
        };
}
