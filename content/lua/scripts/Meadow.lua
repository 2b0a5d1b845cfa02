-- The meadow behind the lobby, with creatures from the stages that the player has won. They find coins while the player
-- is away, more at higher levels.
local Parts = require "Parts"
local Road = require "Road"
local Server = require "Server"

local Meadow = {}

local tree = 1 -- of the scene's CreatureCardSpawner

local flightTime = 0.4

local place, tags, onGoldChanged, chosen
local isClose = false -- whether the camera is close to a creature

local function figureOf(creature)
    return RoomStatic.FindSceneObject(creature.kind .. "(treeID:" .. tree .. ")")
end

local function showTips(creature)
    HudFloatingText.SetFloatingName(figureOf(creature), "CREATURE_" .. creature.kind:upper())
    local state = creature.coins > 0 and "CREATURE_LEVEL_AND_COINS" or "CREATURE_LEVEL"
    HudFloatingText.SetFloatingTextGuildInfo(figureOf(creature), Tarvex.LuaHelper.GetText(state, creature.level, creature.coins))
    -- Only the selected creature has buttons, since the others move about.
    local isChosen = creature.id == chosen
    UILuaHelper.GetCreatureTipUIRoot(tree, creature.id, function(tips)
        local lesson, find = tips:Find("LevelUpTip").SceneObject, tips:Find("HangupResTip").SceneObject
        lesson:SetActive(isChosen and creature.price ~= nil)
        UILuaHelper.SetGray(lesson, creature.price ~= nil and creature.price > Server.player().gold)
        Parts.label(lesson, "LevelUpTipBg/Text").Text = tostring(creature.price)
        find:SetActive(isChosen and creature.coins > 0)
        Parts.label(find, "Bg/Text").Text = tostring(creature.coins)
    end)
end

local function refresh()
    for _, creature in ipairs(Server.creatures()) do
        showTips(creature)
    end
    onGoldChanged()
end

-- Selects a creature, which then stands still; only one is selected at a time.
local function choose(id)
    if chosen then
        MessengerLuaHelper.Broadcast("OnCancelCreatureClicked", tostring(chosen))
    end
    chosen = id
    refresh()
end

local function lookFromAfar(duration)
    isClose = false
    GameMainCamera.Instance:FreeMoveToInitPos(duration)
end

-- Returns to the view of the whole meadow; false if that was already shown.
function Meadow.lookAround()
    local wasClose = isClose
    if wasClose then
        choose(nil)
        lookFromAfar(flightTime)
    end
    return wasClose
end

local function teach(id)
    if Server.teachCreature(tonumber(id)) then
        choose(nil)
        MessengerLuaHelper.Broadcast("OnCreatureLevelUp", id)
    else
        SoundManager.Instance:PlaySound("Error")
    end
    refresh() -- Even if it was too expensive: another window may have spent the coins.
end

local function collect(id)
    Server.collectCoins(id)
    refresh()
end

local function greet()
    for _, creature in ipairs(Server.creatures()) do
        local figure = figureOf(creature)
        tags:OnAddFloatingText(figure, figure.Transform)
    end
    refresh()
end

local function settle()
    local rows = {}
    for i, creature in ipairs(Server.creatures()) do
        rows[i] = { treeID = tree, creatureID = creature.id, prefabName = "Creatures/" .. creature.kind }
    end
    RoomStatic.LoadCreatureCards(rows, function()
        place:Begin()
        greet()
    end)
    MessengerLuaHelper.AddListener("OnCreatureClicked", 1, function(_, id)
        isClose = true
        choose(id)
    end, Meadow)
    MessengerLuaHelper.AddListener("OnClickCreatureLevelUpUI", 1, function(_, id) teach(id) end, Meadow)
    MessengerLuaHelper.AddListener("OnClickHangUpTip", 2, function(_, id) collect(id) end, Meadow)
end

-- The first call creates the creatures.
function Meadow.open(meadow, displays, goldChanged)
    onGoldChanged = goldChanged
    if place ~= meadow then
        MessengerLuaHelper.RemoveListenersByReceiver(Meadow)
        place, tags, chosen = meadow, Tarvex.LuaHelper.GetComponent(displays, "HudFloatingText"), nil
        settle()
    else
        greet()
    end
    lookFromAfar(0)
    MessengerLuaHelper.Broadcast("OnEnableFingerControl", true)
    Road.resume = refresh -- The language may have been changed in the menu.
end

function Meadow.close()
    Road.resume = nil
    choose(nil)
    for _, creature in ipairs(Server.creatures()) do
        tags:OnRemoveFloatingText(figureOf(creature))
    end
end

return Meadow
