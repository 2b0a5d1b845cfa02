-- Asks for the player's name, after an intro film that can be skipped once it has been seen.
local Parts = require "Parts"
local Road = require "Road"
local Server = require "Server"

LoginPanel = {}

local store = GameSettings.Store
local nameKey = GameSettings.MakeKey("Player")
local serverKey = "LastPlayingServer" -- The launcher includes it in its configuration requests.

-- In seconds: how long the welcome is shown, and how long a question before it can be answered.
local welcomeTime = 1
local readingTime = 0.5

local panel
local hasEntered = false
local asked, answerable -- the unknown name that the player has to confirm; the same once he has had time to read it

local function fade(name, alpha)
    local item = panel:FindChild(name)
    item:SetActive(true)
    return Engine.AlphaTween.Begin(item, 0.4, alpha)
end

local function field()
    return Tarvex.LuaHelper.GetComponent(panel:FindChild("Sign/Name"), "Engine.InputField")
end

-- Focuses the field in the next frame, since the pressed key removes the focus in this one.
local function waitForName()
    KvPackSystem.LuaManager.Instance.loop:StartRoutine(function()
        coroutine.yield()
        if not hasEntered and not panel.IsDestroyed then
            field():Focus()
        end
    end)
end

-- A double click on the button, which stays the same, or on the Enter key doesn't answer the question.
local function askAbout(name)
    if name ~= asked then
        asked = name
        Parts.label(panel, "Sign/Title"):Show("LOGIN_NEW", Engine.TypedText.Of(name))
        Parts.label(panel, "Sign/Enter/Text").Key = "LOGIN_YES"
        Parts.after(panel, readingTime, function()
            if asked == name then
                answerable = name
            end
        end)
    end
    waitForName()
end

-- Takes the question back once the player corrects the name.
local function forgetQuestion()
    if asked then
        asked, answerable = nil, nil
        Parts.label(panel, "Sign/Title").Key = "LOGIN_AGAIN"
        Parts.label(panel, "Sign/Enter/Text").Key = "LOGIN_BEGIN"
    end
end

local function enter()
    if hasEntered then
        return
    end
    local name = field().Text:match("^%s*(.-)%s*$")
    if name == "" then
        name = Tarvex.LuaHelper.GetText("LOGIN_NOBODY")
    end
    -- Asks before creating a new account, since the name may be mistyped.
    if store:GetText(nameKey, "") ~= "" and name ~= answerable and not Server.knows(name) then
        return askAbout(name)
    end
    hasEntered = true
    Server.login(name)
    store:SetText(nameKey, name)
    store:SetText(serverKey, "1#" .. Server.name)
    Road.lockMenu(true)
    Parts.label(panel, "Welcome"):Show("LOGIN_WELCOME", Server.player().name)
    UILuaHelper.OnTweenFinished(fade("Sign", 0), function()
        panel:FindChild("Sign"):SetActive(false)
        fade("Welcome", 1)
        Parts.after(panel, welcomeTime, function()
            Road.enter(Server.player().hasChosen and "Lobby" or "CharacterCreation")
        end)
    end)
end

local function ask()
    fade("Title", 1)
    fade("Sign", 1)
    Road.resume = waitForName
end

-- Behind a menu that opens in the film's last moment, the field would take the keys; it waits until that closes.
local function askAfterFilm()
    ask()
    if Road.isFree() then
        field():Focus()
    end
end

function LoginPanel.Awake(transform)
    panel = transform.SceneObject
    hasEntered, asked, answerable = false, nil, nil
    Parts.onClick(panel, { ["Sign/Enter"] = enter })
    UILuaHelper.OnInputSubmit(panel:FindChild("Sign/Name"), enter)
    field().Changed = forgetQuestion
end

function LoginPanel.Start()
    UILuaHelper.AddAnimationEvent(panel.Transform.Parent:Find("LoginFilm"), "Over", -1)
    local known = store:GetText(nameKey, "")
    if known == "" then
        LobbyHelper.PlayLoginAnimation(askAfterFilm)
        return
    end
    field().Text = known
    Parts.label(panel, "Sign/Title").Key = "LOGIN_AGAIN"
    LobbyHelper.PlayLoginAnimation(nil)
    ask()
    field():Focus()
end
