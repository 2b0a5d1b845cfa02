-- The second stage: an old town, and the same town in the past.
require "GameData"
local arrive = require "stages.Arrival"
local Ending = require "stages.Ending"
local Foods = require "tables.FoodIDs"
local Purse = require "stages.Purse"
local Screens = require "stages.Screens"
local Supplies = require "stages.Supplies"

MoonGate = { darken = Screens.darken }

local gold = 100 -- for the victory
local guardsGold = 20 -- in the guards' chest
local hero, time, isInMist, isTooLate

-- The monsters of each command: tag, level, count.
local waves = {
    [1] = { { "Boar", 2, 4 } },
    [2] = { { "ShadeGuard", 2, 2 }, { "ShadeArcher", 2, 2 } },
    [3] = { { "Wisp", 3, 4 }, { "ShadeGuard", 2, 1 }, { "ShadeHealer", 2, 1 } },
    [4] = { { "Warden", 1, 1, boss = true, strategy = 1 } },
    [8] = { { "Barricade", 1, 1, food = { Foods.potion, Foods.potion, Foods.spirit } } },
}

-- The food of each command: an ID for each place.
local fields = {
    [5] = { Foods.berries, Foods.berries, Foods.potion },
    [6] = { Foods.potion, Foods.berries, Foods.potion },
    [7] = { Foods.meat, Foods.potion, Foods.meat },
}

-- The stage's behaviours call functions of this script by their names.
function LuaFunctionHelper.CallLuaFunc(name)
    return MoonGate[name]()
end

function RewardManager.LuaRequestTreasureBoxReward(request, boxID, guid)
    Purse.add(guardsGold)
    RoomStatic.FindSceneObject("Chest sign"):SetActive(false)
    LuaFunctionHelper.OpenGameTipUI("chest", 4)
end

function MoonGate.nightfall()
    MessengerLuaHelper.Broadcast("OnStageEvent", "Night")
end

-- The mist has covered the square.
function MoonGate.drown()
    isTooLate = true
end

local function onCircle(playerID, change)
    if playerID == hero.playerID then
        isInMist = change == 0
    end
end

-- The mist damages the hero. The effect also has to be added again after a revival, since death removes it. Its source is
-- the square, not the hero.
local function bite(player)
    if RoomStatic.status.isBattleEnded then
        return
    end
    if not isInMist or player.isDead then
        player:RemoveStatusEffect("Mist")
    elseif not player:ContainsStatusEffect("Mist") then
        player:AddStatusEffect("Mist", RoomStatic.FindSceneObject("Square"))
    end
    SimulatedWork.InStepAfter(player, 0.2, function() bite(player) end)
end

-- Counts the seconds until the stage has ended.
local function countTime(player)
    if not RoomStatic.status.isBattleEnded then
        time = time + 1
        RoomStatic.OnStageTimeChanged(time)
        SimulatedWork.InStepAfter(player, 1, function() countTime(player) end)
    end
end

function MoonGate.begin(panel)
    time, isInMist, isTooLate = 0, false, false
    Screens.open(panel, "MOONGATE_", {
        fights = { ambush = true, guards = true, wisps = true, warden = true },
        truths = { boars = function(task) return task == "ambush" end },
    })
    Supplies.open(waves, fields)
    MessengerLuaHelper.AddListener("OnSelfInCircle", 2, function(_, ...) onCircle(...) end, Supplies)
    arrive("MoonGate", 2, function(player)
        hero = player
        bite(player)
        SimulatedWork.InStepAfter(player, 1, function() countTime(player) end)
    end)
end

function MoonGate.complete()
    Ending.win("MoonGate", gold, 2.5) -- The Warden falls meanwhile.
end

function MoonGate.fail()
    Ending.lose("MoonGate", isTooLate and "MOONGATE_DROWNED")
end
