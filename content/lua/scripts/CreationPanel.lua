-- Shows the heroes one by one, until the player has chosen.
local Road = require "Road"
local Server = require "Server"

CreationPanel = {}

local heroes = { "Knight", "Mage", "Ranger" }

local panel, shown

local function write(name, key)
    Tarvex.LuaHelper.GetComponent(panel:FindChild(name), "Engine.Label").Key = key
end

local function look(name)
    shown = name
    MessengerLuaHelper.Broadcast("OnCharacterCreationLookPos", name)
    write("Card/Title", "HERO_" .. name:upper())
    write("Card/Text", "HERO_" .. name:upper() .. "_TEXT")
    for _, hero in ipairs(heroes) do
        panel:FindChild("Heroes/" .. hero .. "/Chosen"):SetActive(hero == name)
        UILuaHelper.SetGraySingle(panel:FindChild("Heroes/" .. hero .. "/Face"), hero ~= name)
    end
    UILuaHelper.PlayAnimation(CreationPanel.find(name), "Show")
end

function CreationPanel.find(name)
    return panel.Transform.Parent:Find("Stage/" .. name .. "/Figure")
end

function CreationPanel.Start(transform)
    panel = transform.SceneObject
    local behaviour = Tarvex.LuaHelper.GetComponent(panel, "Tarvex.LuaBehaviour")
    for _, hero in ipairs(heroes) do
        behaviour:AddClick(panel:FindChild("Heroes/" .. hero), function() look(hero) end)
    end
    behaviour:AddClick(panel:FindChild("Card/Choose"), function()
        Server.chooseHero(shown)
        UILuaHelper.PlayAnimation(CreationPanel.find(shown), "Show")
        Road.enter("Lobby")
    end)
    look(Server.player().hero)
end
