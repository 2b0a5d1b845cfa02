-- Takes the player from one scene to another. A curtain hides what comes and goes.
local Places = {}

local menu = "Menu"
local fadeTime = 0.25

local resources = Tarvex.LuaHelper.GetResManager()
local panels = Tarvex.LuaHelper.GetPanelManager()
local curtain = Tarvex.LuaHelper.GetGameManager().GUIObj:FindChild("Screen/Curtain")

local place, panel, isOnTheWay

local function fade(alpha, finished)
    local tween = Engine.AlphaTween.Begin(curtain, fadeTime, alpha)
    tween.FinishedOnce = finished
    return tween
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
        if not place then -- This is the first: the launcher's screen gives way.
            resources:UnloadLauncherUI()
            fade(1).Value = 1
        end
        place = loaded
        if name == menu then
            openPanel("MainMenu")
        elseif not loaded.scene then -- The log says why.
            return load(menu)
        end
        isOnTheWay = false
        fade(0)
    end)
end

function Places.enter(name)
    isOnTheWay = true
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

function Places.stay()
    closePanel()
    Tarvex.LuaHelper.PauseGame(false)
end

-- The back key closes what is open, or asks whether to leave.
function Places.goBack()
    if panel then
        Tarvex.LuaHelper.GetComponent(panel, "Tarvex.LuaBehaviour"):HandleEscapeKeyPress()
    elseif not isOnTheWay then
        Tarvex.LuaHelper.PauseGame(true)
        openPanel("LeavePlace")
    end
end

-- Stages hide behind the same curtain what the player shall not see.
function LuaFunctionHelper.FadeInBlackScreen(finished)
    local tween = fade(1, function() Tarvex.LuaHelper.CallAction(finished) end)
    if not finished then -- Whoever doesn't wait wants to be hidden at once.
        tween.Value = 1
    end
end

function LuaFunctionHelper.FadeOutBlackScreen(finished)
    fade(0, function() Tarvex.LuaHelper.CallAction(finished) end)
end

-- Somebody clicked beside a panel, or pressed the back key.
function LuaFunctionHelper.CloseUI(name)
    if name == "LeavePlace" then
        Places.stay()
    end
end

return Places
