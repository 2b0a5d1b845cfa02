-- Everybody against everybody. There is no server: what one would answer stands here, and is the same on every client.
require "GameData"

Melee = {}

local names = { "Ash", "Bram", "Cleo", "Dora", "Enno", "Fay", "Gil", "Hedda", "Ivo", "Juna" }
local nextID = 100

-- By their numbers in the tables.
local berries, meat, starFruit, potion, crown = 1, 2, 3, 4, 6

-- What lies about: the food's id, for each place of a command.
local fields = {
    [1] = { berries, berries, starFruit, potion },
    [2] = { crown },
}

local function foodOf(kinds)
    local infos = {}
    for i, kind in ipairs(kinds) do
        nextID = nextID + 1
        infos[i] = { foodID = kind, networkID = nextID }
    end
    return infos
end

function LuaFunctionHelper.PreloadRoomData(route, message, answer)
    local foods = {}
    for _, kind in ipairs { berries, meat, starFruit, potion, crown } do
        foods[#foods + 1] = { foodID = kind, count = 4 }
    end
    CharacterHelper.ReceiveRoomPreloadData { preloadFoodInfos = foods }
end

function LuaFunctionHelper.StrictlyMonitorNetRequest(route, handlerID, commandID)
    CharacterHelper.ReceiveRoomCommand { handlerID = handlerID, commandType = 5, repeatable = 1, foodData = { foodInfos = foodOf(fields[commandID]) } }
end

local function nameOf(id, people, self)
    if id == self then
        return "You"
    end
    return id <= people and "Player " .. id or names[id]
end

-- The first places belong to people, the others to robots. A robot also stands in for a person who isn't there.
local function join(fighter, id, people, self)
    local isRobot = id > people
    SkillDataManager.InitPlayerSkillCache(id, Heroes.Knight)
    if isRobot or people > 1 then
        fighter:SetupRobotAI(nil, nil)
    end
    fighter:Initialize({
        playerID = id, slotIndex = id - 1, name = nameOf(id, people, self), faction = id, hero = "Knight", level = 1, skillIDs = { 1101 },
        maxHP = 500, maxSP = 100, attack = 50, moveSpeed = isRobot and 38000 or 45000, scaleFactorForCameraDis = 0.7,
        isRobot = isRobot, aiEnabled = isRobot, strategyLevel = 1,
    }, nil)
    fighter.isFloatingCharInfoEnabled = true
end

-- Whoever falls leaves something to eat.
function Melee.onFall(id)
    RoomStatic.PlayerDropFood { playerID = id, foodInfos = foodOf { meat } }
end

function Melee.begin(fighters, people, self)
    RoomStatic.SetSelfPlayerID(self)
    RoomStatic.InitRoom { battleConfig = "Melee" }
    RoomStatic.SetStatusRawData { stageID = 3, stageLevel = 1 }
    for i = 0, fighters.Length - 1 do
        join(fighters[i], i + 1, people, self)
    end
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

-- To the menu, unless the game began with this scene.
function Melee.leave(stage)
    local places = package.loaded.Places
    if places then
        places.enterMenu()
    else
        stage:Restart()
    end
end
