-- A free-for-all battle. There is no server: its answers are calculated here, the same on every client.
require "GameData"
local Foods = require "tables.FoodIDs"
local Growth = require "stages.Growth"
local Runes = require "stages.Runes"
local open = require "stages.Opening"
local Server = require "Server"
local Supplies = require "stages.Supplies"

Melee = {}

local names = {
    "NAME_ASH", "NAME_BRAM", "NAME_CLEO", "NAME_DORA", "NAME_ENNO", "NAME_FAY", "NAME_GIL", "NAME_HEDDA", "NAME_IVO", "NAME_JUNA",
}

-- The heroes by their places in the scene, repeated.
local heroes = { "Knight", "Mage", "Ranger" }

-- The food of each command: an ID for each place.
local fields = {
    [1] = { Foods.berries, Foods.berries, Foods.starFruit, Foods.potion },
    [2] = { Foods.crown },
    [3] = { Foods.comets, Foods.frostblade, Foods.splinters },
}

-- How near one has to come to see who hides in tall grass.
local sight = 4

local function heroAt(place)
    return heroes[(place - 1) % #heroes + 1]
end

-- Sets up a robot or a person. A robot's AI takes over from a person who is missing.
local function join(fighter, id, isPerson, name)
    local hero = heroAt(id)
    fighter:SetupRobotAI(Heroes[hero].mind, nil)
    fighter:UnintUI()
    fighter:Initialize(Growth.begin(Heroes.equip {
        playerID = id, slotIndex = id - 1, name = name or names[id], faction = id, hero = hero,
        scaleFactorForCameraDis = 0.7, isRobot = not isPerson, aiEnabled = not isPerson, strategyLevel = 1,
    }), nil)
    fighter.playerData.careerID, fighter.playerData.eyeSightDis = Heroes[hero].careerID, sight
    fighter.isFloatingCharInfoEnabled = true
    fighter:InitUI() -- Again, since the name has only just been set.
end

-- The player who wears the crown, whom all others hunt; 0 for none.
local bearer

local function crownGoesTo(id)
    bearer = id
    MessengerLuaHelper.Broadcast("OnDevilsChanged", tostring(id))
    MessengerLuaHelper.Broadcast("OnPlayerBecomeCrown", id)
end

local function onEat(_, id, _, food)
    if food == Foods.crown then
        crownGoesTo(id)
    end
    Runes.onEat(id, food, { Foods.meat, Foods.berries })
end

-- A player who dies drops meat, and the crown if they wear it.
function Melee.onFall(id)
    RoomStatic.PlayerDropFood { playerID = id, foodInfos = Supplies.foodOf { Foods.meat, id == bearer and Foods.crown or nil } }
    if id == bearer then
        crownGoesTo(0)
    end
end

function Melee.onNextRound(winner)
    for id = 1, #names do
        RoomStatic.GetPlayer(id).playerData.luaData.titleName = id == winner and "MELEE_CHAMPION" or ""
        Growth.beginAnew(id)
    end
    if bearer ~= 0 then
        crownGoesTo(bearer) -- Who wears it keeps it, and is announced again.
    end
end

local function enter(self)
    Supplies.open({}, fields, { Foods.meat })
    MessengerLuaHelper.AddListener("OnCreatureEatFood", 3, onEat, Supplies)
    bearer = 0
    RoomStatic.SetSelfPlayerID(self)
    RoomStatic.InitRoom { battleConfig = "Melee" }
    RoomStatic.SetStatusRawData { stageID = 3, stageLevel = 1, isFullMapBattle = true, autoSwitchCameraToPlayer = true }
end

-- The places with the player's hero.
local function places()
    local found = {}
    for place = 1, #names do
        if heroAt(place) == Server.player().hero then
            found[#found + 1] = place
        end
    end
    return found
end

-- The data that other players need: the player's name and suitable places.
function Melee.introduce()
    return Server.typedName(), places()
end

function Melee.beginAlone(fighters)
    local self = places()[1]
    enter(self)
    for i = 0, fighters.Length - 1 do
        join(fighters[i], i + 1, i + 1 == self, i + 1 == self and Server.player().name)
    end
    open()
end

function Melee.beginWithoutPeople(fighters)
    enter(0)
    for i = 0, fighters.Length - 1 do
        join(fighters[i], i + 1, false)
    end
    open()
end

-- Each place may get a person at any time, and then has that person's name.
function Melee.beginTogether(fighters, self)
    enter(self)
    for i = 0, fighters.Length - 1 do
        join(fighters[i], i + 1, true)
    end
    open()
end

-- Leads back to the map, unless this scene was opened by itself.
function Melee.leave(stage)
    local places = package.loaded.Places
    if places then
        places.leave()
    else
        stage:Restart()
    end
end
