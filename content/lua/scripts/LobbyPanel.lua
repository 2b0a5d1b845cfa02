-- The lobby between battles: drag to look around, and touch the objects with name tags.
local Meadow = require "Meadow"
local Parts = require "Parts"
local Road = require "Road"
local Server = require "Server"
require "UIHero"

LobbyPanel = {}

local panel, hero, photo
local postcard -- once there has been a photo
local heroPage -- only while it is open
local signs = {} -- name tags of the buildings

local function say(key, ...)
    local note = panel:FindChild("Note")
    Parts.label(note, "Text"):Show(key, ...)
    note:SetActive(true)
    Engine.AlphaTween.Begin(note, 0, 1).Value = 1
    Engine.AlphaTween.Begin(note, 1, 0).Delay = 5
end

local function go(name)
    if not Road.enter(name) then
        say("LOBBY_ALONE")
    end
end

-- What has been said, and the photo, don't follow the player to another part of the lobby.
local function hideNews()
    panel:FindChild("Note"):SetActive(false)
    if postcard then
        postcard:SetActive(false)
    end
end

local function show(point)
    LobbyHelper.ShowAvatar(hero, point)
    panel:FindChild("Back"):SetActive(point ~= "Default")
    panel:FindChild("TryOn"):SetActive(point == "Shop")
    for _, part in ipairs { "View", "Heroes", "Meadow", "SetOut" } do
        panel:FindChild(part):SetActive(point == "Default")
    end
    for _, sign in ipairs(signs) do
        sign:SetActive(point == "Default")
    end
    panel:FindChild("Creatures"):SetActive(point == "Meadow")
    hideNews()
end

local function closeHero()
    if heroPage then
        heroPage:Destroy()
        heroPage = nil
        LobbyHelper.EnableContent(true)
    end
end

-- Hides the lobby while the hero's page is open.
local function showHero()
    Tarvex.LuaHelper.GetResManager():LoadUI("UIHero", function(made)
        closeHero() -- A double click requests two pages.
        heroPage = made
        if not LobbyHelper.GetCameraRoot() or not Road.isFree() then -- The player has gone on meanwhile.
            return closeHero()
        end
        hideNews()
        LobbyHelper.EnableContent(false)
    end)
end

UIHero.onBack = closeHero

local function goBack()
    if heroPage then
        closeHero()
        return true
    end
    local isOpen = panel:FindChild("Back").ActiveSelf
    if isOpen then
        if panel:FindChild("Creatures").ActiveSelf then
            if Meadow.lookAround() then
                return true
            end
            Meadow.close()
        end
        show("Default")
    end
    return isOpen
end

local function visitShop()
    show("Shop")
end

local function showGold()
    Parts.label(panel, "Plate/Gold").Text = tostring(Server.player().gold)
end

local function visitMeadow()
    show("Meadow")
    local meadow = panel.Transform.Parent:Find("Points/Meadow/Room").SceneObject
    Meadow.open(Tarvex.LuaHelper.GetComponent(meadow, "CreatureMeadow"), panel:FindChild("Creatures"), showGold)
end

local buildings = {
    World = function() go("WorldMap") end,
    Shop = visitShop,
    Inn = function() go("Inn") end,
    Study = function() go("Study") end,
}

