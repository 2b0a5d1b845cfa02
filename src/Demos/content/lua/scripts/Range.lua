-- An archer who can shoot in many ways. Each is a skill; the one that was chosen last is in her hand.
require "GameData"

local firstSkill, draw, fullDraw = 9001, 9101, 9102
local shots = { "Arrow", "Seeker", "Fan", "Cluster", "Grenade", "Blade", "Circle" }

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

Range = {
    archer = { playerID = 1, name = "NAME_YOU", hero = "Archer", level = 1, faction = 1, skillIDs = {}, maxHP = 200, maxSP = 100, attack = 20, moveSpeed = 45000 },
}

-- Her plain attack is a drawn bow, whatever else she holds. She keeps all skills: what she shot before is still in the air.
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
