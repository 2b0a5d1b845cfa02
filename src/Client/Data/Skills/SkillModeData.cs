using Lua;

/// <summary>What a mode that a player chose changes about one skill.</summary>
public class SkillModeData
{
    // Fractions to add: 0.2 means 20% more.
    public float projectileEfficiencyBonus;
    public float efficiencyBonus;
    public float spRequirementBonus;

    // Replace the skill's own ids, unless empty.
    public readonly List<int> effectIDs = [];
    public readonly List<int> projectileEffectIDs = [];

    public void From(TableHandle lt)
    {
        projectileEfficiencyBonus = lt.GetFloat("projectileEfficiencyBonus");
        efficiencyBonus = lt.GetFloat("efficiencyBonus");
        spRequirementBonus = lt.GetFloat("spRequirementBonus");
        Cells.GetList(lt.GetString("effectIDs"), effectIDs, Cells.ToInt, 0);
        Cells.GetList(lt.GetString("projectileEffectIDs"), projectileEffectIDs, Cells.ToInt, 0);
    }
}
