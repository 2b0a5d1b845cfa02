-- Robots who share a glade with monsters. Speeds count ten-thousandths.
require "GameData"

local names = { "Ash", "Bram", "Cleo", "Dora" }
local monsterSide = 100
local gates = { "Gate west", "Gate north", "Gate east" }
local kinds = { { "Glade/Shroom", 1 }, { "Rivals/Wisp", 1 }, { "Glade/Troll", 2 } }
local lastNumber = 100

Rivals = {}

-- Two against two.
function Rivals.Join(robot, id)
    SkillDataManager.InitPlayerSkillCache(id, Heroes.Knight)
    robot:Initialize({
        playerID = id, name = names[id], faction = (id - 1) % 2 + 1, hero = "Knight", level = 1, skillIDs = { 1101 },
        maxHP = 600, maxSP = 100, attack = 60, moveSpeed = 36000, isRobot = true, aiEnabled = true, strategyLevel = 1,
    }, nil)
end

function Rivals.SendMonster()
    lastNumber = lastNumber + 1
    local kind = kinds[lastNumber % #kinds + 1]
    local number = lastNumber
    CharacterHelper.CreateCharacter(kind[1], function(figure)
        CharacterHelper.SetTransform(figure, gates[number % #gates + 1])
        CharacterHelper.SpawnMonster(figure, { monsterID = kind[2], networkID = number, level = 1, faction = monsterSide, showHeadInfo = true })
    end)
end
