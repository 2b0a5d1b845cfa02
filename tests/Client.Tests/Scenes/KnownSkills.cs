/// <summary>The skills that a player has, by the game's tables.</summary>
internal static class KnownSkills
{
    /// <param name="slot">0 to 2 for the keys K, L and I.</param>
    public static SkillInitiativeData On(int slot, Player player)
    {
        var skill = new SkillInitiativeData();
        Assert.True(SkillDataManager.GetEquippedSkillData(slot, player, skill));
        return skill;
    }

    /// <summary>The states of all attacks and skills.</summary>
    public static string[] StatesOf(Player player)
    {
        var states = new List<string>();
        var found = new SkillInitiativeData();
        for (int attack = 1; SkillDataManager.GetAttackSkillData(attack, player, found); attack++)
            states.Add(found.stateName);
        for (int attack = 1; SkillDataManager.GetRunAttackSkillData(attack, player, found); attack++)
            states.Add(found.stateName);
        for (int slot = 0; SkillDataManager.GetEquippedSkillData(slot, player, found); slot++)
            states.Add(found.stateName);
        return [.. states.Distinct()];
    }
}
