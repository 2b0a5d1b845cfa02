namespace StatusEffectNameSpace;

/// <summary>What logics do with the conditions that they have.</summary>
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

    /// <summary>One is enough. Where there are none, nothing stands in the way.</summary>
    public static bool AnyHolds(this LogicConditionBase[] conditions, FightableCharacter self, ConditionArgs args)
    {
        foreach (LogicConditionBase condition in conditions)
        {
            if (condition.HandleEvaluate(self, args))
                return true;
        }
        return conditions.Length == 0;
    }
}
