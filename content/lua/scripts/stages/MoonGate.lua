-- The second stage: an old town, and the same place when it was young. Alone there is no server: what one would answer
-- stands here.
require "GameData"
local arrive = require "stages.Arrival"
local Ending = require "stages.Ending"
local Screens = require "stages.Screens"

MoonGate = {}

local monsterFaction = 100
local nextID = 100
local gold = 100 -- for the victory
local second = 10000 -- of the battle's clock
local hero, time

-- What each command of the stage brings: monster, level, how many.
local waves = {
    [1] = { { 5, 2, 4 } },
    [2] = { { 8, 2, 2 }, { 9, 2, 2 } },
    [3] = { { 6, 3, 4 }, { 8, 2, 1 }, { 10, 2, 1 } },
    [4] = { { 7, 1, 1, boss = true } },
}

-- What lies about: the food's id, for each place.
local foods = {
    [5] = { 1, 1, 4 },
    [6] = { 4, 1, 4 },
}

local function foodsOf(ids)
    local infos = {}
    for i, foodID in ipairs(ids) do
        nextID = nextID + 1
        infos[i] = { foodID = foodID, networkID = nextID }
    end
    return infos
end

local function monstersOf(wave)
    local infos = {}
    for _, group in ipairs(wave) do
        for _ = 1, group[3] do
            nextID = nextID + 1
            infos[#infos + 1] = {
                monsterID = group[1], level = group[2], strategyLevel = 1, networkID = nextID, faction = monsterFaction,
                showHeadInfo = true, isBoss = group.boss and 1,
            }
        end
    end
    return infos
end

function LuaFunctionHelper.PreloadRoomData(route, message, answer)
    CharacterHelper.ReceiveRoomPreloadData {
        preloadMonsterInfos = {
            { monsterID = 5, count = 4 }, { monsterID = 6, count = 4 }, { monsterID = 7, count = 1 }, { monsterID = 8, count = 2 },
            { monsterID = 9, count = 2 }, { monsterID = 10, count = 1 },
        },
        preloadFoodInfos = { { foodID = 1, count = 3 }, { foodID = 4, count = 3 } },
    }
end

function LuaFunctionHelper.StrictlyMonitorNetRequest(route, handlerID, commandID)
    if foods[commandID] then
        CharacterHelper.ReceiveRoomCommand {
            handlerID = handlerID, commandType = 5, foodData = { foodInfos = foodsOf(foods[commandID]) },
        }
    else
        CharacterHelper.ReceiveRoomCommand {
            handlerID = handlerID, commandType = 1, monsterData = { monsterInfos = monstersOf(waves[commandID]) },
        }
    end
end

-- The parts of the stage call functions of the stage by their names.
function LuaFunctionHelper.CallLuaFunc(name)
    return MoonGate[name]()
end

function MoonGate.nightfall()
    MessengerLuaHelper.Broadcast("OnStageEvent", "Night")
end

-- The mist bites whoever stays in it.
local function onCircle(playerID, change)
    if playerID ~= hero.playerID then
        return
    end
    if change == 0 then
        hero:AddStatusEffect("Mist", hero.SceneObject)
    else
        hero:RemoveStatusEffect("Mist")
    end
end

-- Until the stage has ended or was left.
local function countTime(player)
    if not player.IsDestroyed and not RoomStatic.status.isBattleEnded then
        time = time + 1
        RoomStatic.OnStageTimeChanged(time)
        TimeInfoManager.StartLTimer(second, 0, function() countTime(player) end)
    end
end

local function finish()
    RoomStatic.OnStageEnded()
    RoomStatic.OnBattleResult()
    return Screens.close()
end

function MoonGate.complete()
    Ending.win(finish(), "MoonGate", gold)
    RoomStatic.PlayWinCamera(nil)
end

function MoonGate.fail()
    Ending.lose(finish(), "MoonGate")
end

function MoonGate.begin(panel)
    time = 0
    Screens.open(panel, "MOONGATE_")
    MessengerLuaHelper.RemoveListenersByReceiver(MoonGate)
    MessengerLuaHelper.AddListener("OnSelfInCircle", 2, function(_, ...) onCircle(...) end, MoonGate)
    arrive("MoonGate", 2, 2, function(player)
        hero = player
        TimeInfoManager.StartLTimer(second, 0, function() countTime(player) end)
    end)
end
