-- Whom one can play: how strong each hero is, and what he knows. Speeds count ten-thousandths. The skills are those of the
-- keys K, L and I; attacks follow each other. Robots think with the template "mind", or with the usual one.
Heroes = {
    Knight = {
        strength = { maxHP = 900, attack = 86, moveSpeed = 45000 },
        skillIDs = { { skillID = 1101, level = 1 }, { skillID = 1102, level = 1 }, { skillID = 1103, level = 1 } },
        attackIDs = { { skillID = 1001, level = 1, isAttack = true }, { skillID = 1002, level = 1, isAttack = true }, { skillID = 1003, level = 1, isAttack = true } },
        runAttackIDs = { { skillID = 1010, level = 1, isRunAttack = true } },
        passives = { { skillID = 1201, level = 1 } },
    },
    Mage = {
        strength = { maxHP = 660, attack = 78, moveSpeed = 43000 },
        mind = "RangedAI",
        skillIDs = { { skillID = 2101, level = 1 }, { skillID = 2102, level = 1 }, { skillID = 2103, level = 1 } },
        attackIDs = { { skillID = 2001, level = 1, isAttack = true }, { skillID = 2002, level = 1, isAttack = true }, { skillID = 2003, level = 1, isAttack = true } },
        runAttackIDs = { { skillID = 2001, level = 1, isRunAttack = true } },
        passives = { { skillID = 2201, level = 1 } },
    },
    Ranger = {
        strength = { maxHP = 760, attack = 80, moveSpeed = 48000 },
        mind = "RangedAI",
        skillIDs = { { skillID = 3101, level = 1 }, { skillID = 4001, level = 1 }, { skillID = 3103, level = 1 } },
        attackIDs = { { skillID = 3001, level = 1, isAttack = true }, { skillID = 3002, level = 1, isAttack = true }, { skillID = 3003, level = 1, isAttack = true } },
        runAttackIDs = { { skillID = 3010, level = 1, isRunAttack = true } },
        passives = { { skillID = 3201, level = 1 } },
    },
}

-- A swordsman's shadow: it can do one thing more than he.
Heroes.Shadow = {
    strength = Heroes.Knight.strength,
    skillIDs = { { skillID = 1101, level = 1 }, { skillID = 1102, level = 1 }, { skillID = 1103, level = 1 }, { skillID = 5601, level = 1 } },
    attackIDs = Heroes.Knight.attackIDs, runAttackIDs = Heroes.Knight.runAttackIDs, passives = Heroes.Knight.passives,
}

-- Tells the game what a player's hero knows, and completes the player's record with the hero's strength.
function Heroes.equip(player)
    local hero = Heroes[player.hero]
    SkillDataManager.ResetPlayerSkillCache(player.playerID, hero)
    player.maxSP = 100
    player.skillIDs = {}
    for i, skill in ipairs(hero.skillIDs) do
        player.skillIDs[i] = skill.skillID
    end
    for name, value in pairs(hero.strength) do
        player[name] = player[name] or value
    end
    return player
end

-- A monster with a hero's body fights as a robot does.
function MonsterDataManager.setupMonsterPlayer(figure, monster)
    local fighter = Tarvex.LuaHelper.GetComponent(figure, "Player")
    monster.hero, monster.isRobot, monster.aiEnabled = "Shadow", true, true
    fighter:SetupRobotAI(Heroes.Shadow.mind, nil)
    fighter:Initialize(Heroes.equip(monster), nil)
end

local dodge = { skillID = 4001, level = 1 }

function LuaFunctionHelper.GetPassiveSkillsInfo(player)
    return Heroes[player.hero].passives
end

function LuaFunctionHelper.GetMaxSPRequirementOfEquippedSkills(player)
    local most = 0
    local record = SkillInitiativeData()
    for _, skill in ipairs(Heroes[player.hero].skillIDs) do
        if SkillDataManager.GetSkillInitiativeData(skill.skillID, skill.level, nil, record) then
            most = math.max(most, record.spRequirement)
        end
    end
    return most
end

function SkillDataManager.getDodgeSkillInfo(kind, player)
    return dodge
end

-- The knight and his shadow shrug ice off, the mage burns shorter: shares as ten-thousandths.
function SkillDataManager.testBuffImmune(buff, player)
    return buff == "Frozen" and (player.hero == "Knight" or player.hero == "Shadow")
end

function SkillDataManager.getBuffTimeBonus(buff, player)
    return buff == "Burn" and player.hero == "Mage" and -3000 or 0
end