-- Buildings announce themselves when they appear; their name tags are created afterwards.
local found = {}
local function noteBuilding(building, anchor)
    found[#found + 1] = { building = building, anchor = anchor }
end
MessengerLuaHelper.AddListener("OnAddBuildingFloatix", 2, noteBuilding)

local function addSign(building, anchor)
    local sign = UILuaHelper.AddHUDChild(panel:FindChild("Sign"))
    sign.Name = building.Name
    Parts.label(sign, "Button/Text").Key = Tarvex.LuaHelper.GetComponent(building, "LobbyBuilding").buildingNameLocalizeKey
    Tarvex.LuaHelper.GetComponent(sign, "UIFollowTarget").target = anchor
    sign:SetActive(true)
    signs[#signs + 1] = sign
    Engine.EventListener.Of(sign:FindChild("Button")).OnClick = UILuaHelper.VoidDelegate(buildings[building.Name])
end

-- Shows the camera's picture on a postcard, which is loaded on first use.
local function showPostcard(camera)
    UILuaHelper.ReleaseRenderTexture(photo)
    photo = UILuaHelper.CreateRenderTexture(640, 400, 1)
    camera.Target = photo
    camera:Render()
    camera.Target = nil
    postcard = Tarvex.LuaHelper.GetComponent(panel:FindChild("Album"), "UIDynamicLoader"):LoadUI().SceneObject
    Tarvex.LuaHelper.GetComponent(postcard:FindChild("Picture"), "Engine.TextureWidget").Texture = photo
    UILuaHelper.SetCharacterTexture(postcard:FindChild("Stamp"), photo)
    postcard:SetActive(false)
    postcard:SetActive(true)
    local fade = Engine.AlphaTween.Begin(postcard, 0.5, 0)
    fade.Delay = 3
    fade.FinishedOnce = function() postcard:SetActive(false) end
end

local function takePhoto()
    local camera = Tarvex.LuaHelper.GetComponent(LobbyHelper.GetCameraRoot(), "Engine.Camera")
    showPostcard(camera)
    local path = UILuaHelper.BuildScreenShotImagePath(camera, 1280, "png")
    local flash = panel:FindChild("Flash")
    local menu = Tarvex.LuaHelper.GetGameManager().GUIObj
    if menu then -- It is missing in a scene that was opened by itself.
        flash.Layer = menu.Layer -- The flash covers the menu's button as well.
    end
    Engine.AlphaTween.Begin(flash, 0, 1).Value = 1
    Engine.AlphaTween.Begin(flash, 0.5, 0)
    say("LOBBY_PHOTO_KEPT", Engine.TypedText.Of(path))
end

local function welcome(sign)
    if sign == "Home" and not Server.hasSeen(sign) then
        Server.see(sign)
        say("LOBBY_WELCOME")
    end
end

function LobbyPanel.OnDestroy()
    MessengerLuaHelper.RemoveListener("TutorialEvent", welcome)
    closeHero()
    UILuaHelper.ReleaseRenderTexture(photo)
    photo, postcard = nil, nil
end

function LobbyPanel.Start(transform)
    panel = transform.SceneObject
    local lobby = transform.Parent
    local player = Server.player()
    hero = lobby:Find("Heroes/" .. player.hero).SceneObject
    hero:SetActive(true)
    Parts.onClick(panel, {
        Back = goBack,
        ["Plate/Face"] = showHero,
        Meadow = visitMeadow,
        TryOn = function() go("Wardrobe") end,
        Heroes = function() go("CharacterCreation") end,
        SetOut = function() go("WorldMap") end,
        Photo = takePhoto,
    })
    UILuaHelper.EnableReminder(panel:FindChild("SetOut"), Server.isNew())
    Parts.label(panel, "Plate/Name").Key = player.name
    showGold()
    Tarvex.LuaHelper.GetComponent(panel:FindChild("Plate/Face"), "Engine.Sprite").SpriteName = "Portrait" .. player.hero
    for _, place in ipairs(found) do
        addSign(place.building, place.anchor)
    end
    MessengerLuaHelper.RemoveListener("OnAddBuildingFloatix", noteBuilding)
    show("Default")
    Road.onBackKey(goBack)
    MessengerLuaHelper.AddListener("TutorialEvent", 1, welcome)

    local turn = Tarvex.LuaHelper.GetComponentInChildren(lobby.SceneObject, "LobbyCameraController")
    turn.lobbyUIScrollView = Tarvex.LuaHelper.GetComponent(panel:FindChild("View"), "Engine.ScrollView")
    turn.lobbyUIScrollBar = Tarvex.LuaHelper.GetComponent(panel:FindChild("Bar"), "Engine.ScrollBar")
end
