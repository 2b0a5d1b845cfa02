-- The world map: drag to move it, which leaves the chosen island, and touch an island to go there.
local Parts = require "Parts"
local Road = require "Road"
local Server = require "Server"
require "People"

MapPanel = {}

-- The keys of an island's texts contain the name of its scene, which is also the name of its object on the map.
local function textOf(stage)
    return "MAP_" .. stage.Name:upper()
end

local near = 9

local panel, map, isles, chosen
local isOnTheWay = false
local hasJustGreeted = false -- A double click on Pip doesn't end the dialogue that it opens.

local function leave()
    if not chosen then
        return false
    end
    chosen = nil
    panel:FindChild("Card"):SetActive(false)
    map:ShowSelEffect(nil)
    map:ZoomCameraBack(0.4, nil)
    return true
end

local function go()
    local place = chosen.Name
    if not Server.isOpen(place) then -- Another finger has just chosen a locked island.
        return
    end
    isOnTheWay = true
    Road.lockMenu(true)
    panel:FindChild("Card"):SetActive(false)
    map:ZoomCameraTo(near, 0.6, function()
        isOnTheWay = false
        if not Road.enter(place) then
            leave()
        end
    end)
end

-- Choosing an island a second time goes there.
local function choose(stage)
    local isOpen = Server.isOpen(stage.Name)
    if stage == chosen and isOpen then
        return go()
    end
    chosen = stage
    map:ShowSelEffect(stage)
    map:SetCameraRootPos(stage, nil)
    map:ZoomCameraBack(0.3, nil)
    Parts.label(panel, "Card/Title").Key = textOf(stage)
    Parts.label(panel, "Card/Text").Key = isOpen and textOf(stage) .. "_TEXT" or "MAP_LOCKED"
    UILuaHelper.AddFunctionLock(panel:FindChild("Card/Go"), "Later"):SetActive(not isOpen)
    panel:FindChild("Card"):SetActive(true)
end

-- Opens or closes the dialogue with Pip, who sits on the first island.
local function talk(isTalking)
    local speech = panel:FindChild("Speech")
    hasJustGreeted = isTalking
    if isTalking then
        speech:SetActive(true)
        -- Fades in for as long as a double click takes.
        Engine.AlphaTween.Begin(speech, 0.4, 1).FinishedOnce = function() hasJustGreeted = false end
        leave()
        map:EnableNPCCamera(map:GetSceneObject("Pip/Look"))
    else
        map:DisableNPCCamera()
        Engine.AlphaTween.Begin(speech, 0.15, 0).FinishedOnce = function() speech:SetActive(false) end
    end
    panel:FindChild("Names"):SetActive(not isTalking)
    panel:FindChild("Clouds"):SetActive(not isTalking)
end

local function stopTalking()
    local isTalking = panel:FindChild("Speech").ActiveSelf
    if isTalking then
        talk(false)
    end
    return isTalking
end

local function closeView()
    return isOnTheWay or stopTalking() or leave()
end

local function touch()
    if isOnTheWay or hasJustGreeted or stopTalking() then
        return
    end
    local item = map:PickStage()
    if item and item.Name == "Pip" then
        talk(true)
    elseif item then
        choose(item)
    else
        leave()
    end
end

-- Adds a clickable name tag to an island or to Pip.
local function addName(item, key, touched)
    local sign = UILuaHelper.AddHUDChild(panel:FindChild("Name"))
    Parts.label(sign, "Text").Key = key
    Tarvex.LuaHelper.GetComponent(sign, "UIFollowTarget").target = item.Transform:Find("NamePivot")
    sign:SetActive(true)
    Engine.EventListener.Of(sign:FindChild("Text")).OnClick = UILuaHelper.VoidDelegate(function()
        if not isOnTheWay then
            touched(item)
        end
    end)
    return sign
end

local function addStage(stage)
    local sign = addName(stage, textOf(stage), choose)
    local isOpen, isWon = Server.isOpen(stage.Name), Server.player().won[stage.Name] == true
    sign:FindChild("Text/Lock"):SetActive(not isOpen)
    sign:FindChild("Text/Won"):SetActive(isWon)
    sign:FindChild("Text/Next"):SetActive(not isWon and stage.Name == Server.newestStage())
    UILuaHelper.EnableReminder(sign:FindChild("Text/Plate"), Server.isNew(stage.Name))
    -- Locked islands are shown as outlines.
    UILuaHelper.ToggleMaterialSwitcher(stage, not isOpen)
end

-- The island that the player comes from; the newest stage if he has just opened it, or comes from elsewhere.
local function firstInView()
    local newest = Server.newestStage()
    local hasJustOpened = Server.isNew() and Server.nextStage(Road.former) == newest
    return not hasJustOpened and Road.former and isles:FindChild(Road.former) or isles:FindChild(newest)
end

local function expectIsle(stage)
    if stage and not isles:FindChild(stage) then
        Engine.Log.Warning("Server.lua names the stage \"" .. stage .. "\", which has no island on the map")
    end
end

function MapPanel.Start(transform)
    panel = transform.SceneObject
    map = WorldMap.Instance
    isles = map:GetSceneObject("Maps/Isles/StageRoot")
    isOnTheWay, hasJustGreeted = false, false
    chosen = nil
    map:InitMap("Isles", panel:FindChild("Right"), panel:FindChild("Down"))
    for i = 0, map.stages.Count - 1 do
        addStage(map.stages[i].SceneObject)
    end
    for _, name in ipairs(Server.stages) do
        expectIsle(name)
    end
    for _, creature in ipairs(Server.herd) do
        expectIsle(creature.stage)
    end
    addName(map:GetSceneObject("Pip"), "NAME_PIP", talk)
    map:SetCameraRootPos(firstInView())
    map:ZoomCameraFrom(34, 1.2, nil)
    Parts.onClick(panel, {
        ["View/Sea"] = touch,
        ["Card/Go"] = go,
        Home = function() Road.enter("Lobby") end,
    })
    Engine.EventListener.Of(panel:FindChild("View/Sea")).OnDragStart = UILuaHelper.VoidDelegate(closeView)
    Parts.showRules(panel:FindChild("Rules"))
    Road.onBackKey(closeView)
    -- After the last victory, the dialogue opens once by itself.
    if Server.hasWonRoad() and not Server.hasSeen("RoadWon") then
        Server.see("RoadWon")
        talk(true)
    end
end
