-- The third stage: the player has to relight three watch fires in a winter night and hold out until sunrise.
require "GameData"
local arrive = require "stages.Arrival"
local Ending = require "stages.Ending"
local Foods = require "tables.FoodIDs"
local Screens = require "stages.Screens"
local Supplies = require "stages.Supplies"

LongNight = {}

local gold = 150 -- for the victory

-- The monsters of each command: tag, level, count.
local waves = {
    [1] = { { "Puffball", 2, 3 } },
    -- The guards of the fires in the west, the east and the north.
    [2] = { { "Wisp", 3, 3 }, { "Shroom", 3, 2 } },
    [3] = { { "ShadeGuard", 2, 1 }, { "ShadeArcher", 3, 2 } },
    [4] = { { "Troll", 3, 1 }, { "Boar", 3, 1 }, { "Shroom", 3, 2 } },
    -- The waves of the last hour.
    [5] = { { "Wisp", 4, 5 }, { "Shroom", 3, 3 } },
    [6] = { { "Boar", 4, 3 }, { "ShadeArcher", 3, 2 } },
    [10] = { { "NightCaptain", 2, 1 }, { "Puffball", 3, 2 } },
    [7] = { { "ShadeGuard", 3, 1 }, { "ShadeHealer", 2, 1 }, { "Wisp", 3, 3 } },
}

-- The food at the fires, by command: an ID for each place.
local fields = {
    [8] = { Foods.potion, Foods.meat, Foods.meat },
    [9] = { Foods.meat, Foods.potion, Foods.potion },
}

-- The stage's behaviours call this with the name of an event, which the sky reacts to.
function LuaFunctionHelper.CallLuaFunc(name)
    MessengerLuaHelper.Broadcast("OnStageEvent", name)
end

function LongNight.begin(panel)
    Screens.open(panel, "LONGNIGHT_", { fights = { watchers = true, hold = true, hold3 = true, hold2 = true, hold1 = true } })
    Supplies.open(waves, fields)
    arrive("LongNight", 4)
end

function LongNight.complete()
    Ending.win("LongNight", gold, 3.9) -- Until the camera is back from the sun.
end

function LongNight.fail()
    Ending.lose("LongNight")
end
