-- The first stage.
require "GameData"
local arrive = require "stages.Arrival"
local Ending = require "stages.Ending"
local FirstSteps = require "stages.FirstSteps"
local Foods = require "tables.FoodIDs"
local Purse = require "stages.Purse"
local Screens = require "stages.Screens"
local Supplies = require "stages.Supplies"
local Tips = require "stages.Tips"

Glade = { darken = Screens.darken }

local hasKey -- for the locked chest
local savings = 15 -- in the locked chest

-- IDs in the tables
local lockedChest, keyItem = 2, 8

-- The monsters of each command: tag, level, count, and what each of them drops.
local waves = {
    [1] = { { "Shroom", 1, 4, coins = 2 } },
    [2] = { { "Shroom", 1, 3, coins = 2 }, { "Boar", 1, 2, coins = 3, food = { Foods.berries } } },
    [3] = { { "Shroom", 2, 5, coins = 2 }, { "Troll", 1, 1, coins = 5, food = { Foods.meat, Foods.meat, Foods.spirit } } },
    [4] = { { "Boar", 2, 3, coins = 3 }, { "Troll", 1, 1, coins = 5, food = { Foods.meat, Foods.meat, Foods.spirit } } },
    [5] = {
        { "Golem", 1, 1, coins = 18, food = { Foods.crown, Foods.meat, Foods.meat }, boss = true },
        { "Shroom", 1, 2, coins = 2, food = { Foods.berries } },
    },
}
local fields = {
    [6] = { Foods.berries, Foods.starFruit, Foods.berries },
    [7] = { Foods.rune },
}
local jars = { { Foods.berries, Foods.meat }, { Foods.key, Foods.berries } } -- by their potIDs
local chest = { Foods.potion, Foods.starFruit, Foods.flask }

local function giveFood(finder, kinds)
    RoomStatic.PlayerDropFood { playerID = finder, foodInfos = Supplies.foodOf(kinds) }
end

function RewardManager.LuaRequestPotReward(request, potID, finder) giveFood(finder, jars[potID]) end

local function holdKey(isHeld)
    hasKey = isHeld
    RoomStatic.FindSceneObject("Key sign"):SetActive(isHeld)
end

function RewardManager.LuaRequestTreasureBoxReward(request, boxID, guid, finder)
    if boxID ~= lockedChest then
        return giveFood(finder, chest)
    end
    holdKey(false)
    Purse.add(savings)
    LuaFunctionHelper.OpenGameTipUI("savings", 4)
end

function LuaFunctionHelper.ContainInventoryItem(item) return item == keyItem and hasKey end

local function onEat(_, eater, _, food)
    if food == Foods.flask then
        LuaFunctionHelper.OpenGameTipUI("flask", 8)
    elseif food == Foods.key then
        holdKey(true)
        LuaFunctionHelper.OpenGameTipUI("key", 8)
    elseif food == Foods.spirit then
        MessengerLuaHelper.Broadcast("TutorialEvent", "Spirit")
    end
end

-- The stage's behaviours call functions of this script by their names.
function LuaFunctionHelper.CallLuaFunc(name)
    return Glade[name]()
end

function LuaFunctionHelper.OpenStageRandomEffectSelect(offer) MessengerLuaHelper.Broadcast("OnEffectsOffered", offer) end

function Glade.begin(panel)
    hasKey = false
    Screens.open(panel, "GLADE_", {
        truths = {
            key = function() return hasKey end,
            flask = function() return RoomStatic.GetSelfPlayer().curPropFoodID == Foods.flask end,
        },
    })
    Supplies.open(waves, fields, { Foods.berries, Foods.meat, Foods.potion, Foods.flask, Foods.starFruit, Foods.key })
    MessengerLuaHelper.AddListener("OnCreatureEatFood", 3, onEat, Supplies)
    arrive("Glade", 1, function(hero)
        Tips.hold(true)
        FirstSteps.teach(hero, "Play/HeroControls", function()
            panel:FindChild("Play/Keys"):SetActive(true)
            Tips.hold(false)
        end)
    end)
end

function Glade.complete()
    Ending.win("Glade", 0, 2.5) -- The last monster falls meanwhile.
end

function Glade.fail()
    Ending.lose("Glade")
end
