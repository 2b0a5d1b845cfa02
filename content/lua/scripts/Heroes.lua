-- The playable heroes, with their attributes and skills. Speeds are in ten-thousandths. The skills are those of the
-- keys K, L and I; attacks follow each other as combos. Robots use the AI template "mind", or the default one.
Heroes = {
    Knight = {
        careerID = 1,
        strength = { maxHP = 900, attack = 86, moveSpeed = 45000 },
        skillIDs = { { skillID = 1101, level = 1 }, { skillID = 1102, level = 1 }, { skillID = 1103, level = 1 } },
        attackIDs = { { skillID = 1001, level = 1, isAttack = true }, { skillID = 1002, level = 1, isAttack = true }, { skillID = 1003, level = 1, isAttack = true } },
        runAttackIDs = { { skillID = 1010, level = 1, isRunAttack = true } },
        passives = { { skillID = 1201, level = 1 } },
    },
    Mage = {
        careerID = 2,
        strength = { maxHP = 660, attack = 78, moveSpeed = 43000 },
        mind = "RangedAI",
        skillIDs = { { skillID = 2101, level = 1 }, { skillID = 2102, level = 1 }, { skillID = 2103, level = 1 } },
        attackIDs = { { skillID = 2001, level = 1, isAttack = true }, { skillID = 2002, level = 1, isAttack = true }, { skillID = 2003, level = 1, isAttack = true } },
        runAttackIDs = { { skillID = 2001, level = 1, isRunAttack = true } },
        passives = { { skillID = 2201, level = 1 } },
    },
    Ranger = {
        careerID = 3,
        strength = { maxHP = 760, attack = 80, moveSpeed = 48000 },
        mind = "RangedAI",
        skillIDs = { { skillID = 3101, level = 1 }, { skillID = 4001, level = 1 }, { skillID = 3103, level = 1 } },
        attackIDs = { { skillID = 3001, level = 1, isAttack = true }, { skillID = 3002, level = 1, isAttack = true }, { skillID = 3003, level = 1, isAttack = true } },
        runAttackIDs = { { skillID = 3010, level = 1, isRunAttack = true } },
        passives = { { skillID = 3201, level = 1 } },
    },
}

-- The knight's shadow, with one more skill than the knight.
Heroes.Shadow = {
    strength = Heroes.Knight.strength,
    skillIDs = { { skillID = 1101, level = 1 }, { skillID = 1102, level = 1 }, { skillID = 1103, level = 1 }, { skillID = 5601, level = 1 } },
    attackIDs = Heroes.Knight.attackIDs, runAttackIDs = Heroes.Knight.runAttackIDs, passives = Heroes.Knight.passives,
}

-- Registers a player's skills by the hero, and adds the hero's attributes to the player's record.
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

-- The hero with that careerID, or else the shadow.
local function findHero(careerID)
    for name, hero in pairs(Heroes) do
        if type(hero) == "table" and hero.careerID == careerID then
            return name
        end
    end
    return "Shadow"
end

-- A monster with a hero's body uses the AI of robots. Its heroID says whose skills it has, and its heroMoveSpeed may
-- differ from that hero's.
function MonsterDataManager.setupMonsterPlayer(figure, monster)
    local fighter = Tarvex.LuaHelper.GetComponent(figure, "Player")
    monster.hero, monster.isRobot, monster.aiEnabled = findHero(monster.currentHeroID), true, true
    if monster.moveSpeed == 0 then
        monster.moveSpeed = nil
    end
    fighter:SetupRobotAI(Heroes[monster.hero].mind, nil)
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

-- The knight and the shadow are immune to ice; the mage burns for a shorter time, as a share in ten-thousandths.
function SkillDataManager.testBuffImmune(buff, player)
    return buff == "Frozen" and (player.hero == "Knight" or player.hero == "Shadow")
end

function SkillDataManager.getBuffTimeBonus(buff, player)
    return buff == "Burn" and player.hero == "Mage" and -3000 or 0
end
