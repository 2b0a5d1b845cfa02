-- What a monster's skill gives to the monster itself. What it does to others stands in SkillLevels.lua.
return {
    { monsterID = 2, stateName = "GroundSlam", statusEffects = "4~1~IronSkin", efficiencies = {} },
}
