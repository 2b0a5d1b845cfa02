-- Shows the heroes one by one, until the player has chosen.
local HeroSkills = require "HeroSkills"
local Parts = require "Parts"
local Road = require "Road"
local Server = require "Server"

CreationPanel = {}

local heroes = Server.heroes
local sounds = { Knight = "Swing", Mage = "Cast", Ranger = "Shot" }

local panel, shown

local function look(name)
    shown = name
    Tarvex.LuaHelper.GetComponent(panel:FindChild("Turn"), "UIRotator"):Stop()
    MessengerLuaHelper.Broadcast("OnCharacterCreationLookPos", name)
    Parts.label(panel, "Card/Title").Key = "HERO_" .. name:upper()
    Parts.label(panel, "Card/Text").Key = "HERO_" .. name:upper() .. "_TEXT"
    HeroSkills.show(panel:FindChild("Card/Skills"), name)
    for _, hero in ipairs(heroes) do
        panel:FindChild("Heroes/" .. hero .. "/Chosen"):SetActive(hero == name)
    end
    UILuaHelper.PlayAnimation(CreationPanel.find(name), "Show")
    StateSkillSound.Instance:PlayeSound(nil, sounds[name])
end

function CreationPanel.find(name)
    return panel.Transform.Parent:Find("Stage/" .. name .. "/Figure")
end

local function choose()
    Server.chooseHero(shown)
    UILuaHelper.PlayAnimation(CreationPanel.find(shown), "Show")
    Road.enter("Lobby")
end

local function turn(step)
    local figure = CreationPanel.find(shown)
    figure.LocalEulerAngles = Engine.Vector3(0, figure.LocalEulerAngles.y + step.x, 0)
end

function CreationPanel.Start(transform)
    panel = transform.SceneObject
    Tarvex.LuaHelper.GetComponent(panel:FindChild("Turn"), "UIRotator").onRotate = turn
    local clicks = { ["Card/Choose"] = choose }
    for _, hero in ipairs(heroes) do
        clicks["Heroes/" .. hero] = function() look(hero) end
    end
    Parts.onClick(panel, clicks)
    Parts.showRules(panel:FindChild("Card/Rules"))
    look(Server.player().hero)
end
