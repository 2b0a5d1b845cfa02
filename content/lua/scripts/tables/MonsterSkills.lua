-- What a monster's skill does when this kind of monster casts it. Efficiencies count ten-thousandths.
return {
    { monsterID = 1, stateName = "Headbutt", hitBlood = 1, efficiencies = { 10000 }, effectIDs = "8" },
    { monsterID = 1, stateName = "SporeCloud", attackType = 1, attackSkillType = 2, efficiencies = { 3000, 3000 }, effectIDs = "7", buffDamages = "2;2" },
    { monsterID = 2, stateName = "ClubSwing", hitBlood = 1.5, efficiencies = { 12000 }, effectIDs = "2", tpDamages = "4" },
    { monsterID = 2, stateName = "GroundSlam", attackType = 1, hitBlood = 2, efficiencies = { 18000 }, effectIDs = "3", tpDamages = "10", statusEffects = "4~1~IronSkin" },
    { monsterID = 3, stateName = "StoneFist", hitBlood = 2, efficiencies = { 13000 }, effectIDs = "3", tpDamages = "8" },
    { monsterID = 3, stateName = "Earthquake", attackType = 1, hitBlood = 2.5, hitBloodHPRatio = 0.02, efficiencies = { 8000, 8000, 20000 }, effectIDs = "3;3;3", tpDamages = "5;;15", attackBoxBuffInfo = "1~Slow" },
    { monsterID = 3, stateName = "RockThrow", attackType = 1, attackSkillType = 1, efficiencies = { 16000 }, projectileEfficiencies = "1.6", projectileEffectIDs = "3", projectileTPDamages = "10" },
    { monsterID = 3, stateName = "Avalanche", attackType = 1, attackSkillType = 1, efficiencies = { 8000 }, projectileEfficiencies = "0.8", projectileEffectIDs = "3", projectileTPDamages = "5" },
    { monsterID = 4, stateName = "Whirlwind", attackType = 1, efficiencies = { 8000, 8000, 12000 }, effectIDs = "1;1;3", statusEffectBonusEffects = "Haste~0.3~2" },
    { monsterID = 5, stateName = "Headbutt", hitBlood = 1, efficiencies = { 10000 }, effectIDs = "8" },
    { monsterID = 5, stateName = "Charge", hitBlood = 2, efficiencies = { 18000 }, effectIDs = "3", tpDamages = "6" },
    { monsterID = 6, stateName = "Headbutt", hitBlood = 1, efficiencies = { 10000 }, effectIDs = "8" },
    { monsterID = 7, stateName = "ClubSwing", hitBlood = 2, efficiencies = { 12000 }, effectIDs = "3", tpDamages = "6" },
    { monsterID = 8, stateName = "ShieldCleave", hitBlood = 1.5, efficiencies = { 14000 }, effectIDs = "2", tpDamages = "4" },
    { monsterID = 9, stateName = "Shoot", hitBlood = 1, attackSkillType = 1, efficiencies = { 10000 }, effectIDs = "8" },
    { monsterID = 10, stateName = "Spark", hitBlood = 1, attackSkillType = 1, efficiencies = { 10000 }, effectIDs = "8" },
}
