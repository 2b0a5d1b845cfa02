-- Robots that fight in a glade with monsters.
require "GameData"
local Foods = require "tables.FoodIDs"
local Supplies = require "stages.Supplies"

local names = { "NAME_ASH", "NAME_BRAM", "NAME_CLEO", "NAME_DORA" }
local heroes = { "Knight", "Ranger", "Mage", "Knight" } -- in the order of the scene
local monsterSide = 100
local gates = { "Gate west", "Gate north", "Gate east" }
local kinds = { { "Monsters/Shroom", 1 }, { "Monsters/Wisp", 6 }, { "Monsters/Troll", 2 } }
local lastNumber = 100
local foods = { Foods.berries, Foods.meat, Foods.starFruit, Foods.potion, Foods.flask }

Supplies.announce({ { { "Shroom", 1, 0 }, { "Wisp", 1, 0 }, { "Troll", 1, 0 } } }, {}, foods)

Rivals = {}

-- Adds a robot to one of two teams.
function Rivals.Join(robot, id)
    robot:SetupRobotAI(Heroes[heroes[id]].mind, nil)
    robot:Initialize(Heroes.equip {
        playerID = id, name = names[id], faction = (id - 1) % 2 + 1, hero = heroes[id], level = 1,
        isRobot = true, aiEnabled = true, strategyLevel = 1,
    }, nil)
end

local function nextNumber()
    lastNumber = lastNumber + 1
    return lastNumber
end

-- The food that monsters drop for the robots. Each carries one flask at most, so no more of them lie about than there are robots.
local function meal()
    local infos = {}
    local areFlasksLeft = RoomStatic.GetFoods(EFoodType.Pickable).Count >= #names
    for _ = 1, 3 do
        local number = nextNumber()
        local food = foods[number % #foods + 1]
        if food ~= Foods.flask or not areFlasksLeft then
            infos[#infos + 1] = { foodID = food, networkID = number }
        end
    end
    return infos
end

-- A random gate at which nobody stands; nil if there is none.
local function freeGate()
    local first = UtilEx.RandomRangeInt(1, #gates)
    for i = first, first + #gates - 1 do
        local gate = gates[i % #gates + 1]
        local place = RoomStatic.FindSceneObject(gate).Transform.Position
        if not UtilEx.FindCharacter(RoomStatic.GetFightableCharacters(), place, 2) then
            return gate
        end
    end
end

function Rivals.SendMonster()
    local gate = freeGate()
    if not gate then
        return -- Called again soon.
    end
    local number = nextNumber()
    local kind = kinds[number % #kinds + 1]
    CharacterHelper.CreateCharacter(kind[1], function(figure)
        CharacterHelper.SetTransform(figure, gate)
        CharacterHelper.SpawnMonster(figure, { monsterID = kind[2], networkID = number, level = 1, faction = monsterSide, showHeadInfo = true, foodInfos = meal() })
    end)
end
