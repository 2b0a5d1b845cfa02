-- The first stage. Alone there is no server: what one would answer stands here.
require "GameData"
local Ending = require "stages.Ending"
local FirstSteps = require "stages.FirstSteps"

Glade = {}

-- Knows the blade, and has yet to learn the rest.
Heroes.Squire = { skillIDs = Heroes.Knight.skillIDs, attackIDs = Heroes.Knight.attackIDs, runAttackIDs = Heroes.Knight.runAttackIDs, passives = {} }

local playerFaction, monsterFaction = 1, 100
local nextID = 100

-- By their numbers in the tables.
local berries, meat, starFruit, potion, crown, rune = 1, 2, 3, 4, 6, 7
local coin = 1

-- What each command of the stage brings: monster, level, how many, and what each of them leaves.
local waves = {
    [1] = { { 1, 1, 4, coins = 2 } },
    [2] = { { 1, 2, 5, coins = 2 }, { 2, 1, 1, coins = 5, food = { meat } } },
    [3] = { { 1, 3, 4, coins = 3 }, { 2, 2, 1, coins = 5, food = { meat } }, { 2, 3, 1, coins = 12, food = { crown, meat, meat }, boss = true } },
}
local fields = {
    [4] = { berries, starFruit, berries },
    [5] = { rune },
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
    for monsterID = 1, 2 do
        infos[monsterID] = { monsterID = monsterID, count = most[monsterID] }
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

function Glade.begin(hero, panel)
    ending = panel:FindChild("End")
    SkillDataManager.InitPlayerSkillCache(1, Heroes.Squire)
    RoomStatic.SetSelfPlayerID(1)
    RoomStatic.InitRoom { battleConfig = "Glade" }
    RoomStatic.SetStatusRawData { stageID = 1, stageLevel = 1, mapIndicatorEnabled = true }
    hero:Initialize({
        playerID = 1, hero = "Squire", name = "Knight", skillIDs = { 1101 }, level = 1, faction = playerFaction,
        maxHP = 800, maxSP = 100, attack = 80, moveSpeed = 45000, scaleFactorForCameraDis = 0.6,
    }, nil)
    hero.isFloatingCharInfoEnabled = true
    RoomStatic.Preload(function()
        RoomStatic.FirstLoadBegin(function()
            MessengerLuaHelper.Broadcast("LoadingTasksAllDone")
            GameMainCamera.Instance.startFollow = true
            MessengerLuaHelper.Broadcast("LoadingCompleted")
            RoomStatic.Begin()
            MessengerLuaHelper.Broadcast("OnBattleStart")
            FirstSteps.teach(hero, "Play/HeroControls")
        end)
    end)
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
