-- The first stage. Alone there is no server: what one would answer stands here.
require "GameData"

Glade = {}

-- Knows the blade, and has yet to learn the rest.
Heroes.Squire = { skillIDs = Heroes.Knight.skillIDs, attackIDs = Heroes.Knight.attackIDs, runAttackIDs = Heroes.Knight.runAttackIDs, passives = {} }

local playerFaction, monsterFaction = 1, 100
local nextID = 100

-- What each command of the stage brings: monster, level, how many.
local waves = {
    [1] = { { 1, 1, 4 } },
    [2] = { { 1, 2, 5 }, { 2, 1, 1 } },
    [3] = { { 1, 3, 4 }, { 2, 2, 1 }, { 2, 3, 1, boss = true } },
}

local function monstersOf(wave)
    local infos = {}
    for _, group in ipairs(wave) do
        for _ = 1, group[3] do
            nextID = nextID + 1
            infos[#infos + 1] = {
                monsterID = group[1], level = group[2], strategyLevel = group[2] - 1, networkID = nextID, faction = monsterFaction, showHeadInfo = true,
                isBoss = group.boss and 1,
            }
        end
    end
    return infos
end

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
    CharacterHelper.ReceiveRoomPreloadData { preloadMonsterInfos = infos }
end

function LuaFunctionHelper.StrictlyMonitorNetRequest(route, handlerID, commandID)
    CharacterHelper.ReceiveRoomCommand {
        handlerID = handlerID, commandType = 1, monsterData = { monsterInfos = monstersOf(waves[commandID]) },
    }
end

function Glade.begin(hero)
    SkillDataManager.InitPlayerSkillCache(1, Heroes.Squire)
    RoomStatic.SetSelfPlayerID(1)
    RoomStatic.InitRoom { battleConfig = "Glade" }
    RoomStatic.SetStatusRawData { stageID = 1, stageLevel = 1, mapIndicatorEnabled = true }
    hero:Initialize({
        playerID = 1, hero = "Squire", name = "Knight", skillIDs = { 1101 }, level = 1, faction = playerFaction,
        maxHP = 600, maxSP = 100, attack = 80, moveSpeed = 45000, scaleFactorForCameraDis = 0.6,
    }, nil)
    hero.isFloatingCharInfoEnabled = true
    RoomStatic.Preload(function()
        RoomStatic.FirstLoadBegin(function()
            MessengerLuaHelper.Broadcast("LoadingTasksAllDone")
            GameMainCamera.Instance.startFollow = true
            MessengerLuaHelper.Broadcast("LoadingCompleted")
            RoomStatic.Begin()
            MessengerLuaHelper.Broadcast("OnBattleStart")
        end)
    end)
end

function Glade.complete()
    MessengerLuaHelper.Broadcast("OnShowBattleUI", false)
    RoomStatic.OnStageEnded()
    RoomStatic.OnBattleResult()
    RoomStatic.PlayWinCamera(nil)
end
