-- The third stage: three watch fires in a winter night, and an hour to hold out until the sun rises.
require "GameData"
local arrive = require "stages.Arrival"
local Ending = require "stages.Ending"
local Screens = require "stages.Screens"
local Supplies = require "stages.Supplies"

LongNight = {}

local gold = 150 -- for the victory

-- By their numbers in the tables.
local berries, meat, potion = 1, 2, 4

-- What each command of the stage brings: monster, level, how many.
local waves = {
    [1] = { { "Puffball", 2, 3 } },
    -- Who watches over the fires in the west, the east and the north.
    [2] = { { "Wisp", 3, 3 }, { "Shroom", 3, 2 } },
    [3] = { { "ShadeGuard", 2, 1 }, { "ShadeArcher", 3, 2 } },
    [4] = { { "Troll", 3, 1 }, { "Boar", 3, 1 }, { "Shroom", 3, 2 } },
    -- The last hour, by its quarters.
    [5] = { { "Wisp", 3, 5 }, { "Shroom", 3, 3 } },
    [6] = { { "Boar", 3, 3 }, { "ShadeArcher", 3, 2 } },
    [10] = { { "Captain", 2, 1 }, { "Puffball", 3, 2 } },
    [7] = { { "ShadeGuard", 3, 1 }, { "ShadeHealer", 2, 1 }, { "Wisp", 3, 3 } },
}

-- What lies by the fires: the food's id, for each place.
local fields = {
    [8] = { potion, meat, meat },
    [9] = { meat, potion, potion },
}

-- What the parts of the stage call by its name is an event of the sky.
function LuaFunctionHelper.CallLuaFunc(name)
    MessengerLuaHelper.Broadcast("OnStageEvent", name)
end

function LongNight.begin(panel)
    Screens.open(panel, "LONGNIGHT_", { watchers = true, hold = true, hold3 = true, hold2 = true, hold1 = true })
    Supplies.open(waves, fields)
    arrive("LongNight", 4, 3)
end

function LongNight.complete()
    Ending.win(Screens.close(), "LongNight", gold)
end

function LongNight.fail()
    Ending.lose(Screens.close(), "LongNight")
end
