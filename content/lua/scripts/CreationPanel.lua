-- Shows the heroes one by one, until the player has chosen.
local Road = require "Road"

CreationPanel = {}

local heroes = {
    Knight = { title = "The knight", text = "Stands where others run. His shield has more dents than the moon, and he knows a story about each." },
    Mage = { title = "The mage", text = "Reads while she walks and burns what she trips over. Ice and fire come when she calls, mostly in that order." },
    Ranger = { title = "The ranger", text = "Hears a leaf fall and has already shot it. Likes company, from a distance of forty steps." },
}

local panel, shown

local function write(name, text)
    Tarvex.LuaHelper.GetComponent(panel:FindChild(name), "Engine.Label").Text = text
end

local function look(name)
    shown = name
    MessengerLuaHelper.Broadcast("OnCharacterCreationLookPos", name)
    write("Card/Title", heroes[name].title)
    write("Card/Text", heroes[name].text)
    for hero in pairs(heroes) do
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
    for hero in pairs(heroes) do
        behaviour:AddClick(panel:FindChild("Heroes/" .. hero), function() look(hero) end)
    end
    behaviour:AddClick(panel:FindChild("Card/Choose"), function()
        Road.hero = shown
        UILuaHelper.PlayAnimation(CreationPanel.find(shown), "Show")
        Road.enter("Lobby")
    end)
    look(Road.hero)
end
