-- The fourth stage, a year in one evening: a harvest, a herd, a shadow knight, and a late spring.
require "GameData"
local arrive = require "stages.Arrival"
local Ending = require "stages.Ending"
local Foods = require "tables.FoodIDs"
local Growth = require "stages.Growth"
local Screens = require "stages.Screens"
local Server = require "Server"
local Supplies = require "stages.Supplies"

Trials = {}

local gold = 200 -- for the victory
local wisp = 6 -- its ID in the tables

-- The monsters of each command: tag, level, count.
local waves = {
    [2] = { { "Boar", 3, 4 } },
    [3] = { { "Shroom", 3, 6 } },
    [4] = { { "Shadow", 3, 1, boss = true } },
    [5] = { { "Wisp", 3, 5 } },
    [9] = { { "Wisp", 4, 5, strategy = 3 }, { "Wisp", 5, 2, strategy = 3 } },
    [10] = { { "Shroom", 1, 1, coins = 30 } },
}

-- The food of each command: an ID for each place.
local fields = {
    [1] = { Foods.starApple },
    [6] = { Foods.potion },
    [7] = { Foods.crown },
    [8] = { Foods.potion },
}
local platesEnds = { "At the crown", "At the potion", "Nowhere" }
local chest = { Foods.berries, Foods.crown, Foods.potion }

local function isPotionThere()
    local foods = RoomStatic.GetFoods()
    for i = 0, foods.Count - 1 do
        if foods[i].foodID == Foods.potion then
            return true
        end
    end
    return false
end

local function isAutumn(task) return task == "herd" end
local function isWinter(task) return task == "shadow" end
local function areWispsThere(task) return isWinter(task) and Screens.isThere(wisp) end

-- Whether tips are still true.
local truths = { meal = isPotionThere, purse = isAutumn, struck = isAutumn, friend = isWinter, lantern = areWispsThere }

-- The second plate leads to a random place. The others have one destination.
function LuaFunctionHelper.GetRandomRegion()
    local plate = RoomStatic.FindSceneObject("To winter")
    if plate and plate.ActiveSelf then
        return plate:FindChild(platesEnds[UtilEx.RandomRangeInt(1, #platesEnds)])
    end
end

-- Creates an ally of another class than the player.
function LuaFunctionHelper.CreateLocalRobot(robotID, created)
    local hero = Server.player().hero == "Ranger" and "Knight" or "Ranger"
    CharacterHelper.CreateCharacter("Fighters/" .. hero, function(figure)
        local friend = Tarvex.LuaHelper.GetComponent(figure, "Player")
        friend:SetupRobotAI(Heroes[hero].mind, nil)
        friend:Initialize(Growth.begin(Heroes.equip {
            playerID = 1 + robotID, name = "NAME_FAY", hero = hero, faction = 1, isRobot = true, aiEnabled = true, strategyLevel = 1,
        }), nil)
        friend.isFloatingCharInfoEnabled = true
        created(figure)
    end)
end

-- The scene's parts call functions of this table by their names.
function LuaFunctionHelper.CallLuaFunc(name)
    return Trials[name]()
end

-- Called when the herd is in the ring: the shrooms join the players' side, so that they stop attacking. They lose the red
-- ring of an opponent, their bars get a friend's colour, and nobody is stopped by them: standing around the player, they
-- would shut him in, since he can't strike friends.
function Trials.tame()
    local fighters = RoomStatic.GetFightableCharacters()
    for i = 0, fighters.Count - 1 do
        local shroom = fighters[i]
        if CharacterHelper.IsMonster(shroom) then
            shroom.faction = 1
            shroom:EnableCollider(false)
            if shroom.factionEffect then
                shroom.factionEffect:SetActive(false)
            end
            MessengerLuaHelper.Broadcast("OnCharacterNameChanged", shroom)
        end
    end
end

function RewardManager.LuaRequestTreasureBoxReward(request, boxID, guid, finder)
    RoomStatic.PlayerDropFood { playerID = finder, foodInfos = Supplies.foodOf(chest) }
end

function Trials.begin(panel)
    local fruits = 6
    Screens.open(panel, "TRIALS_", {
        fights = { shadow = true, frost = true }, counts = { harvest = function() return fruits end }, truths = truths,
    })
    Supplies.open(waves, fields, chest)
    MessengerLuaHelper.AddListener("OnCreatureEatFood", 3, function(_, eater, food, kind)
        if kind == Foods.starApple then
            fruits = fruits - 1
            if fruits > 0 then
                LuaFunctionHelper.OpenTaskAimUI("harvest")
            end
        end
    end, Supplies)
    arrive("Trials", 5)
end

function Trials.complete()
    Ending.win("Trials", gold, 1.2) -- The food from the chest appears meanwhile.
end

function Trials.fail()
    Ending.lose("Trials")
end
