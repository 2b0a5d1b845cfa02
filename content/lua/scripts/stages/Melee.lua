-- Everybody against everybody. There is no server: what one would answer stands here, and is the same on every client.
require "GameData"
local Server = require "Server"

Melee = {}

local names = {
    "NAME_ASH", "NAME_BRAM", "NAME_CLEO", "NAME_DORA", "NAME_ENNO", "NAME_FAY", "NAME_GIL", "NAME_HEDDA", "NAME_IVO", "NAME_JUNA",
}

-- Who stands at which place of the scene; they repeat.
local heroes = { "Knight", "Mage", "Ranger", "Knight" }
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

-- A robot also stands in for a person who isn't there.
local function join(fighter, id, isPerson, name)
    local hero = heroes[(id - 1) % #heroes + 1]
    fighter:SetupRobotAI(Heroes[hero].mind, nil)
    fighter:UnintUI()
    fighter:Initialize(Heroes.equip {
        playerID = id, slotIndex = id - 1, name = name or names[id], faction = id, hero = hero, level = 1,
        moveSpeed = not isPerson and 38000 or nil, scaleFactorForCameraDis = 0.7,
        isRobot = not isPerson, aiEnabled = not isPerson, strategyLevel = 1,
    }, nil)
    fighter.isFloatingCharInfoEnabled = true
    fighter:InitUI() -- With the name over its head, which nobody knew until now.
end

-- Whoever falls leaves something to eat.
function Melee.onFall(id)
    RoomStatic.PlayerDropFood { playerID = id, foodInfos = foodOf { meat } }
end

local function enter(self)
    RoomStatic.SetSelfPlayerID(self)
    RoomStatic.InitRoom { battleConfig = "Melee" }
    RoomStatic.SetStatusRawData { stageID = 3, stageLevel = 1 }
end

local function begin()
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

local function placeOf(hero)
    for place, each in ipairs(heroes) do
        if each == hero then
            return place
        end
    end
    return 1
end

-- The player takes the place of his hero.
function Melee.beginAlone(fighters)
    local self = placeOf(Server.player().hero)
    enter(self)
    for i = 0, fighters.Length - 1 do
        join(fighters[i], i + 1, i + 1 == self, i + 1 == self and Server.player().name)
    end
    begin()
end

function Melee.beginWithoutPeople(fighters)
    enter(0)
    for i = 0, fighters.Length - 1 do
        join(fighters[i], i + 1, false)
    end
    begin()
end

-- The first places belong to people, the others to robots.
function Melee.beginTogether(fighters, people, self)
    enter(self)
    for i = 0, fighters.Length - 1 do
        join(fighters[i], i + 1, i < people)
    end
    begin()
end

-- To the map, unless the game began with this scene.
function Melee.leave(stage)
    local places = package.loaded.Places
    if places then
        places.leave()
    else
        stage:Restart()
    end
end
