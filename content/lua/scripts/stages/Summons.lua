-- The ruins: monsters with special abilities, and helpers that the hero can call.
require "GameData"
local arrive = require "stages.Arrival"
local Ending = require "stages.Ending"
local Foods = require "tables.FoodIDs"
local Screens = require "stages.Screens"
local Supplies = require "stages.Supplies"

Summons = {}

local gold = 120 -- for the victory
local helper = 3 -- ID in the tables
local helperRadius = 0.45
local lastHelper

-- The monsters of each command: tag, level, count, and what each of them drops.
local waves = {
    [1] = { { "Shroom", 1, 2 } },
    [2] = { { "Shroom", 1, 2 }, { "Twincap", 1, 1 } },
    [3] = { { "Troll", 1, 1, food = { Foods.meat } }, { "CrownThief", 1, 1, food = { Foods.crown } }, { "Shroom", 1, 1 } },
    [4] = { { "Captain", 1, 1, food = { Foods.meat } } },
    [5] = { { "Golem", 1, 1, boss = true }, { "Troll", 1, 1, food = { Foods.meat } } },
}

function RewardManager.LuaRequestPotReward(request, potID, finder)
    RoomStatic.PlayerDropFood { playerID = finder, foodInfos = Supplies.foodOf { Foods.meat } }
end

function Summons.begin(panel)
    lastHelper = 10000
    Screens.open(panel, "SUMMONS_")
    Supplies.open(waves, {}, { Foods.meat })
    arrive("Summons", 6, function(hero)
        hero:AddStatusEffect("Leader", hero.SceneObject)
        hero.statusEffectOnRelive = "Leader"
    end)
end

-- Positions around the hero, so that the helpers don't overlap.
local sides = { { 1.2, 0 }, { -1.2, 0 }, { 0, -1.2 } }

-- Sends the client the reply that a server would give. Beside a wall the helper comes to the hero's own place.
function Summons.callHelper()
    lastHelper = lastHelper + 1
    local hero, side = CharacterHelper.GetPlayerPosition(1), sides[lastHelper % #sides + 1]
    local place = hero + Lockstep.Math.LVector3(side[1], 0, side[2])
    if not KvCharacterMoveAgent.HasRoom(place, hero, helperRadius) then
        place = hero
    end
    CharacterHelper.ReceivePuppetRequest {
        ownerNetworkID = 1, puppetID = helper, puppetNetworkID = lastHelper, dieWithOwner = 1,
        posX = place.x:ToFloat(), posY = place.y:ToFloat(), posZ = place.z:ToFloat(),
    }
end

function Summons.complete()
    Ending.win("Summons", gold, 4)
end

function Summons.fail()
    Ending.lose("Summons")
end
