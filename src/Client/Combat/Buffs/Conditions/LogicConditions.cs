/*
 * Lets a logic or a condition treat its array of conditions as one, joined by "or". HandleInit has
 * to come first, since it gives each condition the effect whose data it reads.
 */
namespace StatusEffectNameSpace;

/// <summary>Methods for lists of conditions.</summary>
internal static class LogicConditions
{
    public static void HandleInit(
        this LogicConditionBase[] conditions,
        FightableCharacter character,
        StatusEffect effect
    )
    {
        foreach (LogicConditionBase condition in conditions)
            condition.HandleInit(character, effect);
    }

    public static void UpdateStatus(this LogicConditionBase[] conditions, FightableCharacter character)
    {
        foreach (LogicConditionBase condition in conditions)
            condition.UpdateStatus(character);
    }

    /// <summary>True if one of the conditions holds, or if there are none.</summary>
    public static bool AnyHolds(this LogicConditionBase[] conditions, FightableCharacter self, ConditionArgs args)
    {
        // Stops at the first condition that holds, so later ones aren't evaluated.
        foreach (LogicConditionBase condition in conditions)
        {
            if (condition.HandleEvaluate(self, args))
                return true;
        }
        // Only an empty array gives true here, so a condition without sub-conditions depends on
        // itself alone.
        return conditions.Length == 0;
    }
}
