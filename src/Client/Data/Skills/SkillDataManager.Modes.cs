/*
 * Adjusts a skill's data to the mode that scripts report for a player. CorrectSkillDataByMode gets
 * the mode from the player's SkillCache, or asks getSkillMode the first time, and
 * ApplySkillModeBonus then changes the given record in place. Pass a copy, not a record of the
 * shared table.
 */
using Lockstep.Math;
using Lua;

// Modes of a skill, which players choose and which change its data.
public static partial class SkillDataManager
{
    public static void CorrectSkillData(SkillInitiativeData raw, SkillInitiativeData data) => data.CopyFrom(raw);

    public static void CorrectSkillDataByMode(SkillInitiativeData raw, Player? player)
    {
        // Returns before anything is cached, so a delegate set later is still asked.
        if (getSkillMode == null || player == null)
            return;
        Dictionary<int, SkillModeData?> known = GetSkillCacheSafe(player).skillIDToModeData;
        if (!known.TryGetValue(raw.skillID, out SkillModeData? mode))
        {
            if ((TableHandle?)getSkillMode(raw.skillID, player.playerData.luaData) is { } answer)
            {
                mode = new();
                mode.From(answer);
            }
            // Null is stored too, so a skill without a mode isn't asked about again until the
            // cache is reset or cleared.
            known[raw.skillID] = mode;
        }
        if (mode != null)
            ApplySkillModeBonus(raw, mode);
    }

    public static void ApplySkillModeBonus(SkillInitiativeData skillData, SkillModeData modeData)
    {
        // Rounds up: 30 with a bonus of -0.25 gives 22.5, so 23. A second call on the same record
        // would compound the bonuses.
        skillData.spRequirement = (int)MathF.Ceiling((modeData.spRequirementBonus + 1f) * skillData.spRequirement);
        LFloat factor = modeData.efficiencyBonus + 1f;
        for (int i = 0; i < skillData.efficiencies.Count; i++)
            skillData.efficiencies[i] *= factor;
        for (int i = 0; i < skillData.projectileEfficiencies.Count; i++)
            skillData.projectileEfficiencies[i] *= modeData.projectileEfficiencyBonus + 1f;
        // A mode's effects replace the skill's whole list; an empty list keeps it.
        if (modeData.effectIDs.Count > 0)
            Lists.Refill(skillData.effectIDs, modeData.effectIDs);
        if (modeData.projectileEffectIDs.Count > 0)
            Lists.Refill(skillData.projectileEffectIDs, modeData.projectileEffectIDs);
    }
}
