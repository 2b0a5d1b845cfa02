-- The map of the world: drag it along, touch an island, and go there.
local Road = require "Road"

MapPanel = {}

-- By the names of their scenes.
local stages = {
    Glade = { title = "The glade", text = "Three waves of monsters want your lunch." },
    Duel = { title = "The yard", text = "A partner who never minds, and a book of moves." },
    Summons = { title = "The ruins", text = "They keep coming. Call somebody to help." },
    Rivals = { title = "The white wood", text = "Four robots live here, and they are hungry." },
    Shrine = { title = "The pool", text = "Light six fires, and the morning comes." },
    Range = { title = "The range", text = "Seven ways to hit a target from afar." },
}
local near = 9

local panel, map, chosen
local isOnTheWay = false

local function write(name, text)
    Tarvex.LuaHelper.GetComponent(panel:FindChild(name), "Engine.Label").Text = text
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
    write("Card/Title", stages[stage.Name].title)
    write("Card/Text", stages[stage.Name].text)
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
    elseif item and stages[item.Name] then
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
    Tarvex.LuaHelper.GetComponent(sign:FindChild("Text"), "Engine.Label").Text = stages[stage.SceneObject.Name].title
    Tarvex.LuaHelper.GetComponent(sign, "UIFollowTarget").target = stage:Find("NamePivot")
    sign:SetActive(true)
end

function MapPanel.Start(transform)
    panel = transform.SceneObject
    map = WorldMap.Instance
    map:InitMap("Isles", panel:FindChild("Right"), panel:FindChild("Down"))
    for i = 0, map.stages.Count - 1 do
        addName(map.stages[i])
    end
    map:SetCameraRootPos(map:GetSceneObject("Maps/Isles/StageRoot/Glade"))
    map:ZoomCameraFrom(34, 1.2, nil)
    local behaviour = Tarvex.LuaHelper.GetComponent(panel, "Tarvex.LuaBehaviour")
    behaviour:AddClick(panel:FindChild("View/Sea"), touch)
    behaviour:AddClick(panel:FindChild("Card/Go"), go)
    behaviour:AddClick(panel:FindChild("Home"), function() Road.enter("Lobby") end)
end
