using Lua;

/// <summary>Places for script functions that the client asks. They stay empty until the scripts fill them.</summary>
public static class LuaFunctionHelper
{
    public delegate object? GetPassiveSkillsInfoDelegate(TableHandle? playerInfo);

    public delegate object? GetMaxSPRequirementOfEquippedSkillsDelegate(TableHandle? playerInfo);

    /// <summary>Gives rows {skillID, level}, or nothing.</summary>
    public static GetPassiveSkillsInfoDelegate? GetPassiveSkillsInfo;

    public static GetMaxSPRequirementOfEquippedSkillsDelegate? GetMaxSPRequirementOfEquippedSkills;
}
