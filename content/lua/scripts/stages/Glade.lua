-- The first stage. Alone there is no server: what one would answer stands here.
require "GameData"
local arrive = require "stages.Arrival"
local Ending = require "stages.Ending"
local FirstSteps = require "stages.FirstSteps"

Glade = {}

local monsterFaction = 100
local nextID = 100

-- By their numbers in the tables.
local berries, meat, starFruit, potion, crown, rune = 1, 2, 3, 4, 6, 7
local coin = 1

-- What each command of the stage brings: monster, level, how many, and what each of them leaves.
local waves = {
    [1] = { { 1, 1, 4, coins = 2 } },
    [2] = { { 1, 1, 3, coins = 2 }, { 5, 1, 2, coins = 3, food = { berries } } },
    [3] = { { 1, 2, 5, coins = 2 }, { 2, 1, 1, coins = 5, food = { meat, meat } } },
    [4] = { { 5, 2, 3, coins = 3 }, { 2, 1, 1, coins = 5, food = { meat, meat } } },
    [5] = { { 3, 1, 1, coins = 18, food = { crown, meat, meat }, boss = true }, { 1, 1, 2, coins = 2, food = { berries } } },
}
local fields = {
    [6] = { berries, starFruit, berries },
    [7] = { rune },
}
local jar = { berries, meat }
local chest = { potion, starFruit, potion }

local gold = 0
local ending

local function newID()
    nextID = nextID + 1
    return nextID
end

local function foodOf(kinds)
    local infos = {}
    for i, kind in ipairs(kinds or {}) do
        infos[i] = { foodID = kind, networkID = newID() }
    end
    return infos
end

local function coinsOf(count)
    local infos = {}
    for i = 1, count do
        infos[i] = { rewardID = coin, rewardGuid = newID() }
    end
    return { rewardItemInfos = infos }
end

local function monstersOf(wave)
    local infos = {}
    for _, group in ipairs(wave) do
        for _ = 1, group[3] do
            infos[#infos + 1] = {
                monsterID = group[1], level = group[2], strategyLevel = group[2] - 1, networkID = newID(), faction = monsterFaction, showHeadInfo = true,
                isBoss = group.boss and 1, rewardData = coinsOf(group.coins), foodInfos = foodOf(group.food),
            }
        end
    end
    return infos
end

local function findFood(kinds)
    RoomStatic.PlayerDropFood { playerID = 1, foodInfos = foodOf(kinds) }
end

function RewardManager.LuaRequestPickingReward(rewardID, guid)
    gold = gold + 1
    MessengerLuaHelper.Broadcast("OnGoldChanged", gold)
end

function RewardManager.LuaRequestPotReward(request, potID) findFood(jar) end
function RewardManager.LuaRequestTreasureBoxReward(request, boxID, guid) findFood(chest) end

function LuaFunctionHelper.PreloadRoomData(route, message, answer)
    local most = {}
    for _, wave in pairs(waves) do
        for _, group in ipairs(wave) do
            most[group[1]] = math.max(most[group[1]] or 0, group[3])
        end
    end
    local infos = {}
    for monsterID, count in pairs(most) do
        infos[#infos + 1] = { monsterID = monsterID, count = count }
    end
    local foods = {}
    for _, kind in ipairs { berries, meat, starFruit, potion, crown, rune } do
        foods[#foods + 1] = { foodID = kind, count = 4 }
    end
    CharacterHelper.ReceiveRoomPreloadData { preloadMonsterInfos = infos, preloadFoodInfos = foods }
    RewardManager.PreloadRewardPrefabs()
end

function LuaFunctionHelper.StrictlyMonitorNetRequest(route, handlerID, commandID)
    if waves[commandID] then
        CharacterHelper.ReceiveRoomCommand { handlerID = handlerID, commandType = 1, monsterData = { monsterInfos = monstersOf(waves[commandID]) } }
    else
        CharacterHelper.ReceiveRoomCommand { handlerID = handlerID, commandType = 5, repeatable = 1, foodData = { foodInfos = foodOf(fields[commandID]) } }
    end
end

function LuaFunctionHelper.OpenStageRandomEffectSelect(offer) MessengerLuaHelper.Broadcast("OnEffectsOffered", offer) end

function Glade.begin(panel)
    ending = panel:FindChild("End")
    arrive("Glade", 1, 1, function(hero) FirstSteps.teach(hero, "Play/HeroControls") end)
end

function Glade.complete()
    -- Nothing that still lies about is lost.
    RoomStatic.SetRewardFreePicking(true)
    MessengerLuaHelper.Broadcast("OnShowBattleUI", false)
    RoomStatic.OnStageEnded()
    RoomStatic.OnBattleResult()
    RoomStatic.PlayWinCamera(nil)
    Ending.win(ending, "Glade", gold)
end

function Glade.fail()
    MessengerLuaHelper.Broadcast("OnShowBattleUI", false)
    RoomStatic.OnStageEnded()
    RoomStatic.OnBattleResult()
    Ending.lose(ending, "Glade")
end
