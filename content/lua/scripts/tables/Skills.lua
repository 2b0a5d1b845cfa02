-- The properties of skills that don't depend on the level. A character casts a skill in the state stateName.
-- attackType: 0 attack, 1 skill, 2 fury. attackSkillType: 0 near, 1 far, 2 buff.
return {
    -- Knight
    { skillID = 1001, stateName = "Attack01", icon = "Sword", skillMask = 1 },
    { skillID = 1002, stateName = "Attack02", skillMask = 1 },
    { skillID = 1003, stateName = "Attack03", skillMask = 1 },
    { skillID = 1010, stateName = "RunAttack01", skillMask = 1 },
    { skillID = 1101, stateName = "Whirlwind", icon = "Lightning", skillMask = 2, attackType = 1 },
    { skillID = 1102, stateName = "ShieldWall", icon = "Shield", skillMask = 2, attackType = 1, attackSkillType = 2, forceCast = 1 },
    { skillID = 1103, stateName = "ShieldRush", icon = "Boots", skillMask = 2, attackType = 1 },
    -- Mage
    { skillID = 2001, stateName = "Spark01", icon = "Staff", skillMask = 1, attackSkillType = 1 },
    { skillID = 2002, stateName = "Spark02", skillMask = 1, attackSkillType = 1 },
    { skillID = 2003, stateName = "Spark03", skillMask = 1, attackSkillType = 1 },
    { skillID = 2101, stateName = "FrostRing", icon = "Ice", skillMask = 2, attackType = 1, attackSkillType = 1 },
    { skillID = 2102, stateName = "Meteor", icon = "Fire", skillMask = 2, attackType = 2, attackSkillType = 1 },
    { skillID = 2103, stateName = "Blink", icon = "Star", skillMask = 2, attackType = 1, attackSkillType = 2, forceCast = 1 },
    -- Ranger
    { skillID = 3001, stateName = "Shot01", icon = "Bow", skillMask = 1, attackSkillType = 1 },
    { skillID = 3002, stateName = "Shot02", skillMask = 1, attackSkillType = 1 },
    { skillID = 3003, stateName = "Shot03", skillMask = 1, attackSkillType = 1 },
    { skillID = 3010, stateName = "SlideShot", skillMask = 1, attackSkillType = 1 },
    { skillID = 3101, stateName = "ArrowRain", icon = "Arrows", skillMask = 2, attackType = 1, attackSkillType = 1 },
    { skillID = 3103, stateName = "EagleShot", icon = "Target", skillMask = 2, attackType = 1, attackSkillType = 1 },
    -- Any hero; the ranger has it
    { skillID = 4001, stateName = "Dodge", icon = "Wind", skillMask = 4, attackType = 1, attackSkillType = 2, forceCast = 1 },
    -- Monsters
    { skillID = 5001, stateName = "Headbutt", skillMask = 1 },
    { skillID = 5101, stateName = "ClubSwing", skillMask = 1 },
    { skillID = 5201, stateName = "StoneFist", skillMask = 1 },
    { skillID = 5202, stateName = "Earthquake", skillMask = 2, attackType = 1 },
    { skillID = 5203, stateName = "RockThrow", skillMask = 2, attackType = 1, attackSkillType = 1 },
    { skillID = 5204, stateName = "Avalanche", skillMask = 2, attackType = 1, attackSkillType = 1 },
    { skillID = 5301, stateName = "Charge", skillMask = 1 },
    { skillID = 5401, stateName = "ShieldCleave", skillMask = 1 },
    { skillID = 5402, stateName = "Shoot", skillMask = 1, attackSkillType = 1 },
    { skillID = 5403, stateName = "Spark", skillMask = 1, attackSkillType = 1 },
    { skillID = 5501, stateName = "Burst", skillMask = 1 },
    { skillID = 5601, stateName = "Nightfall", skillMask = 2, attackType = 1 },
    { skillID = 5701, stateName = "Trick", skillMask = 1 },
    -- Projectiles of status effects
    { skillID = 6001, stateName = "Comet", skillMask = 2, attackType = 1, attackSkillType = 1 },
    { skillID = 6002, stateName = "Splinter", skillMask = 2, attackType = 1, attackSkillType = 1 },
}
