/*
 * Checks a character for a debuff, a blocking effect, or effects listed by name. For listed names,
 * CountOwned counts those that run with a suitable number of stacks, and Evaluate asks for at
 * least one or for all of them. Both of these checks hold when the list is empty.
 */
namespace StatusEffectNameSpace;

/// <summary>Checks which status effects run on the character.</summary>
public class LogicBuffCondition : LogicConditionBase
{
    public enum CheckType
    {
        OwnsAnyDebuff,
        OwnsAnyBlockBuff,
        OwnsAnySpecifiedBuff,
        OwnsAllSpecifiedBuffs,
    }

    public enum CompareType
    {
        Equal,
        Less,
        LessOrEqual,
        Greater,
        GreaterOrEqual,
    }

    public CheckType checkType;
    public string[] specifiedBuffs = [];

    /// <summary>Compared with the stacks that joined the first one.</summary>
    public int buffAccumulatedTimes;
    public CompareType compareType;

    public override bool Evaluate(FightableCharacter character, ConditionArgs args) =>
        checkType switch
        {
            CheckType.OwnsAnyDebuff => character.ContainsDebuff(),
            CheckType.OwnsAnyBlockBuff => character.IsBlocked(),
            CheckType.OwnsAnySpecifiedBuff => specifiedBuffs.Length == 0 || CountOwned(character) > 0,
            CheckType.OwnsAllSpecifiedBuffs => CountOwned(character) == specifiedBuffs.Length,
            _ => false,
        };

    private int CountOwned(FightableCharacter character)
    {
        int count = 0;
        foreach (string buff in specifiedBuffs)
        {
            // An effect that isn't running is never counted, even with Less. With GreaterOrEqual
            // and 2, an effect whose accumulatedTimes is 1 is left out as well.
            if (
                character.GetStatusEffect(buff) is { } effect
                && Comparison.Holds(effect.accumulatedTimes, (int)compareType, buffAccumulatedTimes)
            )
                count++;
        }
        return count;
    }
}
