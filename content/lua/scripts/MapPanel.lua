-- The map of the world: drag it along, touch an island, and go there.
local Road = require "Road"
local Server = require "Server"

MapPanel = {}

-- The texts of the islands go by the names of their scenes, which the objects of the map bear as well.
local function textOf(stage)
    return "MAP_" .. stage.Name:upper()
end

local near = 9

local panel, map, chosen
local isOnTheWay = false

local function write(name, key)
    Tarvex.LuaHelper.GetComponent(panel:FindChild(name), "Engine.Label").Key = key
end

local function leave()
    if not chosen then
        return
    end
    chosen = nil
    panel:FindChild("Card"):SetActive(false)
    map:ShowSelEffect(nil)
    map:ZoomCameraBack(0.4, nil)
end

local function choose(stage)
    chosen = stage
    map:ShowSelEffect(stage)
    map:SetCameraRootPos(stage, nil)
    map:ZoomCameraBack(0.3, nil)
    local isOpen = Server.isOpen(stage.Name)
    write("Card/Title", textOf(stage))
    write("Card/Text", isOpen and textOf(stage) .. "_TEXT" or "MAP_LOCKED")
    panel:FindChild("Card/Go"):SetActive(isOpen)
    panel:FindChild("Card"):SetActive(true)
end

-- Whoever knows the sea sits on the first island.
local function talk(isTalking)
    if isTalking then
        leave()
        map:EnableNPCCamera(map:GetSceneObject("Pip/Look"))
    else
        map:DisableNPCCamera()
    end
    panel:FindChild("Speech"):SetActive(isTalking)
    panel:FindChild("Names"):SetActive(not isTalking)
end

local function touch()
    if isOnTheWay then
        return
    end
    if panel:FindChild("Speech").ActiveSelf then
        return talk(false)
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

local function go()
    isOnTheWay = true
    local place = chosen.Name
    panel:FindChild("Card"):SetActive(false)
    map:ZoomCameraTo(near, 0.6, function()
        isOnTheWay = false
        if not Road.enter(place) then
            leave()
        end
    end)
end

-- A name floats over each island.
local function addName(stage)
    local sign = UILuaHelper.AddHUDChild(panel:FindChild("Name"))
    Tarvex.LuaHelper.GetComponent(sign:FindChild("Text"), "Engine.Label").Key = textOf(stage)
    sign:FindChild("Text/Lock"):SetActive(not Server.isOpen(stage.Name))
    Tarvex.LuaHelper.GetComponent(sign, "UIFollowTarget").target = stage.Transform:Find("NamePivot")
    sign:SetActive(true)
end

function MapPanel.Start(transform)
    panel = transform.SceneObject
    map = WorldMap.Instance
    map:InitMap("Isles", panel:FindChild("Right"), panel:FindChild("Down"))
    for i = 0, map.stages.Count - 1 do
        addName(map.stages[i].SceneObject)
    end
    map:SetCameraRootPos(map:GetSceneObject("Maps/Isles/StageRoot/" .. Server.newestStage()))
    map:ZoomCameraFrom(34, 1.2, nil)
    local behaviour = Tarvex.LuaHelper.GetComponent(panel, "Tarvex.LuaBehaviour")
    behaviour:AddClick(panel:FindChild("View/Sea"), touch)
    behaviour:AddClick(panel:FindChild("Card/Go"), go)
    behaviour:AddClick(panel:FindChild("Home"), function() Road.enter("Lobby") end)
end
