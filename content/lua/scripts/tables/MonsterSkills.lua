-- The effects of monsters' skills on the monsters themselves. Those on targets are in SkillLevels.lua.
return {
    { monsterID = 2, stateName = "ClubSwing", statusEffects = "4~1~IronSkin", efficiencies = {} },
}
