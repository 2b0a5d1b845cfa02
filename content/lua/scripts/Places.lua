-- Switches between scenes, behind a curtain.
local offerBlackScreen = require "BlackScreen"
local Road = require "Road"
local Server = require "Server"

local Places = {}

local home = "Lobby"
local fadeTime = 0.25

-- The place to which the back key leads; the default is the map. From the login it quits the game.
local waysBack = { Lobby = "Login", WorldMap = home, CharacterCreation = home, Wardrobe = home, Inn = home, Study = home }

-- Places that need a back button, since they have no other exit.
local needsBack = { Wardrobe = true, Inn = true, Study = true }

local resources = Tarvex.LuaHelper.GetResManager()
local panels = Tarvex.LuaHelper.GetPanelManager()
local screen = Tarvex.LuaHelper.GetGameManager().GUIObj:FindChild("Screen")
local curtain, pause, back = screen:FindChild("Curtain"), screen:FindChild("Pause"), screen:FindChild("Back")
local wait, shield = screen:FindChild("Wait"), screen:FindChild("Shield")

local place, placeName, panel, closing, isPaused
local coming -- stands for the panel that is being loaded
local isOnTheWay, isLeaving -- until the next place is shown; until the former one is closed
local isMenuLocked = false

-- The quality at which the picture was found to be slow, until the player is asked about it.
local slowQuality

local function fade(alpha, finished)
    local tween = Engine.AlphaTween.Begin(curtain, fadeTime, alpha)
    tween.FinishedOnce = finished
    return tween
end

-- Shows, after a delay in seconds, that something is being loaded.
local function showWaiting(delay)
    wait:SetActive(true)
    local tween = Engine.AlphaTween.Begin(wait, 0.1, 1)
    tween.From, tween.Value, tween.Delay = 0, 0, delay
end

-- The buttons for pausing and for leaving the place.
local function showSigns(shown)
    pause:SetActive(shown)
    back:SetActive(shown and needsBack[placeName] == true)
end

-- The game counts its pauses, so each one must be ended exactly once.
local function setPaused(paused)
    if paused ~= isPaused then
        isPaused = paused
        Tarvex.LuaHelper.PauseForMenu(paused)
    end
end

-- Also drops a panel that is still being loaded.
local function closePanel()
    coming = nil
    wait:SetActive(false)
    resources:Unload(panel, true)
    panel = nil
end

-- Opens a panel, whose module has the same name, and pauses the game until it is closed. Closing it calls whenClosed.
local function openPanel(name, whenClosed)
    if isOnTheWay or isMenuLocked then
        return
    end
    require(name) -- If this fails, nothing has changed yet.
    closePanel()
    closing = whenClosed
    showSigns(false)
    setPaused(true)
    showWaiting(0.3)
    local request = {}
    coming = request
    panels:CreatePanel(name, function(made)
        if coming ~= request then -- The player has gone on meanwhile.
            resources:Unload(made, true)
            return
        end
        closePanel()
        panel = made
    end):AddLoadCompleteHandler(function()
        if coming == request or panel and not panel.ActiveSelf then -- It has failed; the log says why.
            closing()
        end
    end)
end

-- Waits until a shared fight is over for the player, who needs the controls there.
local function offerSimplerPicture()
    if slowQuality and not isOnTheWay and not RoomStatic.IsShared() then
        if slowQuality == GameSettings.quality and Places.isFree() then
            openPanel("SlowPicture", Places.stay)
        end
        slowQuality = nil
    end
end

local function load(name)
    isLeaving = false
    -- New players choose their hero right after the login, before they have seen the lobby.
    waysBack.CharacterCreation = placeName == "Login" and placeName or home
    if place then
        MessengerLuaHelper.Broadcast("ClearView", place)
        if name == "Login" then
            MessengerLuaHelper.Broadcast("Logout")
        end
    end
    resources:ClearScene(place)
    setPaused(false) -- The player may have left from the menu.
    Road.closeView, Road.resume, isMenuLocked = nil, nil, false
    Road.former = placeName
    Server.refresh()
    if place then -- The launcher shows its own progress.
        showWaiting(0)
    end
    resources:LoadScene(name, function(loaded)
        if not place then -- The first scene replaces the launcher's screen.
            resources:UnloadLauncherUI()
            fade(1).Value = 1
        end
        place, placeName = loaded, name
        if not loaded.scene and name ~= home then -- Loading has failed; the reason is in the log.
            return load(home)
        end
        MessengerLuaHelper.Broadcast("ViewLoaded", name)
        isOnTheWay = false
        shield:SetActive(false)
        wait:SetActive(false)
        showSigns(true)
        fade(0)
        offerSimplerPicture()
    end)
end

function Places.enter(name)
    if isOnTheWay then
        return
    end
    isOnTheWay = true
    shield:SetActive(true)
    showSigns(false)
    closePanel()
    if place then
        isLeaving = true
        fade(1, function() load(name) end)
    else
        load(name)
    end
end

-- The place to which the current one leads back; nil for quitting the game.
function Places.wayBack()
    if placeName ~= "Login" then
        return waysBack[placeName] or "WorldMap"
    end
end

function Places.leave()
    local back = Places.wayBack()
    if back then
        Places.enter(back)
    else
        ApplicationHelper.Quit()
    end
end

function Places.stay()
    closePanel()
    showSigns(true)
    setPaused(false)
    if Road.resume then
        Road.resume()
    end
end

-- Opens the pause menu.
function Places.openMenu()
    openPanel("LeavePlace", Places.stay)
end

function Places.openSettings()
    openPanel("SettingsWindow", Places.openMenu)
end

-- Called by the buttons for rules.
function LuaFunctionHelper.OpenRuleUI(rule)
    require("RulePage")
    RulePage.choose(rule)
    openPanel("RulePage", Places.stay)
end

function Places.closePanel()
    if panel then
        closing()
    end
end

-- Whether no panel is open or coming, and none is kept from opening.
function Places.isFree()
    return not (panel or coming or isOnTheWay or isMenuLocked)
end

-- Keeps panels closed while the place shows something that they would interrupt. Leaving the place ends this, too.
function Places.lockMenu(isLocked)
    if isOnTheWay or isLocked == isMenuLocked then
        return
    elseif coming then
        Places.stay()
    end
    isMenuLocked = isLocked
    showSigns(not isLocked)
end

-- The back key closes what was opened last, or opens the pause menu if nothing is open.
function Places.goBack()
    if panel then
        Tarvex.LuaHelper.GetComponent(panel, "Tarvex.LuaBehaviour"):HandleEscapeKeyPress()
    elseif coming then
        closing()
    elseif Places.isFree() and not (Road.closeView and Road.closeView()) then
        Places.openMenu()
    end
end

Engine.EventListener.Of(pause).OnClick = UILuaHelper.VoidDelegate(Places.openMenu)
Engine.EventListener.Of(back).OnClick = UILuaHelper.VoidDelegate(Places.leave)

-- Stages use the same curtain to hide changes, except while the player leaves them.
offerBlackScreen(function(alpha, finished)
    if not isLeaving then
        return fade(alpha, finished)
    end
end)

MessengerLuaHelper.AddListener("LowFPSDetected", 0, function()
    slowQuality = GameSettings.quality
    offerSimplerPicture()
end)

function LuaFunctionHelper.Logout()
    Places.enter("Login")
end

-- Called for a click outside a panel and for the back key.
LuaFunctionHelper.CloseUI = Places.closePanel

return Places
