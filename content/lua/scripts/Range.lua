-- An archer with many kinds of shots. Each is a skill; the last chosen one is on the skill key.
require "GameData"

local firstSkill, draw, fullDraw = 9001, 9101, 9102
local shots = { "Arrow", "Seeker", "Fan", "Cluster", "Grenade", "Blade", "Circle" }

if not Heroes.Archer then -- Each visit runs this script, but the tables are loaded once.
    Heroes.Archer = { passives = {} }

    local skills, levels = {}, {}
    for i, shot in ipairs(shots) do
        skills[i] = { skillID = firstSkill + i - 1, stateName = shot, attackType = 1, attackSkillType = 1 }
        levels[i] = { skillID = firstSkill + i - 1, level = 1, efficiencies = { 10000 } }
    end
    for id, state in pairs { [draw] = "Draw", [fullDraw] = "FullDraw" } do
        skills[#skills + 1] = { skillID = id, stateName = state, icon = "Bow" }
        levels[#levels + 1] = { skillID = id, level = 1, efficiencies = { 20000 } }
    end
    SkillDataManager.InitBasicData(skills)
    SkillDataManager.InitInitiativeData(levels)
end

Range = {
    archer = { playerID = 1, name = "NAME_YOU", hero = "Archer", level = 1, faction = 1, skillIDs = {}, maxHP = 200, maxSP = 100, attack = 20, moveSpeed = 45000 },
}

-- The normal attack is always the drawn bow. All skills stay equipped, since earlier shots may still be flying.
function Range.choose(shot)
    local known = {}
    for i, name in ipairs(shots) do
        table.insert(known, name == shot and 1 or #known + 1, { skillID = firstSkill + i - 1, level = 1 })
    end
    known[#known + 1] = { skillID = fullDraw, level = 1 }
    SkillDataManager.ResetPlayerSkillCache(1, {
        skillIDs = known,
        attackIDs = { { skillID = draw, level = 1, isAttack = true } },
    })
end
Range.choose(shots[1])
