-- Takes the player from one scene to another. A curtain hides what comes and goes.
local Places = {}

local menu = "Menu"
local fadeTime = 0.25

local resources = Tarvex.LuaHelper.GetResManager()
local panels = Tarvex.LuaHelper.GetPanelManager()
local curtain = Tarvex.LuaHelper.GetGameManager().GUIObj:FindChild("Screen/Curtain")

local place, panel

local function fade(alpha, finished)
    Engine.AlphaTween.Begin(curtain, fadeTime, alpha).FinishedOnce = finished
end

-- The panel's module bears the same name.
local function openPanel(name)
    require(name)
    panels:CreatePanel(name, function(made) panel = made end)
end

local function closePanel()
    resources:Unload(panel, true)
    panel = nil
end

local function load(name)
    resources:ClearScene(place)
    resources:LoadScene(name, function(loaded)
        place = loaded
        if name == menu then
            openPanel("MainMenu")
        end
        fade(0)
    end)
end

function Places.enter(name)
    closePanel()
    if place then
        fade(1, function() load(name) end)
    else
        load(name)
    end
end

function Places.enterMenu()
    Places.enter(menu)
end

-- In the menu there is nothing to leave.
function Places.askToLeave()
    if place and place.resName ~= menu and not panel then
        Tarvex.LuaHelper.PauseGame(true)
        openPanel("LeavePlace")
    end
end

function Places.stay()
    closePanel()
    Tarvex.LuaHelper.PauseGame(false)
end

return Places
