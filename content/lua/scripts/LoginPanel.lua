-- Asks who is there. The film before that shows where the journey begins.
local Road = require "Road"

LoginPanel = {}

local panel

local function fade(name, alpha)
    local item = panel:FindChild(name)
    item:SetActive(true)
    return Engine.AlphaTween.Begin(item, 0.4, alpha)
end

local function enter()
    local name = Tarvex.LuaHelper.GetComponent(panel:FindChild("Sign/Name"), "Engine.InputField").Text
    if name:match("%S") then
        Road.name = name
    end
    Tarvex.LuaHelper.GetComponent(panel:FindChild("Welcome"), "Engine.Label").Text = "Welcome, " .. Road.name .. "!"
    UILuaHelper.OnTweenFinished(fade("Sign", 0), function()
        panel:FindChild("Sign"):SetActive(false)
        UILuaHelper.OnTweenFinished(fade("Welcome", 1), function() Road.enter("CharacterCreation") end)
    end)
end

function LoginPanel.Awake(transform)
    panel = transform.SceneObject
    local behaviour = Tarvex.LuaHelper.GetComponent(panel, "Tarvex.LuaBehaviour")
    behaviour:AddClick(panel:FindChild("Sign/Enter"), enter)
    UILuaHelper.OnInputSubmit(panel:FindChild("Sign/Name"), enter)
end

function LoginPanel.Start()
    UILuaHelper.AddAnimationEvent(panel.Transform.Parent:Find("LoginFilm"), "Over", -1)
    LobbyHelper.PlayLoginAnimation(function()
        fade("Title", 1)
        fade("Sign", 1)
    end)
end
